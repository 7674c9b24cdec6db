using System.Collections.Concurrent;

namespace Engine;

// Pages are decoded on other cores and sent to the card in portions, so that nobody waits for them later.
public sealed partial class AssetStore
{
    /// <summary>Pixels sent in a frame while somebody waits for them, and while somebody plays.</summary>
    public const int Portion = 1 << 20, SmallPortion = 1 << 18;

    // One core is left to the game.
    private static readonly TaskFactory s_otherCores =
        new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount - 1)).ConcurrentScheduler);

    private readonly ConcurrentQueue<Page> _prepared = new();
    private readonly Queue<Page> _later = [];
    private Page? _sending, _next;
    private int _preparing;

    /// <summary>Readies all pictures of a bundle as soon as can be. What is asked for meanwhile is there at once.</summary>
    public void Prepare(string bundle)
    {
        foreach (var page in PagesOf(bundle)) Hurry(page);
    }

    /// <summary>Whether a picture can be had at once, as a missing one can. If not, it is made ready as soon as can be.</summary>
    public bool IsReady(string name, string bundle)
    {
        if (!_bundles.TryGetValue(bundle, out var o) || !o.Pictures.TryGetValue(name, out var picture)) return true;
        Hurry(picture.Page);
        return picture.Page.Texture != null;
    }

    private void Hurry(Page page)
    {
        if (page.Texture != null || page.Hurries) return;
        page.Hurries = true;
        _preparing++;
        var pixels = page.Pixels ??= new(() => Decode(page));
        s_otherCores.StartNew(() =>
        {
            _ = pixels.Value;
            _prepared.Enqueue(page);
        });
    }

    /// <summary>Readies them one after the other while the game is played.</summary>
    public void PrepareCalmly(string bundle)
    {
        foreach (var page in PagesOf(bundle)) if (page.Texture == null && !_later.Contains(page)) _later.Enqueue(page);
    }

    /// <summary>Some of what was prepared in a hurry is still on its way.</summary>
    public bool IsPreparing => _preparing > 0;

    private IEnumerable<Page> PagesOf(string bundle) => _bundles.TryGetValue(bundle, out var o) ? o.Pictures.Values.Select(static p => p.Page).Distinct() : [];

    /// <param name="busy">A finger is on the screen: what nobody waits for must not hold it up.</param>
    internal void TakePrepared(bool busy)
    {
        for (int left = Portion; left > 0 && (_sending != null || _prepared.TryDequeue(out _sending));)
        {
            if (_sending.Texture == null) left -= Send(_sending, left);
            if (_sending.Texture == null) continue;
            _sending = null;
            _preparing--;
        }
        if (_preparing == 0 && !busy) TakeCalmly();
    }

    private void TakeCalmly()
    {
        if (_next == null)
        {
            if (_later.TryDequeue(out _next) && _next.Texture == null) DecodeElsewhere(_next);
        }
        else if (_next.Texture != null) _next = null;
        else if (_next.Pixels is { IsValueCreated: true }) Send(_next, SmallPortion);
    }

    private static void DecodeElsewhere(Page page)
    {
        var pixels = page.Pixels ??= new(() => Decode(page));
        s_otherCores.StartNew(() => pixels.Value);
    }

    private static PagePixels? Decode(Page page) => page.Bundle.Get(AssetKind.Image, page.Image) is { } data && Decode(data.Span) is { } picture ? new(picture) : null;

    private Texture Load(Page page)
    {
        while (page.Texture == null) Send(page, int.MaxValue);
        return page.Texture;
    }

    /// <summary>Begins a page or sends about so many more of its pixels, and returns how many that took; with the last of them it gets its texture.</summary>
    private int Send(Page page, int most)
    {
        if ((page.Pixels ??= new(() => Decode(page))).Value is not { } pixels)
        {
            Log.Once($"the picture page {page.Image} is missing or damaged");
            (page.Texture, page.Pixels) = (canvas.CreateTexture(1, 1, stackalloc byte[4]), null);
            return 1;
        }
        var (width, height) = (pixels.Full.Width, pixels.Full.Height);
        if (page.Begun == null)
        {
            // Making room for a page can take longer than filling it.
            page.Begun = canvas.CreateTexture(pixels, page.Repeats);
            return width * height;
        }
        // Even, as two rows make one of the half-size copy.
        int rows = Math.Min(height - page.RowsSent, Math.Max(2, most / width & ~1));
        canvas.Send(page.Begun, pixels, page.RowsSent, rows);
        page.RowsSent += rows;
        if (page.RowsSent == height)
        {
            (page.Texture, page.Begun, page.Pixels) = (page.Begun, null, null);
            pixels.Dispose();
        }
        return rows * width;
    }
}
