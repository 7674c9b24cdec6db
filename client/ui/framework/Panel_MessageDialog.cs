namespace Tavrin;

/// <summary>Tells or asks the player something.</summary>
public sealed class Panel_MessageDialog : Component
{
    public enum MessageType { OK, YESNO }

    public delegate void MessageDialogCallBack();

    [FromTemplate] UILabel _lblTitle = null!, _lblMessage = null!;
    [FromTemplate] Node _btnOK = null!, _btnYes = null!, _btnNo = null!;

    MessageDialogCallBack? eventOKYesCallback, eventNoCancelCallback;

    public void SetMessage(string title, string msg, MessageType messageType, MessageDialogCallBack? eventOKYesCallback, MessageDialogCallBack? eventNoCancelCallback)
    {
        (_lblTitle.Text, _lblMessage.Text) = (title, msg);
        _btnOK.Active = messageType == MessageType.OK;
        _btnYes.Active = _btnNo.Active = messageType == MessageType.YESNO;
        (this.eventOKYesCallback, this.eventNoCancelCallback) = (eventOKYesCallback, eventNoCancelCallback);
    }

    public void Click_OK()
    {
        Node.DestroyNow();
        eventOKYesCallback?.Invoke();
    }

    public void Click_Cancel()
    {
        Node.Destroy();
        eventNoCancelCallback?.Invoke();
    }
}
