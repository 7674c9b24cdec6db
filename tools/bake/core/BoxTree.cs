/*
 * Builds a two-way tree of bounding boxes over a list of triangles. The constructor computes a box
 * and a centre for each triangle, then Build halves ranges of Order until they are small enough to
 * be leaves, asking Split where to cut. Triangles themselves are not moved: a leaf names a range
 * of Order, whose entries are indices into the source list. With an empty list nothing is built
 * and Leaves stays 0, so a caller must check for that before reading node 0.
 */
namespace Bake;

/// <summary>Sorts triangles into a tree of boxes so that rays pass few of them by.</summary>
internal sealed class BoxTree
{
    public struct Node
    {
        public Vector3 Min, Max;
        /// <summary>The first of two children, or of a leaf's triangles.</summary>
        public int Left, Count;
        /// <summary>
        /// Count is 0 in an inner node, and that alone decides how Left is to be read.
        /// </summary>
        public readonly bool IsLeaf => Count > 0;
        public readonly float Area => Surface(Max - Min);
    }

    private const int Bins = 12;
    private readonly int _leaf;

    public readonly int[] Order;
    public readonly Node[] Nodes;
    private readonly Vector3[] _lo, _hi, _mid;
    /// <summary>
    /// Node 0 is the root, so children are handed out from 1.
    /// </summary>
    private int _used = 1;

    public int Leaves { get; private set; }

    /// <param name="leaf">How many triangles may stay together.</param>
    public BoxTree(List<Tri> source, int leaf)
    {
        _leaf = leaf;
        int n = source.Count;
        (Order, _lo, _hi, _mid) = (new int[n], new Vector3[n], new Vector3[n], new Vector3[n]);
        for (int i = 0; i < n; i++)
        {
            var t = source[i];
            // A triangle is stored as one corner and two edges, so the other corners are sums.
            Vector3 b = t.A + t.E1, c = t.A + t.E2;
            _lo[i] = Vector3.Min(t.A, Vector3.Min(b, c));
            _hi[i] = Vector3.Max(t.A, Vector3.Max(b, c));
            _mid[i] = (_lo[i] + _hi[i]) * 0.5f;
            Order[i] = i;
        }
        // Each leaf holds at least one triangle, so n triangles need at most 2n - 1 nodes.
        Nodes = new Node[Math.Max(2, 2 * n)];
        if (n > 0) Build(0, 0, n);
    }

    private void Build(int node, int start, int count)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue), midMin = min, midMax = max;
        for (int i = start; i < start + count; i++)
        {
            int t = Order[i];
            min = Vector3.Min(min, _lo[t]); max = Vector3.Max(max, _hi[t]);
            midMin = Vector3.Min(midMin, _mid[t]); midMax = Vector3.Max(midMax, _mid[t]);
        }
        // Written as a leaf first; a node that gets split has Left and Count replaced below.
        Nodes[node] = new() { Min = min, Max = max, Left = start, Count = count };
        if (count <= _leaf)
        {
            Leaves++;
            return;
        }

        int half = Split(start, count, midMin, midMax);
        // Both children are reserved together before either is built, which keeps the right one at
        // left + 1.
        int left = _used;
        _used += 2;
        Nodes[node].Left = left;
        Nodes[node].Count = 0;
        Build(left, start, half);
        Build(left + 1, start + half, count - half);
    }

    /// <summary>Orders a range so that its first part, whose length is returned, lies on one side of the cheapest cut.</summary>
    private int Split(int start, int count, Vector3 midMin, Vector3 midMax)
    {
        var ext = midMax - midMin;
        int axis = ext.X > ext.Y ? (ext.X > ext.Z ? 0 : 2) : (ext.Y > ext.Z ? 1 : 2);
        // The centres nearly coincide, so no cut can part them and k would grow huge; the range is
        // halved as it stands.
        if (ext[axis] < 1e-6f) return count / 2;

        Span<int> number = stackalloc int[Bins];
        Span<Vector3> lo = stackalloc Vector3[Bins], hi = stackalloc Vector3[Bins];
        lo.Fill(new(float.MaxValue));
        hi.Fill(new(float.MinValue));
        // The factor just below 1 keeps the farthest centre in the last bin: with a spread of 6 it
        // lands at 11.9988, bin 11, not 12.
        float k = Bins * 0.9999f / ext[axis], from = midMin[axis];
        for (int i = start; i < start + count; i++)
        {
            int t = Order[i], b = (int)((_mid[t][axis] - from) * k);
            number[b]++;
            lo[b] = Vector3.Min(lo[b], _lo[t]);
            hi[b] = Vector3.Max(hi[b], _hi[t]);
        }
        float best = float.MaxValue;
        int cut = 1;
        for (int s = 1; s < Bins; s++)
        {
            float cost = Cost(number[..s], lo, hi) + Cost(number[s..], lo[s..], hi[s..]);
            if (cost < best) (best, cut) = (cost, s);
        }
        int m = start;
        // Must use the same bin formula as the counting above, or the parts would not match the
        // cut that was priced. Entries before m belong to the first part.
        for (int i = start; i < start + count; i++)
            if ((int)((_mid[Order[i]][axis] - from) * k) < cut) { (Order[i], Order[m]) = (Order[m], Order[i]); m++; }
        // An empty part would make Build recurse on the same range, so halving steps in.
        return m == start || m == start + count ? count / 2 : m - start;
    }

    private static float Cost(ReadOnlySpan<int> number, ReadOnlySpan<Vector3> lo, ReadOnlySpan<Vector3> hi)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        int n = 0;
        for (int b = 0; b < number.Length; b++)
        {
            if (number[b] == 0) continue;
            min = Vector3.Min(min, lo[b]);
            max = Vector3.Max(max, hi[b]);
            n += number[b];
        }
        // Price is box surface times triangles: sides 2, 1, 1 with 3 triangles give 5 x 3 = 15. An
        // empty side is infinite and so never chosen.
        return n == 0 ? float.PositiveInfinity : Surface(max - min) * n;
    }

    /// <summary>
    /// Half the real surface, which is enough for comparing.
    /// </summary>
    private static float Surface(Vector3 e) => e.X * e.Y + e.Y * e.Z + e.Z * e.X;
}
