/*
 * Turns the player's press into the callback that suits the dialog's kind, and tidies number and
 * name fields as he types. Confirming goes through Click_OK: Answer reads the inputs and returns
 * an action, the node is destroyed, and only then the action runs. Click_Cancel and Reply use the
 * deferred Destroy instead, so their callbacks run while the node still exists.
 */
namespace Tavrin;

/// <summary>The player's answer, and what he may type.</summary>
public sealed partial class Panel_MessageDialog
{
    /// <summary>
    /// Tiles count from 0: a map 100 wide would end at column 99.
    /// </summary>
    const int LastColumn = WorldMap.Width - 1, LastRow = WorldMap.Height - 1;

    /// <summary>
    /// A Set method fills only the callbacks its kind needs; the others stay null, hence the
    /// null-checked calls.
    /// </summary>
    MessageDialogCallBack? eventOKYesCallback, eventNoCancelCallback;
    Action<LOCATION_INFO>? eventClick;
    Action<CREATE_CHAT_ROOM_REQ>? eventCreateRoom;
    Action<string>? eventEnterRoom, eventNameChange;
    Action? eventGoReview, eventNotGood, eventLater, eventGoQA;

    /// <summary>Closes first, so that whatever is called finds the screen as it was before the dialog.</summary>
    public void Click_OK()
    {
        // Has to come before DestroyNow, because it reads the inputs. A null answer still closes
        // the dialog, but nobody is called.
        var answer = Answer();
        Node.DestroyNow();
        answer?.Invoke();
    }

    /// <summary>Enter creates the room as its button does, once the name is long enough.</summary>
    public void OnSubmitRoom()
    {
        if (_inputRoomName.Value?.Length >= ShortestRoomName) Click_OK();
    }

    public void OnSubmitName()
    {
        // An empty name leaves the dialog open, by the same test that OnFrame uses to enable
        // _btnOK.
        if (!string.IsNullOrEmpty(_inputRename.Value)) Click_OK();
    }

    Action? Answer()
    {
        switch (_messageType)
        {
            case MessageType.CONTINENTSEARCH:
                // One field that is no whole number, such as "12a", is enough to give no answer at
                // all.
                if (!int.TryParse(_inputContinent.Value, out int continent) || !int.TryParse(_inputPosX.Value, out int x)
                    || !int.TryParse(_inputPosY.Value, out int y))
                    return null;
                return () => eventClick?.Invoke(new() { empire_code = continent, tile_x = x, tile_y = y });
            case MessageType.CREATEROOM:
                string room = _inputRoomName.Value ?? "";
                if (room.Length < ShortestRoomName) return null;
                var request = new CREATE_CHAT_ROOM_REQ { name = room, password = _inputPassword.Value ?? "" };
                return () => eventCreateRoom?.Invoke(request);
            case MessageType.NEED_PASSWORD:
                return Pass(eventEnterRoom, _inputNeedPassword);
            case MessageType.DOMINIONRENAME:
                return Pass(eventNameChange, _inputDominionRename);
            case MessageType.RENAME:
                return Pass(eventNameChange, _inputRename);
            default:
                // Kinds whose Set method stores no callback, such as ITEMGET, end here too: the
                // press then only closes the dialog.
                return () => eventOKYesCallback?.Invoke();
        }
    }

    static Action Pass(Action<string>? receiver, UIInput input)
    {
        // Read now and not inside the action, which runs after the input is destroyed.
        string typed = input.Value ?? "";
        return () => receiver?.Invoke(typed);
    }

    public void Click_Cancel()
    {
        Node.Destroy();
        eventNoCancelCallback?.Invoke();
    }

    public void OnClickGoReview() => Reply(eventGoReview);
    public void OnClickNotGood() => Reply(eventNotGood);
    public void OnClickLater() => Reply(eventLater);
    public void OnClickGoQA() => Reply(eventGoQA);

    void Reply(Action? answer)
    {
        // Here the callback comes before the call that ends the dialog, the reverse of
        // Click_Cancel.
        answer?.Invoke();
        Node.Destroy();
    }

    /// <summary>Blanks alone are no name.</summary>
    public void OnChangeRoomName() => _inputRoomName.Set(_inputRoomName.Value?.TrimStart(), false);

    public void OnChangePosXInputNumber() => Tidy(_inputPosX, 0, LastColumn);
    public void OnChangePosYInputNumber() => Tidy(_inputPosY, 0, LastRow);
    public void OnChangeContinentInputNumber() => Tidy(_inputContinent, int.MinValue, int.MaxValue);

    /// <summary>Text that is no whole number stays as it was typed.</summary>
    static void Tidy(UIInput input, int least, int most)
    {
        // An empty field becomes 0. As a column "-5" is raised to 0, while a lone "-" does not
        // parse and stays, so a negative continent can still be typed.
        string text = string.IsNullOrEmpty(input.Value) ? "0" : input.Value;
        if (int.TryParse(text, out int value)) input.Set(Math.Clamp(value, least, most).ToString(), false);
    }
}
