/*
 * Shows the player's marked places and lets him visit, rename, sort or delete them. OnStart
 * fetches the whole list into _bookmarks, and OnRefresh filters it by the chosen tab without
 * asking again. Edit and Delete send a request and change _bookmarks only from the server's
 * answer, so the list holds what the server has confirmed.
 */
namespace Tavrin;

/// <summary>The places of the world map that the player has marked, all or those of friends or enemies.</summary>
public sealed class Panel_Bookmark : Panel_Base
{
    public enum TABTYPE { TAB_ALL, TAB_FRIEND, TAB_ENEMY }

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] Node _goNone = null!;
    [FromTemplate] UILabel _lblNone = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UIScrollView _scroll = null!;

    /// <summary>None until the server has answered.</summary>
    List<BOOKMARK_INFO>? _bookmarks;

    protected override void OnStart()
    {
        base.OnStart();
        // A missing list becomes an empty one, because null means that no answer has come yet.
        Ask<GET_BOOKMARK_LIST_RES>(new GET_BOOKMARK_LIST_REQ(), m => _bookmarks = m.bookmarks ?? []);
    }

    protected override void OnRefresh()
    {
        var tab = _tabs.Chosen<TABTYPE>();
        List<BOOKMARK_INFO> shown = _bookmarks?.FindAll(b => BelongsTo(tab, b)) ?? [];
        // The notice waits for the answer, so it does not claim an empty list while loading.
        _goNone.Active = _bookmarks != null && shown.Count == 0;
        _lblNone.Text = Game.Text(tab switch { TABTYPE.TAB_FRIEND => "1183", TABTYPE.TAB_ENEMY => "1182", _ => "1181" });
        _wrapTable.Show("UIBookmark", shown, static b => b.bookmark_uid, (UIBookmark row, BOOKMARK_INFO b) =>
        {
            // The position is taken from the whole list, not from the filtered one, so a bookmark
            // keeps its number on every tab.
            row.SetBookMark((BOOKMARK_CATERGORY)b.category, b.bookmark_uid, b.location!, b.name, _bookmarks!.IndexOf(b) + 2);
            // The friend and enemy actions keep the name and change the category; renaming does
            // the reverse.
            row.SetEvent(() => Go(b), () => Delete(b), () => Edit(b, b.name, BOOKMARK_CATERGORY.BOOKMARK_CATERGORY_FRIEND),
                () => Edit(b, b.name, BOOKMARK_CATERGORY.BOOKMARK_CATERGORY_ENEMY), () => Rename(b));
        });
    }

    /// <summary>
    /// A bookmark of neither category appears only under the tab for all.
    /// </summary>
    static bool BelongsTo(TABTYPE tab, BOOKMARK_INFO bookmark) => tab switch
    {
        TABTYPE.TAB_FRIEND => bookmark.category == (int)BOOKMARK_CATERGORY.BOOKMARK_CATERGORY_FRIEND,
        TABTYPE.TAB_ENEMY => bookmark.category == (int)BOOKMARK_CATERGORY.BOOKMARK_CATERGORY_ENEMY,
        _ => true,
    };

    /// <summary>
    /// Another tab may have fewer rows, so the scroll position of the last one is dropped.
    /// </summary>
    void OnTab() => _scroll.ResetPosition();

    static void Go(BOOKMARK_INFO bookmark)
    {
        PopUpManager.GoBack();
        GameManagerContainer.GoLocation(bookmark.location!);
    }

    /// <summary>
    /// The row goes only after the player's yes and the server's answer, and by the uid which that
    /// answer names.
    /// </summary>
    void Delete(BOOKMARK_INFO bookmark) => ShowMessage(Game.Text("914"), Game.Text("1166"), Panel_MessageDialog.MessageType.YESNO, () =>
        Ask<DELETE_BOOKMARK_RES>(new DELETE_BOOKMARK_REQ { bookmark_uid = bookmark.bookmark_uid },
            m => _bookmarks!.RemoveAll(b => b.bookmark_uid == m.bookmark_uid)));

    void Rename(BOOKMARK_INFO bookmark) => Stage.Templates.Create<Panel_MessageDialog>("Panel_MessageDialog", GetInstantPanel())
        ?.SetRename(Game.Text("1164"), bookmark.name, name => Edit(bookmark, name, (BOOKMARK_CATERGORY)bookmark.category));

    /// <summary>
    /// The request carries name, location and category together, so a caller that changes one
    /// passes the other as it was. The name goes through PlayerText.Cut first.
    /// </summary>
    void Edit(BOOKMARK_INFO bookmark, string name, BOOKMARK_CATERGORY category)
    {
        var change = new EDIT_BOOKMARK_REQ
        {
            bookmark_uid = bookmark.bookmark_uid, name = PlayerText.Cut(name),
            location = bookmark.location, category = (int)category
        };
        Ask<EDIT_BOOKMARK_RES>(change, m =>
        {
            // The answer is matched by uid and replaces the entry in place, which keeps the order.
            // If the bookmark has left the list meanwhile, the index is -1 and nothing is put
            // back.
            int at = _bookmarks!.FindIndex(b => b.bookmark_uid == m.bookmark!.bookmark_uid);
            if (at >= 0) _bookmarks[at] = m.bookmark!;
        });
    }
}
