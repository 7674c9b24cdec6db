/*
 * Stores the kind, texts and callbacks that OnStart and the answering methods read later. A call
 * has to come before OnStart, which copies the texts to the labels and inputs once. What OnStart
 * does not fill, such as amounts, item pictures and placeholders, is written to the widgets at
 * once, so the template fields must already be set.
 */
namespace Tavrin;

/// <summary>What callers ask for; one of these is called right after the dialog was made.</summary>
public sealed partial class Panel_MessageDialog
{
    const int RenameItem = ItemCode.ChangeDominionName;

    public void SetMessage(string title, string msg, MessageType messageType, MessageDialogCallBack? eventOKYesCallback,
        MessageDialogCallBack? eventNoCancelCallback)
    {
        (_title, _msg, _messageType) = (title, msg, messageType);
        (this.eventOKYesCallback, this.eventNoCancelCallback) = (eventOKYesCallback, eventNoCancelCallback);
    }

    /// <summary>
    /// The numbers are kept as text because OnStart puts them into input fields. The place the
    /// player confirms comes back through eventClick; eventNoCancelCallback hears a cancel.
    /// </summary>
    public void SetContinent(string title, int continent, int posX, int posY, MessageType messageType, MessageDialogCallBack? eventNoCancelCallback,
        Action<LOCATION_INFO>? eventClick)
    {
        (_title, _continent, _posX, _posY, _messageType) = (title, continent.ToString(), posX.ToString(), posY.ToString(), messageType);
        (this.eventNoCancelCallback, this.eventClick) = (eventNoCancelCallback, eventClick);
    }

    /// <summary>
    /// The request handed to eventCreateRoom is built by Answer from the typed name and password.
    /// </summary>
    public void SetCreateRoom(string title, MessageType messageType, Action<CREATE_CHAT_ROOM_REQ>? eventCreateRoom) =>
        (_title, _messageType, this.eventCreateRoom) = (title, messageType, eventCreateRoom);

    /// <summary>
    /// eventEnterRoom receives the password as it was typed; checking it is left to the receiver.
    /// </summary>
    public void SetEnterRoom(string title, MessageType messageType, Action<string>? eventEnterRoom) =>
        (_title, _messageType, this.eventEnterRoom) = (title, messageType, eventEnterRoom);

    public void SetBookmarkLimit(string title, int curBookmarkAmount, int upBookmarkAmount, int gold, MessageType messageType,
        MessageDialogCallBack? eventOKYesCallback, MessageDialogCallBack? eventNoCancelCallback)
    {
        // No message is passed, since OnStart hides the message label for BOOKMARKLIMIT.
        SetMessage(title, "", messageType, eventOKYesCallback, eventNoCancelCallback);
        _lblCurBookmarkAmount.Text = Common.ConvertCommaNumber((long)curBookmarkAmount);
        _lblUpBookmarkAmount.Text = Common.ConvertCommaNumber((long)upBookmarkAmount);
        _lblGold.Text = Common.ConvertCommaNumber((long)gold);
    }

    public void SetClaim(string title, int itemCode, int amount)
    {
        (_title, _messageType) = (title, MessageType.ITEMGET);
        _uiInventory.MainTexture = Common.GetItemTexture(itemCode);
        _lblItem.Text = $"{Common.GetItemName(itemCode)} x {Common.ConvertCommaNumber((long)amount)}";
        // OnStart and ShownFor do not touch this node, so it stays hidden and _btnClaim is left to
        // close the dialog.
        _goClose.Active = false;
    }

    /// <summary>
    /// Sets _needItemCode as well, because OfferItem looks there to choose between the item button
    /// and the gold button.
    /// </summary>
    public void SetDominionRename(int gold, Action<string>? eventNameChange)
    {
        (_title, _messageType, _needItemCode, this.eventNameChange) = (Game.Text("519"), MessageType.DOMINIONRENAME, RenameItem, eventNameChange);
        _lblGold.Text = "G " + Common.ConvertCommaNumber((long)gold);
        // The present name goes into the placeholder and not into Value, so it does not count
        // towards the length that OnFrame demands.
        _inputDominionRename.Placeholder = DataManager.instance?.mMyDominion?.name ?? "";
        _inputDominionRename.Takes = LordNaming.IsNameLetter;
    }

    public void SetRename(string title, string defaultName, Action<string>? eventNameChange)
    {
        (_title, _messageType, this.eventNameChange) = (title, MessageType.RENAME, eventNameChange);
        // Only a hint: Value stays empty, and _btnOK disabled, until the player types a name
        // himself.
        _inputRename.Placeholder = defaultName;
    }

    /// <summary>
    /// The callback runs for the item and for gold alike and is not told which button was offered.
    /// No cancel callback is stored, so Click_Cancel only closes.
    /// </summary>
    public void SetItemUse(string title, string msg, int itemCode, MessageDialogCallBack? eventOKYesCallback)
    {
        SetMessage(title, msg, MessageType.ITEMUSE, eventOKYesCallback, null);
        _needItemCode = itemCode;
    }

    /// <summary>
    /// Each of the three answers has its own callback, called through Reply; the OK and cancel
    /// callbacks are not used.
    /// </summary>
    public void SetReview(string msg, Action? eventGoReview, Action? eventNotGood, Action? eventLater)
    {
        (_title, _msg, _messageType) = (Common.Notice, msg, MessageType.REVIEW);
        (this.eventGoReview, this.eventNotGood, this.eventLater) = (eventGoReview, eventNotGood, eventLater);
    }

    /// <summary>
    /// Shares eventLater with SetReview, so OnClickLater serves both kinds.
    /// </summary>
    public void SetQA(string msg, Action? eventGoQA, Action? eventLater) =>
        (_title, _msg, _messageType, this.eventGoQA, this.eventLater) = (Common.Notice, msg, MessageType.QA, eventGoQA, eventLater);
}
