/*
 * Shows one dialog whose look and answer both follow from its MessageType. After creation a Set
 * method stores the kind, texts and callbacks. OnStart then places the dialog, fills labels and
 * inputs and turns on what ShownFor lists, and OnFrame keeps the confirming buttons in step with
 * what is typed. Click_OK, Click_Cancel or Reply ends it and calls back.
 */
namespace Tavrin;

/// <summary>Tells the player something or asks for one thing: an answer, a name, a place, a password. Each button closes it and then calls back.</summary>
public sealed partial class Panel_MessageDialog : Panel_Base
{
    /// <summary>
    /// A new kind needs a case in ShownFor, or it shows no buttons. Without cases in SaidBy and
    /// Answer it is spoken by the Steward and answers through eventOKYesCallback.
    /// </summary>
    public enum MessageType
    {
        OK, YESNO, WAIT, CONTINENTSEARCH, BOOKMARKLIMIT, CREATEROOM, NEED_PASSWORD, ITEMGET, DOMINIONRENAME, RENAME, ITEMUSE, REVIEW, QA,
    }

    public delegate void MessageDialogCallBack();

    /// <summary>
    /// Tested on submit, on answering and in OnFrame, so that button and Enter key agree: "ab" is
    /// refused, "abc" is taken.
    /// </summary>
    const int ShortestRoomName = 3;

    [FromTemplate]
    UILabel _lblMessage = null!, _lblTitle = null!, _lblCurBookmarkAmount = null!, _lblUpBookmarkAmount = null!,
        _lblGold = null!, _lblGoldFor = null!, _lblItem = null!;
    [FromTemplate]
    UIInput _inputContinent = null!, _inputPosX = null!, _inputPosY = null!, _inputRoomName = null!, _inputPassword = null!,
        _inputNeedPassword = null!, _inputDominionRename = null!, _inputRename = null!;
    [FromTemplate]
    Node _btnOK = null!, _btnYes = null!, _btnNo = null!, _btnGoTo = null!, _btnOkGold = null!, _btnEnter = null!, _btnClaim = null!,
        _btnItemUseOk = null!, _btnReview = null!, _btnNotGood = null!, _btnLater = null!, _btnQA = null!, _btnQALater = null!, _btnCreateRoom = null!;
    [FromTemplate]
    Node _goSearchLocation = null!, _goBookmarkLimit = null!, _goCreateRoom = null!, _goEnterRoom = null!, _goClaim = null!,
        _goDominionRename = null!, _goRename = null!, _goWait = null!, _goPrint = null!, _goClose = null!, _goTitle = null!;
    [FromTemplate] Speaker _speaker = null!;
    [FromTemplate] UITexture _uiInventory = null!, _texItemUseIcon = null!;

    MessageType _messageType;
    /// <summary>
    /// Held from the Set method until OnStart copies them. An empty title or message hides its
    /// label.
    /// </summary>
    string _title = "", _msg = "", _continent = "", _posX = "", _posY = "";
    /// <summary>
    /// The item that OfferItem looks for; only DOMINIONRENAME and ITEMUSE use it.
    /// </summary>
    int _needItemCode;

    public override bool StandsAlone => true;

    protected override void OnStart()
    {
        // Joins the back stack, without which _goPopupCur would not find the dialog and OnFrame
        // would ignore the confirm key.
        base.OnStart();
        // The bool in third place picks the overload that raises above widgets and panels alike.
        // The null gives the backdrop no close action.
        Show(true, false, true, null);
        (_lblMessage.Text, _lblTitle.Text) = (_msg, _title);
        (_inputContinent.Value, _inputPosX.Value, _inputPosY.Value) = (_continent, _posX, _posY);
        _speaker.Hero = SaidBy(_messageType);
        // Only turns things on, so it relies on the template having them off.
        foreach (var n in ShownFor(_messageType)) n.Active = true;
        if (_messageType == MessageType.CREATEROOM) _inputRoomName.IsSelected = true;
        _lblMessage.Node.Active = _msg != "" && _messageType is not (MessageType.CONTINENTSEARCH or MessageType.BOOKMARKLIMIT);
        // Whoever waits reads what for; a title over it would say nothing more.
        _goPrint.Active = _messageType != MessageType.WAIT;
        // Reads _goPrint.Active, so it has to follow the line that sets it: while waiting, both
        // are off.
        _goTitle.Active = _title != "" && _goPrint.Active;
        // "Yes" answers whatever was asked.
        _lblGoldFor.Text = Game.Text(_messageType switch { MessageType.BOOKMARKLIMIT => "1096", MessageType.DOMINIONRENAME => "set_change", _ => "yes" });
        // These two kinds have no button in ShownFor; OfferItem turns on exactly one of two.
        if (_messageType is MessageType.DOMINIONRENAME or MessageType.ITEMUSE) OfferItem();
        // The other kinds are that question themselves.
        _btnOkGold.Get<UIExtendButton>()!.SpendsGold = _messageType == MessageType.DOMINIONRENAME;
    }

