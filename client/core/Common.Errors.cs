namespace Tavrin;

/// <summary>The one place that tells the player what a server refused.</summary>
public sealed partial class Common
{
    /// <summary>The game's page in the store, for updates and reviews.</summary>
    public static void GoMarket() => Machine.OpenLink("market://details?id=" + Game.PackageName);

    /// <param name="afterwards">Runs when the player has read the message. Every error is then shown, the silent ones too.</param>
    /// <returns>The dialog, if one was opened.</returns>
    public static Node? SetMessageError(int errCode, Panel_MessageDialog.MessageDialogCallBack? afterwards = null)
    {
        switch ((ERRCODE)errCode)
        {
            case ERRCODE.SUCCESS:
                break;
            case ERRCODE.FAIL_INVALID_PARAMETER or ERRCODE.FAIL_NO_TASK or ERRCODE.FAIL_IN_PROTECTION_COOLDOWN
                or ERRCODE.FAIL_NO_ADVANCED_WORKER or ERRCODE.FAIL_INSUFFICENT_ADVANCED_WORKER when afterwards == null:
                break;
            case ERRCODE.FAIL_NO_GOLD when afterwards == null:
                OpenGoldShop();
                break;
            case ERRCODE.FAIL_NEED_UPDATE:
                return SceneBase.OpenMessage(Notice, Game.Text("1701"), Panel_MessageDialog.MessageType.OK, Update, Update);
            default:
                return SceneBase.OpenMessage(Notice, ScriptManager.GetErrorMessage(errCode),
                    Panel_MessageDialog.MessageType.OK, afterwards, afterwards);
        }
        return null;
    }

    /// <summary>Whether a name can be had stands beside it while the player writes; a dialog would take the keyboard from him.</summary>
    internal static bool IsToldInPlace(uint cmd) => cmd == CHECK_VALID_GUILD_NAME_RES.Key || cmd == CHECK_VALID_GUILD_TAG_RES.Key;

    /// <summary>Who is out of his guild was told so. That a screen asked for its lists just before needs no dialog of its own.</summary>
    internal static bool IsKnown(uint cmd, int errCode) => errCode == (int)ERRCODE.FAIL_NO_GUILD && guildLists.Contains(cmd);

    static readonly uint[] guildLists =
        [GET_MY_GUILD_MEMBERS_RES.Key, GET_MY_GUILD_HELP_LIST_RES.Key, GET_MY_GUILD_JOIN_REQUEST_LIST_RES.Key, GET_GUILD_HISTORY_RES.Key];

    static void Update()
    {
        GoMarket();
        Game.Stage.Quit();
    }

    static void OpenGoldShop()
    {
        var layer = SceneBase.FindInstantPanel();
        if (layer.Children.Any(c => c.Active && c.Name.StartsWith("Panel_GoldPackage"))) return;
        if (Game.Stage.Templates.Create("Panel_GoldPackage", layer) is { } shop) UIManager.instance?.CreateBack(shop);
    }
}
