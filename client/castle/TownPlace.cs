using System.Globalization;

namespace Tavrin;

/// <summary>
/// Places in the castle scene, counted in half plots from the middle of the town: x to the lower left, y to the lower right.
/// </summary>
static class TownPlace
{
    const float HalfPlotX = 1.312f, HalfPlotY = 0.656f, OrdersPerRow = 2;
    const int Buildings = 10;
    static readonly Vector3 s_middle = new(15.36f, -19.38f, 0);

    public static Vector3 ToTown(Vector2 p) => s_middle + new Vector3((p.Y - p.X) * HalfPlotX, -(p.X + p.Y) * HalfPlotY, 0);

    /// <summary>The place in the drawing order among the buildings.</summary>
    public static int OrderAt(float townY) => (int)(-townY * OrdersPerRow) + Buildings;

    /// <summary>In front of the row of plots behind a street, and behind the row before it.</summary>
    public static int OrderOnStreet(Vector2 p) => (int)((int)(-ToTown(p).Y - HalfPlotY + 0.01f) * OrdersPerRow) + Buildings + 1;

    /// <summary>"x:y".</summary>
    public static Vector2 Read(string x, string y) => new(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture));
}
