using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Bake;

/// <summary>Tells whether light gets past triangles: asks eight boxes, then eight triangles at a time.</summary>
public sealed class Bvh
{
    private const int Wide = 8;

    /// <summary>The boxes of eight children; one that isn't there is inside out, so that no ray meets it.</summary>
    private struct Node
    {
        public Vector256<float> X0, Y0, Z0, X1, Y1, Z1;
        /// <summary>Another node, or the complement of a packet's number.</summary>
        public Vector256<int> Child;
    }

    private struct Packet
    {
        public Vector256<float> Ax, Ay, Az, Ux, Uy, Uz, Vx, Vy, Vz;
    }

    /// <summary>Triangles reach a hair past their edges, or rays would slip between neighbours.</summary>
    private const float Slack = 2e-4f;

    private readonly Node[] _nodes;
    private readonly Packet[] _packets;
    private int _packed;

    public Bvh(List<Tri> source)
    {
        var tree = new BoxTree(source, Wide);
        var nodes = new List<Node>();
        _packets = new Packet[tree.Leaves];
        if (source.Count > 0) Gather(tree, 0, CollectionsMarshal.AsSpan(source), nodes);
        _nodes = [.. nodes];
    }

    /// <summary>Turns a node of the two-way tree and its nearest descendants into one node of eight.</summary>
    private int Gather(BoxTree tree, int at, ReadOnlySpan<Tri> tris, List<Node> nodes)
    {
        Span<int> part = stackalloc int[Wide], child = stackalloc int[Wide];
        part[0] = at;
        int count = 1;
        while (count < Wide)
        {
            int open = -1;
            for (int i = 0; i < count; i++)
                if (!tree.Nodes[part[i]].IsLeaf && (open < 0 || tree.Nodes[part[i]].Area > tree.Nodes[part[open]].Area)) open = i;
            if (open < 0) break;
            int left = tree.Nodes[part[open]].Left;
            part[open] = left;
            part[count++] = left + 1;
        }
        int me = nodes.Count;
        nodes.Add(default);
        Span<float> box = stackalloc float[6 * Wide];
        box[..(3 * Wide)].Fill(float.PositiveInfinity);
        box[(3 * Wide)..].Fill(float.NegativeInfinity);
        for (int i = 0; i < count; i++)
        {
            var n = tree.Nodes[part[i]];
            for (int axis = 0; axis < 3; axis++) (box[axis * Wide + i], box[(3 + axis) * Wide + i]) = (n.Min[axis], n.Max[axis]);
            child[i] = n.IsLeaf ? ~Pack(tree.Order.AsSpan(n.Left, n.Count), tris) : Gather(tree, part[i], tris, nodes);
        }
        var sides = MemoryMarshal.Cast<float, Vector256<float>>(box);
        nodes[me] = new() { X0 = sides[0], Y0 = sides[1], Z0 = sides[2], X1 = sides[3], Y1 = sides[4], Z1 = sides[5], Child = Vector256.Create<int>(child) };
        return me;
    }

    private int Pack(ReadOnlySpan<int> which, ReadOnlySpan<Tri> tris)
    {
        var to = MemoryMarshal.Cast<Packet, float>(_packets.AsSpan(_packed, 1));
        for (int i = 0; i < which.Length; i++)
        {
            ref readonly var t = ref tris[which[i]];
            for (int axis = 0; axis < 3; axis++)
                (to[axis * Wide + i], to[(3 + axis) * Wide + i], to[(6 + axis) * Wide + i]) = (t.A[axis], t.E1[axis], t.E2[axis]);
        }
        return _packed++;
    }

