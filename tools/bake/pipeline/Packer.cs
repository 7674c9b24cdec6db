namespace Bake;

/// <summary>Lays rectangles on pages as low and as far left as they go, the tallest first.</summary>
public static class Packer
{
    /// <summary>No picture is larger.</summary>
    public const int MaxPage = 2048;
    /// <summary>Pages are lower than that where their pictures allow: the game waits for a whole page at once.</summary>
    public const int PageHeight = 1024;
    /// <summary>Free pixels between pictures: smaller copies of a page must not run into each other either.</summary>
    public const int Gap = 4;

    private sealed class Page(int width, int height)
    {
        private readonly int[] _floor = new int[width + Gap];
        private SKSizeI _used;

        /// <summary>A lone picture fills its page to the edge, so that tiles meet.</summary>
        public SKSizeI Used => _used;

        public bool Add(SKSizeI size, out SKPointI at)
        {
            int w = size.Width + Gap;
            at = new(0, int.MaxValue);
            for (int x = 0; x + w <= _floor.Length; x++)
            {
                int y = 0, end = x + w, next = x;
                for (int i = x; i < end && y < at.Y; i++)
                    if (_floor[i] > y) { y = _floor[i]; next = i; }
                if (y < at.Y) at = new(x, y);
                // Nothing further left of the highest column in the way can be lower.
                else x = Math.Max(x, next - 1);
            }
            if (at.Y > height - size.Height) return false;
            Array.Fill(_floor, at.Y + size.Height + Gap, at.X, w);
            _used = new(Math.Max(_used.Width, at.X + size.Width), Math.Max(_used.Height, at.Y + size.Height));
            return true;
        }
    }

    /// <returns>Page and corner for each size, in the order given, and the sizes of the pages.</returns>
    public static ((int Page, SKPointI At)[] Places, SKSizeI[] Pages) Pack(IReadOnlyList<SKSizeI> sizes)
    {
        var places = new (int, SKPointI)[sizes.Count];
        if (sizes.Count == 0) return (places, []);
        long area = sizes.Sum(s => (long)(s.Width + Gap) * (s.Height + Gap));
        int width = 64, widest = sizes.Max(s => s.Width), highest = sizes.Max(s => s.Height);
        while (width < MaxPage && (width < widest || (long)width * width < area)) width *= 2;
        if (width < widest || highest > MaxPage) throw new InvalidDataException($"a picture is larger than a page of {MaxPage} pixels");

        var pages = new List<Page>();
        foreach (int i in Enumerable.Range(0, sizes.Count).OrderByDescending(i => sizes[i].Height).ThenByDescending(i => sizes[i].Width).ThenBy(i => i))
        {
            int p = 0;
            SKPointI at;
            while (true)
            {
                if (p == pages.Count) pages.Add(new(width, Math.Max(PageHeight, highest)));
                if (pages[p].Add(sizes[i], out at)) break;
                p++;
            }
            places[i] = (p, at);
        }
        return (places, [.. pages.Select(p => p.Used)]);
    }
}
