namespace Engine;

/// <summary>What draws the frame: cameras and widget roots, each at its place in the order.</summary>
public sealed partial class Stage
{
    private readonly List<(int Order, Action<Canvas> Draw)> _drawing = [];

    /// <summary>Draws texts; layouts are measured with its fonts.</summary>
    public TextPainter Text { get; }

    public Canvas Canvas => Assets.Canvas;

    /// <param name="order">Lower draws first and ends up behind; equal ones draw in the order they were added.</param>
    public void AddDrawing(int order, Action<Canvas> draw)
    {
        int at = _drawing.FindIndex(d => d.Order > order);
        _drawing.Insert(at < 0 ? _drawing.Count : at, (order, draw));
    }

    public void RemoveDrawing(Action<Canvas> draw) => _drawing.RemoveAll(d => d.Draw == draw);

    /// <summary>
    /// Makes a picture of one's own, such as a download, on another core. A later frame gets it, or none when its data is damaged; its
    /// texture is the caller's to dispose of.
    /// </summary>
    public void MakePicture(string name, byte[] data, Action<Picture?> made) => AssetStore.OtherCores.StartNew(() =>
    {
        var pixels = AssetStore.Decode(data) is { } decoded ? new PagePixels(decoded) : null;
        Post(() => made(pixels == null ? null : Assets.MakePicture(name, pixels)));
    });

    /// <summary>Records the frame on the canvas. The window calls it after each step.</summary>
    public void Draw()
    {
        for (int i = 0; i < _drawing.Count; i++)
        {
            try { _drawing[i].Draw(Canvas); }
            catch (Exception e) { Report(this, e); }
        }
    }
}
