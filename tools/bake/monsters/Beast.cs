namespace Bake;

/// <summary>How a part of a monster moves.</summary>
public enum Role { Ground, Body, Head, Limb, Tail, Wing, Flame }

/// <param name="Joint">The point it turns about, in the monster's own frame: it looks along +x, y is its left.</param>
public sealed record Part(string Name, Role Role, Vector3 Joint, Action<Mesh> Draw)
{
    /// <summary>Moves with this part; the ground by default.</summary>
    public string Parent { get; init; } = "";
}

/// <summary>A monster made of parts, the one at the back first.</summary>
/// <param name="Turn">Degrees: at 45 it looks straight at the viewer, at 0 or 90 past him, so that more of its side is seen.</param>
public sealed record Beast(Part[] Parts, float Size = 1, float Turn = 35)
{
    public void Place(Mesh m, Action draw) => m.At(0, 0, 0, draw, Turn, Size);

    public void Draw(Mesh m) => Place(m, () => { foreach (var p in Parts) p.Draw(m); });
}

/// <summary>Pieces that many monsters share.</summary>
public static class Anatomy
{
    public static readonly Material Bone = Palette.ClothCream with { GrainAmount = 0.06f };

    public static void Eyes(this Mesh m, Vector3 at, float apart, float r, Material glow)
    {
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            var e = at + new Vector3(0, s * apart, 0);
            m.Ball(e, new(r * 0.8f, r, r), glow, 14, 0.8f);
            m.Ball(e + new Vector3(r * 0.62f, -s * r * 0.15f, 0), new(r * 0.3f, r * 0.42f, r * 0.55f), Palette.DarkGap, 10, 0);
        }
    }

    public static void Spike(this Mesh m, Vector3 from, Vector3 to, float r, Material mat, float tint = 0.6f) => m.Limb(from, to, r, 0.006f, mat, 10, tint);

    /// <summary>A limb through several points, from thick to thin.</summary>
    public static void Chain(this Mesh m, float from, float to, Material mat, float tint, params ReadOnlySpan<Vector3> points)
    {
        int n = points.Length - 1;
        for (int i = 0; i < n; i++) m.Limb(points[i], points[i + 1], from + (to - from) * i / n, from + (to - from) * (i + 1) / n, mat, 12, tint);
    }

    public static void Claws(this Mesh m, Vector3 at, float r, Material mat)
    {
        for (int i = -1; i <= 1; i++)
            m.Spike(at + new Vector3(r * 0.3f, i * r * 0.5f, 0), at + new Vector3(r * 1.2f, i * r * 0.65f, -r * 0.25f), r * 0.28f, mat);
    }
}
