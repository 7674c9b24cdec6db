namespace Tavrin;

/// <summary>The bar over a castle that spies look into: whose it is, and how long they still see it.</summary>
public sealed class UISpying : Panel_Base
{
    [FromTemplate("lblName")] UILabel mLblName = null!;
    [FromTemplate("lblVIP")] UILabel mLblVIPLevel = null!;
    [FromTemplate("lblPower")] RollingNumber mLblPower = null!;
    [FromTemplate("face")] UITexture mSprHeroFace = null!;
    [FromTemplate] UISprite _sprMyVIP = null!;
    [FromTemplate] UILabel _lblTime = null!;
    [FromTemplate] Node lord = null!, btnBack = null!;

    ulong _dominionUID, shownAt;
    DOMINION_INFO _dominionInfo = new();
    bool _shouldFinish;

    public void SetData(ulong dominion_uid, DOMINION_INFO dominionInfo)
    {
        (_dominionUID, _dominionInfo) = (dominion_uid, dominionInfo);
        mLblPower.Set((long)dominionInfo.power);
        mLblName.Text = Tags.Escape(dominionInfo.name);
        mLblVIPLevel.Text = $"{dominionInfo.vip_level}";
        mSprHeroFace.Material = Common.GetMaskFaceMaterial(dominionInfo.face_code);
    }

    // The back key does not close it.
    protected override void OnStart() => Refresh();

    protected override void OnFrame() => Refresh();

    /// <summary>A main screen has its own way back, and shows its own lord. The time stays in sight.</summary>
    public void SetCovered(bool covered) => lord.Active = btnBack.Active = !covered;

    void Refresh()
    {
        if (_shouldFinish || DataManager.instance is not { } me) return;
        if (me.GetSpyingInfo(_dominionUID) is not { } spying)
        {
            _shouldFinish = true;
            ShowMessageNotice(Game.Text("1842"), Panel_MessageDialog.MessageType.OK, OnClickBack);
            return;
        }
        ulong now = me.GetDBTimestamp();
        if (now == shownAt) return;
        shownAt = now;
        _sprMyVIP.SpriteName = VipRules.IsActive(_dominionInfo.vip_end_datetime, now) ? "vip_icon1" : "vip_icon2";
        // Past its end it waits for the server's word.
        if (now < (ulong)spying.end_datetime) _lblTime.Text = Common.ConvertSecToTimeString(spying.end_datetime - (long)now);
    }

    public void OnClickBack() => ShowScene(GameScenes.Map);

    public void OnClickProfile() => PopUpManager.CreatePushBackPopUp("Panel_Castle", true)?.Get<Panel_Castle>()?.SetTileInfo(_dominionUID);
}
