namespace Bake;

/// <summary>The whole continent from high above, painted from the same signs as the land itself: four pixels for a column of tiles, two for a row.</summary>
public sealed class ContinentPicture : IArtist
{
    private const int Size = 2048, Across = Size / Continent.Width, Down = Size / Continent.Height;
    private static readonly Vector3 s_deep = Palette.Linear("#2f8fb4"), s_shallow = Palette.Linear("#9ce0da"), s_sand = Palette.Linear("#d8ba7c"),
        s_shade = Palette.Linear("#5f9040"), s_grass = Palette.Linear("#86ae48"), s_light = Palette.Linear("#b4ca62");

    public IEnumerable<string> Sources => ["maps", "world", "land/Halves.cs"];

    public IEnumerable<Drawing> Drawings() => Halves.Of(new("fieldobjects.bndl", "continent", "continent", Draw));

    internal static SKBitmap Draw()
    {
        string[] rows = Continent.Draw().Split('\n');
        var picture = Ground(Wet(rows));
        Dress(picture, rows);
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

    private static SKBitmap Ground(float[,] wet)
    {
        var picture = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var pixels = new SKColor[Size * Size];
        Parallel.For(0, Size, v =>
        {
            for (int u = 0; u < Size; u++)
            {
                float wide = Noise.Fbm(new(u / 170f, v / 170f, 3)), fine = Noise.Fbm(new(u / 14f, v / 14f, 5));
                // The shores of tiles are corners; the eye wants bays.
                float water = At(wet, (u + Bend(u, v, 8)) / Across, (v + Bend(u, v, 9)) / Down);
                var land = Vector3.Lerp(Vector3.Lerp(s_grass, s_shade, Math.Clamp(-wide * 3, 0, 1)), s_light,
                    Math.Clamp(wide * 2.4f, 0, 1)) * (1 + 0.35f * fine);
                var colour = water switch
                {
                    > 0.5f => Vector3.Lerp(s_shallow, s_deep, Math.Clamp((water - 0.5f) * 2.6f, 0, 1)) * (1 + 0.2f * fine),
                    > 0.3f => Vector3.Lerp(land, s_sand, Math.Clamp((water - 0.3f) * 8, 0, 1)),
                    _ => land,
                };
                pixels[v * Size + u] = new(Byte(colour.X), Byte(colour.Y), Byte(colour.Z));
            }
        });
        picture.Pixels = pixels;
        return picture;

        static float Bend(int u, int v, int layer) =>
            7 * Noise.Fbm(new(u / 11f, v / 11f, layer)) + 8 * Noise.Fbm(new(u / 24f, v / 24f, layer + 5)) + 26 * Noise.Fbm(new(u / 45f, v / 45f, layer + 10));

        static byte Byte(float linear) => (byte)(255 * Math.Clamp(MathF.Pow(Math.Max(linear, 0), 1 / 2.2f), 0, 1));
    }

    private static float At(float[,] field, float x, float y)
    {
        int left = Math.Clamp((int)x, 0, Continent.Width - 2), top = Math.Clamp((int)y, 0, Continent.Height - 2);
        float i = Math.Clamp(x - left, 0, 1), j = Math.Clamp(y - top, 0, 1);
        return Noise.Mix(Noise.Mix(field[left, top], field[left + 1, top], i), Noise.Mix(field[left, top + 1], field[left + 1, top + 1], i), j);
    }

    /// <summary>Peaks and woods, those below over those above. One stands for several tiles: at this distance a tile is smaller than a leaf.</summary>
    private static void Dress(SKBitmap picture, string[] rows)
    {
        var woods = new[] { 1, 2, 3, 7, 5 }.Select(kind => Stamp(m => Woods.Stand(m, kind), 8.5f)).ToArray();
        // Ridges, and peaks above them where the land is highest.
        var ridges = Enumerable.Range(1, 5).Select(i => Stamp(m => Mountains.Crag(m, i), 9 + i)).ToArray();
        var peaks = Enumerable.Range(0, 6).Select(i => Stamp(m => Mountains.Peak(m, 61 + i, 2.2f + 0.15f * i, 1.5f, 30, 0), 15 + 1.5f * i)).ToArray();
        using var canvas = new SKCanvas(picture);
        for (int y = 0; y < Continent.Height; y++)
            for (int x = 0; x < Continent.Width; x++)
            {
                float chance = Noise.Hash01(x, y, 77);
                if (rows[y][x] is >= '1' and <= '5' and var wood && chance < 0.26f) Put(woods[wood - '1'], x, y);
                else if (rows[y][x] is >= '6' and <= '8' and var rock)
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

    private static Sprite Stamp(Action<Mesh> model, float scale)
    {
        var m = new Mesh { Rng = new Rng(5) };
        model(m);
        return Renderer.Render(m, new Shot { Scale = scale, Super = 5, SkyRays = 2, Outline = 0.35f, Cavity = 0.3f });
    }
}
