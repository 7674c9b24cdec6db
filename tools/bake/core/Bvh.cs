namespace Bake;

/// <summary>Bounding-volume tree over triangles; answers nearest-hit and any-hit questions.</summary>
public sealed class Bvh
{
    private struct Node { public Vector3 Min; public int Left; public Vector3 Max; public int Count; }

    /// <summary>Triangles reach a hair past their edges, or rays would slip between neighbours.</summary>
    private const float Slack = 2e-4f;

    public readonly Tri[] Tris;
    private readonly Node[] _nodes;
    private int _used = 1;

    public Bvh(List<Tri> source)
    {
        int n = source.Count;
        var idx = new int[n];
        var lo = new Vector3[n]; var hi = new Vector3[n]; var mid = new Vector3[n];
        for (int i = 0; i < n; i++)
        {
            var t = source[i];
            Vector3 b = t.A + t.E1, c = t.A + t.E2;
            lo[i] = Vector3.Min(t.A, Vector3.Min(b, c)); hi[i] = Vector3.Max(t.A, Vector3.Max(b, c));
            mid[i] = (lo[i] + hi[i]) * 0.5f; idx[i] = i;
        }
        _nodes = new Node[Math.Max(2, 2 * n)];
        Build(0, 0, n, idx, lo, hi, mid);
        Tris = new Tri[n];
        for (int i = 0; i < n; i++) Tris[i] = source[idx[i]];
    }

    private void Build(int node, int start, int count, int[] idx, Vector3[] lo, Vector3[] hi, Vector3[] mid)
    {
        Vector3 mn = new(float.MaxValue), mx = new(float.MinValue), cmn = mn, cmx = mx;
        for (int i = start; i < start + count; i++)
        {
            mn = Vector3.Min(mn, lo[idx[i]]); mx = Vector3.Max(mx, hi[idx[i]]);
            cmn = Vector3.Min(cmn, mid[idx[i]]); cmx = Vector3.Max(cmx, mid[idx[i]]);
        }
        _nodes[node] = new Node { Min = mn, Max = mx, Left = start, Count = count };
        var ext = cmx - cmn;
        int axis = ext.X > ext.Y ? (ext.X > ext.Z ? 0 : 2) : (ext.Y > ext.Z ? 1 : 2);
        if (count <= 4 || ext[axis] < 1e-6f) return;

        const int bins = 12;
        Span<int> cnt = stackalloc int[bins];
        Span<Vector3> bl = stackalloc Vector3[bins], bh = stackalloc Vector3[bins];
        bl.Fill(new(float.MaxValue)); bh.Fill(new(float.MinValue));
        float k = bins * 0.9999f / ext[axis], c0 = cmn[axis];
        for (int i = start; i < start + count; i++)
        {
            int b = (int)((mid[idx[i]][axis] - c0) * k);
            cnt[b]++; bl[b] = Vector3.Min(bl[b], lo[idx[i]]); bh[b] = Vector3.Max(bh[b], hi[idx[i]]);
        }
        float best = float.MaxValue; int split = 1;
        for (int s = 1; s < bins; s++)
        {
            Vector3 l1 = new(float.MaxValue), h1 = new(float.MinValue), l2 = l1, h2 = h1; int n1 = 0, n2 = 0;
            for (int b = 0; b < bins; b++)
                if (b < s) { l1 = Vector3.Min(l1, bl[b]); h1 = Vector3.Max(h1, bh[b]); n1 += cnt[b]; }
                else { l2 = Vector3.Min(l2, bl[b]); h2 = Vector3.Max(h2, bh[b]); n2 += cnt[b]; }
            if (n1 == 0 || n2 == 0) continue;
            float cost = Area(h1 - l1) * n1 + Area(h2 - l2) * n2;
            if (cost < best) { best = cost; split = s; }
        }
        int m = start;
        for (int i = start; i < start + count; i++)
            if ((int)((mid[idx[i]][axis] - c0) * k) < split) { (idx[i], idx[m]) = (idx[m], idx[i]); m++; }
        if (m == start || m == start + count) m = start + count / 2;
        int left = _used; _used += 2;
        _nodes[node].Left = left; _nodes[node].Count = 0;
        Build(left, start, m - start, idx, lo, hi, mid);
        Build(left + 1, m, start + count - m, idx, lo, hi, mid);
    }

    private static float Area(Vector3 e) => e.X * e.Y + e.Y * e.Z + e.Z * e.X;

    private static float Enter(in Node n, Vector3 o, Vector3 inv, float far)
    {
        Vector3 a = (n.Min - o) * inv, b = (n.Max - o) * inv, lo = Vector3.Min(a, b), hi = Vector3.Max(a, b);
        float t0 = Math.Max(Math.Max(lo.X, lo.Y), Math.Max(lo.Z, 0)), t1 = Math.Min(Math.Min(hi.X, hi.Y), Math.Min(hi.Z, far));
        return t0 <= t1 ? t0 : float.MaxValue;
    }

    /// <summary>Index of the nearest triangle hit before <paramref name="far"/>, or -1. With <paramref name="any"/> the first found.</summary>
    public unsafe int Hit(Vector3 o, Vector3 d, ref float far, out float u, out float v, bool any = false)
    {
        u = v = 0;
        int hit = -1, sp = 0;
        if (Tris.Length == 0) return -1;
        int* stack = stackalloc int[96];
        var inv = new Vector3(1 / Safe(d.X), 1 / Safe(d.Y), 1 / Safe(d.Z));
        int cur = 0;
        if (Enter(_nodes[0], o, inv, far) == float.MaxValue) return -1;
        while (true)
        {
            ref readonly Node n = ref _nodes[cur];
            if (n.Count > 0)
            {
                for (int i = n.Left; i < n.Left + n.Count; i++)
                {
                    ref readonly Tri t = ref Tris[i];
                    var p = Vector3.Cross(d, t.E2);
                    float det = Vector3.Dot(t.E1, p);
                    if (MathF.Abs(det) < 1e-12f) continue;
                    float id = 1 / det;
                    var s = o - t.A;
                    float uu = Vector3.Dot(s, p) * id;
                    if (uu < -Slack || uu > 1 + Slack) continue;
                    var q = Vector3.Cross(s, t.E1);
                    float vv = Vector3.Dot(d, q) * id;
                    if (vv < -Slack || uu + vv > 1 + Slack) continue;
                    float dist = Vector3.Dot(t.E2, q) * id;
                    if (dist <= 1e-5f || dist >= far) continue;
                    far = dist; hit = i; u = uu; v = vv;
                    if (any) return i;
                }
            }
            else
            {
                int l = n.Left, r = l + 1;
                float tl = Enter(_nodes[l], o, inv, far), tr = Enter(_nodes[r], o, inv, far);
                if (tl > tr) { (l, r) = (r, l); (tl, tr) = (tr, tl); }
                if (tl != float.MaxValue)
                {
                    if (tr != float.MaxValue) stack[sp++] = r;
                    cur = l;
                    continue;
                }
            }
            if (sp == 0) return hit;
            cur = stack[--sp];
        }
    }

    private static float Safe(float x) => MathF.Abs(x) < 1e-9f ? 1e-9f : x;
}
