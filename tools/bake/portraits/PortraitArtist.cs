using Bake.Tables;

namespace Bake;

/// <summary>
/// Every hero in three sizes, all cut from one painting: a face for frames, a card, and the large picture that greets a new
/// hero. Faces of players are the same pictures.
/// </summary>
public sealed class PortraitArtist : IArtist
{
    private const int Width = 864, Height = 1152;
    private static readonly SKRectI Face = new(60, 188, 804, 932);

    public IEnumerable<string> Sources => ["portraits", "icons/Stencils.cs"];

    public IEnumerable<Drawing> Drawings()
    {
        foreach (int code in Heroes.Codes)
        {
            var face = Face;
            if (Nearness(Cast.Of(code)) > 1) face.Offset(0, 56);
            var painting = new Lazy<SKBitmap>(() => Paint(code));
            // On a page of its own: a player sees one at a time.
            yield return new("herocutin.bndl", $"cutin_{code}", $"cutin_{code}", () => painting.Value.Copy()) { From = painting };
            yield return new("bigheroesic.bndl", "cards", $"big_icon_{code}", () => Cut(painting.Value, new(0, 0, Width, Height), 300, 400)) { From = painting };
            yield return new("heroesic.bndl", "faces", $"icon_{code}", () => Cut(painting.Value, face, 200, 200)) { From = painting };
            // Heroes come out of chests among the items.
            yield return new("itemic.bndl", "heroes", $"icon_{code}", () => Cut(painting.Value, face, 96, 96)) { From = painting };
        }
    }

    private static SKBitmap Cut(SKBitmap from, SKRectI part, int w, int h)
    {
        var b = new SKBitmap(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        using var image = SKImage.FromBitmap(from);
        c.DrawImage(image, part, new SKRect(0, 0, w, h), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return b;
    }

    /// <summary>Who wears nothing tall on his head sits nearer to the painter, or half the picture would be wall.</summary>
    private static float Nearness(HeroLook look) => look is { Hat: Hat.None or Hat.Circlet or Hat.Goggles, Hair: not (Hair.Curls or Hair.Bun) } ? 1.16f : 1;

    private static SKBitmap Paint(int code)
    {
        var look = Cast.Of(code);
        var m = new Mesh { Rng = new Rng((uint)code) };
        float turn = (code % 2 == 0 ? 1 : -1) * (15 + code % 3 * 4);
        m.At(0, 0, 0, () => Bust.Draw(m, look), turn * 0.4f);
        m.At(0, -0.02f, -0.22f, () =>
        {
            var face = new Face(look, turn);
            face.Draw(m);
            new Locks(look, face).Draw(m, Headgear.Covers(look.Hat));
            Headgear.Draw(m, look);
        }, turn);
        var s = Renderer.Render(m, new Shot
        {
            View = View.Portrait, Scale = Width / 2.75f * Nearness(look), Super = 2, SkyRays = 3, SkyReach = 0.7f, SunSize = 0.012f, Ground = false, Exposure = 0.86f, Outline = 0.5f, Cavity = 0.3f, Line = 2.6f,
            Frame = (Width, Height, Width / 2f, Height * 0.5f),
        });
        var b = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(b);
        Backdrop(c, look, (uint)code);
        using var glow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(16, 16, 40, 40, new SKColor(20, 8, 30, 190)) };
        c.DrawBitmap(s.Image, 0, 0, new SKSamplingOptions(), glow);
        return b;
    }

    private static void Backdrop(SKCanvas c, HeroLook look, uint seed)
    {
        SKColor C(Vector3 v) => new((byte)(255 * MathF.Pow(v.X, 1 / 2.2f)), (byte)(255 * MathF.Pow(v.Y, 1 / 2.2f)), (byte)(255 * MathF.Pow(v.Z, 1 / 2.2f)));
        using var p = new SKPaint { Shader = SKShader.CreateRadialGradient(new(Width * 0.36f, Height * 0.32f), Height * 0.85f, [C(look.Cloth.LightRgb * 0.75f + new Vector3(0.12f, 0.1f, 0.05f)), C(look.Cloth.BaseRgb * 0.55f), C(look.Cloth.ShadeRgb * 0.5f)], [0, 0.5f, 1], SKShaderTileMode.Clamp) };
        c.DrawRect(0, 0, Width, Height, p);
        var r = new Rng(seed);
        using var q = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 110; i++) // loose brush marks
        {
            q.Color = (i % 2 == 0 ? new SKColor(255, 236, 190) : new SKColor(20, 8, 34)).WithAlpha(13);
            c.Save();
            c.Translate(r.Next() * Width, r.Next() * Height);
            c.RotateDegrees(-35 + r.Jitter(20));
            c.DrawOval(0, 0, Width * r.Range(0.08f, 0.25f), Width * r.Range(0.01f, 0.035f), q);
            c.Restore();
        }
    }
}
