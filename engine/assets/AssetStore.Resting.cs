namespace Engine;

// A game has more pictures than are seen at a time. Pages that are not give their memory back, and get their pixels again when they are drawn.
public sealed partial class AssetStore
{
    /// <summary>Above so many pixels, pages that nobody sees give theirs back.</summary>
    public const long Kept = 32 << 20;
    /// <summary>Frames after which a page counts as no longer seen.</summary>
    private const int Unseen = 600;

    private readonly List<Page> _whole = [], _resting = [];

    /// <summary>Off until the first scene stands: what is readied for it must not go before it is seen.</summary>
    public bool GivesBack { get; set; }

    private void GiveBack()
    {
        for (int i = _resting.Count - 1; i >= 0; i--)
        {
            var page = _resting[i];
            if (page.Rests && page.Texture!.Drawn == canvas.Frame) Hurry(page);
            if (!page.Rests) _resting.RemoveAt(i);
        }
        long pixels = 0;
        Page? oldest = null;
        foreach (var page in _whole)
        {
            pixels += (long)page.Texture!.Width * page.Texture.Height;
            if (oldest == null || page.Texture.Drawn < oldest.Texture!.Drawn) oldest = page;
        }
        if (pixels <= Kept || oldest == null) return;
        if (oldest.Texture!.Drawn > canvas.Frame - Unseen || !canvas.Shrink(oldest.Texture)) return;
        oldest.Rests = true;
        _whole.Remove(oldest);
        _resting.Add(oldest);
    }
}
