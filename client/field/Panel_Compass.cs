namespace Tavrin;

/// <summary>Points to the player's castle while it is off the screen, says how far it is, and leads there.</summary>
public sealed class Panel_Compass : Component
{
    const float Across = 560, Down = 324;

    [FromTemplate] Node Compass = null!, rotateDir = null!;
    [FromTemplate] UILabel _lblDistance = null!;

    /// <summary>Hidden while a screen of the map is open.</summary>
    public bool Covered { get; set; }

    static GameFieldManager? Map => GameFieldManager.Instance;

    public void OnClickHome() => Map?.CenterMyTile();

    protected override void OnFrame()
    {
        if (Map is not { } map || DataManager.instance?.mMylocation is not { } home || Stage.World.MainCamera is not { } camera) return;
        var castle = map.GetTilePosition(home.tile_x, home.tile_y);
        var seen = camera.WorldToScreen(castle);
        // The ring menu of a place may lie where it points.
        bool away = !Stage.Canvas.Window.Contains(new(seen.X, seen.Y)) && !Covered && !map.IsTileTouched;
        if (Compass.Active != away) Compass.Active = away;
        if (!Compass.Active) return;
        var way = seen - new Vector3(Canvas.Width / 2, Canvas.Height / 2, 0);
        Compass.LocalPosition = OnEdge(new(way.X, way.Y), Stage.Canvas.Room);
        float angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - 90;
        rotateDir.LocalAngles = new(0, 0, angle < 0 ? angle + 360 : angle);
        float x = home.tile_x - map.mCurrentX, y = home.tile_y - map.mCurrentY;
        _lblDistance.Text = $"{(int)MathF.Sqrt(x * x + y * y)}km";
    }

    /// <summary>Where the line from the middle of the screen meets the frame the compass runs along.</summary>
    /// <param name="room">What the window shows beside the screen.</param>
    public static Vector3 OnEdge(Vector2 way, Vector2 room = default)
    {
        float k = Math.Min(way.X == 0 ? float.PositiveInfinity : (Across + room.X) / MathF.Abs(way.X),
            way.Y == 0 ? float.PositiveInfinity : (Down + room.Y) / MathF.Abs(way.Y));
        return float.IsFinite(k) ? new(way * k, 0) : default;
    }
}
