/*
 * Covers a screen with a wait overlay, and opens dialogs and other scenes through SceneBase. The
 * overlay's node is kept here, while the question that may lift it is kept in awaited, which Cover
 * sets and EndWait compares.
 */
namespace Tavrin;

/// <summary>Dialogs and the wait overlay of a screen.</summary>
public partial class Panel_Base
{
    Node? waitMessageDialog;

    /// <param name="parent">None covers the whole screen, else only this object.</param>
    public void ShowWaitMessage(bool show, Node? parent = null, bool hideLoading = false)
    {
        // Forgets the question, so Cover has to set awaited after this call and not before. A wait
        // begun by calling this directly can end with an answer heard through Listen, or with an
        // explicit false.
        awaited = null;
        // The node goes by ref, so Panel_Wait can replace it. hideLoading counts only when the
        // whole screen is covered.
        Panel_Wait.Show(ref waitMessageDialog, show, parent, Node, hideLoading && parent == null);
    }

    public Node GetInstantPanel() => SceneBase.FindInstantPanel();

    public Node? ShowMessage(string title, string message, Panel_MessageDialog.MessageType mtype,
        Panel_MessageDialog.MessageDialogCallBack? eventYESOKCallback = null, Panel_MessageDialog.MessageDialogCallBack? eventNOCancelCallback = null) =>
        SceneBase.OpenMessage(title, message, mtype, eventYESOKCallback, eventNOCancelCallback);

    public Node? ShowMessageNotice(string message, Panel_MessageDialog.MessageType mtype,
        Panel_MessageDialog.MessageDialogCallBack? eventYESOKCallback = null, Panel_MessageDialog.MessageDialogCallBack? eventNOCancelCallback = null) =>
        ShowMessage(Common.Notice, message, mtype, eventYESOKCallback, eventNOCancelCallback);

    public Node? ShowMessageWarning(string message, Panel_MessageDialog.MessageType mtype,
        Panel_MessageDialog.MessageDialogCallBack? eventYESOKCallback = null, Panel_MessageDialog.MessageDialogCallBack? eventNOCancelCallback = null)
    {
        var dialog = ShowMessage(Game.Text("1202"), message, mtype, eventYESOKCallback, eventNOCancelCallback);
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_warning);
        return dialog;
    }

    /// <summary>Goes to another scene behind clouds.</summary>
    public void ShowScene(string sceneName)
    {
        // Asking for the scene the player is already in does nothing.
        if (!GameScenes.IsIn(sceneName)) SceneBase.Instance?.ShowScene(sceneName);
    }
}
