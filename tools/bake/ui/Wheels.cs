/*
 * Models two wheels in different colours and the pointer, which share an atlas of their own. Wheel
 * lays a gold rim and a coloured disc, then goes round the fields, adding a sector of the second
 * colour to every other one, and a well, a stud and a spoke to each, and sets the hub on top.
 * Every part is modelled for the field at the top and turned into place.
 */
namespace Bake;

using static Relief;

/// <summary>The lucky wheels: eight fields around a hub, with a well in each for what it gives.</summary>
public static class Wheels
{
    /// <summary>
    /// Wells sit 196 from the middle, so neighbours are 150 apart and a well of 124 leaves 26 for
    /// the spoke between them.
    /// </summary>
    private const float Across = 600, Centres = 196, WellSize = 124;
    /// <summary>
    /// Must be even, or two fields of the same colour would meet.
    /// </summary>
    private const int Fields = 8;

    public static IEnumerable<Drawing> All()
    {
        yield return Own("wheel_normal", () => Wheel("blue", "green"));
        yield return Own("wheel_epic", () => Wheel("purple", "red"));
        yield return Own("wheel_pointer", Pointer);
    }

    private static Drawing Own(string name, Func<SKBitmap> draw) => Still(name, draw) with { Atlas = "wheel" };

    private static SKBitmap Wheel(string one, string other) => Bake(Across, Across, m =>
    {
        m.Cushion(Across, Across, Across / 2, Palette.Gold, false, 0.5f, (0, 0), (0, 10), (5, 15), (16, 15), (22, 8));
        m.Cushion(Across - 40, Across - 40, Across / 2 - 20, Colours[one], true, 0.3f, (0, 4));
        for (int i = 0; i < Fields; i++)
        {
            float turn = i * 360f / Fields;
            // Even fields show the disc beneath. The sector's radius of 278 is where the rim ends,
            // 22 inside 300.
            if (i % 2 == 1) m.At(0, 0, 0, () => m.Plate(Sector((Across - 44) / 2 * U), 5 * U, Colours[other], 0.3f), turn);
            m.At(0, 0, 0, () =>
            {
                m.At(0, Centres * U, 5 * U, () =>
                {
                    m.Cushion(WellSize, WellSize, WellSize / 2, Palette.Gold, false, 0.4f, (0, 0), (0, 4), (2, 6), (5, 6), (7, 1));
                    m.Cushion(WellSize - 12, WellSize - 12, WellSize / 2 - 6, Dark, true, 0.5f, (0, 1));
                });
                m.Ball(new(0, (Across / 2 - 10) * U, 14 * U), new(6 * U, 6 * U, 5 * U), Colours["red"], 16, 0.8f);
            }, turn);
            // Half a field further on, so spokes lie on the borders. Each runs from 66 to 282, its
            // ends tucked under the hub's 75 and into the rim.
            m.At(0, 0, 0, () => m.At(0, 174 * U, 4 * U, () => m.Cushion(7, 216, 3, Palette.Gold, true, 0.5f, (0, 0), (1, 4))), turn + 180f / Fields);
        }
        m.At(0, 0, 4 * U, () =>
        {
            m.Cushion(150, 150, 75, Palette.Gold, false, 0.6f, (0, 0), (0, 8), (4, 12), (10, 12), (14, 6));
            m.Cushion(126, 126, 63, Colours["red"], true, 0.6f, (0, 6), (5, 12), (24, 17), (46, 19));
            // A sun looks the same however the wheel stands.
            m.At(0, 0, 20 * U, () => m.Plate(Rays(8, 46 * U, 24 * U), 4 * U, Palette.Gold, 0.6f, 6 * U));
            m.At(0, 0, 25 * U, () => m.Cushion(40, 40, 20, Colours["blue"], true, 0.7f, (0, 0), (2, 5), (9, 9), (15, 10)));
        });
    }, rays: 2);

    /// <summary>
    /// Points alternate between tip and root: a count of 8 gives 16 points, 22.5 degrees apart, the
    /// first a tip pointing right.
    /// </summary>
    private static Vector2[] Rays(int count, float tip, float root) =>
        [.. Enumerable.Range(0, 2 * count).Select(i =>
            new Vector2(MathF.Cos(i * MathF.PI / count), MathF.Sin(i * MathF.PI / count)) * (i % 2 == 0 ? tip : root))];

    /// <summary>
    /// The centre followed by 11 points along the arc, from 67.5 to 112.5 degrees, so the sector is
    /// centred on straight up like the well.
    /// </summary>
    private static Vector2[] Sector(float radius)
    {
        const int Steps = 10;
        var edge = new Vector2[Steps + 2];
        edge[0] = Vector2.Zero;
        for (int i = 0; i <= Steps; i++)
        {
            float a = (90 + (i / (float)Steps - 0.5f) * 360 / Fields) * MathF.PI / 180;
            edge[i + 1] = new(radius * MathF.Cos(a), radius * MathF.Sin(a));
        }
        return edge;
    }

    /// <summary>
    /// The tip is at y -44 and so points down.
    /// </summary>
    private static SKBitmap Pointer() => Bake(76, 92, m =>
    {
        m.Plate([new(0, -44 * U), new(34 * U, 14 * U), new(30 * U, 40 * U), new(-30 * U, 40 * U), new(-34 * U, 14 * U)], 12 * U, Palette.Gold, 0.5f, 5 * U);
        m.Ball(new(0, 12 * U, 14 * U), new(18 * U, 18 * U, 10 * U), Colours["red"], 20, 0.8f);
    });
}
