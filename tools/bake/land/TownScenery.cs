/*
 * Collects sprites for the whole ground and paints them in a fixed order. Draw runs the placing
 * methods in parallel, and they fill two lists under locks; the canvas is touched only after all
 * have finished. Flat things come first, then the shadows of wall and towers, then the shadows of
 * standing things and last their pictures. Shoot and Variants turn mesh-drawing actions into
 * sprites, with a seed per sprite so that threads cannot change the outcome.
 */
namespace Bake;

/// <summary>What stands on the castle ground for good: streets, plots, bridge, woods and hills.</summary>
public sealed partial class TownScenery
{
    /// <summary>
    /// Pixels per model unit, about 64 * sqrt(2), to match the measure that TownPlan.FromLine uses.
    /// </summary>
    private const float Scale = 90.5f;
    private readonly List<(Vector2 At, Sprite Sprite)> _things = [];
    private readonly List<(Vector2 At, Sprite Sprite)> _flat = [];
    private readonly Func<Vector2, bool> _isFree;

    private readonly IReadOnlyDictionary<int, Vector2> _places;

    private TownScenery(IReadOnlyDictionary<int, Vector2> places, Func<Vector2, bool> isFree) => (_places, _isFree) = (places, isFree);

    /// <param name="isFree">Whether nothing else is planned for a place of the picture.</param>
    public static void Draw(SKCanvas c, IReadOnlyDictionary<int, Vector2> places, Func<Vector2, bool> isFree)
    {
        var s = new TownScenery(places, isFree);
        Parallel.Invoke(s.PlaceStreets, s.PlacePlots, s.PlaceHills, s.PlaceFields, s.PlaceRiverside, s.PlaceWoods);
        foreach (var (at, sprite) in s._flat.OrderBy(t => t.At.Y).ThenBy(t => t.At.X)) Put(c, sprite.Image, sprite, at);
        DrawWallShadows(c);
        // Things further down the picture are nearer and must cover those behind. The second key
        // settles equal heights, as the order in the list depends on the threads.
        var order = s._things.OrderBy(t => t.At.Y).ThenBy(t => t.At.X).ToArray();
        // All shadows go down before the first picture, so no shadow darkens a neighbour that is
        // already painted.
        foreach (var (at, sprite) in order) Put(c, sprite.Shadow, sprite, at);
        foreach (var (at, sprite) in order) Put(c, sprite.Image, sprite, at);
    }

    /// <summary>
    /// The sprite's X and Y are the point in it that lands on the place. Rounding keeps its pixels
    /// on the ground's grid, so they are not blurred.
    /// </summary>
    private static void Put(SKCanvas c, SKBitmap picture, Sprite s, Vector2 at) =>
        c.DrawBitmap(picture, MathF.Round(at.X - s.X), MathF.Round(at.Y - s.Y), new SKSamplingOptions());

    private static Sprite Shoot(uint seed, Action<Mesh> draw, Shot? shot = null)
    {
        var m = new Mesh { Rng = new(seed) };
        draw(m);
        return Renderer.Render(m, shot ?? new() { Scale = Scale });
    }

    private void Add(Vector2 at, Sprite s)
    {
        lock (_things) _things.Add((at, s));
    }

    private void AddFlat(Vector2 at, Sprite s)
    {
        lock (_flat) _flat.Add((at, s));
    }

    /// <summary>
    /// Variant i uses seed + i, so callers keep their ranges of seeds apart to avoid repeating
    /// random numbers. Slots are filled by index and need no lock.
    /// </summary>
    private static Sprite[] Variants(int count, uint seed, Action<Mesh, int> draw, Shot? shot = null)
    {
        var all = new Sprite[count];
        Parallel.For(0, count, i => all[i] = Shoot(seed + (uint)i, m => draw(m, i), shot));
        return all;
    }

    /// <summary>The game puts up wall and towers, which grow; the ground holds their shadows.</summary>
    private static void DrawWallShadows(SKCanvas c)
    {
        var (a, b) = (TownPlan.Wall.X, TownPlan.Wall.Y);
        const float high = 0.85f, half = 0.2f, tower = 1.9f;
        var sun = View.Iso.Sun;
        // Shift of a shadow's tip on the model: height divided by the sun's steepness, away from
        // the sun.
        Vector2 Cast(float height) => new Vector2(-sun.X, -sun.Y) / sun.Z * height;
        using var all = new SKPath();
        void Sweep(Vector2[] foot, float height)
        {
            // What lies under the thing, and the same moved along the light, joined side by side.
            var to = Cast(height);
            void Add(params Vector2[] corners)
            {
                using var part = new SKPathBuilder();
                part.AddPoly([.. corners.Select(p => { var q = TownPlan.OnPicture(p.X, p.Y); return new SKPoint(q.X, q.Y); })], true);
                using var path = part.Detach();
                // Joined into one outline because the paint is translucent: overlapping parts
                // drawn singly would show as darker patches.
                all.Op(path, SKPathOp.Union, all);
            }
            Add(foot);
            // One four-sided part per edge, the last edge closing to the first corner. With the
            // foot they also cover the moved foot, so it needs no part of its own.
            for (int i = 0; i < foot.Length; i++) Add(foot[i], foot[(i + 1) % foot.Length], foot[(i + 1) % foot.Length] + to, foot[i] + to);
        }
        Vector2[] Box(Vector2 from, Vector2 to) => [from, new(to.X, from.Y), to, new(from.X, to.Y)];
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            Sweep(Box(new(-a, s * b - half), new(a, s * b + half)), high);
            Sweep(Box(new(s * a - half, -b), new(s * a + half, b)), high);
        }
        foreach (int x in (ReadOnlySpan<int>)[-1, 0, 1])
            foreach (int y in (ReadOnlySpan<int>)[-1, 0, 1])
            {
                if ((x, y) == (0, 0)) continue;
                // Towers stand at the corners and the middles of the sides, except on the gate's
                // side: there 0.304 * 13.5 = 4.1 puts the tower across the middle from the main
                // street at -4.1.
                var middle = new Vector2(x * a, (y == 0 && x == 1 ? 0.304f : y) * b);
                Sweep([.. Enumerable.Range(0, 12).Select(i => i * MathF.Tau / 12)
                    .Select(turn => new Vector2(middle.X + 0.5f * MathF.Cos(turn), middle.Y + 0.5f * MathF.Sin(turn)))], tower);
            }
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3.5f);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, Color = new(38, 24, 58, 105) };
        c.DrawPath(all, paint);
    }

    private void PlaceHills()
    {
        (float X, float Y, int Seed, float High, float Size)[] all =
        [
            (120, 560, 1, 1.9f, 2.6f), (980, 470, 2, 2.2f, 2.8f), (1500, 330, 3, 1.7f, 2.3f), (2050, 430, 4, 2.3f, 3.0f), (2640, 300, 5, 1.8f, 2.4f),
            (3150, 420, 6, 2.1f, 2.8f), (3720, 360, 7, 2.2f, 2.8f), (4080, 640, 8, 1.6f, 2.0f),
        ];
        // Peaks finish in any order, which does no harm since Draw sorts them.
        Parallel.ForEach(all, h => Add(new(h.X, h.Y),
            Shoot((uint)h.Seed, m => Mountains.Peak(m, h.Seed, h.High * h.Size, h.Size * 1.5f, 80), new() { Scale = Scale, Super = 2 })));
        // Stands close to the river's first point at (560, 470), so the two have to be moved
        // together.
        Add(new(560, 500), Shoot(3, WaterWorks.Fall, new() { Scale = Scale * 1.3f, Super = 2 }));
    }
}
