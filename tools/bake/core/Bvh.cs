using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Bake;

/// <summary>Tells whether light gets past triangles: asks four boxes, then four triangles at a time.</summary>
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
    }

    /// <summary>Triangles reach a hair past their edges, or rays would slip between neighbours.</summary>
    private const float Slack = 2e-4f;

    private readonly Tri[] _tris;
    private readonly Node[] _nodes;
    private readonly Packet[] _packets;

    public Bvh(List<Tri> source)
    {
        var tree = new BoxTree(source);
        _tris = [.. tree.Order.Select(i => source[i])];
        var nodes = new List<Node>();
        var packets = new List<Packet>();
        if (_tris.Length > 0) Gather(tree, 0, nodes, packets);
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
            for (int i = 0; i < count; i++) v[i] = part(_tris[first + i]);
            return Vector128.Create<float>(v);
        }
        packets.Add(new()
        {
            Ax = Of(t => t.A.X), Ay = Of(t => t.A.Y), Az = Of(t => t.A.Z),
            Ux = Of(t => t.E1.X), Uy = Of(t => t.E1.Y), Uz = Of(t => t.E1.Z),
            Vx = Of(t => t.E2.X), Vy = Of(t => t.E2.Y), Vz = Of(t => t.E2.Z),
        });
        return packets.Count - 1;
    }

    /// <summary>A ray prepared for asking four boxes at a time.</summary>
    private readonly struct Ray(Vector3 o, Vector3 d)
    {
        private readonly Vector128<float> _ox = Vector128.Create(o.X), _oy = Vector128.Create(o.Y), _oz = Vector128.Create(o.Z);
        private readonly Vector128<float> _ix = Vector128.Create(1 / Safe(d.X)), _iy = Vector128.Create(1 / Safe(d.Y)), _iz = Vector128.Create(1 / Safe(d.Z));

        /// <summary>A bit for each child that the ray meets before <paramref name="far"/>.</summary>
        public uint Enter(in Node n, float far)
        {
            Vector128<float> a = (n.X0 - _ox) * _ix, b = (n.X1 - _ox) * _ix, hi = Vector128.MaxNative(a, b), lo = Vector128.MinNative(a, b);
            a = (n.Y0 - _oy) * _iy;
            b = (n.Y1 - _oy) * _iy;
            lo = Vector128.MaxNative(lo, Vector128.MinNative(a, b));
            hi = Vector128.MinNative(hi, Vector128.MaxNative(a, b));
            a = (n.Z0 - _oz) * _iz;
            b = (n.Z1 - _oz) * _iz;
            lo = Vector128.MaxNative(Vector128.MaxNative(lo, Vector128.MinNative(a, b)), Vector128<float>.Zero);
            hi = Vector128.MinNative(Vector128.MinNative(hi, Vector128.MaxNative(a, b)), Vector128.Create(far));
            return Vector128.ExtractMostSignificantBits(Vector128.LessThanOrEqual(lo, hi)) & n.Used;
        }

        private static float Safe(float x) => MathF.Abs(x) < 1e-9f ? 1e-9f : x;
    }

    private const int Deepest = 160;

    /// <summary>Whether anything lies on the way.</summary>
    [SkipLocalsInit]
    public unsafe bool Blocks(Vector3 o, Vector3 d, float far)
    {
        if (_nodes.Length == 0) return false;
        int* stack = stackalloc int[Deepest], child = stackalloc int[4];
        var ray = new Ray(o, d);
        int top = 0;
        stack[top++] = 0;
        while (top > 0)
        {
            int at = stack[--top];
            if (at < 0)
            {
                if (Cross(in _packets[~at], o, d, far)) return true;
                continue;
            }
            ref readonly Node n = ref _nodes[at];
            uint inside = ray.Enter(in n, far);
            n.Child.Store(child);
            for (; inside != 0; inside &= inside - 1) stack[top++] = child[BitOperations.TrailingZeroCount(inside)];
        }
        return false;
    }

    /// <summary>Whether the ray meets one of the four triangles.</summary>
    private static bool Cross(in Packet p, Vector3 o, Vector3 d, float far)
    {
        Vector128<float> dx = Vector128.Create(d.X), dy = Vector128.Create(d.Y), dz = Vector128.Create(d.Z);
        Vector128<float> px = dy * p.Vz - dz * p.Vy, py = dz * p.Vx - dx * p.Vz, pz = dx * p.Vy - dy * p.Vx;
        var det = p.Ux * px + p.Uy * py + p.Uz * pz;
        var ok = Vector128.GreaterThan(Vector128.Abs(det), Vector128.Create(1e-12f));
        var inv = Vector128<float>.One / det;
        Vector128<float> sx = Vector128.Create(o.X) - p.Ax, sy = Vector128.Create(o.Y) - p.Ay, sz = Vector128.Create(o.Z) - p.Az;
        var u = (sx * px + sy * py + sz * pz) * inv;
        var edge = Vector128.Create(-Slack);
        ok &= Vector128.GreaterThanOrEqual(u, edge);
        Vector128<float> qx = sy * p.Uz - sz * p.Uy, qy = sz * p.Ux - sx * p.Uz, qz = sx * p.Uy - sy * p.Ux;
        var v = (dx * qx + dy * qy + dz * qz) * inv;
        ok &= Vector128.GreaterThanOrEqual(v, edge) & Vector128.LessThanOrEqual(u + v, Vector128.Create(1 + Slack));
        var at = (p.Vx * qx + p.Vy * qy + p.Vz * qz) * inv;
        ok &= Vector128.GreaterThan(at, Vector128.Create(1e-5f)) & Vector128.LessThan(at, Vector128.Create(far));
        return Vector128.ExtractMostSignificantBits(ok) != 0;
    }
}
