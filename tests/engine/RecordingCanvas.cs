/*
 * Stands in for a real canvas in tests and records what it is told: quads by picture name, clips,
 * living textures, pixels sent and textures shrunk. Pictures made by Picture carry their name in a
 * Named texture, and drawing one adds that name to Quads, from which Order makes a single string
 * to compare. Tests turn the clock themselves with Pass and mark a texture as seen with Show.
 */
namespace Tests;

/// <summary>Keeps what was drawn instead of drawing it.</summary>
public sealed class RecordingCanvas : Canvas
{
    public sealed record Drawn(string Name, Corner A, Corner B, Corner C, Corner D, Tint Tint);

    private sealed class Named(string name) : Texture
    {
        public string Name => name;
        /// <summary>
        /// Gives a new texture, not this one resized, so Gone has to be set before the call to be
        /// carried over.
        /// </summary>
        public Named Sized(int width, int height) => new(name) { Width = width, Height = height, Gone = Gone };
        public Action? Gone { get; init; }
        public override void Dispose() => Gone?.Invoke();
    }

    /// <summary>As when the player gives the window another shape.</summary>
    public void ShowBeside(float x, float y) => Room = new(x, y);

    /// <summary>Made and not disposed of.</summary>
    public int Textures { get; private set; }

    public List<Drawn> Quads { get; } = [];
    public List<Rect> Clips { get; } = [];
    public string Order => string.Join(' ', Quads.Select(q => q.Name));

    public override float PixelScale => 1;
    public override Texture CreateTexture(int width, int height, ReadOnlySpan<byte> rgba, bool repeat = false)
    {
        Textures++;
        // The count falls again when the texture is disposed of. The name is empty, so quads of
        // such a texture leave only a blank in Order.
        return new Named("") { Gone = () => Textures-- }.Sized(width, height);
    }

    /// <summary>Pixels of pages that came.</summary>
    public long Sent { get; private set; }

    /// <summary>
    /// Counts pixels, not bytes: 2 rows of a page 1024 wide add 2048.
    /// </summary>
    public override void Send(Texture texture, PagePixels pixels, int row, int rows) => Sent += rows * pixels.Width;

    /// <summary>Textures that gave their pixels back.</summary>
    public List<Texture> Shrunk { get; } = [];

    public override bool Shrink(Texture texture)
    {
        Shrunk.Add(texture);
        return true;
    }

    public void Pass(int frames) => Frame += frames;
    public void Show(Texture texture) => texture.Drawn = Frame;

    public override void Update(Texture texture, int x, int y, int width, int height, ReadOnlySpan<byte> rgba) { }
    public override void PushClip(in Rect place, Vector2 fade = default) => Clips.Add(place);
    public override void PopClip() { }

    /// <summary>
    /// The cast means that only textures made by this class can be drawn here; another kind throws.
    /// </summary>
    public override void Quad(Texture texture, in Corner a, in Corner b, in Corner c, in Corner d, in Tint tint) =>
        Quads.Add(new(((Named)texture).Name, a, b, c, d, tint));

    public override void Quad(Texture texture, in Rect source, in Rect place, in Tint tint)
    {
        // Pixel edges become fractions of the page: a source from 50 to 100 on a page 200 wide
        // gives 0.25 to 0.5. The corners then go left before right, and Y before Top on each side,
        // not round the edge.
        float u0 = source.X / texture.Width, u1 = source.Right / texture.Width, v0 = source.Y / texture.Height, v1 = source.Top / texture.Height;
        Quad(texture, new(place.X, place.Y, u0, v0), new(place.X, place.Top, u0, v1), new(place.Right, place.Y, u1, v0),
            new(place.Right, place.Top, u1, v1), tint);
    }

    /// <summary>A picture of its own page with its middle on the object; 100 pixels are a world unit.</summary>
    public static Picture Picture(string name, int width = 100, int height = 100, bool repeats = false) => new()
    {
        Name = name, Texture = new Named(name).Sized(width, height), Source = new(0, 0, width, height), Size = new(width, height),
        Origin = new(width / 2f, height / 2f), Repeats = repeats,
    };
}
