namespace Engine;

/// <summary>Pixels on the graphics card (or nowhere, without a window).</summary>
public abstract class Texture : IDisposable
{
    public int Width { get; protected init; }
    public int Height { get; protected init; }
    /// <summary>The last frame that showed it.</summary>
    public long Drawn { get; set; }
    public abstract void Dispose();
}

/// <summary>One corner of a quad: where it lands on the screen and what it shows of the texture (0 to 1).</summary>
public readonly record struct Corner(float X, float Y, float U, float V);

/// <summary>How a quad is coloured. Grey 0 to 1 takes the colour away; bright 1 is as painted, up to 4.</summary>
public readonly record struct Tint(Colour Colour, float Grey = 0, float Bright = 1)
{
    public static readonly Tint Plain = new(Colour.White);
}

/// <summary>
/// What the game draws on: a screen of 1920 by 1080 whatever the window's size, origin at the upper left, y down.
/// A frame is recorded and drawn at its end, in order of the calls.
/// </summary>
public abstract class Canvas
{
    public const float Width = 1920, Height = 1080;

    /// <summary>How much of the world a window of another shape shows left and right of the screen, or above and below it.</summary>
    public Vector2 Room { get; protected set; }

    /// <summary>How much more than the screen the window shows, 1 when they have the same shape.</summary>
    public Vector2 Reach => Vector2.One + 2 * Room / new Vector2(Width, Height);

    /// <summary>While it is on, quads reach into the room around the screen: the world does, widgets stay on the screen.</summary>
    public virtual bool Beyond { get; set; }

    /// <summary>What can be seen of later quads.</summary>
    public Rect Seen => Beyond ? Window : new(0, 0, Width, Height);

    /// <summary>All that the window shows.</summary>
    public Rect Window => new(-Room.X, -Room.Y, Width + 2 * Room.X, Height + 2 * Room.Y);

    private Texture? _white;

    /// <summary>Grows with every drawn frame. What was recorded in this one must not change its texture any more.</summary>
    public long Frame { get; protected set; }

    /// <summary>One white pixel, for plain areas and lines.</summary>
    public Texture White => _white ??= CreateTexture(1, 1, [255, 255, 255, 255]);

    /// <summary>Real pixels per screen unit; text is made at this size so that it stays sharp.</summary>
    public abstract float PixelScale { get; }

    /// <param name="rgba">Rows from the top, premultiplied; empty makes it transparent.</param>
    public abstract Texture CreateTexture(int width, int height, ReadOnlySpan<byte> rgba, bool repeat = false);
    /// <summary>A texture for a page, which <see cref="Send"/> brings row by row; it may be drawn once all are there.</summary>
    public virtual Texture CreateTexture(PagePixels pixels, bool repeat = false) => CreateTexture(pixels.Width, pixels.Height, [], repeat);
    /// <param name="row">Even.</param>
    public virtual void Send(Texture texture, PagePixels pixels, int row, int rows) { }
    /// <summary>Leaves a page that has a half-size copy only a small one of its pixels, which is drawn in its place; false where that is not to be.</summary>
    public virtual bool Shrink(Texture texture) => false;
    /// <summary>Gives a texture the pixels of another one, which is gone then.</summary>
    public virtual void Replace(Texture texture, Texture by) => by.Dispose();
    public abstract void Update(Texture texture, int x, int y, int width, int height, ReadOnlySpan<byte> rgba);

    /// <summary>Corners in the order upper left, lower left, upper right, lower right.</summary>
    public abstract void Quad(Texture texture, in Corner a, in Corner b, in Corner c, in Corner d, in Tint tint);

    /// <summary>An upright quad; cheap to clip.</summary>
    /// <param name="source">Part of the texture in its pixels, from the upper left.</param>
    public abstract void Quad(Texture texture, in Rect source, in Rect place, in Tint tint);

    /// <summary>An upright quad of the world between its upper left and lower right corner, coloured at each corner in the order of the others.</summary>
    public virtual void Quad(Texture texture, in Corner from, in Corner to, in Colour a, in Colour b, in Colour c, in Colour d) { }

    /// <summary>Later quads show only inside this rectangle and the ones pushed before.</summary>
    /// <param name="fade">How far before the upper and the lower edge things begin to fade.</param>
    public abstract void PushClip(in Rect place, Vector2 fade = default);
    public abstract void PopClip();
}
