namespace Bake;

public struct Tri
{
    public Vector3 A, E1, E2, Na, Nb, Nc;
    public Material Mat;
    public float Tint;
}

/// <summary>Triangle soup with a transform stack. Winding never matters: the renderer turns normals to the viewer.</summary>
public sealed class Mesh
{
    public readonly List<Tri> Tris = [];
    public Matrix4x4 T = Matrix4x4.Identity;
    public Rng Rng = new(1);
    /// <summary>Where flags hang, and without a cloth where smoke rises; each with its height.</summary>
    public readonly List<(Material? Cloth, Vector3 At, Vector3 Size)> Marks = [];
    /// <summary>Flags leave their cloth to the game.</summary>
    public bool Lives;

    /// <summary>Runs <paramref name="draw"/> in a moved, turned (degrees about z) and scaled frame.</summary>
    public void At(float x, float y, float z, Action draw, float turn = 0, float scale = 1) =>
        With(Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationZ(turn * MathF.PI / 180) * Matrix4x4.CreateTranslation(x, y, z), draw);

    public void With(Matrix4x4 m, Action draw)
    {
        var old = T;
        T = m * T;
        draw();
        T = old;
    }

    public void Add(Mesh other)
    {
        foreach (var t in other.Tris)
        {
            var a = Vector3.Transform(t.A, T);
            Tris.Add(t with
            {
                A = a,
                E1 = Vector3.TransformNormal(t.E1, T),
                E2 = Vector3.TransformNormal(t.E2, T),
                Na = Dir(t.Na),
                Nb = Dir(t.Nb),
                Nc = Dir(t.Nc),
            });
        }
    }

    public void Smooth(Vector3 a, Vector3 b, Vector3 c, Vector3 na, Vector3 nb, Vector3 nc, Material mat, float tint = 0.5f)
    {
        a = Vector3.Transform(a, T); b = Vector3.Transform(b, T); c = Vector3.Transform(c, T);
        Tris.Add(new Tri { A = a, E1 = b - a, E2 = c - a, Na = Dir(na), Nb = Dir(nb), Nc = Dir(nc), Mat = mat, Tint = tint });
    }

    public void Flat(Vector3 a, Vector3 b, Vector3 c, Material mat, float tint = 0.5f)
    {
        var n = Vector3.Cross(b - a, c - a);
        if (n.LengthSquared() < 1e-14f) return;
        n = Vector3.Normalize(n);
        Smooth(a, b, c, n, n, n, mat, tint);
    }

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Material mat, float tint = 0.5f)
    {
        Flat(a, b, c, mat, tint);
        Flat(a, c, d, mat, tint);
    }

    public void Mark(Material? cloth, Vector3 at, Vector3 size) => Marks.Add((cloth, Vector3.Transform(at, T), Vector3.TransformNormal(size, T)));

    private Vector3 Dir(Vector3 n)
    {
        n = Vector3.TransformNormal(n, T);
        return n.LengthSquared() > 0 ? Vector3.Normalize(n) : Vector3.UnitZ;
    }
}
