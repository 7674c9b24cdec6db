/*
 * Shows one need of a building level beside what the player has, with a link to get it while it is
 * lacking. SetData has to come first, as it stores the row and code that RefreshUpdate works from.
 * RefreshUpdate compares need and stock and sets _isPossible, which the build window reads through
 * IsPossible to decide what its buttons allow. HasAllFor makes the same comparison for a
 * building's whole next level without needing any rows on screen.
 */
namespace Tavrin;

/// <summary>One thing a building needs: a resource, another building or an item, whether it is there, and the way to it.</summary>
public sealed class UIBuildlRequire : Component
{
    [FromTemplate] UITexture _textureResource = null!;
    [FromTemplate] UILabel _lblName = null!, _lblParam = null!, _lblLink = null!;
    [FromTemplate] UISprite _sprCheck = null!, _sprBg = null!;
    [FromTemplate] Node _btnLink = null!;

    Action? eventClick;
    DesignRow _buildingData = null!;
    int _needcode;
    /// <summary>
    /// Stays true for a need of 0 or less, because RefreshUpdate returns before it compares.
    /// </summary>
    bool _isPossible = true;
    (long, long)? shown;

    public bool IsPossible() => _isPossible;
    public bool IsResource => ItemCode.ResourceOf(_needcode) >= 0;
    /// <summary>What it asks for; of a building also the level.</summary>
    public string Named => IsBuilding ? $"{_lblName.Text} {_lblParam.Text}" : _lblName.Text;

    bool IsBuilding => ItemCode.ClassOf(_needcode) == ItemClass.Building;

    /// <param name="background">0 shows the darker ground, for every second row.</param>
    public void SetData(DesignRow buildingData, int needcode, int background, Action link)
    {
        (_buildingData, _needcode, eventClick) = (buildingData, needcode, link);
        // Only the name is taken from this row, so level 1 will do for a building.
        var row = IsBuilding ? ScriptManager.GetBuilding(needcode, 1) : ScriptManager.GetItem(needcode);
        _lblName.Text = Game.Text(row?.Text("name_code") ?? "");
        // A building is pictured at the level that is asked for.
        _textureResource.MainTexture = IsBuilding
            ? Common.GetBuildingTexture(needcode, (int)ScriptManager.GetNeedValue(buildingData, needcode)) : Common.GetItemTexture(needcode);
        _lblLink.Text = Game.Text(IsBuilding ? "go" : "get");
        _sprBg.Enabled = background == 0;
    }

    /// <summary>Of a building its level.</summary>
    static long HaveOf(int code)
    {
        // The kind of code decides the measure: a level for buildings, the stock for resources, a
        // count for the rest.
        var me = DataManager.instance!;
        return ItemCode.ClassOf(code) == ItemClass.Building ? me.GetBuildingLevel(code)
            : ItemCode.ResourceOf(code) is >= 0 and var resource ? me.GetResource(resource) : me.GetItemAmount(code);
    }

    /// <summary>Whether everything is there for the next level.</summary>
    internal static bool HasAllFor(BUILDING_INFO building) => ScriptManager.GetBuilding((int)building.building_code, (int)building.level + 1) is { } next
        && Panel_Work.NeedsOf(next).All(static need => HaveOf(need.Item) >= need.Amount);

    protected override void OnRefresh() => RefreshUpdate();

    public void RefreshUpdate()
    {
        long need = (long)ScriptManager.GetNeedValue(_buildingData, _needcode);
        if (need <= 0) return;
        long have = HaveOf(_needcode);
        // Nothing is redrawn while both numbers stay the same. With need 500 and have 300 the row
        // shows as lacking; further refreshes stop here until the stock changes, and at 500 the
        // check appears and the link goes.
        if (shown == (need, have)) return;
        shown = (need, have);
        _isPossible = need <= have;
        _lblParam.Text = IsBuilding ? Common.ConvertLevel(need)
            : UICostRow.HaveOf(Common.ConvertCommaNumber(have), Common.ConvertCommaNumber(need), !_isPossible);
        _lblName.Colour = _isPossible ? Colour.White : UICostRow.Lacking;
        // A level is plain text and takes its colour here; for other needs UICostRow.HaveOf is
        // told what is lacking.
        if (IsBuilding) _lblParam.Colour = _lblName.Colour;
        _sprCheck.SpriteName = _isPossible ? "Icon_Done" : "Icon_NotDone";
        _btnLink.Active = !_isPossible;
    }

    public void LinkResource() => eventClick?.Invoke();
}
