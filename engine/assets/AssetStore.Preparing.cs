using System.Collections.Concurrent;

namespace Engine;

// Pages are decoded on other cores and sent to the card in portions, so that nobody waits for them later.
public sealed partial class AssetStore
{
    /// <summary>Pixels sent in a frame: those of the largest page.</summary>
    public const int Portion = 1 << 21;
    /// <summary>Pages of fewer pixels take no time worth a frame.</summary>
    private const int Small = 1 << 18;

    // One core is left to the game.
    internal static readonly TaskFactory OtherCores =
        new(new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount - 1)).ConcurrentScheduler);

    private readonly ConcurrentQueue<Page> _prepared = new();
    private Page? _sending;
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
        return picture.Page.IsWhole;
    }

    private void Hurry(Page page)
    {
        if (page.IsWhole || page.Hurries) return;
        page.Hurries = true;
        _preparing++;
        var pixels = page.Pixels ??= new(() => Decode(page));
        OtherCores.StartNew(() =>
        {
            _ = pixels.Value;
            _prepared.Enqueue(page);
        });
    }

    /// <summary>Some of what was asked for is still on its way.</summary>
    public bool IsPreparing => _preparing > 0;

    private IEnumerable<Page> PagesOf(string bundle) => _bundles.TryGetValue(bundle, out var o) ? o.Pictures.Values.Select(static p => p.Page).Distinct() : [];

    internal void TakePrepared()
    {
        for (int left = Portion; left > 0 && (_sending != null || _prepared.TryDequeue(out _sending));)
        {
            if (!_sending.IsWhole) left -= Send(_sending, left);
            if (!_sending.IsWhole) continue;
            _sending.Hurries = false;
            _sending = null;
            _preparing--;
        }
        if (GivesBack) GiveBack();
    }

    private static PagePixels? Decode(Page page)
    {
        try
        {
            using var data = page.Bundle.Borrow(AssetKind.Image, page.Image);
            return data == null ? null : Blocks.Read(data.AsSpan()) is { } blocks ? new(blocks) : Decode(data) is { } picture ? new(picture) : null;
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException) { return null; }
    }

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
            (page.Texture, page.Pixels, page.Rests) = (page.Texture ?? canvas.CreateTexture(1, 1, stackalloc byte[4]), null, false);
            return 1;
        }
        var (width, height) = (pixels.Width, pixels.Height);
        int made = 0;
        if (page.Begun == null)
        {
            page.Begun = canvas.CreateTexture(pixels, page.Repeats);
            // Making room for a page takes far longer than filling it, so that happens once a frame. Blocks come with it.
            made = width * height < Small ? width * height : most;
            if (pixels.Blocks == null) return made;
            page.RowsSent = height;
        }
        // Even, as two rows make one of the half-size copy.
        int rows = Math.Min(height - page.RowsSent, Math.Max(2, most / width & ~1));
        if (rows > 0) canvas.Send(page.Begun, pixels, page.RowsSent, rows);
        page.RowsSent += rows;
        if (page.RowsSent == height)
        {
            if (page.Texture == null) page.Texture = page.Begun;
            else canvas.Replace(page.Texture, page.Begun);
            (page.Begun, page.Pixels, page.RowsSent, page.Rests) = (null, null, 0, false);
            page.Texture.Drawn = canvas.Frame;
            if (pixels.Half != null) _whole.Add(page);
            pixels.Dispose();
        }
        return Math.Max(made, rows * width);
    }
}
