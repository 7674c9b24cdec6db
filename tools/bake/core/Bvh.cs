using System.Runtime.Intrinsics;

namespace Bake;

/// <summary>Answers nearest-hit and any-hit questions over triangles: four boxes, then four triangles at a time.</summary>
public sealed class Bvh
{
    private struct Node
    {
        public Vector128<float> X0, Y0, Z0, X1, Y1, Z1;
        /// <summary>Another node, or the complement of a packet's number.</summary>
        public Vector128<int> Child;
        /// <summary>A bit for each child there is.</summary>
        public uint Used;
    }

    private struct Packet
    {
        public Vector128<float> Ax, Ay, Az, Ux, Uy, Uz, Vx, Vy, Vz;
        public int First;
    }

    /// <summary>Triangles reach a hair past their edges, or rays would slip between neighbours.</summary>
    private const float Slack = 2e-4f;

    public readonly Tri[] Tris;
    private readonly Node[] _nodes;
    private readonly Packet[] _packets;

    public Bvh(List<Tri> source)
    {
        var tree = new BoxTree(source);
        Tris = [.. tree.Order.Select(i => source[i])];
        var nodes = new List<Node>();
        var packets = new List<Packet>();
        if (Tris.Length > 0) Gather(tree, 0, nodes, packets);
        _nodes = [.. nodes];
        _packets = [.. packets];
    }

    /// <summary>Turns a node of the two-way tree and its nearest descendants into one node of four.</summary>
    private int Gather(BoxTree tree, int at, List<Node> nodes, List<Packet> packets)
    {
        var four = new List<int> { at };
        while (four.Count < 4)
        {
            int open = four.FindIndex(i => !tree.Nodes[i].IsLeaf);
            foreach (int i in four) if (!tree.Nodes[i].IsLeaf && tree.Nodes[i].Area > tree.Nodes[open].Area) open = four.IndexOf(i);
            if (open < 0) break;
            int left = tree.Nodes[four[open]].Left;
            four[open] = left;
            four.Add(left + 1);
        }
        int me = nodes.Count;
        nodes.Add(default);
        Span<float> box = stackalloc float[24];
        Span<int> child = stackalloc int[4];
        for (int i = 0; i < 4; i++)
        {
            bool used = i < four.Count;
            var n = used ? tree.Nodes[four[i]] : default;
            for (int axis = 0; axis < 3; axis++) (box[axis * 4 + i], box[12 + axis * 4 + i]) = (n.Min[axis], n.Max[axis]);
            child[i] = !used ? 0 : n.IsLeaf ? ~Pack(n.Left, n.Count, packets) : Gather(tree, four[i], nodes, packets);
        }
        nodes[me] = new()
        {
            X0 = Vector128.Create<float>(box[..4]), Y0 = Vector128.Create<float>(box[4..8]), Z0 = Vector128.Create<float>(box[8..12]),
            X1 = Vector128.Create<float>(box[12..16]), Y1 = Vector128.Create<float>(box[16..20]), Z1 = Vector128.Create<float>(box[20..]),
            Child = Vector128.Create<int>(child), Used = (1u << four.Count) - 1,
        };
        return me;
    }

    private int Pack(int first, int count, List<Packet> packets)
    {
        Vector128<float> Of(Func<Tri, float> part)
        {
            Span<float> v = stackalloc float[4];
            for (int i = 0; i < count; i++) v[i] = part(Tris[first + i]);
            return Vector128.Create<float>(v);
        }
        packets.Add(new()
        {
            First = first,
            Ax = Of(t => t.A.X), Ay = Of(t => t.A.Y), Az = Of(t => t.A.Z),
            Ux = Of(t => t.E1.X), Uy = Of(t => t.E1.Y), Uz = Of(t => t.E1.Z),
            Vx = Of(t => t.E2.X), Vy = Of(t => t.E2.Y), Vz = Of(t => t.E2.Z),
        });
        return packets.Count - 1;
    }

