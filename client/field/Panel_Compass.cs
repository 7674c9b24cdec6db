namespace Tavrin;

/// <summary>Points to the player's castle while it is off the screen, says how far it is, and leads there.</summary>
public sealed class Panel_Compass : Component
{
    /// <summary>From its middle to the tip of its arrow, in screen points, and how fast it glides to another place.</summary>
    const float Half = 96, Haste = 9;
    /// <summary>How far it turns aside, by steps, from the way home to hide nothing.</summary>
    const float Aside = MathF.PI / 30;
    const int Turns = 9;

    [FromTemplate] Node Compass = null!, rotateDir = null!;
    [FromTemplate] UILabel _lblDistance = null!;

    /// <summary>Hidden while a screen of the map is open.</summary>
    public bool Covered { get; set; }

    static GameFieldManager? Map => GameFieldManager.Instance;

    public void OnClickHome() => Map?.CenterMyTile();

    protected override void OnFrame()
    {
        if (Map is not { } map || DataManager.instance?.mMylocation is not { } home || Stage.World.MainCamera is not { } camera) return;
        var castle = camera.WorldToScreen(map.GetTilePosition(home.tile_x, home.tile_y));
        var seen = new Vector2(castle.X, castle.Y);
        // The ring menu of a place may lie where it points.
        bool away = !Stage.Canvas.Window.Contains(seen) && !Covered && PopUpManager.curPanel == null && !map.IsTileTouched, shown = Compass.Active;
        if (shown != away) Compass.Active = away;
        if (!away) return;
        var middle = new Vector2(Canvas.Width, Canvas.Height) / 2;
        var place = new Vector3(Place(seen - middle, Stage.Canvas.Window, map.Names.Bars, box => map.Names.IsClear(box, camera)) - middle, 0);
        Compass.LocalPosition = shown ? Vector3.Lerp(Compass.LocalPosition, place, 1 - MathF.Exp(-Haste * Stage.Clock.Delta)) : place;
        var way = seen - middle - new Vector2(Compass.LocalPosition.X, Compass.LocalPosition.Y);
        rotateDir.LocalAngles = new(0, 0, (MathF.Atan2(way.Y, way.X) * 180 / MathF.PI + 270) % 360);
        float x = home.tile_x - map.mCurrentX, y = home.tile_y - map.mCurrentY;
        _lblDistance.Text = $"{(int)MathF.Sqrt(x * x + y * y)}km";
    }

    /// <summary>As far towards home as the window and its bars let it; a little aside where it would hide something there.</summary>
    /// <param name="isClear">Whether nothing that somebody wants to read or see lies in a part of the screen.</param>
    public static Vector2 Place(Vector2 way, Rect window, IReadOnlyList<Rect> bars, Func<Rect, bool> isClear)
    {
        var straight = Outermost(way, window, bars);
        for (int i = 0; i <= 2 * Turns; i++)
        {
            float angle = (i + 1) / 2 * (i % 2 == 0 ? Aside : -Aside);
            var at = i == 0 ? straight : Outermost(Vector2.TransformNormal(way, Matrix3x2.CreateRotation(angle)), window, bars);
            if (isClear(new(at.X - Half, at.Y - Half, 2 * Half, 2 * Half))) return at;
        }
        return straight;
    }

    static Vector2 Outermost(Vector2 way, Rect window, IReadOnlyList<Rect> bars)
    {
        var middle = new Vector2(Canvas.Width, Canvas.Height) / 2;
        float far = Crossing(way, middle, window, -Half).Leaves;
        // From bar to bar, inwards.
        for (int i = 0; i < bars.Count; i++)
        {
            var (enters, leaves) = Crossing(way, middle, bars[i], Half);
            if (enters >= far || leaves <= far || enters <= 0) continue;
            (far, i) = (enters, -1);
        }
        return middle + way * far;
    }

    /// <summary>Where a line enters a box and leaves it, in lengths of the way.</summary>
    /// <param name="wider">Added to the box on every side.</param>
    static (float Enters, float Leaves) Crossing(Vector2 way, Vector2 from, Rect box, float wider)
    {
        (float, float) Along(float step, float low, float high) => step == 0
            ? low < 0 && high > 0 ? (float.NegativeInfinity, float.PositiveInfinity) : (float.PositiveInfinity, float.NegativeInfinity)
            : step > 0 ? (low / step, high / step) : (high / step, low / step);
        var (left, right) = Along(way.X, box.X - wider - from.X, box.Right + wider - from.X);
        var (low, top) = Along(way.Y, box.Y - wider - from.Y, box.Top + wider - from.Y);
        var (enters, leaves) = (MathF.Max(left, low), MathF.Min(right, top));
        return enters < leaves ? (enters, leaves) : (float.PositiveInfinity, float.NegativeInfinity);
    }
}
