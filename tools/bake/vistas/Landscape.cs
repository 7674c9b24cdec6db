namespace Bake;

/// <summary>A painting of layers, from far to near, that all stand in the same light.</summary>
/// <param name="all">What the picture covers, in the painting's own coordinates.</param>
public sealed class Landscape(SKCanvas canvas, View view, SKRect all)
{
    /// <summary>Distance takes colour away: the further, the more of the air's own.</summary>
    public void Put(SKBitmap picture, (float X, float Y) at, float scale, SKColor air, float haze, float alpha = 1)
    {
        using (var over = new SKCanvas(picture))
        using (var veil = new SKPaint { Color = air.WithAlpha((byte)(255 * haze)), BlendMode = SKBlendMode.SrcATop }) over.DrawPaint(veil);
        using var image = SKImage.FromBitmap(picture);
        using var p = new SKPaint { Color = new(255, 255, 255, (byte)(255 * alpha)) };
        canvas.DrawImage(image, SKRect.Create(at.X, at.Y, picture.Width * scale, picture.Height * scale),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), p);
    }

    /// <param name="detail">Below 1 for what lies far off and needs no sharp edges.</param>
    public void Layer(Action<Mesh> draw, float scale, float x, float y, SKColor air, float haze, float detail = 1)
    {
        using var s = Paint(draw, view, all, scale, x, y, detail);
        Put(s, (all.Left, all.Top), 1 / detail, air, haze);
    }

    /// <summary>A layer by itself, in clear air and as small as <paramref name="detail"/> has it.</summary>
    public static SKBitmap Paint(Action<Mesh> draw, View view, SKRect all, float scale, float x, float y, float detail)
    {
        var m = new Mesh { Rng = new Rng(9) };
        draw(m);
        return Renderer.Render(m, new Shot
        {
            View = view, Scale = scale * detail, Super = 2, SkyRays = 2, Ground = false, Outline = 0.3f,
            Frame = ((int)(all.Width * detail), (int)(all.Height * detail), (x - all.Left) * detail, (y - all.Top) * detail),
        }).Image;
    }

    public void Mist(float y, float high)
    {
        var r = new Rng((uint)y);
        using var p = new SKPaint { MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 34) };
        for (int i = 0; i < 34; i++)
        {
            p.Color = new(255, (byte)(206 + r.Int(36)), (byte)(170 + r.Int(40)), (byte)(26 + r.Int(30)));
            canvas.DrawOval(all.Left + r.Next() * all.Width, y + r.Jitter(high / 2), r.Range(140, 420), r.Range(12, 40), p);
        }
    }

    /// <summary>Smoke that rises, spreads, and drifts off to the right.</summary>
    public static void Smoke(SKCanvas canvas, SKPoint from, float high)
    {
        const int puffs = 60;
        var r = new Rng((uint)from.X);
        for (int i = 0; i < puffs; i++)
        {
            float u = i / (float)puffs, wide = high * (0.05f + 0.17f * u), pale = 84 + 100 * u + r.Jitter(14);
            using var p = new SKPaint
            {
                Color = new((byte)pale, (byte)(pale * 0.88f), (byte)(pale * 0.98f), (byte)(105 * (1 - u) * Math.Min(1, u * 3))),
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, wide * 0.3f)
            };
            canvas.DrawOval(from.X + high * 0.75f * u * u + r.Jitter(wide * 0.7f), from.Y - high * u, wide, wide * 0.8f, p);
        }
    }

    /// <summary>x across the picture, y toward the viewer.</summary>
    public static Vector3 Across(float x, float y, float z) => new Vector3(-x + y, x + y, 0) * 0.70711f + new Vector3(0, 0, z);
}
