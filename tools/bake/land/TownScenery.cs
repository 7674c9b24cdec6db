namespace Bake;

/// <summary>What stands on the castle ground for good: wall, towers, bridge, cobbles, woods and hills.</summary>
public sealed class TownScenery
{
    private const float Scale = 90.5f;
    private readonly List<(Vector2 At, Sprite Sprite)> _things = [];
    private readonly List<(Vector2 At, Sprite Sprite)> _flat = [];
    private readonly Func<Vector2, bool> _isFree;

    private TownScenery(Func<Vector2, bool> isFree) => _isFree = isFree;

    /// <param name="isFree">Whether nothing else is planned for a place of the picture.</param>
    public static void Draw(SKCanvas c, Func<Vector2, bool> isFree)
    {
        var s = new TownScenery(isFree);
        Parallel.Invoke(s.PlaceStreets, s.PlaceWalls, s.PlaceHills, s.PlaceCountry);
        s.PlaceWoods();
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

    private void PlaceStreets()
    {
        var shot = new Shot { Scale = Scale, Ground = false, Outline = 0.3f };
        var strips = new Sprite[2, 4];
        for (int i = 0; i < 8; i++)
        {
            int variant = i / 2, turn = i % 2;
            strips[turn, variant] = Shoot((uint)(i + 40), m => m.At(0, 0, 0, () => Cobbles(m, TownPlan.Plot / 2, variant == 3 ? 5 : 3), turn * 90), shot);
        }
        void Lane(float fixedAt, float from, float to, bool alongX, bool main = false)
        {
            int n = (int)MathF.Round((to - from) / (TownPlan.Plot / 2));
            for (int i = 0; i < n; i++)
            {
                float u = from + (i + 0.5f) * (to - from) / n;
                var at = alongX ? TownPlan.OnPicture(u, fixedAt) : TownPlan.OnPicture(fixedAt, u);
                _flat.Add((at, strips[alongX ? 0 : 1, main ? 3 : i % 3]));
            }
        }
        const float p = TownPlan.Plot, front = TownPlan.CastleFront;
        Lane(TownPlan.Street, front, 3 * p - 1, true, true);
        foreach (float y in (ReadOnlySpan<float>)[0, p, 2 * p]) Lane(y, -2.5f * p, 2.5f * p, true);
        Lane(-2 * p, -2.5f * p, 2.5f * p, true);
        foreach (float x in (ReadOnlySpan<float>)[-1.5f * p, front, 1.5f * p]) Lane(x, -3 * p, 3 * p, false);
        Lane(-0.5f * p, 0, 3 * p, false);
    }

    private static void Cobbles(Mesh m, float length, int rows)
    {
        for (float u = -length / 2; u < length / 2 - 0.01f; u += 0.171f)
            for (int k = -rows; k <= rows; k++)
            {
                if (Math.Abs(k) == rows && m.Rng.Next() < 0.5f || m.Rng.Next() < 0.04f) continue;
                float s = m.Rng.Range(0.135f, 0.167f), t = m.Rng.Range(0.2f, 0.85f);
                m.At(u + 0.085f + (k & 1) * 0.08f, k * 0.171f + m.Rng.Jitter(0.015f), 0, () => m.Block(0, 0, -0.02f, s, s, 0.045f, Palette.Path, 0.016f, t), m.Rng.Jitter(10));
            }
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
        var corner = Shoot(8, m => Buildings.WallTower(m, 1.5f, Palette.RoofBlue));
        var low = Shoot(9, m => Buildings.WallTower(m, 1.05f, Palette.RoofBlue));
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-a, -b), (a, -b), (-a, b)]) Add(TownPlan.OnPicture(x, y), corner);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(a, b), (0, -b), (-a, 0), (0, b), (a, 4.1f)]) Add(TownPlan.OnPicture(x, y), low);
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

    private void PlaceCountry()
    {
        Add(TownPlan.OnPicture(17.75f, TownPlan.Street), Shoot(2, WaterWorks.Bridge));
        for (int i = 0; i < 3; i++) { int kind = i; var house = Shoot((uint)kind + 60, m => { Buildings.House(m, kind); m.Bush(0.6f, 0.3f, 0.13f); m.Fence(new(0.8f, -0.5f), new(0.8f, 0.6f)); }); foreach (var at in (ReadOnlySpan<Vector2>)[new(2900 + i * 210, 1330 + i % 2 * 90), new(1500 + i * 190, 1290 - i % 2 * 80)]) Add(at, house); }
    }

    private void PlaceWoods()
    {
        var kinds = new Sprite[16];
        Parallel.For(0, kinds.Length, i => kinds[i] = Shoot((uint)i + 100, m =>
        {
            float s = 0.85f + i % 4 * 0.13f;
            if (i < 8) m.Pine(0, 0, s * 1.25f);
            else if (i < 14) m.Tree(0, 0, s * 1.2f, i == 13 ? Palette.Autumn : null);
            else { m.Bush(0, 0, 0.2f); m.Bush(0.25f, 0.1f, 0.14f); m.Rocks(-0.25f, 0.2f, 0.1f, 2); }
        }));
        var rng = new Rng(77);
        for (int i = 0; i < 5200; i++)
        {
            var p = new Vector2(rng.Next() * TownPlan.Size, rng.Next() * TownPlan.Size);
            float wood = Loop.Blotches(p, 620, 31), hills = Math.Clamp((1750 - p.Y) / 700, 0, 1) * 0.3f;
            int kind = rng.Int(16);
            if (wood + hills < 0.62f && !(kind >= 14 && rng.Next() < 0.3f) || !_isFree(p)) continue;
            if (Loop.Blotches(p, 700, 55) > 0.5f && kind < 8) kind = 8 + kind % 6;
            Add(p, kinds[kind]);
        }
    }
}
