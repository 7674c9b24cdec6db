namespace Bake;

/// <summary>
/// Ground as large as a whole page is stored in two pictures, so that no frame of the game waits for so much at once. Each has
/// the size and the place of the whole, and only its own half of the pixels.
/// </summary>
public static class Halves
{
    public static IEnumerable<Drawing> Of(Drawing whole)
    {
        var painted = new Lazy<SKBitmap>(whole.Draw);
        foreach (string half in (string[])["upper", "lower"])
            yield return whole with
            {
                Atlas = $"{whole.Atlas} {half}",
                Name = $"{whole.Name}_{half}",
                Draw = () => Part(painted.Value, half == "upper" ? 0 : 1),
                From = painted
            };
    }

    private static SKBitmap Part(SKBitmap whole, int half)
    {
        var part = new SKBitmap(whole.Info);
        using var c = new SKCanvas(part);
        c.Clear();
        c.ClipRect(SKRect.Create(0, half * whole.Height / 2, whole.Width, whole.Height / 2));
        c.DrawBitmap(whole, 0, 0, new SKSamplingOptions());
        return part;
    }
}
