using Bake.Tables;

namespace Bake;

/// <summary>
/// Every hero in three sizes, all cut from one painting: a face for frames, a card, and the large picture that greets a new
/// hero. Faces of players are the same pictures.
/// </summary>
public sealed class PortraitArtist : IArtist
{
    private const int Width = 768, Height = 1024;
    /// <summary>Pixels per unit; a head is about one and a half units wide.</summary>
    private const float Scale = Width / 3f;

    /// <param name="Eyes">How far down the picture they look.</param>
    /// <param name="Free">The figure alone, for those who speak to the player.</param>
    private sealed record Painting(SKBitmap Picture, float Eyes, SKBitmap? Free);

    public IEnumerable<string> Sources => ["portraits", "icons/Stencils.cs", "tables/Heroes.cs"];

    public IEnumerable<Drawing> Drawings()
    {
        yield return Lord();
        foreach (int code in Heroes.Codes)
        {
            var painting = new Lazy<Painting>(() => Paint(code));
            // On a page of its own: a player sees one at a time.
            yield return new("herocutin.bndl", $"cutin_{code}", $"cutin_{code}", () => painting.Value.Picture.Copy()) { From = painting };
            yield return new("bigheroesic.bndl", "cards", $"big_icon_{code}",
                () => Cut(painting.Value, new(0, 0, Width, Height), 300, 400))
            { From = painting };
            yield return new("heroesic.bndl", "faces", $"icon_{code}", () => Face(painting.Value, 200)) { From = painting };
            // Heroes come out of chests among the items.
            yield return new("itemic.bndl", "heroes", $"icon_{code}", () => Face(painting.Value, 96)) { From = painting };
            if (Speakers.All.Contains(code))
                yield return new("resources", $"speaker_{code}", $"speaker_{code}", () => painting.Value.Free!.Copy()) { From = painting, Density = 200 };
        }
    }

    private static Drawing Lord() => new("heroesic.bndl", "faces", $"icon_{Rules.Town.LordFace}", () => Face(Paint(Rules.Town.LordFace), 200));

    private static SKBitmap Face(Painting from, int size)
    {
        const float side = Width * 0.74f;
        return Cut(from, SKRect.Create((Width - side) / 2, Math.Max(0, from.Eyes - side * 0.52f), side, side), size, size);
    }

    private static SKBitmap Cut(Painting from, SKRect part, int w, int h)
    {
        var b = new SKBitmap(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        using var image = SKImage.FromBitmap(from.Picture);
        c.DrawImage(image, part, new SKRect(0, 0, w, h), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return b;
    }

    private static Painting Paint(int code)
    {
        var chance = new Rng((uint)code * 7);
        var look = Cast.Of(code) with
        {
            Worth = code == Rules.Town.LordFace ? 2 : Heroes.WorthOf(code),
            Build = chance.Jitter(1),
            Nose = chance.Jitter(0.22f),
            Own = (chance.Jitter(1), chance.Jitter(1), chance.Jitter(1), chance.Jitter(1), chance.Jitter(1))
        };
        var m = new Mesh { Rng = new Rng((uint)code) };
        var fire = Bearing.Of(look, code).Draw(m, look);
        // Room above the head or hat, but never so much that the shoulders are lost.
        float top = m.Tris.Max(t => t.A.Z), eyes = Math.Min(Height * 0.05f + top * Scale, Height * 0.5f);
        // Who speaks is seen down to the chest and from elbow to elbow; the pictures for frames are cut from that.
        var (beside, below) = Speakers.All.Contains(code) ? (Speakers.Beside, Speakers.Below) : (0, 0);
        using var rendered = Renderer.Render(m, new Shot
        {
            View = View.Portrait, Scale = Scale, Super = 2, SkyRays = 2, SkyReach = 0.28f, SunSize = 0.014f, Ground = false,
            Exposure = 0.86f, Outline = 0, Cavity = 0.3f, Line = 2,
            Frame = (Width + 2 * beside, Height + below, Width / 2f + beside, eyes),
        }).Image;
        using var whole = Brush.Smooth(rendered);
        using var figure = new SKBitmap(new SKImageInfo(Width, Height, whole.ColorType, whole.AlphaType));
        using (var cut = new SKCanvas(figure)) cut.DrawBitmap(whole, -beside, 0, new SKSamplingOptions());
        var b = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        var behind = new Backdrop(look, (uint)code, new(Width / 2f, eyes - 0.15f * Scale), Width, Height);
        behind.Draw(c);
        using var shadow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(14, 16, 30, 30, new SKColor(20, 8, 30, 150)) };
        c.DrawBitmap(figure, 0, 0, new SKSamplingOptions(), shadow);
        behind.Light(c, figure, fire is { } f ? new SKPoint(Width / 2f - f.X * Scale, eyes - f.Z * Scale) : null);
        return new(b, eyes, beside > 0 ? Speakers.Free(whole) : null);
    }
}
