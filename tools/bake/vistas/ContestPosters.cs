/*
 * Makes the contest posters as named WebP files. All pairs each scene with a file name and asks
 * the store for its bytes, handing over a function that draws and encodes the picture. Draw has
 * Outdoors paint the scene, whose own method fills the mesh, and then darkens the edges. The
 * sequence is lazy: the store is asked while a caller enumerates, and again if it enumerates
 * twice.
 */
namespace Bake;

/// <summary>What the server shows players of a contest when they sign in: a view of those who take part, without any writing.</summary>
public static class ContestPosters
{
    private const int W = Rules.ContestPoster.Width, H = Rules.ContestPoster.Height;
    /// <summary>How far down the middle of the ground lies; the title covers some sky.</summary>
    private const float Foot = 604, Scale = 128;
    private const int Academy = 40100102, Barrack = 40100201, Castle = 6;

    private sealed record Scene(Daylight Daylight, SKPoint Sun, Action<Mesh> Draw, params SKPoint[] Lamps);

    /// <summary>
    /// The order counts: the index plus one picks the file name, and the index is part of the
    /// store's key. Lamps are pixels and must match the braziers in Scholars, which stand 1.9 units
    /// to either side, or 1.9 * 128 = 243 pixels from the middle.
    /// </summary>
    private static readonly Scene[] s_scenes =
    [
        new(Daylight.Noon, new(300, 190), Builders),
        new(Daylight.Night, new(850, 140), Scholars, new(W / 2f - 1.9f * Scale, Foot - 0.62f * Scale), new(W / 2f + 1.9f * Scale, Foot - 0.62f * Scale)),
        new(Daylight.Dusk, new(340, 270), Warriors),
    ];

    /// <summary>Files of the asset server by name.</summary>
    public static IEnumerable<(string Name, byte[] Picture)> All(Store store, Repository repo)
    {
        // The print goes into each key, so code that shapes the posters belongs in this list; a
        // change to code outside it would leave the keys as they were.
        string print = repo.Print(((string[])["core", "shapes", "town", "troops", "effects/Clouds.cs", "world/Mountains.cs", "vistas"])
            .Select(static s => "tools/bake/" + s));
        return s_scenes.Select((scene, i) => (Rules.ContestPoster.FileOf(i + 1), store.Get(Repository.Hash($"{print} poster {i}"), () =>
        {
            using var picture = Draw(scene);
            using var data = picture.Encode(SKEncodedImageFormat.Webp, 92);
            return data.ToArray();
        })));
    }

    private static SKBitmap Draw(Scene scene)
    {
        var b = new Outdoors(W, H, Foot, Scale, scene.Daylight, scene.Sun).Paint(scene.Draw, scene.Lamps);
        using var c = new SKCanvas(b);
        using var edge = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(W / 2f, H * 0.48f), W * 0.66f,
            [SKColors.Transparent, SKColors.Transparent, new(26, 12, 44, 150)], [0, 0.55f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(0, 0, W, H, edge);
        return b;
    }

    private static void Stand(Mesh m, float x, float y, Action draw, float turn = 0) => Outdoors.Stand(m, x, y, draw, turn);

    private static void Builders(Mesh m)
    {
        // Keep and scaffold share the spot (0, -1.6), so move them together.
        Outdoors.Keep(m, Castle, 0, -1.6f, 1);
        Stand(m, 0, -1.6f, () => m.Scaffold(4.4f, 4.4f, 1.5f));
        Stand(m, 2.5f, 0.4f, () => m.Crane(2.4f, () => m.Block(0, 0, -0.16f, 0.3f, 0.26f, 0.16f, Palette.Stone, 0.02f, 0.8f)), -30);
        Stand(m, -2.6f, 0.9f, () => m.Cart(() => { }), 200);
        // Nobody behind the corner of the scaffold.
        (float X, float Y)[] places = [(-1.65f, 1.15f), (-0.55f, 1.45f), (0.8f, 1.45f), (1.75f, 1.45f)];
        for (int i = 0; i < places.Length; i++)
        {
            // A lambda captures the loop's variable itself, which all passes share. The copy gives
            // each figure its own number, whenever it is drawn.
            int n = i;
            Stand(m, places[i].X, places[i].Y, () => Townsfolk.Draw(m, n % 2 == 0 ? Folk.Smith : Folk.Carrier, Pose.Walk(n * 0.23f)), n % 2 == 0 ? 20 : 110);
        }
    }

    private static void Scholars(Mesh m)
    {
        Outdoors.House(m, Academy);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) Stand(m, side * 1.9f, 0.8f, () => m.Brazier(0, 0, 0, 1.6f));
        for (int i = 0; i < 4; i++)
        {
            int n = i;
            Stand(m, -1.2f + i * 0.8f, 1.2f + i % 2 * 0.3f, () => Townsfolk.Draw(m, n == 2 ? Folk.Girl : Folk.Monk, Pose.Walk(n * 0.3f)), n % 2 == 0 ? 20 : 70);
        }
    }

    private static void Warriors(Mesh m)
    {
        Outdoors.House(m, Barrack, size: 1.32f);
        for (int row = 0; row < 3; row++)
            for (int i = 0; i < 9; i++)
            {
                // Each row has one kind, the nearest kind 1. Tiers run from 1 to 5 and start one
                // later in each row, so equal tiers don't stand in line.
                int kind = 1 + row, tier = 1 + (i + row) % 5;
                Stand(m, (i - 4) * 0.62f + row % 2 * 0.3f, 1.5f - row * 0.55f, () => TroopPictures.Draw(m, kind, tier), 10);
            }
    }
}
