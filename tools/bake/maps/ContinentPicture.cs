namespace Bake;

/// <summary>The whole continent from high above, painted from the same signs as the land itself: four pixels for a column of tiles, two for a row.</summary>
public sealed class ContinentPicture : IArtist
{
    private const int Size = 2048, Across = Size / Continent.Width, Down = Size / Continent.Height;
    private static readonly Vector3 s_deep = Palette.Linear("#2f8fb4"), s_shallow = Palette.Linear("#9ce0da"), s_sand = Palette.Linear("#d8ba7c"),
        s_shade = Palette.Linear("#5f9040"), s_grass = Palette.Linear("#86ae48"), s_light = Palette.Linear("#b4ca62"),
        s_height = Palette.Linear("#c2a45c"), s_ink = Palette.Linear("#4a3a3c"), s_foam = Palette.Linear("#e6fbf4");

    public IEnumerable<string> Sources => ["maps", "world", "land/Halves.cs"];

    public IEnumerable<Drawing> Drawings() => Halves.Of(new("fieldobjects.bndl", "continent", "continent", Draw));

    internal static SKBitmap Draw()
    {
        string[] rows = Continent.Draw().Split('\n');
        var lie = Lie();
        var picture = Ground(Wet(rows), lie);
        Dress(picture, rows, Springs(lie));
        return picture;
    }

    /// <summary>How much water lies around each tile. Only every other tile has a sign, the ones beside it fill the rest.</summary>
    private static float[,] Wet(string[] rows)
    {
        var wet = new float[Continent.Width, Continent.Height];
        for (int y = 0; y < Continent.Height; y++)
            for (int x = 0; x < Continent.Width; x++)
            {
                float sum = 0, weight = 0;
                for (int j = -2; j <= 2; j++)
                    for (int i = -1; i <= 1; i++)
                    {
                        int atX = Math.Clamp(x + i, 0, Continent.Width - 1), atY = Math.Clamp(y + j, 0, Continent.Height - 1);
                        if ((atX + atY) % 2 == 0) continue;
                        float w = 1f / (1 + 4 * i * i + j * j);
                        (sum, weight) = (sum + (rows[atY][atX] is '9' or 'a' ? w : 0), weight + w);
                    }
                wet[x, y] = sum / weight;
            }
        return wet;
    }

    private static SKBitmap Ground(float[,] wet, (float[,] Height, float[,] River) lie)
    {
        var picture = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var pixels = new SKColor[Size * Size];
        var (height, river) = lie;
        var water = new float[Size * Size];
        Parallel.For(0, Size, v =>
        {
            for (int u = 0; u < Size; u++)
            {
                // The shores of tiles are corners; the eye wants bays.
                float x = (u + Bend(u, v, 8)) / Across, y = (v + Bend(u, v, 9)) / Down;
                // Rivers come down from the mountains as brooks that are narrower than a tile.
                float high = At(height, (float)u / Across, (float)v / Down), wide = Breadth(high),
                    brook = 1 - MathF.Abs(At(river, (float)u / Across, (float)v / Down)) / Math.Max(wide, 0.0001f);
                water[v * Size + u] = Math.Max(At(wet, x, y), wide > Least ? Math.Clamp(0.5f + brook, 0, 0.75f) : 0);
            }
        });
        var shore = Shores.Far(water, Size);
        Parallel.For(0, Size, v =>
        {
            for (int u = 0; u < Size; u++)
            {
                float open = Noise.Fbm(new(u / 170f, v / 170f, 3)), fine = Noise.Fbm(new(u / 14f, v / 14f, 5)), far = shore[v * Size + u];
                float x = (float)u / Across, y = (float)v / Down;
                var colour = far > 0 ? Sea(far, fine) : Land(At(height, x, y), At(height, x - 3, y - 6) - At(height, x + 3, y + 6), open, fine, -far);
                pixels[v * Size + u] = new(Byte(colour.X), Byte(colour.Y), Byte(colour.Z));
            }
        });
        picture.Pixels = pixels;
        return picture;

        static float Bend(int u, int v, int layer) =>
            7 * Noise.Fbm(new(u / 11f, v / 11f, layer)) + 8 * Noise.Fbm(new(u / 24f, v / 24f, layer + 5)) + 26 * Noise.Fbm(new(u / 45f, v / 45f, layer + 10));

        static byte Byte(float linear) => (byte)(255 * Math.Clamp(MathF.Pow(Math.Max(linear, 0), 1 / 2.2f), 0, 1));
    }

