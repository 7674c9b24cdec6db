/*
 * Fills the account card of the settings and handles its buttons. OnRefresh calls ShowAccount,
 * which reads name, power, castle level and bindings from DataManager. Binding and changing an
 * account open popups of their own, while a new or an earlier account is taken only after the
 * player has said yes.
 */
namespace Tavrin;

// The player's card and what opens his castle.
public sealed partial class Panel_Setting
{
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate]
    UILabel _lblName = null!, _lblCastleLevel = null!, _lblPower = null!, _lblUID = null!, _lblGoogleBindState = null!,
        _lblFacebookBindState = null!;
    [FromTemplate] Node _goOutsideAccounts = null!, _btnEarlierAccount = null!;

    void ShowAccount(DataManager me)
    {
        // Without a dominion there is nothing to show, and labels and buttons stay as they are.
        if (me.mMyDominion is not { } own) return;
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(own.face_code);
        _lblName.Text = Tags.Escape(own.name);
        _lblCastleLevel.Text = $"{Game.Text("43")} {Common.ConvertLevel(me.GetBuildingLevel(BuildingCode.Castle))}";
        _lblPower.Text = Common.ConvertCommaNumber(own.power);
        _lblUID.Text = me.mUID.ToString();
        _lblGoogleBindState.Text = NameOf(own, ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE) ?? Game.Text("1199");
        _lblFacebookBindState.Text = NameOf(own, ACCOUNT_TYPE.ACCOUNT_TYPE_FB) ?? Game.Text("1200");
        _goOutsideAccounts.Active = Stage.Services.HasOutsideAccounts;
        _btnEarlierAccount.Active = DataManager.HasEarlierDevice;
    }

    /// <summary>
    /// Of several bindings of one type the last in the list counts. Null, for no list or no match,
    /// lets ShowAccount put its own text there.
    /// </summary>
    static string? NameOf(DOMINION_INFO own, ACCOUNT_TYPE type) =>
        own.bindings?.FindLast(b => b.account_type == (int)type) is { } binding ? Tags.Escape(binding.name) : null;

    public void OnClickAccountBind() => Stage.Templates.Create<Panel_AccountBind>("Panel_AccountBind", GetInstantPanel())
        ?.SetAccountBind(DataManager.IsBound(ACCOUNT_TYPE.ACCOUNT_TYPE_FB), DataManager.IsBound(ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE));

    public void OnClickAccountChange() => Stage.Templates.Create("Panel_AccountChange", GetInstantPanel());

    public void OnClickNewAccount() => ShowMessageWarning(Game.Text("1201"), Panel_MessageDialog.MessageType.YESNO, () =>
    {
        // The account is reset before the title scene is loaded, so that the scene starts from the
        // new state.
        DataManager.instance!.InitAccount();
        Stage.Scenes.Load(GameScenes.Title);
    });

    public void OnClickEarlierAccount() => AskForEarlierAccount();

    /// <summary>
    /// Static, so it can be asked without an open settings panel; that is why the message goes
    /// through SceneBase.
    /// </summary>
    internal static void AskForEarlierAccount() => SceneBase.OpenMessage(Common.Notice, Game.Text("set_earlier_ask"),
        Panel_MessageDialog.MessageType.YESNO, static () => DataManager.instance!.UseEarlierDevice());
}
