namespace Tavrin;

/// <summary>One kind of troop with the number at home; grey under a lock until its research is done.</summary>
public sealed class BoxTroop : Component
{
    public delegate void ClickTroopAction(BoxTroop troop);

    [FromTemplate] UITexture mIconTroop = null!;
    [FromTemplate] UILabel mLblAmount = null!;
    [FromTemplate] Node mImgLock = null!;
    [FromTemplate] Node _goSelect = null!;
    /// <summary>Behind troops to choose from: its colour tells what a tier is worth, learnt or not.</summary>
    [FromTemplate] UISprite? _sprTier;

    int mTroopCode, mTroopType, mTroopTier;
    bool mSelect, mLock;
    ClickTroopAction? mAct;

    public int GetTroopCode() => mTroopCode;
    public int TroopType => mTroopType;
    public int TroopTier => mTroopTier;
    public bool IsLocked() => mLock;

    /// <param name="troopAmount">-1 shows how many are at home.</param>
    public void SetTroopCode(int troopCode, int troopAmount)
    {
        (mTroopCode, mTroopType, mTroopTier) = (troopCode, Common.GetTroopType(troopCode), Common.GetTroopTier(troopCode));
        mIconTroop.Material = Common.GetTroopMaterial(troopCode);
        _sprTier?.SpriteName = Common.GetHeroRankSpriteBGName(mTroopTier);
        if (troopAmount == -1) RefreshAmount();
        else mLblAmount.Text = Common.ConvertCommaNumber(troopAmount);
        mLock = DataManager.instance?.IsUnLockTroop(troopCode) != true;
        Refresh();
    }

    public void SetTroopClickAction(ClickTroopAction? act) => mAct = act;

    public void SetSelect(bool isSelect)
    {
        mSelect = isSelect;
        Refresh();
    }

    public void RefreshAmount() => mLblAmount.Text = Common.ConvertCommaNumber(AtHome);

    long AtHome => DataManager.instance?.GetTroopAmountInDominion(mTroopCode) ?? 0;

    void Refresh()
    {
        mImgLock.Active = mLock;
        Common.SetGray(mIconTroop.Material, mLock);
        _goSelect.Active = mSelect && !mLock;
    }

    public void OnClick() => mAct?.Invoke(this);

    public void OnClickInfo() => Panel_TroopInfo.Open(mTroopCode, AtHome, false, RefreshAmount);
}
