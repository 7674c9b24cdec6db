/*
 * Shows a building's picture on a background that tells whether it is chosen. A click only passes
 * the box to the handler given by SetBuildingClickAction; the box does not select itself, so the
 * listener has to call SetSelect.
 */
namespace Tavrin;

/// <summary>A building to choose.</summary>
public sealed class BoxBuilding : Component
{
    public delegate void ClickBuildingAction(BoxBuilding box);

    [FromTemplate("iconBuilding")] UITexture mIconBuilding = null!;
    [FromTemplate("bg")] UIButton mBG = null!;

    ClickBuildingAction? mAct;
    bool mSelect;
    int mBuildingCode;

    public int GetBuildingCode() => mBuildingCode;

    public void SetBuildingCode(int buildingCode)
    {
        mBuildingCode = buildingCode;
        // The level 1 picture serves, as the box knows no level.
        mIconBuilding.MainTexture = Common.GetBuildingTexture(buildingCode, 1);
        RefreshBG();
    }

    public void SetSelect(bool select)
    {
        mSelect = select;
        RefreshBG();
    }

    void RefreshBG() => mBG.NormalSprite = mSelect ? "Box_HorizontalList_0" : "Box_HorizontalList_1";

    public void SetBuildingClickAction(ClickBuildingAction action) => mAct = action;

    public void OnClickBuilding() => mAct?.Invoke(this);
}