    /// <summary>Green valleys, golden heights, and light from the upper left on every slope.</summary>
    /// <param name="slope">How much higher the land lies towards the light.</param>
    /// <param name="far">From the water.</param>
    private static Vector3 Land(float high, float slope, float open, float fine, float far)
    {
        var land = Vector3.Lerp(Vector3.Lerp(s_grass, s_shade, Math.Clamp(-open * 3, 0, 1)), s_light, Math.Clamp(open * 2.4f, 0, 1));
        land = Vector3.Lerp(land, s_height, Math.Clamp((high - 0.52f) * 2.6f, 0, 0.75f)) * (1 + 0.3f * fine - Math.Clamp(slope * 6, -0.35f, 0.35f));
        // A shore of sand, with a line of ink along the water.
        land = Vector3.Lerp(land, s_sand, Math.Clamp(1.4f - far / 4, 0, 1));
        return Vector3.Lerp(land, s_ink, Math.Clamp(1.6f - far, 0, 0.8f));
    }

    /// <summary>Waves run along the shores in lines that fade, as on old maps.</summary>
    private static Vector3 Sea(float far, float fine)
    {
        var sea = Vector3.Lerp(s_shallow, s_deep, Math.Clamp(0.25f + far / 24, 0, 1)) * (1 + 0.15f * fine);
        float line = far > 4 ? Math.Clamp(1 - MathF.Abs(far % 9 - 4.5f) / 1.1f, 0, 1) * Math.Clamp(1 - far / 42, 0, 1) : 0;
        return Vector3.Lerp(sea, s_foam, 0.55f * line);
    }

    /// <summary>The narrowest brook one can see.</summary>
    private const float Least = 0.004f;

    /// <summary>How broad rivers are that far up.</summary>
    private static float Breadth(float high) => 0.024f * Math.Clamp((0.84f - high) * 5, 0, 1);

    /// <summary>Where brooks begin to be seen.</summary>
    private static List<(int X, int Y)> Springs((float[,] Height, float[,] River) lie)
    {
        var found = new List<(int X, int Y)>();
        for (int y = 8; y < Continent.Height - 8; y++)
            for (int x = 4; x < Continent.Width - 4; x++)
                if (MathF.Abs(lie.River[x, y]) < 0.012f && MathF.Abs(Breadth(lie.Height[x, y]) - Least) < 0.0012f
                    && !found.Exists(o => Math.Abs(o.X - x) < 12 && Math.Abs(o.Y - y) < 24)) found.Add((x, y));
        return found;
    }

    private static (float[,] Height, float[,] River) Lie()
    {
        float[,] height = new float[Continent.Width, Continent.Height], river = new float[Continent.Width, Continent.Height];
        Parallel.For(0, Continent.Height, y =>
        {
            for (int x = 0; x < Continent.Width; x++) (height[x, y], river[x, y]) = Continent.LieOf(x, y);
        });
        return (height, river);
    }

    private static float At(float[,] field, float x, float y)
    {
        int left = Math.Clamp((int)x, 0, Continent.Width - 2), top = Math.Clamp((int)y, 0, Continent.Height - 2);
        float i = Math.Clamp(x - left, 0, 1), j = Math.Clamp(y - top, 0, 1);
        return Noise.Mix(Noise.Mix(field[left, top], field[left + 1, top], i), Noise.Mix(field[left, top + 1], field[left + 1, top + 1], i), j);
    }