    /// <summary>A ray prepared for asking eight boxes at a time.</summary>
    private readonly struct Ray
    {
        private readonly Vector256<float> _ox, _oy, _oz, _ix, _iy, _iz;
        /// <summary>Which of a node's sides the ray reaches first on each axis, counted from X0.</summary>
        private readonly int _x, _y, _z;

        public Ray(Vector3 o, Vector3 d)
        {
            (_ox, _oy, _oz) = (Vector256.Create(o.X), Vector256.Create(o.Y), Vector256.Create(o.Z));
            (_ix, _iy, _iz) = (Vector256.Create(1 / Safe(d.X)), Vector256.Create(1 / Safe(d.Y)), Vector256.Create(1 / Safe(d.Z)));
            (_x, _y, _z) = (Safe(d.X) < 0 ? 3 : 0, Safe(d.Y) < 0 ? 4 : 1, Safe(d.Z) < 0 ? 5 : 2);
        }

        /// <summary>A bit for each child that the ray meets before <paramref name="far"/>.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public uint Enter(ref readonly Node n, Vector256<float> far)
        {
            ref var side = ref Unsafe.AsRef(in n.X0);
            var lo = Vector256.MaxNative(Vector256.MaxNative((Unsafe.Add(ref side, _x) - _ox) * _ix, (Unsafe.Add(ref side, _y) - _oy) * _iy),
                Vector256.MaxNative((Unsafe.Add(ref side, _z) - _oz) * _iz, Vector256<float>.Zero));
            var hi = Vector256.MinNative(Vector256.MinNative((Unsafe.Add(ref side, 3 - _x) - _ox) * _ix, (Unsafe.Add(ref side, 5 - _y) - _oy) * _iy),
                Vector256.MinNative((Unsafe.Add(ref side, 7 - _z) - _oz) * _iz, far));
            return Vector256.ExtractMostSignificantBits(Vector256.LessThanOrEqual(lo, hi));
        }

        private static float Safe(float x) => MathF.Abs(x) < 1e-9f ? 1e-9f : x;
    }

    private const int Deepest = 400;

    /// <summary>Whether anything lies on the way.</summary>
    /// <param name="last">What stopped the ray before this one, which often stops its neighbour too; -1 at first.</param>
    [SkipLocalsInit]
    public unsafe bool Blocks(Vector3 o, Vector3 d, float far, ref int last)
    {
        if (_nodes.Length == 0) return false;
        if (last >= 0 && Cross(in _packets[last], o, d, far)) return true;
        int* stack = stackalloc int[Deepest];
        var ray = new Ray(o, d);
        var end = Vector256.Create(far);
        int top = 0;
        stack[top++] = 0;
        while (top > 0)
        {
            int at = stack[--top];
            if (at < 0)
            {
                if (!Cross(in _packets[~at], o, d, far)) continue;
                last = ~at;
                return true;
            }
            ref readonly Node n = ref _nodes[at];
            ref int child = ref Unsafe.As<Vector256<int>, int>(ref Unsafe.AsRef(in n.Child));
            for (uint inside = ray.Enter(in n, end); inside != 0; inside &= inside - 1)
                stack[top++] = Unsafe.Add(ref child, BitOperations.TrailingZeroCount(inside));
        }
        return false;
    }

    /// <summary>Whether the ray meets one of the eight triangles.</summary>
    private static bool Cross(in Packet p, Vector3 o, Vector3 d, float far)
    {
        Vector256<float> dx = Vector256.Create(d.X), dy = Vector256.Create(d.Y), dz = Vector256.Create(d.Z);
        Vector256<float> px = dy * p.Vz - dz * p.Vy, py = dz * p.Vx - dx * p.Vz, pz = dx * p.Vy - dy * p.Vx;
        var det = p.Ux * px + p.Uy * py + p.Uz * pz;
        var ok = Vector256.GreaterThan(Vector256.Abs(det), Vector256.Create(1e-12f));
        var inv = Vector256<float>.One / det;
        Vector256<float> sx = Vector256.Create(o.X) - p.Ax, sy = Vector256.Create(o.Y) - p.Ay, sz = Vector256.Create(o.Z) - p.Az;
        var u = (sx * px + sy * py + sz * pz) * inv;
        var edge = Vector256.Create(-Slack);
        ok &= Vector256.GreaterThanOrEqual(u, edge);
        Vector256<float> qx = sy * p.Uz - sz * p.Uy, qy = sz * p.Ux - sx * p.Uz, qz = sx * p.Uy - sy * p.Ux;
        var v = (dx * qx + dy * qy + dz * qz) * inv;
        ok &= Vector256.GreaterThanOrEqual(v, edge) & Vector256.LessThanOrEqual(u + v, Vector256.Create(1 + Slack));
        var at = (p.Vx * qx + p.Vy * qy + p.Vz * qz) * inv;
        ok &= Vector256.GreaterThan(at, Vector256.Create(1e-5f)) & Vector256.LessThan(at, Vector256.Create(far));
        return Vector256.ExtractMostSignificantBits(ok) != 0;
    }
}
