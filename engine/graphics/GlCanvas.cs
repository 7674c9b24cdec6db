/*
 * Turns the game's drawing calls into a list of vertices and commands that End later sorts into
 * batches and uploads. Each quad is clipped or rejected against the current clip, gets room for
 * four vertices from Reserve and is filled by Write; Reserve also starts a new command when
 * texture or clip changes. Begin must come first in each frame, since it empties the lists and
 * resets the clip. Textures are made and filled at once, outside that list, and the time this
 * takes is added up.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A deferred batch of quads: a frame is recorded, then uploaded once and drawn with one call per change of texture.
/// Upright quads are clipped here, so nested clips cost no draw call; colours, grey and brightness ride on the corners.
/// </summary>
public sealed unsafe partial class GlCanvas : Canvas, IDisposable
{
    /// <summary>
    /// The constructor describes these 24 bytes to the driver by offset: place at 0, texture at 8,
    /// colour at 16, effect at 20. Field order and those offsets must change together.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Vertex
    {
        public float X, Y, U, V;
        public uint Colour;
        /// <summary>
        /// The shader reads four bytes here as one vector, so the two unused ones fill it up.
        /// Bright is stored as a quarter of its value, which the shader multiplies by 4.
        /// </summary>
        public byte Grey, Bright, Pad0, Pad1;
    }

    private struct Command
    {
        public GlTexture Texture;
        /// <summary>None when everything in it was clipped already.</summary>
        public Edges? Clip;
        /// <summary>
        /// Counted in quads: times 4 for vertices, times 6 for indices.
        /// </summary>
        public int First, Count;
    }

    /// <summary>
    /// Fades are distances inwards from the upper and lower edge. Compared by value, so equal clips
    /// pushed separately can share a command.
    /// </summary>
    private readonly record struct Edges(float Left, float Top, float Right, float Bottom, float FadeTop = 0, float FadeBottom = 0);

    private static readonly Edges s_screen = new(0, 0, Width, Height);

    /// <summary>
    /// Holds the outer clips; the one in force is in _clip, already cut to all of them.
    /// </summary>
    private readonly Stack<Edges> _clips = new();
    private Edges _clip = s_screen;
    private Vertex* _vertices;
    /// <summary>
    /// Room is the number of quads that fit in _vertices, _quads those recorded, and _count the
    /// commands in use.
    /// </summary>
    private int _room, _quads, _count;
    private Command[] _commands = new Command[256];

    public override bool Beyond
    {
        get => base.Beyond;
        set
        {
            base.Beyond = value;
            var seen = Seen;
            // Replaces the clip in force, fades included, and leaves the stack alone. Seen.Top is
            // the larger y, hence the lower edge here.
            _clip = new(seen.X, seen.Y, seen.Right, seen.Top);
        }
    }

    public override float PixelScale => _scale;

    /// <summary>What draws for the game, and with which driver.</summary>
    public string Driver => $"{Marshal.PtrToStringUTF8((nint)Gl.GetString(Gl.Renderer))}, OpenGL {Marshal.PtrToStringUTF8((nint)Gl.GetString(Gl.Version))}";

    /// <summary>Draw calls of the last frame.</summary>
    public int DrawCalls { get; private set; }

    /// <summary>Textures made and not disposed of.</summary>
    public int Textures { get; private set; }

    /// <summary>What the driver has taken so far to accept pixels.</summary>
    public TimeSpan Uploading { get; private set; }

    public override Texture CreateTexture(int width, int height, ReadOnlySpan<byte> rgba, bool repeat = false)
    {
        long start = Stopwatch.GetTimestamp();
        var made = new GlTexture(this, width, height, rgba, repeat);
        Uploading += Stopwatch.GetElapsedTime(start);
        Textures++;
        return made;
    }

    public override Texture CreateTexture(PagePixels pixels, bool repeat = false)
    {
        long start = Stopwatch.GetTimestamp();
        var made = new GlTexture(this, pixels, repeat);
        Uploading += Stopwatch.GetElapsedTime(start);
        Textures++;
        return made;
    }

    public override void Send(Texture texture, PagePixels pixels, int row, int rows)
    {
        long start = Stopwatch.GetTimestamp();
        ((GlTexture)texture).Take(pixels, row, rows);
        Uploading += Stopwatch.GetElapsedTime(start);
    }

    public override bool Shrink(Texture texture)
    {
        // Pictures taken without a window are compared.
        if (_target != 0) return false;
        // The smaller pixels go into a texture of their own first, all rows at once, and only then
        // take the old one's place. Holders of the texture keep their reference.
        using var half = ((GlTexture)texture).Half();
        using var small = new PagePixels(PagePixels.Halve(half));
        var stand = CreateTexture(small, ((GlTexture)texture).Repeats);
        Send(stand, small, 0, small.Height);
        Replace(texture, stand);
        return true;
    }

    public override void Replace(Texture texture, Texture by)
    {
        ((GlTexture)texture).Exchange((GlTexture)by);
        by.Dispose();
    }

    public override void Update(Texture texture, int x, int y, int width, int height, ReadOnlySpan<byte> rgba)
    {
        long start = Stopwatch.GetTimestamp();
        ((GlTexture)texture).Update(x, y, width, height, rgba);
        Uploading += Stopwatch.GetElapsedTime(start);
    }

    public override void PushClip(in Rect place, Vector2 fade = default)
    {
        _clips.Push(_clip);
        // Each edge is the inner one of old and new. A new upper or lower edge brings its own fade
        // only if it is at or inside the old one; otherwise the old edge stays and keeps its fade.
        _clip = new(MathF.Max(_clip.Left, place.X), MathF.Max(_clip.Top, place.Y), MathF.Min(_clip.Right, place.Right), MathF.Min(_clip.Bottom, place.Top),
            place.Y >= _clip.Top ? fade.X : _clip.FadeTop, place.Top <= _clip.Bottom ? fade.Y : _clip.FadeBottom);
    }

    /// <summary>
    /// Needs a matching PushClip; an empty stack throws.
    /// </summary>
    public override void PopClip() => _clip = _clips.Pop();

    public override void Quad(Texture texture, in Rect source, in Rect place, in Tint tint)
    {
        // From pixels to 0 to 1: in a texture 200 wide, a source at 50 with width 100 runs from
        // 0.25 to 0.75.
        float u = 1f / texture.Width, v = 1f / texture.Height;
        Upright(texture, new(place.X, place.Y, source.X * u, source.Y * v), new(place.Right, place.Top, source.Right * u, source.Top * v), tint);
    }

    public override void Quad(Texture texture, in Corner a, in Corner b, in Corner c, in Corner d, in Tint tint)
    {
        // Even corners given one by one may form an upright quad with its texture upright too;
        // then two corners say everything and it can be clipped without a scissor change.
        if (a.X == b.X && a.Y == c.Y && c.X == d.X && b.Y == d.Y && a.U == b.U && a.V == c.V && c.U == d.U && b.V == d.V && a.X < c.X && a.Y < b.Y)
        {
            Upright(texture, a, d, tint);
            return;
        }
        float left = MathF.Min(MathF.Min(a.X, b.X), MathF.Min(c.X, d.X)), right = MathF.Max(MathF.Max(a.X, b.X), MathF.Max(c.X, d.X));
        float top = MathF.Min(MathF.Min(a.Y, b.Y), MathF.Min(c.Y, d.Y)), bottom = MathF.Max(MathF.Max(a.Y, b.Y), MathF.Max(c.Y, d.Y));
        if (left >= _clip.Right || right <= _clip.Left || top >= _clip.Bottom || bottom <= _clip.Top) return;
        // A slanted quad cannot be cut by moving its corners, so the clip goes with the command.
        // One wholly inside does without, which lets it share a command with unclipped quads.
        bool inside = left >= _clip.Left && right <= _clip.Right && top >= _clip.Top && bottom <= _clip.Bottom;
        Write(Reserve(texture, inside ? null : _clip), a, b, c, d, tint);
    }

    public override void Quad(Texture texture, in Corner from, in Corner to, in Colour a, in Colour b, in Colour c, in Colour d)
    {
        var q = Reserve(texture, null);
        // Write sets places and texture with plain white, then the four colours are put over it.
        // The current clip plays no part here.
        Write(q, from, new(from.X, to.Y, from.U, to.V), new(to.X, from.Y, to.U, from.V), to, Tint.Plain);
        (q[0].Colour, q[1].Colour, q[2].Colour, q[3].Colour) = (Premultiply(a), Premultiply(b), Premultiply(c), Premultiply(d));
    }

    /// <param name="a">Upper left corner.</param>
    /// <param name="d">Lower right corner.</param>
    private void Upright(Texture texture, Corner a, Corner d, in Tint tint)
    {
        float x0 = a.X, y0 = a.Y, x1 = d.X, y1 = d.Y;
        // The negated test also turns away corners that are not numbers, besides empty quads.
        if (!(x0 < x1 && y0 < y1) || x0 >= _clip.Right || y0 >= _clip.Bottom || x1 <= _clip.Left || y1 <= _clip.Top) return;
        // Texture per screen unit, so that cutting an edge moves the texture along. From x -100 to
        // 300 with u 0 to 1, du is 0.0025; a clip at 0 makes u0 0.25.
        float u0 = a.U, v0 = a.V, u1 = d.U, v1 = d.V, du = (u1 - u0) / (x1 - x0), dv = (v1 - v0) / (y1 - y0);
        if (x0 < _clip.Left) { u0 += (_clip.Left - x0) * du; x0 = _clip.Left; }
        if (y0 < _clip.Top) { v0 += (_clip.Top - y0) * dv; y0 = _clip.Top; }
        if (x1 > _clip.Right) { u1 -= (x1 - _clip.Right) * du; x1 = _clip.Right; }
        if (y1 > _clip.Bottom) { v1 -= (y1 - _clip.Bottom) * dv; y1 = _clip.Bottom; }
        if (_clip.FadeTop > 0 && y0 < _clip.Top + _clip.FadeTop || _clip.FadeBottom > 0 && y1 > _clip.Bottom - _clip.FadeBottom)
        {
            Faded(texture, new(x0, y0, u0, v0), new(x1, y1, u1, v1), dv, tint);
            return;
        }
        Write(Reserve(texture, null), new(x0, y0, u0, v0), new(x0, y1, u0, v1), new(x1, y0, u1, v0), new(x1, y1, u1, v1), tint);
        // Tested after clipping, so only a quad that reaches both sides of the whole screen goes
        // on, and not within a pushed clip or where the world itself fills the room.
        if (Room != default && !Beyond && _clips.Count == 0 && x0 <= 0 && x1 >= Width)
            Mirror(texture, new(x0, y0, u0, v0), new(x1, y1, u1, v1), new(du, dv), tint);
    }

    /// <summary>What fills the screen from side to side, a backdrop or a shade, goes on around it as in a mirror.</summary>
    private void Mirror(Texture texture, Corner a, Corner d, Vector2 texels, in Tint tint)
    {
        // How much texture the room takes up. With 320 of room and a picture once across 1920, u
        // is 1/6: the left piece runs from 1/6 at -320 back to 0 at the screen's edge, so the
        // pictures meet there.
        float u = Room.X * texels.X, v = Room.Y * texels.Y;
        if (u != 0)
        {
            Piece(new(a.X - Room.X, a.Y, a.U + u, a.V), new(a.X, d.Y, a.U, d.V), tint);
            Piece(new(d.X, a.Y, d.U, a.V), new(d.X + Room.X, d.Y, d.U - u, d.V), tint);
        }
        if (v != 0 && a.Y <= 0) Piece(new(a.X, a.Y - Room.Y, a.U, a.V + v), new(d.X, a.Y, d.U, a.V), tint);
        if (v != 0 && d.Y >= Height) Piece(new(a.X, d.Y, a.U, d.V), new(d.X, d.Y + Room.Y, d.U, d.V - v), tint);

        // Goes straight to Reserve because these pieces lie outside the clip, where Upright would
        // drop them.
        void Piece(Corner from, Corner to, in Tint t) =>
            Write(Reserve(texture, null), from, new(from.X, to.Y, from.U, to.V), new(to.X, from.Y, to.U, from.V), to, t);
    }

    /// <summary>In pieces: what lies before the edges fades towards them.</summary>
    private void Faded(Texture texture, in Corner a, in Corner d, float dv, in Tint tint)
    {
        // Visibility at a height, 0 at an edge and 1 past its fade: with the top at 100 and a fade
        // of 40, y 110 gives 0.25.
        float Seen(float y) => (_clip.FadeTop > 0 ? Math.Clamp((y - _clip.Top) / _clip.FadeTop, 0, 1) : 1)
            * (_clip.FadeBottom > 0 ? Math.Clamp((_clip.Bottom - y) / _clip.FadeBottom, 0, 1) : 1);
        float y = a.Y, v = a.V;
        // Cuts where the fade bends, as the card blends evenly between corners. A quad from 0 to
        // 300 in a clip of the same height with fades of 20 becomes 0 to 20, 20 to 280 and 280 to
        // 300. Ends at or above the current y are skipped.
        foreach (float end in (ReadOnlySpan<float>)[_clip.Top + _clip.FadeTop, _clip.Bottom - _clip.FadeBottom, d.Y])
        {
            float to = MathF.Min(end, d.Y);
            if (to <= y) continue;
            float below = v + (to - y) * dv;
            var q = Reserve(texture, null);
            Write(q, new(a.X, y, a.U, v), new(a.X, to, a.U, below), new(d.X, y, d.U, v), new(d.X, to, d.U, below), tint);
            // Upper corners take the visibility at the piece's top, lower ones that at its bottom,
            // so neighbouring pieces agree where they touch.
            q[0].Colour = q[2].Colour = Premultiply(tint.Colour with { A = tint.Colour.A * Seen(y) });
            q[1].Colour = q[3].Colour = Premultiply(tint.Colour with { A = tint.Colour.A * Seen(to) });
            (y, v) = (to, below);
        }
    }

    /// <summary>
    /// Returns room for four vertices, which the caller must fill. The pointer holds only until the
    /// next Reserve, since growing may move the memory.
    /// </summary>
    private Vertex* Reserve(Texture texture, Edges? clip)
    {
        if (_quads == _room) Grow();
        var t = (GlTexture)texture;
        t.Drawn = Frame;
        // Only the latest command is looked at, so the order of calls is kept; MakeBatches later
        // joins those further apart.
        if (_count == 0 || _commands[_count - 1].Texture != t || _commands[_count - 1].Clip != clip)
        {
            if (_count == _commands.Length) Array.Resize(ref _commands, _count * 2);
            _commands[_count++] = new Command { Texture = t, Clip = clip, First = _quads };
        }
        _commands[_count - 1].Count++;
        return _vertices + 4 * _quads++;
    }

    private static void Write(Vertex* q, in Corner a, in Corner b, in Corner c, in Corner d, in Tint tint)
    {
        // 63.75 is 255 / 4, so bright 1 is stored as 64 and comes back as about 1.004.
        var v = new Vertex { Colour = Premultiply(tint.Colour), Grey = Part(tint.Grey), Bright = (byte)(Math.Clamp(tint.Bright, 0, 4) * 63.75f + 0.5f) };
        (v.X, v.Y, v.U, v.V) = (a.X, a.Y, a.U, a.V);
        q[0] = v;
        (v.X, v.Y, v.U, v.V) = (b.X, b.Y, b.U, b.V);
        q[1] = v;
        (v.X, v.Y, v.U, v.V) = (c.X, c.Y, c.U, c.V);
        q[2] = v;
        (v.X, v.Y, v.U, v.V) = (d.X, d.Y, d.U, d.V);
        q[3] = v;
    }

    /// <summary>
    /// The blending set in the constructor expects colour already multiplied by alpha. Red is the
    /// lowest byte, so half-transparent red becomes 0x80000080.
    /// </summary>
    private static uint Premultiply(in Colour c)
    {
        float a = Math.Clamp(c.A, 0, 1);
        return (uint)(Part(c.R * a) | Part(c.G * a) << 8 | Part(c.B * a) << 16 | Part(a) << 24);
    }

    /// <summary>
    /// Adding a half before the cast rounds to the nearest step; 1 gives 255.5, cut to 255.
    /// </summary>
    private static byte Part(float f) => (byte)(Math.Clamp(f, 0, 1) * 255 + 0.5f);

    private void Grow()
    {
        _room = Math.Max(8192, _room * 2);
        _vertices = (Vertex*)NativeMemory.Realloc(_vertices, (nuint)_room * 4 * (nuint)sizeof(Vertex));
        // The index buffer covers the old room only; this makes End write it again.
        _indexed = 0;
    }

    public void Dispose()
    {
        NativeMemory.Free(_vertices);
        NativeMemory.Free(_batched);
        // Null pointers make a second call harmless, as freeing null does nothing.
        _vertices = _batched = null;
        _room = _batchedRoom = _quads = 0;
    }
}