    /// <summary>Peaks and woods, those below over those above. One stands for several tiles: at this distance a tile is smaller than a leaf.</summary>
    private static void Dress(SKBitmap picture, string[] rows, List<(int X, int Y)> springs)
    {
        var woods = new[] { 1, 2, 3, 7, 5 }.Select(kind => Stamp(m => Woods.Stand(m, kind), 10.5f)).ToArray();
        // Ridges, and peaks above them where the land is highest.
        var ridges = Enumerable.Range(1, 5).Select(i => Stamp(m => Mountains.Crag(m, i), 9 + i)).ToArray();
        var peaks = Enumerable.Range(0, 6).Select(i => Stamp(m => Mountains.Peak(m, 61 + i, 2.2f + 0.15f * i, 1.5f, 30, 0), 15 + 1.5f * i)).ToArray();
        using var canvas = new SKCanvas(picture);
        foreach (var (x, y, sight) in Ships(rows)) Put(Stamp(Seaside.Sights[sight], 24), x, y);
        // Brooks come out from between rocks.
        var rocks = springs.SelectMany(static s => new[] { (s.X, s.Y - 5), (s.X - 5, s.Y - 1), (s.X + 5, s.Y), (s.X - 1, s.Y + 3) }).ToHashSet();
        for (int y = 0; y < Continent.Height; y++)
            for (int x = 0; x < Continent.Width; x++)
            {
                if (rocks.Contains((x, y))) Put(ridges[(x + y) % ridges.Length], x, y);
                float chance = Noise.Hash01(x, y, 77);
                if (rows[y][x] is >= '1' and <= '5' and var wood && chance < (Crowd(rows, x, y, '1', '5') > 4 ? 0.2f : 0.012f)) Put(woods[wood - '1'], x, y);
                else if (rows[y][x] is >= '6' and <= '8' and var rock && Crowd(rows, x, y, '6', '8') > 2)
                {
                    if (chance < 0.006f * (rock - '5')) Put(peaks[(int)(chance * 20000) % peaks.Length], x, y);
                    else if (chance < 0.075f) Put(ridges[(int)(chance * 20000) % ridges.Length], x, y);
                }
            }

        void Put(Sprite one, int x, int y)
        {
            float atX = x * Across - one.X, atY = y * Down - one.Y;
            canvas.DrawBitmap(one.Shadow, atX, atY, new SKSamplingOptions());
            canvas.DrawBitmap(one.Image, atX, atY, new SKSamplingOptions());
        }
    }

    /// <summary>One in the middle of every wide water.</summary>
    private static IEnumerable<(int X, int Y, int Sight)> Ships(string[] rows)
    {
        var found = new List<(int X, int Y)>();
        for (int y = 24; y < Continent.Height - 24; y += 4)
            for (int x = 12; x < Continent.Width - 12; x += 2)
            {
                bool IsWet(int i, int j) => rows[y + j][x + i] is '9' or 'a' || rows[y + j][x + i + 1] is '9' or 'a';
                if (found.Exists(o => Math.Abs(o.X - x) < 36 && Math.Abs(o.Y - y) < 72)
                    || !IsWet(0, 0) || !IsWet(-9, 0) || !IsWet(9, 0) || !IsWet(0, -18) || !IsWet(0, 18) || !IsWet(6, 12) || !IsWet(-6, -12)) continue;
                found.Add((x, y));
                yield return (x, y, found.Count % 3);
            }
    }

    /// <summary>How many tiles not far away are of a kind: single trees and rocks would only be dots.</summary>
    private static int Crowd(string[] rows, int x, int y, char first, char last)
    {
        int n = 0;
        for (int j = -8; j <= 8; j += 4)
            for (int i = -4; i <= 4; i += 2)
                if (y + j is >= 0 and < Continent.Height && x + i is >= 0 and < Continent.Width
                    && rows[y + j][x + i] is var sign && sign >= first && sign <= last) n++;
        return n;
    }

    private static Sprite Stamp(Action<Mesh> model, float scale)
    {
        var m = new Mesh { Rng = new Rng(5) };
        model(m);
        return Renderer.Render(m, new Shot { Scale = scale, Super = 5, SkyRays = 2, Outline = 0.35f, Cavity = 0.3f });
    }
}
