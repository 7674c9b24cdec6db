/*
 * Offers a cell for each building code that Town.MayStandOn admits on the plot, and previews the
 * chosen one on the plot's sprite. OnStart reads the position code and DefaultBuildingCode, so the
 * opener has to set them, and the sprite, before the screen starts. A click on a cell arrives at
 * OnClickBuilding, which moves the mark and lets SelectBuilding rewrite the texts, the preview and
 * the frame. OnClickSelect hands plot, building and sprite on to UIPopUpBuildOrUpgrade, and
 * OnDestroy takes the preview back.
 */
namespace Tavrin;

/// <summary>What can be built on an empty plot, each shown on the plot itself while it is chosen.</summary>
public sealed class UIPopUpGround : Component
{
    [FromTemplate("_lblTitle")] UILabel mBuildingTitle = null!;
    [FromTemplate("lblDesc")] UILabel mBuildingDesc = null!;
    [FromTemplate] UILabel _lblBuildingCount = null!;
    [FromTemplate] UITable mBuildingTable = null!;
    [FromTemplate] UIScrollView _ScrollView = null!;

    /// <summary>What is only planned lets the ground through.</summary>
    const float Planned = 0.7f;

    readonly List<BoxBuilding> mBuildings = [];
    int mPositionCode;
    BoxBuilding? mSelectedBuilding;
    Node? _SelectFrame;

    /// <summary>Chosen at first; 0 for the first of the list.</summary>
    public int DefaultBuildingCode { get; set; }
    /// <summary>The plot's own picture, which shows the choice.</summary>
    public WorldSprite? BuidlSprite { get; set; }
    /// <summary>A building is on its way to this plot: the preview is no longer this screen's.</summary>
    public bool NetworkSend { get; set; }

    public void SetPositionCode(int positionCode) => mPositionCode = positionCode;

    protected override void OnStart()
    {
        if (Node.Get<UIPanel>() is { } own) _ScrollView.Panel.Depth = own.Depth + 1;
        foreach (int code in ScriptManager.GetBuildingCodes().Where(code => Town.MayStandOn(code, mPositionCode)))
        {
            if (Stage.Templates.Create<BoxBuilding>("boxBuilding", mBuildingTable.Node) is not { } cell) continue;
            cell.SetBuildingCode(code);
            cell.SetBuildingClickAction(OnClickBuilding);
            mBuildings.Add(cell);
            // With a default of 0 the first cell created is chosen. Otherwise only the cell with
            // that code is, so a default that may not stand here leaves nothing selected.
            if (mSelectedBuilding == null && (DefaultBuildingCode == 0 || DefaultBuildingCode == code)) SelectBuilding(cell);
        }
        mBuildingTable.Reposition();
        StartRoutine(coReposition());
    }

    IEnumerator<Wait> coReposition()
    {
        yield return Wait.Frame;
        mBuildingTable.Reposition();
    }

    protected override void OnDestroy()
    {
        if (BuidlSprite.OrNone() is not { } preview) return;
        preview.Colour = Colour.White;
        // A scale of zero makes the preview vanish. With NetworkSend set the picture keeps its
        // size, and only the fading is undone.
        if (!NetworkSend) preview.Scale = default;
    }

    void SelectBuilding(BoxBuilding cell)
    {
        mSelectedBuilding = cell;
        cell.SetSelect(true);
        int code = cell.GetBuildingCode();
        var row = ScriptManager.GetBuilding(code, 1);
        mBuildingTitle.Text = Game.Text(row?.Text("name_code") ?? "");
        mBuildingDesc.Text = Game.Text(row?.Text("desc_code") ?? "");
        _lblBuildingCount.Text = DataManager.instance!.GetBuildingCount(code).ToString();
        if (BuidlSprite.OrNone() is { } preview)
            (preview.Scale, preview.Colour, preview.PictureName) = (Vector2.One, Colour.White.Fade(Planned), Common.GetBuildingSprite(code, 1));
        // The old frame goes before the new one is made, so that the screen has one frame at a
        // time.
        _SelectFrame.OrNone()?.Destroy();
        _SelectFrame = Stage.Templates.Create("UISelectFrame", Node);
        _SelectFrame?.Get<UISelectFrame>()?.Set(cell.Node, true, false);
    }

    public void OnClickBuilding(BoxBuilding chosen)
    {
        // Walks through all cells, because the one chosen before has to lose its mark.
        foreach (var cell in mBuildings)
            if (cell == chosen) SelectBuilding(cell);
            else cell.SetSelect(false);
    }

    public void OnClickSelect()
    {
        // The selection is tested first, so that without one no pop-up is created at all.
        if (mSelectedBuilding is not { } cell || PopUpManager.CreatePopUp<UIPopUpBuildOrUpgrade>("UIPopUpBuildOrUpgrade", true, 2) is not { } build) return;
        build.SetPositionCode(mPositionCode);
        build.SetBuildingCode(cell.GetBuildingCode());
        build.SetBuildingSprite(BuidlSprite, this);
    }

    public void OnClickClose() => PopUpManager.GoBack();
}
