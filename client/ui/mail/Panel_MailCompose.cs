/*
 * Searches players by text and offers each one found as a row with a button to add him. The owner
 * calls SetMailList with the names to leave out and the action for a chosen name; SearchFriend
 * does so itself for friend requests. A search stores its answer in found, and OnRefresh draws the
 * rows from it.
 */
namespace Tavrin;

/// <summary>Finds a player by a part of his name: to write to him, or to ask for his friendship.</summary>
public sealed class Panel_MailCompose : Panel_Base
{
    [FromTemplate] UIInput _inputSearch = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] Node _goTroopsNone = null!;

    public override bool StandsAlone => true;

    /// <summary>
    /// The caller's own list, not a copy: a name he adds to it later is missing from the rows at
    /// the next refresh.
    /// </summary>
    List<string> _sendList = [];
    Action<string>? eventAdd;
    /// <summary>
    /// Null until an answer has come, empty when nobody was found.
    /// </summary>
    List<DOMINION_BRIEF_INFO>? found;

    /// <summary>Asks somebody for his friendship.</summary>
    public static void SearchFriend()
    {
        // The same class serves a second template, which is why the action comes from outside.
        var search = Game.Stage.Templates.Create<Panel_MailCompose>("Panel_AddFriend", SceneBase.FindInstantPanel());
        search?.SetMailList([.. DataManager.instance!.Friends.Select(static friend => friend.dominion_brief!.name)], name =>
        {
            search.Send(new ADD_FRIEND_REQ { friend_dominion_name = name }, wait: false);
            search.OnClose();
        });
    }

    /// <param name="chosen">Names that are not offered again.</param>
    public void SetMailList(List<string> chosen, Action<string> eventAdd) => (_sendList, this.eventAdd) = (chosen, eventAdd);

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
        _inputSearch.IsSelected = true;
    }

    public void OnClickDomininoFind()
    {
        if (_inputSearch.Value is not { Length: > 0 } text) return;
        // Clears the former result, so neither old rows nor the sign for nobody found stand while
        // the search runs.
        found = null;
        Ask<SEARCH_DOMINION_FOR_MAIL_RES>(new SEARCH_DOMINION_FOR_MAIL_REQ { search_text = text }, answer => found = answer.dominions ?? []);
    }

    protected override void OnRefresh()
    {
        // Null does not match, so the sign stays hidden before the first search and during one.
        _goTroopsNone.Active = found is { Count: 0 };
        _wrapTable.Show("UIMailComposeAdd", found?.FindAll(lord => !_sendList.Contains(lord.name)) ?? [], static lord => lord.uid,
            (UIMailComposeAdd row, DOMINION_BRIEF_INFO lord) => row.SetCompose(lord, () => eventAdd?.Invoke(lord.name)));
    }
}

/// <summary>A player who was found.</summary>
public sealed class UIMailComposeAdd : Component
{
    [FromTemplate] UILordRow lord = null!;

    Action? eventAdd;

    public void SetCompose(DOMINION_BRIEF_INFO info, Action eventAdd)
    {
        lord.Set(info);
        this.eventAdd = eventAdd;
    }

    public void OnClickAdd() => eventAdd?.Invoke();
}
