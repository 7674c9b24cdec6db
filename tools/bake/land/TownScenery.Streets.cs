/*
 * Dresses the town's floor and its plots. PlaceStreets renders paving patch by patch into the flat
 * list, which is painted beneath all shadows; PlacePlots adds furrows there and puts corner marks
 * among the standing things, then calls PlaceWeeds for the lawn. Streets and weeds both ask
 * TownPlan.FromStreet how far a point lies from an edge, so paving and weeds keep apart when a
 * street is moved. Patches and variants have seeds of their own, which makes the result
 * independent of the threads.
 */
namespace Bake;

/// <summary>Cobbled lanes, kerbs of the plots, and what stands on squares.</summary>
public sealed partial class TownScenery
{
    /// <summary>
    /// Side of one square paving patch, in model units.
    /// </summary>
    private const float Stretch = 2.05f;

    /// <summary>Flagstones, dense in the middle of streets and squares and lost in the earth toward their edges.</summary>
    private void PlaceStreets()
    {
        var shot = new Shot { Scale = Scale, Ground = false, Outline = 0.22f };
        // Rounded up so that the patches reach past the wall: a = 6 and b = 7 give 12 by 14
        // patches that end at 12.3 and 14.35, beyond 11.45 and 13.5.
        int a = (int)(TownPlan.Wall.X / Stretch) + 1, b = (int)(TownPlan.Wall.Y / Stretch) + 1;
        Parallel.For(0, 4 * a * b, i =>
        {
            // Unrolls i into column and row around the town's centre: i = 0 has its middle at
            // (-11.275, -13.325).
            var middle = new Vector2(i % (2 * a) - a + 0.5f, i / (2 * a) - b + 0.5f) * Stretch;
            var m = new Mesh { Rng = new((uint)i + 400) };
            Flagstones(m, middle);
            // Patches that no street touches hold no triangles and are not rendered.
            if (m.Tris.Count > 0) AddFlat(TownPlan.OnPicture(middle.X, middle.Y), Renderer.Render(m, shot));
        });
    }

    private static void Flagstones(Mesh m, Vector2 middle)
    {
        const float step = 0.186f;
        const int n = (int)(Stretch / step);
        for (int i = 0; i < n; i++)
            for (int j = 0; j < n; j++)
            {
                // Eleven stones fill a side, and every second row is shifted by 0.4 of a stone so
                // that joints do not line up.
                var at = new Vector2((i + 0.5f + (j & 1) * 0.4f) / n - 0.5f, (j + 0.5f) / n - 0.5f) * Stretch
                    + new Vector2(m.Rng.Jitter(0.022f), m.Rng.Jitter(0.022f));
                // Noise is read at the place in the town, not in the patch, so worn areas run on
                // across patch borders.
                float gap = TownPlan.FromStreet(middle + at, out float paved), worn = Loop.Blotches((middle + at) * 100, 170, 61);
                // The chance of a stone grows with depth inside the street, full from 0.25 on. At
                // gap -0.1 with paved 1 and worn 0.5 it is 0.4 * 0.97, about 0.39.
                if (gap > -0.03f || m.Rng.Next() > Math.Clamp(-gap * 4, 0.15f, 1) * Math.Clamp(paved * 1.5f - worn * 0.9f, 0.05f, 0.97f)) continue;
                float s = step * m.Rng.Range(0.74f, 1.02f), t = m.Rng.Range(0.2f, 0.9f);
                m.At(at.X, at.Y, 0, () => m.Block(0, 0, -0.02f, s, step * 0.94f, 0.04f, Palette.Path, 0.018f, t), m.Rng.Jitter(11));
            }
    }

