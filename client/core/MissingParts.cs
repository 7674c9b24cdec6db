namespace Tavrin;

// What the game asks of the world map and of screens that are not there yet. Whatever takes such an interface on is found by
// itself, a screen by its template, which bears the screen's name.

/// <summary>A screen of tabs that can be opened on any of them.</summary>
public interface ITabbedScreen
{
    void SetTabType(int type);
}

public interface IAccountScreen
{
    void SetAccountInfo(int face_code, int castleLevel, ulong power, bool facebook, bool google);
}

public interface IHeroCutIn
{
    void SetData(int heroCode, Action? eventClose);
}

/// <summary>What shows the world map.</summary>
public interface IWorldMap
{
    void CenterTile(int x, int y);

    /// <summary>Shows or hides the arrow that points home.</summary>
    void HideObject(bool active) { }

    /// <summary>Shows or hides the mark on the touched tile.</summary>
    void SetHighlightObject(bool active) { }

    /// <summary>Stops following a march, and closes the menu of the touched tile.</summary>
    void CancelAutoCameraMoveTroops(bool marchUpdate) { }

    /// <summary>The player has troops on their way.</summary>
    bool isMyTroopsMarch => false;
}

/// <summary>Moves the player's castle on the map.</summary>
public interface ICastleMove
{
    void SetSprite(FIELD_OBJECT_INFO tile);
}

/// <summary>Keeps a place under a name.</summary>
public interface IBookmarkAdd
{
    void SetBookmarkAdd(string name, LOCATION_INFO location);
}

/// <summary>The camera of the world map, which keeps its targets in view.</summary>
public interface IMapCamera
{
    List<Node> m_Targets { get; }
    bool ZoomCan { get; set; }
}

/// <summary>Finds on the world map what a step of the tutorial is about.</summary>
public interface ITutorialMap
{
    Node? FindTarget(Panel_Tutorial.TYPE step);
}

/// <summary>The pop-up over a tile of the world map, or over troops under way.</summary>
public interface ITilePopUp
{
    /// <summary>What stands on the tile; 0 for empty ground and for troops.</summary>
    ulong Field_object_uid { get; }
    void SetInfo(FIELD_OBJECT_INFO record, Node? target);
    void SetMarchInfo(MARCH_INFO march, Node? taskTransform);
}
