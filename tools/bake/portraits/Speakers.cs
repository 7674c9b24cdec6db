namespace Bake;

/// <summary>Heroes who stand beside a sheet and tell the player something, cut free from their background.</summary>
public static class Speakers
{
    /// <summary>More room than their portraits have, in pixels of these.</summary>
    public const int Beside = 112, Below = 30;
    private const float Size = 0.6f;
    /// <summary>Fades out, behind the plate with the name.</summary>
    private const int Foot = 70;

    /// <summary>Steward, scribe, mage, scout, captain, treasurer, herald and smith.</summary>
    public static readonly int[] All = [50200001, 50200002, 50200003, 50200005, 50200014, 50200024, 50200029, 50200035];

    /// <summary>In the light of a warm afternoon, with a bright edge toward the sun and a soft shadow behind.</summary>
    public static SKBitmap Free(SKBitmap figure)
    {
        using var lit = figure.Copy();
        using (var c = new SKCanvas(lit))
        {
            using var hues = SKShader.CreateLinearGradient(default, new(lit.Width, lit.Height),
                [new(255, 226, 160, 120), new(190, 140, 150, 30), new(60, 20, 110, 150)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
            using var wash = new SKPaint { BlendMode = SKBlendMode.SoftLight, Shader = hues };
            using var own = new SKPaint { BlendMode = SKBlendMode.DstIn };
            c.DrawPaint(wash);
            c.DrawBitmap(figure, 0, 0, new SKSamplingOptions(), own);
            using var edge = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(new(255, 240, 205, 130), SKBlendMode.SrcIn) };
            using var body = new SKPaint { BlendMode = SKBlendMode.DstOut, ImageFilter = SKImageFilter.CreateBlur(2, 2) };
            using var layer = new SKPaint { BlendMode = SKBlendMode.Screen };
            c.SaveLayer(layer);
            c.DrawBitmap(figure, 0, 0, new SKSamplingOptions(), edge);
            c.DrawBitmap(figure, 5, 3, new SKSamplingOptions(), body);
            c.Restore();
        }
        var b = new SKBitmap(new SKImageInfo((int)(lit.Width * Size), (int)(lit.Height * Size), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var to = new SKCanvas(b);
        to.Scale(Size);
        using var image = SKImage.FromBitmap(lit);
        using var shadow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadow(0, 4, 9, 9, new SKColor(20, 8, 30, 190)) };
        to.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), shadow);
        using var foot = SKShader.CreateLinearGradient(new(0, lit.Height - Foot), new(0, lit.Height),
            [SKColors.Black, SKColors.Transparent], SKShaderTileMode.Clamp);
        using var fading = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = foot };
        to.DrawPaint(fading);
        return b;
    }
}