    /// <summary>Marks at the corners of all plots, old furrows on those outside, and on the lawn whatever nobody has weeded.</summary>
    private void PlacePlots()
    {
        var marks = Variants(4, 200, (m, _) => { m.Boulder(new(0, 0, 0.04f), new(0.12f, 0.1f, 0.1f), Palette.Stone, 7, 0.2f); m.Tuft(0.09f, 0.02f, 0.1f); });
        var furrows = Variants(4, 210, (m, _) => Furrows(m), new() { Scale = Scale, Ground = false, Outline = 0.25f });
        var stakes = Variants(2, 220, (m, _) =>
        {
            m.Beam(default, new(m.Rng.Jitter(0.02f), m.Rng.Jitter(0.02f), 0.26f), 0.05f, Palette.LightWood, 0.7f);
            m.Tuft(0.05f, 0.05f, 0.12f);
        });
        foreach (var (code, at) in _places.Where(p => p.Key is > 1 and < 200 and not TownPlan.Gate))
        {
            var m = TownPlan.OnModel(at);
            bool inner = code < TownPlan.FirstOuterPlot;
            if (!inner) AddFlat(at, furrows[code % 4]);
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 1), (1, -1), (1, 1)])
                // Many stones are gone, or the corners would dot the town like a chessboard.
                if (!inner) Add(TownPlan.OnPicture(m.X + x * 1.4f, m.Y + y * 1.4f), stakes[code % 2]);
                else if (Noise.Hash01(code, x, y) is var chance && chance < 0.4f)
                    Add(TownPlan.OnPicture(m.X + x * (1.15f + chance * 0.3f), m.Y + y * (1.28f - chance * 0.3f)), marks[(code + x + y + 2) % 4]);
        }
        PlaceWeeds();
    }

    private static readonly Material s_lawn = Palette.Grass with { Glow = 0.35f };

    /// <summary>
    /// _isFree is of no use here, as it refuses everything inside the wall; streets and plots are
    /// therefore tested directly.
    /// </summary>
    private void PlaceWeeds()
    {
        var kinds = Variants(14, 230, (m, i) =>
        {
            if (i < 3) m.Bush(0, 0, 0.1f + i * 0.02f);
            else if (i < 5) m.Rocks(0, 0, 0.07f, 3);
            else
                for (int k = 0; k < 6; k++)
                {
                    var p = new Vector2(m.Rng.Jitter(0.16f), m.Rng.Jitter(0.16f));
                    m.Tuft(p.X, p.Y, i < 9 ? 0.11f : 0.07f, s_lawn);
                    if (i >= 9)
                        m.Ball(new(p, 0.08f), new(0.028f, 0.028f, 0.022f),
                            i % 3 == 0 ? Palette.Flower : i % 3 == 1 ? Palette.Wheat : Palette.Snow, 6, m.Rng.Range(0.5f, 1));
                }
        });
        // Half is half the side of the square kept clear around a plot; plot 1 needs far more room
        // than the others.
        var plots = _places.Where(p => p.Key is > 0 and <= 27).Select(p => (At: TownPlan.OnModel(p.Value), Half: p.Key == 1 ? 3.4f : 1.36f)).ToArray();
        var rng = new Rng(88);
        for (int i = 0; i < 800; i++)
        {
            var m = new Vector2(rng.Jitter(TownPlan.Wall.X - 0.4f), rng.Jitter(TownPlan.Wall.Y - 0.4f));
            // Drawn before the tests, so that a rejected weed does not change the ones that
            // follow.
            int kind = rng.Int(14);
            if (TownPlan.FromStreet(m, out _) < 0.16f || plots.Any(q => Math.Max(MathF.Abs(m.X - q.At.X), MathF.Abs(m.Y - q.At.Y)) < q.Half)) continue;
            if (Loop.Blotches(m * 100, 260, 71) > (kind < 5 ? 0.42f : 0.6f)) continue;
            Add(TownPlan.OnPicture(m.X, m.Y), kinds[kind]);
        }
    }

    /// <summary>Old rows that grass takes back from the edges.</summary>
    private static void Furrows(Mesh m)
    {
        // Moves each variant to another part of the noise, or all would be overgrown alike.
        float seed = m.Rng.Next() * 900;
        for (float y = -1.1f; y <= 1.1f; y += 0.22f)
            for (float x = -1.2f; x < 1.2f; x += 0.2f)
            {
                // A distance with exponent 3 gives a square with rounded corners: (1, 0) is 1 from
                // the middle, (1, 1) is 1.26. With wild at 0.3 the corner passes 1.5 and goes to
                // grass, while the side stays soil.
                float edge = MathF.Pow(MathF.Pow(MathF.Abs(x), 3) + MathF.Pow(MathF.Abs(y), 3), 1 / 3f),
                    wild = Loop.Blotches(new Vector2(x + seed, y) * 100, 150, 5);
                if (edge + wild * 0.9f > 1.5f) { if (m.Rng.Next() < 0.35f) m.Tuft(x, y, 0.12f, Palette.Grass); continue; }
                m.Ball(new(x + m.Rng.Jitter(0.03f), y + m.Rng.Jitter(0.015f), 0), new(0.13f, 0.07f, 0.03f), Palette.Soil, 8, m.Rng.Range(0.25f, 0.6f));
                if (m.Rng.Next() < 0.22f) m.Tuft(x, y, 0.09f, Palette.Leaf, 0.02f);
            }
    }
}
