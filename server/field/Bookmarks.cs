/*
 * Answers list, add, edit and delete requests on the asker's own castle, whose Bookmarks list is
 * changed in place and stored with the turn. Add and Edit both check and fill a record through
 * Write; Edit and Delete both look it up through Find, which refuses an unknown uid.
 */
using Tavrin.Packet;

namespace Server;

/// <summary>The places a player has marked on the map, in the order in which he did.</summary>
public static class Bookmarks
{
    private const int Most = 100, LongestName = 90;

    public static GET_BOOKMARK_LIST_RES List(GET_BOOKMARK_LIST_REQ request, Turn turn) => new() { bookmarks = turn.Castle.Bookmarks };

    public static ADD_BOOKMARK_RES Add(ADD_BOOKMARK_REQ request, Turn turn)
    {
        var bookmarks = turn.Castle.Bookmarks;
        // With 99 marked, the hundredth still goes in; with 100 the request is refused.
        turn.Require(bookmarks.Count < Most, ERRCODE.FAIL_FULL_BOOKMARK);
        var bookmark = new BOOKMARK_INFO { bookmark_uid = turn.NewUid() };
        Write(bookmark, request.name, request.location, request.category, turn);
        bookmarks.Add(bookmark);
        return new() { bookmark = bookmark };
    }

    public static EDIT_BOOKMARK_RES Edit(EDIT_BOOKMARK_REQ request, Turn turn)
    {
        var bookmark = Find(request.bookmark_uid, turn);
        Write(bookmark, request.name, request.location, request.category, turn);
        return new() { bookmark = bookmark };
    }

    public static DELETE_BOOKMARK_RES Delete(DELETE_BOOKMARK_REQ request, Turn turn)
    {
        turn.Castle.Bookmarks.Remove(Find(request.bookmark_uid, turn));
        return new() { bookmark_uid = request.bookmark_uid };
    }

    private static BOOKMARK_INFO Find(ulong uid, Turn turn) =>
        turn.Castle.Bookmarks.Find(one => one.bookmark_uid == uid) ?? throw new RefusedException(ERRCODE.FAIL_NO_BOOKMARK);

    private static void Write(BOOKMARK_INFO bookmark, string name, LOCATION_INFO? place, int category, Turn turn)
    {
        // Trimmed before it is cut, so that outer blanks use up none of the length; a name of
        // nothing but blanks is refused below.
        name = PlayerText.Cut(name.Trim(), LongestName);
        turn.Require(name.Length > 0, ERRCODE.FAIL_TOO_SHORT);
        turn.Require(Enum.IsDefined((BOOKMARK_CATERGORY)category) && !name.Any(char.IsControl), ERRCODE.FAIL_INVALID_PARAMETER);
        // Called only for its refusal of a missing place, a tile off the map or an unknown
        // continent.
        Continent.CellOf(place);
        (bookmark.name, bookmark.location, bookmark.category) = (name, place, category);
    }
}
