namespace Bake;

/// <summary>Cobbled lanes, kerbs of the plots, and what stands on squares.</summary>
public sealed partial class TownScenery
{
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
                AddFlat(at, strips[alongX ? 0 : 1, main ? 3 : i % 3]);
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

    /// <summary>Kerbstones round the plots inside, stakes round the fields outside, and a little green behind each.</summary>
    private void PlacePlots()
    {
        var flat = new Shot { Scale = Scale, Ground = false, Outline = 0.3f };
        var kerbs = Variants(3, 200, (m, _) => Kerb(m, 1.42f), flat);
        var furrows = Variants(3, 210, (m, _) => Furrows(m), flat);
        var stakes = Variants(2, 220, (m, _) =>
        {
            m.Beam(default, new(m.Rng.Jitter(0.02f), m.Rng.Jitter(0.02f), 0.26f), 0.05f, Palette.LightWood, 0.7f);
            m.Tuft(0.05f, 0.05f, 0.12f);
        });
        var greens = Variants(6, 230, (m, i) =>
        {
            if (i < 3) m.Tree(0, 0, 0.72f + i * 0.08f, i == 2 ? Palette.Autumn : null);
            m.Bush(0.22f, 0.05f, 0.12f);
            m.Bush(-0.05f, 0.24f, 0.1f);
            if (i > 3) m.Barrel(-0.2f, -0.05f);
        });
        foreach (var (code, at) in _places.Where(p => p.Key is > 1 and < 200 and not TownPlan.Gate))
        {
            var m = TownPlan.OnModel(at);
            if (code < TownPlan.FirstOuterPlot)
            {
                AddFlat(at, kerbs[code % 3]);
                var corner = TownPlan.OnPicture(m.X - 2.05f, m.Y - 2.05f);
                if ((corner - _places[1012]).Length() > 80 && (corner - _places[1013]).Length() > 80) Add(TownPlan.OnPicture(m.X - 1.22f, m.Y - 1.22f), greens[code * 5 % 6]);
                continue;
            }
            AddFlat(at, furrows[code % 3]);
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 1), (1, -1), (1, 1)]) Add(TownPlan.OnPicture(m.X + x * 1.4f, m.Y + y * 1.4f), stakes[code % 2]);
        }
    }

    private static void Kerb(Mesh m, float half)
    {
        for (int side = 0; side < 4; side++)
            m.At(0, 0, 0, () =>
            {
                for (float u = -half; u < half; u += 0.2f)
                {
                    if (m.Rng.Next() < 0.12f) continue;
                    float t = m.Rng.Range(0.3f, 0.9f);
                    m.At(u + 0.1f, half, 0, () => m.Block(0, 0, 0, 0.18f, 0.1f, 0.05f, Palette.Stone, 0.018f, t), m.Rng.Jitter(5));
                }
            }, side * 90);
    }

    private static void Furrows(Mesh m)
    {
        for (float y = -1.1f; y <= 1.1f; y += 0.22f)
            for (float x = -1.2f; x < 1.2f; x += 0.2f)
            {
                m.Ball(new(x + m.Rng.Jitter(0.03f), y + m.Rng.Jitter(0.015f), 0), new(0.13f, 0.07f, 0.035f), Palette.Soil, 8, m.Rng.Range(0.1f, 0.7f));
                if (m.Rng.Next() < 0.3f) m.Tuft(x, y, 0.09f, Palette.Leaf, 0.02f);
            }
    }

    /// <summary>Nothing here is tall: buildings are drawn over the ground, and would cut off what reaches up before them.</summary>
    private void PlaceSquares()
    {
        Add(_places[1012], Shoot(240, Fountain));
        Add(_places[1013], Shoot(241, m =>
        {
            m.Lathe([(0.85f, 0), (0.85f, 0.07f), (0.6f, 0.07f), (0.6f, 0.13f), (0, 0.13f)], Palette.Stone, 8, false, 0.7f);
            m.At(0, 0, 0.13f, () => { m.Lathe([(0.3f, 0), (0.36f, 0.12f), (0, 0.12f)], Palette.Stone, 8, false, 0.6f); m.Lathe([(0.14f, 0.12f), (0.21f, 0.3f), (0.13f, 0.5f), (0, 0.78f)], Palette.Magic, 6, false); });
            for (int i = 0; i < 6; i++) m.At(0.48f * MathF.Cos(i * 1.05f), 0.48f * MathF.Sin(i * 1.05f), 0.13f, () => m.Lathe([(0.05f, 0), (0.07f, 0.1f), (0, 0.26f)], Palette.Magic, 5, false));
        }));
        var lamp = Shoot(242, m =>
        {
            m.Block(0, 0, 0, 0.14f, 0.14f, 0.1f, Palette.Stone);
            m.Beam(new(0, 0, 0.05f), new(0, 0, 0.5f), 0.04f, Palette.Wood, 0.6f);
            m.Block(0, 0, 0.5f, 0.13f, 0.13f, 0.16f, Palette.Window, 0.02f);
            m.Hip(0, 0, 0.66f, 0.12f, 0.12f, 0.1f, Palette.Iron, 0.04f);
        });
        foreach (float x in (ReadOnlySpan<float>)[3.3f, 4.9f, 7.4f, 9.0f, 10.4f])
            foreach (int s in (ReadOnlySpan<int>)[-1, 1]) Add(TownPlan.OnPicture(x, TownPlan.Street + s * 1.12f), lamp);
    }

    private static void Fountain(Mesh m)
    {
        m.Lathe([(0.78f, 0), (0.78f, 0.2f), (0.68f, 0.2f), (0.68f, 0.1f), (0, 0.1f)], Palette.Stone, 12, false, 0.7f);
        m.At(0, 0, 0.14f, () => m.Cylinder(0.69f, 0.01f, Palette.Water, 24, 0.8f));
        m.Lathe([(0.13f, 0.1f), (0.1f, 0.3f), (0.34f, 0.36f), (0.34f, 0.42f), (0.28f, 0.38f), (0, 0.36f)], Palette.Stone, 14, true, 0.7f);
        m.At(0, 0, 0.385f, () => m.Cylinder(0.29f, 0.01f, Palette.Water, 20, 0.9f));
        for (int i = 0; i < 8; i++) m.At(0, 0, 0, () => m.Limb(new(0.35f, 0, 0.39f), new(0.5f, 0, 0.14f), 0.018f, 0.026f, Palette.Snow, 6), i * 45);
        m.At(0, 0, 0.37f, () => m.Knight(Palette.Gold, 0.5f, true));
    }
}
