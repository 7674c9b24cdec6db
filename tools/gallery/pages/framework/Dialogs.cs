/*
 * Opens the message dialog over the castle once for each entry in Pages. An entry gives the call
 * that sets the dialog up and, for two of them, a field with the text to type into it.
 */
using Tavrin;
using static Tavrin.Panel_MessageDialog;

namespace Gallery;

/// <summary>The message dialog in each of its kinds, over the castle.</summary>
public sealed class Dialogs : IPageSet
{
    private const int Hammer = 10101049;

    /// <summary>
    /// Titles and messages mostly go through Text as keys, but names that a player would have
    /// chosen, such as "Quiet corner", are given as they are.
    /// </summary>
    public IEnumerable<IPage> Pages =>
    [
        Page("ok", d => d.SetMessage(Text("942"), Text("1397"), MessageType.OK, null, null)),
        Page("yesno", d => d.SetMessage(Text("1202"), Text("1318"), MessageType.YESNO, null, null)),
        Page("long", d => d.SetMessage(Text("942"), Text("1201"), MessageType.YESNO, null, null)),
        Page("wait", d => d.SetMessage(Text("942"), Text("loading"), MessageType.WAIT, null, null)),
        Page("continentsearch", d => d.SetContinent(Text("1159"), 3, 100, 1000, MessageType.CONTINENTSEARCH, null, null)),
        Page("bookmarklimit", d => d.SetBookmarkLimit(Text("bookmark_limit"), 20, 30, 1200, MessageType.BOOKMARKLIMIT, null, null)),
        Page("createroom", d => d.SetCreateRoom(Text("1177"), MessageType.CREATEROOM, null), "_inputRoomName", "Marsh hunters"),
        Page("needpassword", d => d.SetEnterRoom("Quiet corner", MessageType.NEED_PASSWORD, null)),
        Page("itemget", d => d.SetClaim(Text("936"), Hammer, 2)),
        Page("dominionrename", d => d.SetDominionRename(500, null), "_inputDominionRename", "Roderic the Patient"),
        Page("rename", d => d.SetRename(Text("1164"), "Bone Lair", null), "_inputRename", "Bones by the brook"),
        Page("itemuse", d => d.SetItemUse(Text("1524"), Text("1525"), Rules.ItemCode.DailyBonusRefresh, null)),
        Page("review", d => d.SetReview(Text("1812"), null, null, null)),
        Page("qa", d => d.SetQA(Text("1813"), null, null)),
    ];

    private static string Text(string key) => Game.Text(key);

    /// <summary>
    /// Without an input the action ends as soon as the dialog is set. With one it waits 40 steps
    /// before typing and 5 after: "createroom" becomes the page "dialog_createroom" and gets "Marsh
    /// hunters" in its room name field.
    /// </summary>
    private static GamePage Page(string kind, Action<Panel_MessageDialog> set, string input = "", string typed = "") => new("dialog_" + kind, "dominion", r =>
    {
        var dialog = Game.Stage.Templates.Create<Panel_MessageDialog>("Panel_MessageDialog", SceneBase.FindInstantPanel());
        if (dialog != null) set(dialog);
        if (input.Length == 0) return;
        r.Step(40);
        r.Type(input, typed);
        r.Step(5);
    });
}
