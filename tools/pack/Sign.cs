using SkiaSharp;

namespace Pack;

/// <summary>The game's sign as systems want it.</summary>
public static class Sign
{
    /// <summary>A square PNG with the sign in its middle.</summary>
    public static byte[] Draw(string file, int size)
    {
        using var sign = SKImage.FromEncodedData(file);
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        float scale = (float)size / Math.Max(sign.Width, sign.Height);
        var place = SKRect.Create((size - sign.Width * scale) / 2, (size - sign.Height * scale) / 2, sign.Width * scale, sign.Height * scale);
        surface.Canvas.DrawImage(sign, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var picture = surface.Snapshot();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>An icon file of Windows: a list of pictures, then the pictures.</summary>
    public static void WriteIcon(string file, string icon)
    {
        int[] sizes = [16, 24, 32, 48, 64, 128, 256];
        byte[][] pictures = [.. sizes.Select(s => Draw(file, s))];
        Directory.CreateDirectory(Path.GetDirectoryName(icon)!);
        using var w = new BinaryWriter(File.Create(icon));
        foreach (short n in (short[])[0, 1, (short)sizes.Length]) w.Write(n);
        int at = 6 + 16 * sizes.Length;
        for (int i = 0; i < sizes.Length; i++)
        {
            // A size of 256 is written as 0.
            foreach (byte b in (byte[])[(byte)sizes[i], (byte)sizes[i], 0, 0]) w.Write(b);
            w.Write((short)1);
            w.Write((short)32);
            w.Write(pictures[i].Length);
            w.Write(at);
            at += pictures[i].Length;
        }
        foreach (byte[] picture in pictures) w.Write(picture);
    }
}
