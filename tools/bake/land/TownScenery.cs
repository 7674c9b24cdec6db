namespace Bake;

/// <summary>What stands on the castle ground for good: wall, towers, bridge, cobbles, woods and hills.</summary>
public sealed partial class TownScenery
{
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
        Parallel.Invoke(s.PlaceStreets, s.PlacePlots, s.PlaceSquares, s.PlaceWalls, s.PlaceHills, s.PlaceFields, s.PlaceRiverside, s.PlaceWoods);
        foreach (var (at, sprite) in s._flat.OrderBy(t => t.At.Y).ThenBy(t => t.At.X)) Put(c, sprite.Image, sprite, at);
        var order = s._things.OrderBy(t => t.At.Y).ThenBy(t => t.At.X).ToArray();
        foreach (var (at, sprite) in order) Put(c, sprite.Shadow, sprite, at);
        foreach (var (at, sprite) in order) Put(c, sprite.Image, sprite, at);
    }

    private static void Put(SKCanvas c, SKBitmap picture, Sprite s, Vector2 at) => c.DrawBitmap(picture, MathF.Round(at.X - s.X), MathF.Round(at.Y - s.Y), new SKSamplingOptions());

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

    private static Sprite[] Variants(int count, uint seed, Action<Mesh, int> draw, Shot? shot = null)
    {
        var all = new Sprite[count];
        Parallel.For(0, count, i => all[i] = Shoot(seed + (uint)i, m => draw(m, i), shot));
        return all;
    }

    private void PlaceWalls()
    {
        var (a, b) = (TownPlan.Wall.X, TownPlan.Wall.Y);
        const float gate = 3;
        void Run(float from, float to, float side, bool alongX)
        {
            int n = (int)MathF.Ceiling((to - from) / 3.2f);
            float length = (to - from) / n;
            var s = Shoot(5, m => Buildings.WallRun(m, length, alongX));
            for (int i = 0; i < n; i++)
            {
                float u = from + (i + 0.5f) * length;
                Add(alongX ? TownPlan.OnPicture(u, side) : TownPlan.OnPicture(side, u), s);
            }
        }
        Run(-a, a, -b, true);
        Run(-b, b, -a, false);
        Run(-a, a, b, true);
        Run(-b, TownPlan.Street - gate, a, false);
        Run(TownPlan.Street + gate, b, a, false);
    }

    private void PlaceHills()
    {
        (float X, float Y, int Seed, float High, float Size)[] all =
        [
            (120, 560, 1, 1.9f, 2.6f), (980, 470, 2, 2.2f, 2.8f), (1500, 330, 3, 1.7f, 2.3f), (2050, 430, 4, 2.3f, 3.0f), (2640, 300, 5, 1.8f, 2.4f), (3150, 420, 6, 2.1f, 2.8f), (3720, 360, 7, 2.2f, 2.8f), (4080, 640, 8, 1.6f, 2.0f),
        ];
        Parallel.ForEach(all, h => Add(new(h.X, h.Y), Shoot((uint)h.Seed, m => Mountains.Peak(m, h.Seed, h.High * h.Size, h.Size * 1.5f, 80), new() { Scale = Scale, Super = 2 })));
        Add(new(560, 500), Shoot(3, WaterWorks.Fall, new() { Scale = Scale * 1.3f, Super = 2 }));
    }
}
