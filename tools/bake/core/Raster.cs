using System.Runtime.InteropServices;

namespace Bake;

/// <summary>Finds for every sample which triangle is seen there, and how deep it lies.</summary>
public sealed unsafe class Raster : IDisposable
{
    /// <summary>How far before the middle of the scene the camera stands; only differences of depth matter.</summary>
    public const float Camera = 100;
    private const float Slack = 2e-4f;
    private const int Band = 64;

    private readonly int* _tri;
    private readonly float* _depth;
    private readonly int _width, _height;

    private readonly record struct Flat(float Ax, float Ay, float Az, float Ux, float Uy, float Uz, float Vx, float Vy, float Vz);

    public Raster(List<Tri> tris, Shot shot, int width, int height, float originX, float originY)
    {
        (_width, _height) = (width, height);
        _tri = (int*)Slate.Take((nuint)width * (nuint)height * (sizeof(int) + sizeof(float)));
        _depth = (float*)(_tri + (nint)width * height);

        var v = shot.View;
        float k = shot.Scale * shot.Super, ox = originX * shot.Super - 0.5f, oy = originY * shot.Super - 0.5f;
        var flat = new Flat[tris.Count];
        var all = CollectionsMarshal.AsSpan(tris);
        for (int i = 0; i < flat.Length; i++)
        {
            ref readonly var t = ref all[i];
            flat[i] = new(Vector3.Dot(t.A, v.Right) * k + ox, -Vector3.Dot(t.A, v.Up) * k + oy, Camera - Vector3.Dot(t.A, v.Back),
                Vector3.Dot(t.E1, v.Right) * k, -Vector3.Dot(t.E1, v.Up) * k, -Vector3.Dot(t.E1, v.Back),
                Vector3.Dot(t.E2, v.Right) * k, -Vector3.Dot(t.E2, v.Up) * k, -Vector3.Dot(t.E2, v.Back));
        }
        // Bands of rows never touch each other's samples.
        Parallel.For(0, (height + Band - 1) / Band, b =>
        {
            int top = b * Band, bottom = Math.Min(_height, top + Band);
            new Span<float>(_depth + top * _width, (bottom - top) * _width).Fill(float.MaxValue);
            for (int i = 0; i < flat.Length; i++) Fill(in flat[i], i, top, bottom);
        });
    }

    public void Dispose() => Slate.GiveBack(_tri);

    /// <summary>The triangle seen at a sample, or -1.</summary>
    public int At(int sample, out float depth)
    {
        depth = _depth[sample];
        return depth == float.MaxValue ? -1 : _tri[sample];
    }

    private void Fill(in Flat f, int index, int top, int bottom)
    {
        float y0 = f.Ay + Math.Min(0, Math.Min(f.Uy, f.Vy)), y1 = f.Ay + Math.Max(0, Math.Max(f.Uy, f.Vy));
        if (y1 < top || y0 >= bottom) return;
        float det = f.Ux * f.Vy - f.Uy * f.Vx;
        if (MathF.Abs(det) < 1e-9f) return;
        float inv = 1 / det, perU = f.Vy * inv, perV = -f.Uy * inv;
        int to = Math.Min(bottom - 1, (int)MathF.Floor(y1 + 0.01f));
        for (int y = Math.Max(top, (int)MathF.Ceiling(y0 - 0.01f)); y <= to; y++)
        {
            // Both weights grow evenly along a row; where they and their rest stay positive lies the triangle.
            // Counted from the triangle's own corner, as far from the picture's edge the numbers would lose their last digits.
            float dy = y - f.Ay, u0 = -dy * f.Vx * inv, v0 = f.Ux * dy * inv, from = -f.Ax, end = _width - 1 - f.Ax;
            Clip(u0 + Slack, perU, ref from, ref end);
            Clip(v0 + Slack, perV, ref from, ref end);
            Clip(1 + Slack - u0 - v0, -perU - perV, ref from, ref end);
            int right = Math.Min(_width - 1, (int)MathF.Floor(f.Ax + end));
            for (int x = Math.Max(0, (int)MathF.Ceiling(f.Ax + from)); x <= right; x++)
            {
                float dx = x - f.Ax, u = u0 + dx * perU, v = v0 + dx * perV;
                float z = f.Az + u * f.Uz + v * f.Vz;
                int at = y * _width + x;
                if (z >= _depth[at]) continue;
                _depth[at] = z;
                _tri[at] = index;
            }
        }
    }

    /// <summary>Narrows a range to where start + x * slope is not negative.</summary>
    private static void Clip(float start, float slope, ref float from, ref float end)
    {
        if (slope > 0) from = Math.Max(from, -start / slope);
        else if (slope < 0) end = Math.Min(end, -start / slope);
        else if (start < 0) end = float.MinValue;
    }
}
