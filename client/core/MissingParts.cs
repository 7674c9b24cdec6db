namespace Tavrin;

// What the game asks of the world map and of screens that are not there yet. Whatever takes such an interface on is found by
// itself, a screen by its template, which bears the screen's name.

/// <summary>A screen of tabs that can be opened on any of them.</summary>
public interface ITabbedScreen
{
    void SetTabType(int type);
}

/// <summary>What shows the world map.</summary>
public interface IWorldMap
{
    void CenterTile(int x, int y);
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

