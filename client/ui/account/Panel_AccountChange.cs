/*
 * Offers a Google and a Facebook login, and hands the chosen account change to a yes/no warning as
 * its callback, so that a click alone does not start it.
 */
namespace Tavrin;

/// <summary>Leaves this castle for the one of another account.</summary>
public sealed class Panel_AccountChange : Panel_Base
{
    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, OnClose);
    }

    void OnClickGoogleLogin() => Ask(() => GPGManager.instance?.AccountChange());

    void OnClickFacebookLogin() => Ask(() => FacebookAccount.SignIn(FacebookAccount.Change));

    void Ask(Panel_MessageDialog.MessageDialogCallBack change) => ShowMessageWarning(Game.Text("1820"), Panel_MessageDialog.MessageType.YESNO, change);
}