    /// <summary>Index of the nearest triangle hit before <paramref name="far"/>, or -1. With <paramref name="any"/> the first found.</summary>
    public unsafe int Hit(Vector3 o, Vector3 d, ref float far, out float u, out float v, bool any = false)
    {
        u = v = 0;
        if (_nodes.Length == 0) return -1;
        int hit = -1, top = 0;
        int* stack = stackalloc int[160];
        float* near = stackalloc float[160];
        Vector128<float> ox = Vector128.Create(o.X), oy = Vector128.Create(o.Y), oz = Vector128.Create(o.Z);
        Vector128<float> ix = Vector128.Create(1 / Safe(d.X)), iy = Vector128.Create(1 / Safe(d.Y)), iz = Vector128.Create(1 / Safe(d.Z));
        stack[top] = 0;
        near[top++] = 0;
        while (top > 0)
        {
            int at = stack[--top];
            if (near[top] >= far) continue;
            if (at < 0)
            {
                int found = Cross(in _packets[~at], o, d, ref far, ref u, ref v);
                if (found < 0) continue;
                hit = found;
                if (any) return hit;
                continue;
            }
            ref readonly Node n = ref _nodes[at];
            Vector128<float> a = (n.X0 - ox) * ix, b = (n.X1 - ox) * ix, lo = Vector128.MinNative(a, b), hi = Vector128.MaxNative(a, b);
            a = (n.Y0 - oy) * iy; b = (n.Y1 - oy) * iy;
            lo = Vector128.MaxNative(lo, Vector128.MinNative(a, b)); hi = Vector128.MinNative(hi, Vector128.MaxNative(a, b));
            a = (n.Z0 - oz) * iz; b = (n.Z1 - oz) * iz;
            lo = Vector128.MaxNative(Vector128.MaxNative(lo, Vector128.MinNative(a, b)), Vector128<float>.Zero);
            hi = Vector128.MinNative(Vector128.MinNative(hi, Vector128.MaxNative(a, b)), Vector128.Create(far));
            uint inside = Vector128.ExtractMostSignificantBits(Vector128.LessThanOrEqual(lo, hi)) & n.Used;
            int first = top;
            for (; inside != 0; inside &= inside - 1)
            {
                int i = BitOperations.TrailingZeroCount(inside), k = top++;
                float t = lo[i];
                // The nearest child ends on top of the stack.
                for (; k > first && near[k - 1] < t; k--) (stack[k], near[k]) = (stack[k - 1], near[k - 1]);
                (stack[k], near[k]) = (n.Child[i], t);
            }
        }
        return hit;
    }

    private static int Cross(in Packet p, Vector3 o, Vector3 d, ref float far, ref float u, ref float v)
    {
        Vector128<float> dx = Vector128.Create(d.X), dy = Vector128.Create(d.Y), dz = Vector128.Create(d.Z);
        Vector128<float> px = dy * p.Vz - dz * p.Vy, py = dz * p.Vx - dx * p.Vz, pz = dx * p.Vy - dy * p.Vx;
        var det = p.Ux * px + p.Uy * py + p.Uz * pz;
        var ok = Vector128.GreaterThan(Vector128.Abs(det), Vector128.Create(1e-12f));
        var inv = Vector128<float>.One / det;
        Vector128<float> sx = Vector128.Create(o.X) - p.Ax, sy = Vector128.Create(o.Y) - p.Ay, sz = Vector128.Create(o.Z) - p.Az;
        var uu = (sx * px + sy * py + sz * pz) * inv;
        var edge = Vector128.Create(-Slack);
        ok &= Vector128.GreaterThanOrEqual(uu, edge);
        Vector128<float> qx = sy * p.Uz - sz * p.Uy, qy = sz * p.Ux - sx * p.Uz, qz = sx * p.Uy - sy * p.Ux;
        var vv = (dx * qx + dy * qy + dz * qz) * inv;
        ok &= Vector128.GreaterThanOrEqual(vv, edge) & Vector128.LessThanOrEqual(uu + vv, Vector128.Create(1 + Slack));
        var dist = (p.Vx * qx + p.Vy * qy + p.Vz * qz) * inv;
        ok &= Vector128.GreaterThan(dist, Vector128.Create(1e-5f)) & Vector128.LessThan(dist, Vector128.Create(far));
        int hit = -1;
        for (uint m = Vector128.ExtractMostSignificantBits(ok); m != 0; m &= m - 1)
        {
            int i = BitOperations.TrailingZeroCount(m);
            if (dist[i] >= far) continue;
            (far, u, v, hit) = (dist[i], uu[i], vv[i], p.First + i);
        }
        return hit;
    }

    private static float Safe(float x) => MathF.Abs(x) < 1e-9f ? 1e-9f : x;
}
