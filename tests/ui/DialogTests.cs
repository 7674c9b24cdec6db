/*
 * Drives the message dialog through its buttons, number fields and callbacks. Each test builds a
 * Desk, has Open create a dialog and fill it with one of its setters, then taps or types through
 * the desk's robot. The callbacks record what they hear, and the tests compare that record with
 * the expected answer. A table of kinds feeds the first test; the second covers the limits of the
 * number fields and the back key.
 */
using Tavrin;
using Tests.Journeys;
using static Tavrin.Panel_MessageDialog;

namespace Tests.Ui;

/// <summary>
/// Classes in this collection do not run in parallel with one another, which matters because the
/// tests share static state such as Common.instance and PopUpManager.
/// </summary>
[Collection(Journey.OneAtATime)]
public class DialogTests
{
    private const int Hammer = 10101049;

    /// <summary>
    /// Runs the setter before the first step, so no frame sees a dialog that has not been filled.
    /// </summary>
    private static Panel_MessageDialog Open(Desk desk, Action<Panel_MessageDialog> set)
    {
        var dialog = desk.Stage.Templates.Create<Panel_MessageDialog>("Panel_MessageDialog", desk.Layer)!;
        set(dialog);
        desk.Step(20);
        return dialog;
    }

    /// <summary>
    /// Each row gives the kind, the visible buttons in tree order, and the answer expected after
    /// the tap. ITEMGET expects an empty answer because SetClaim is given no callback.
    /// </summary>
    public static TheoryData<MessageType, string, string> Kinds => new()
    {
        { MessageType.OK, "_btnOK", "ok" }, { MessageType.YESNO, "_btnNo _btnYes", "no" },
        { MessageType.YESNO, "_btnNo _btnYes", "ok" }, { MessageType.WAIT, "", "" },
        { MessageType.CONTINENTSEARCH, "_btnGoTo", "3 100 1000" }, { MessageType.BOOKMARKLIMIT, "_btnOkGold", "ok" },
        { MessageType.CREATEROOM, "_btnCreateRoom", "room abc []" },
        { MessageType.NEED_PASSWORD, "_btnEnter", "password abc" }, { MessageType.ITEMGET, "_btnClaim", "" },
        { MessageType.DOMINIONRENAME, "_btnOkGold", "name abc" },
        { MessageType.RENAME, "_btnOK", "name abc" }, { MessageType.ITEMUSE, "_btnItemUseOk", "ok" },
        { MessageType.REVIEW, "_btnLater _btnNotGood _btnReview", "review" }, { MessageType.QA, "_btnQALater _btnQA", "ask" },
    };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Each_kind_has_its_buttons_and_gives_one_answer(MessageType type, string buttons, string answer)
    {
        using var desk = new Desk();
        desk.Player.mMyInventory = [new() { item_code = Hammer, item_amount = 1 }];
        var heard = new List<string>();
        MessageDialogCallBack yes = () => heard.Add("ok"), no = () => heard.Add("no");
        var dialog = Open(desk, d =>
        {
            if (type == MessageType.CONTINENTSEARCH) d.SetContinent("", 3, 100, 1000, type, no, l => heard.Add($"{l.empire_code} {l.tile_x} {l.tile_y}"));
            else if (type == MessageType.BOOKMARKLIMIT) d.SetBookmarkLimit("", 1, 2, 3, type, yes, no);
            else if (type == MessageType.CREATEROOM) d.SetCreateRoom("", type, r => heard.Add($"room {r.name} [{r.password}]"));
            else if (type == MessageType.NEED_PASSWORD) d.SetEnterRoom("", type, p => heard.Add("password " + p));
            else if (type == MessageType.ITEMGET) d.SetClaim("", Hammer, 1);
            else if (type == MessageType.DOMINIONRENAME) d.SetDominionRename(500, n => heard.Add("name " + n));
            else if (type == MessageType.RENAME) d.SetRename("", "", n => heard.Add("name " + n));
            else if (type == MessageType.ITEMUSE) d.SetItemUse("", "use", Hammer, yes);
            else if (type == MessageType.REVIEW) d.SetReview("", () => heard.Add("review"), null, null);
            else if (type == MessageType.QA) d.SetQA("", () => heard.Add("ask"), null);
            else d.SetMessage("", "text", type, yes, no);
        });
        var shown = dialog.Node.FindDeep("buttons")!.Children.Where(b => b.Active).Select(b => b.Name).ToArray();
        Assert.Equal(buttons, string.Join(' ', shown));
        if (shown.Length == 0) return;

        // The last visible button is the confirming one, for example _btnReview as the third of
        // three; only a row that expects "no" taps another.
        string last = answer == "no" ? "_btnNo" : shown[^1];
        if (type is MessageType.CREATEROOM or MessageType.RENAME or MessageType.DOMINIONRENAME)
        {
            // Too short a name cannot be confirmed.
            desk.Robot.Tap(last);
            Assert.False(dialog.Destroyed);
        }
        // The continent search is not typed into, since its expected "3 100 1000" comes from the
        // numbers passed to the setter.
        if (dialog.Node.GetInChildren<UIInput>() is { } input && type != MessageType.CONTINENTSEARCH) desk.Robot.Type(input.Node.Name, "abc");
        Common.instance.GOLDCHECK = 1;
        desk.Robot.Tap(last);
        // This rename needs two consents: the first tap reports nothing, and only _btnYes hands
        // over the name.
        if (type == MessageType.DOMINIONRENAME)
        {
            // Nothing has asked about its gold yet.
            Assert.Empty(heard);
            desk.Robot.Tap("_btnYes");
        }
        Assert.True(dialog.Destroyed);
        Assert.Equal(answer, string.Join(' ', heard));
    }

    [Fact]
    public void Places_stay_within_the_map_and_the_back_key_answers_nothing()
    {
        using var desk = new Desk();
        bool heard = false;
        var dialog = Open(desk, d => d.SetContinent("", 3, 1, 2, MessageType.CONTINENTSEARCH, () => heard = true, _ => heard = true));
        // X is held to 0 to 511 and Y to 0 to 1023, and leading zeros go: "0700" counts as 700 and
        // becomes "511". An empty field becomes "0", while "abc" is left as it is.
        foreach (var (input, typed, kept) in ((string, string, string)[])
            [("_inputPosX", "-5", "0"), ("_inputPosX", "600", "511"), ("_inputPosX", "0700", "511"), ("_inputPosX", "070", "70"), ("_inputPosY", "", "0"),
                ("_inputPosY", "2000", "1023"), ("_inputContinent", "007", "7"), ("_inputPosX", "abc", "abc")])
        {
            var field = dialog.Node.FindDeep(input)!.Get<UIInput>()!;
            field.Value = typed;
            Assert.Equal(kept, field.Value);
        }
        // What is typed takes the place of the number there.
        desk.Robot.Type("_inputPosY", "25");
        // The loop left "1023" here; had the digits been appended, 102325 would have been cut back
        // to "1023".
        Assert.Equal("25", dialog.Node.FindDeep("_inputPosY")!.Get<UIInput>()!.Value);
        // The X field still holds "abc", so this confirmation must reach neither callback; the
        // last assertion covers it together with the back key.
        dialog.Click_OK();
        Open(desk, d => d.SetMessage("", "", MessageType.YESNO, () => heard = true, () => heard = true));
        Assert.True(PopUpManager.GoBack());
        Assert.False(heard);
    }
}
