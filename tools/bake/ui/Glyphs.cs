/*
 * Builds small signs from strokes and plates, both as pictures of their own and as parts for other
 * meshes. All bakes arrows, plus, minus, tick and cross, while Cross and Tick only add to the mesh
 * they are given, so Controls can set them on a knob or a check box. Shapes are laid out around
 * the origin with y pointing up.
 */
namespace Bake;

using static Relief;

/// <summary>Bold signs in relief: ticks, crosses, arrows, plus and minus.</summary>
public static class Glyphs
{
    public static IEnumerable<Drawing> All()
    {
        // Made directly instead of through Still, so it gets no bleed and half the density: its 8
        // pixels count as 8 units.
        yield return new("resources", "ui", "ui_white", White) { Density = 100 };
        // The arrow is modelled pointing right, and turns run counterclockwise, so 90 points it
        // up.
        foreach (var (name, turn) in ((string, float)[])[("right", 0), ("up", 90), ("left", 180), ("down", 270)])
            yield return Still($"ui_arrow_{name}", () => Bake(42, 42, m => m.At(0, 0, 0, () => Arrow(m), turn), 0.4f));
        yield return Still("ui_plus", () => Bake(42, 42, m => { Round(m, "green"); Bar(m, 0, 9, 5); Bar(m, 90, 9, 5); }, 0.4f));
        yield return Still("ui_minus", () => Bake(42, 42, m => { Round(m, "red"); Bar(m, 0, 9, 5); }, 0.4f));
        yield return Still("ui_icon_check", () => Bake(48, 48, m => Tick(m, 1.35f, Colours["green"]), 0.35f));
        yield return Still("ui_icon_cross", () => Bake(48, 48, m => Cross(m, 15, 7.5f, Colours["red"]), 0.35f));
    }

    private static SKBitmap White()
    {
        var b = new SKBitmap(new SKImageInfo(8, 8, SKColorType.Rgba8888, SKAlphaType.Premul));
        b.Erase(SKColors.White);
        return b;
    }

    private static void Round(Mesh m, string colour)
    {
        m.Cushion(42, 42, 21, Palette.Gold, false, 0.6f, (0, 0), (0, 4.5f), (2.2f, 7), (3.7f, 7), (5, 4.5f));
        m.Cushion(32, 32, 16, Colours[colour], true, 0.6f, (0, 4.5f), (1.5f, 7), (6, 9));
    }

    /// <summary>A rounded stroke through the centre.</summary>
    private static void Bar(Mesh m, float turn, float half, float thick, Material? mat = null) =>
        m.At(0, 0, 8 * U, () => m.Cushion(2 * half + thick, thick, thick * 0.45f, mat ?? Palette.ClothCream, true, 0.8f, (0, 0), (0, 2), (1, 3.5f)), turn);

    /// <summary>
    /// Here half runs from the middle to the centre of a stroke's rounded end, so the full length
    /// is 2 * half + thick: 15 and 7.5 give 37.5.
    /// </summary>
    public static void Cross(Mesh m, float half, float thick, Material mat)
    {
        foreach (int a in (ReadOnlySpan<int>)[45, -45])
            m.At(0, 0, 0, () => m.Cushion(2 * half + thick, thick, thick * 0.4f, mat, true, 0.75f, (0, 0), (0, 2.5f), (1.2f, 4)), a);
    }

    /// <summary>A brush-drawn tick: short stroke down, long one up, thick in the middle.</summary>
    public static void Tick(Mesh m, float k, Material mat)
    {
        // Both strokes share the point (-2.5, -12), and the short one's corner at (-2, -3) lies
        // inside the long one, so no gap opens at the bend.
        Vector2[] short1 = [new(-13, 1), new(-8, 4.5f), new(-2, -3), new(-2.5f, -12)], long1 = [new(-2.5f, -12), new(-4.5f, -4), new(9, 13), new(15, 14)];
        foreach (var pts in (ReadOnlySpan<Vector2[]>)[short1, long1])
            m.Plate([.. pts.Select(p => p * (k * U))], 4 * U, mat, 0.55f, 2.5f * U);
    }

    private static void Arrow(Mesh m)
    {
        // Scales one outline for both layers: 1.12 puts the base tip at 19, within the 21 units
        // from middle to edge, and 0.78 leaves a gold border around the upper layer.
        Vector2[] Head(float k) => [.. ((Vector2[])[new(17, 0), new(0, 17), new(-3, 14), new(-3, -14), new(0, -17)]).Select(p => p * (k * U))];
        m.At(0, 0, 0, () => m.Plate(Head(1.12f), 4 * U, Palette.Gold, 0.35f));
        m.At(0.5f * U, 0, 3 * U, () => m.Plate(Head(0.78f), 3 * U, Palette.Gold, 0.9f, 3 * U));
    }
}