    /// <summary>The template hides every button and group; this is what each kind shows.</summary>
    Node[] ShownFor(MessageType type) => type switch
    {
        MessageType.OK => [_btnOK],
        MessageType.WAIT => [_goWait],
        MessageType.YESNO => [_btnYes, _btnNo],
        MessageType.CONTINENTSEARCH => [_btnGoTo, _goSearchLocation],
        MessageType.BOOKMARKLIMIT => [_btnOkGold, _goBookmarkLimit],
        MessageType.CREATEROOM => [_btnCreateRoom, _goCreateRoom],
        MessageType.NEED_PASSWORD => [_btnEnter, _goEnterRoom],
        MessageType.ITEMGET => [_btnClaim, _goClaim],
        MessageType.DOMINIONRENAME => [_goDominionRename],
        MessageType.RENAME => [_btnOK, _goRename],
        MessageType.REVIEW => [_btnReview, _btnNotGood, _btnLater],
        MessageType.QA => [_btnQA, _btnQALater],
        _ => [],
    };

    /// <summary>
    /// The default leaves YESNO and ITEMUSE to the Steward.
    /// </summary>
    static int SaidBy(MessageType type) => type switch
    {
        MessageType.OK or MessageType.WAIT or MessageType.REVIEW => Speaker.Herald,
        MessageType.CONTINENTSEARCH => Speaker.Scout,
        MessageType.BOOKMARKLIMIT or MessageType.ITEMGET => Speaker.Treasurer,
        MessageType.CREATEROOM or MessageType.NEED_PASSWORD or MessageType.DOMINIONRENAME or MessageType.RENAME or MessageType.QA => Speaker.Scribe,
        _ => Speaker.Steward,
    };

    /// <summary>An item the player owns confirms, else gold does. The server decides which is spent.</summary>
    void OfferItem()
    {
        // Without a DataManager the comparison with null is false, so gold is offered.
        bool owned = DataManager.instance?.GetItemAmount(_needItemCode) >= 1;
        (_btnItemUseOk.Active, _btnOkGold.Active) = (owned, !owned);
        // The cost of the item replaces whatever text the gold label held before.
        if (owned) _texItemUseIcon.MainTexture = Common.GetItemTexture(_needItemCode);
        else _lblGold.Text = Common.GetItemCost(_needItemCode);
    }

    protected override void OnFrame()
    {
        // The key answers only plain messages and yes-or-no questions, where it means yes. The
        // test for the top screen keeps one press from answering a dialog that lies beneath
        // another.
        if (Stage.Pointer.Confirm && _messageType is MessageType.OK or MessageType.YESNO && _goPopupCur == this)
        {
            // The node is destroyed by this call, so the frame must end here before the inputs are
            // read again.
            Click_OK();
            return;
        }
        if (_messageType == MessageType.DOMINIONRENAME)
        {
            // Blanks at either end do not count, and a null value compares as false. Both buttons
            // are set, as OfferItem may have shown either.
            bool fits = _inputDominionRename.Value?.Trim().Length >= LordNaming.ShortestName;
            Enable(_btnItemUseOk, fits);
            Enable(_btnOkGold, fits);
        }
        if (_messageType == MessageType.RENAME) Enable(_btnOK, !string.IsNullOrEmpty(_inputRename.Value));
        // Checked anew in each frame, so the button follows typing without a change handler.
        if (_messageType == MessageType.CREATEROOM) Enable(_btnCreateRoom, _inputRoomName.Value?.Length >= ShortestRoomName);
    }

    static void Enable(Node button, bool on)
    {
        // A node without a UIExtendButton is passed over.
        if (button.Get<UIExtendButton>() is { } b) b.isEnabled = on;
    }
}
