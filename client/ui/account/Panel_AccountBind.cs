namespace Tavrin;

/// <summary>Ties the castle to outside accounts or frees it from them. The title screen opens it before the castle.</summary>
public sealed class Panel_AccountBind : Panel_Base
{
    [FromTemplate] Node _gobtnGoogleBind = null!, _gobtnGoogleunBind = null!, _gobtnFacebookBind = null!, _gobtnFacebookunBind = null!;

    /// <summary>Set by the title screen, which goes on when this screen ends.</summary>
    public Action? eventClose;

    protected override void OnStart()
    {
        base.OnStart();
        Listen<UPDATE_DOMINION_NOTI>(_ => SetAccountBind(DataManager.IsBound(ACCOUNT_TYPE.ACCOUNT_TYPE_FB),
            DataManager.IsBound(ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE)));
        Listen<BIND_ACCOUNT_RES>(OnBindAccountRes, _ => End());
        Show(true, false, true, null);
    }

    public void SetAccountBind(bool facebookBind, bool googleBind)
    {
        (_gobtnFacebookBind.Active, _gobtnFacebookunBind.Active) = (!facebookBind, facebookBind);
        (_gobtnGoogleBind.Active, _gobtnGoogleunBind.Active) = (!googleBind, googleBind);
    }

    void OnBindAccountRes(BIND_ACCOUNT_RES res)
    {
        if (res.account_type == (int)ACCOUNT_TYPE.ACCOUNT_TYPE_DEVICE_ID) return;
        if (res.conflicted_dominion_info is { uid: not 0 } other) Settle((ACCOUNT_TYPE)res.account_type, other);
        End();
    }

    /// <summary>The account has a castle already: before the game starts the player goes on with that one, later he may choose.</summary>
    void Settle(ACCOUNT_TYPE type, DOMINION_BRIEF_INFO other)
    {
        if (eventClose == null) Stage.Templates.Create<Panel_AccountConflict>("Panel_AccountConflict", GetInstantPanel())?.SetData(type, other);
        else if (type == ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE) GPGManager.instance?.AccountChange();
        else FacebookAccount.SignIn(FacebookAccount.Change);
    }

    void End()
    {
        eventClose?.Invoke();
        Node.Destroy();
    }

    public override void OnClose()
    {
        eventClose?.Invoke();
        base.OnClose();
    }

    void OnClickGoogleBind() => GPGManager.instance?.AccountBind();

    void OnClickFacebookBind() => FacebookAccount.SignIn(() => FacebookAccount.Bind());

    void OnClickGoogleunBind() => Unbind(ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE);

    void OnClickFacebookunBind() => Unbind(ACCOUNT_TYPE.ACCOUNT_TYPE_FB);

    /// <summary>Afterwards the device itself must open the castle, so that is seen to first.</summary>
    void Unbind(ACCOUNT_TYPE type, bool otherDevice = false) => Ask<BIND_ACCOUNT_RES>(DataManager.BindDevice(otherDevice), answer =>
    {
        if (answer.conflicted_dominion_info is { uid: not 0 }) Unbind(type, true);
        else Ask<UNBIND_ACCOUNT_RES>(new UNBIND_ACCOUNT_REQ { account_type = (int)type }, _ => Leave(type));
    });

    static void Leave(ACCOUNT_TYPE type)
    {
        Game.Settings.Set(nameof(Common.OPTION_TYPE.OPTION_AUTH_TYPE_LAST), (int)Common.AUTH_TYPE.DEVICE);
        Game.Settings.Flush();
        if (type == ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE) GPGManager.instance?.SignOut();
        else FacebookAccount.LogOut();
    }
}
