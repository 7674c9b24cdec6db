/*
 * Carries the messages that list, add, edit and delete a player's saved places. Requests hold the
 * player's token and answers hold err; the list, add and edit answers also bring BOOKMARK_INFO. An
 * add request has no bookmark_uid, so the sender learns it from the bookmark in the answer, and
 * later edits and deletions name the place by it.
 */
namespace Tavrin.Packet;

/// <summary>A saved place on the world map.</summary>
public partial class BOOKMARK_INFO
{
    public ulong bookmark_uid;
    public string name = "";
    public LOCATION_INFO? location;
    public int category;
}

/// <summary>
/// The category fields are plain int, so these values need a cast.
/// </summary>
public enum BOOKMARK_CATERGORY
{
    BOOKMARK_CATERGORY_FRIEND = 0,
    BOOKMARK_CATERGORY_ENEMY = 1,
}

public partial class GET_BOOKMARK_LIST_REQ : IProtocol
{
    public string authToken = "";
}

public partial class GET_BOOKMARK_LIST_RES : IProtocol
{
    public int err;
    /// <summary>
    /// Null until filled, which is different from an empty list.
    /// </summary>
    public List<BOOKMARK_INFO>? bookmarks;
}

public partial class ADD_BOOKMARK_REQ : IProtocol
{
    public string authToken = "";
    public string name = "";
    public LOCATION_INFO? location;
    public int category;
}

public partial class ADD_BOOKMARK_RES : IProtocol
{
    public int err;
    public BOOKMARK_INFO? bookmark;
}

public partial class EDIT_BOOKMARK_REQ : IProtocol
{
    public string authToken = "";
    public ulong bookmark_uid;
    public string name = "";
    public LOCATION_INFO? location;
    public int category;
}

public partial class EDIT_BOOKMARK_RES : IProtocol
{
    public int err;
    public BOOKMARK_INFO? bookmark;
}

public partial class DELETE_BOOKMARK_REQ : IProtocol
{
    public string authToken = "";
    public ulong bookmark_uid;
}

public partial class DELETE_BOOKMARK_RES : IProtocol
{
    public int err;
    /// <summary>
    /// Names the deleted bookmark, so a receiver can drop it from its list without asking for the
    /// whole list again.
    /// </summary>
    public ulong bookmark_uid;
}
