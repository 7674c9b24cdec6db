using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>The frame on its way to the card: fitted into a window, or at a fixed size without one.</summary>
public sealed unsafe partial class GlCanvas
{
    private const string VertexShader = """
        #version 330 core
        layout(location = 0) in vec2 place;
        layout(location = 1) in vec2 texel;
        layout(location = 2) in vec4 colour;
        layout(location = 3) in vec4 effect;
        uniform vec2 unit, room;
        out vec2 uv;
        out vec4 tint;
        flat out vec2 look;
        void main() {
            uv = texel;
            tint = colour;
            look = vec2(effect.x, effect.y * 4.0);
            gl_Position = vec4((place.x + room.x) * unit.x - 1.0, 1.0 - (place.y + room.y) * unit.y, 0.0, 1.0);
        }
        """;

    // The bias keeps pictures at two thirds of their size on the full copy.
    private const string FragmentShader = """
        #version 330 core
        in vec2 uv;
        in vec4 tint;
        flat in vec2 look;
        uniform sampler2D picture;
        out vec4 result;
        void main() {
            vec4 c = texture(picture, uv, -0.3) * tint;
            float light = dot(c.rgb, vec3(0.299, 0.587, 0.114));
            c.rgb = min(mix(c.rgb, vec3(light), look.x) * look.y, vec3(c.a));
            result = c;
        }
        """;

    /// <summary>Most of the world that is shown beside the screen: enough for windows of 21:9 and 4:3. Beyond it there are bars.</summary>
    private static readonly Vector2 s_most = new(320, 180);

    private readonly int _unit, _beside;
    private readonly uint _target, _eraser;
    private readonly List<uint> _deleted = [];
    private float _scale = 1;
    private int _windowWidth, _windowHeight, _left, _bottom, _width, _height, _roomX, _roomY, _indexed;

    /// <summary>Needs a current context.</summary>
    /// <param name="offscreen">Size in pixels to draw at without a window; none draws into the window.</param>
    internal GlCanvas((int Width, int Height)? offscreen)
    {
        Gl = new Gl();
        uint program = Gl.MakeProgram(VertexShader, FragmentShader), name;
        Gl.UseProgram(program);
        fixed (byte* unit = "unit\0"u8) _unit = Gl.GetUniformLocation(program, unit);
        fixed (byte* room = "room\0"u8) _beside = Gl.GetUniformLocation(program, room);
        Gl.GenVertexArrays(1, &name);
        Gl.BindVertexArray(name);
        Gl.GenBuffers(1, &name);
        Gl.BindBuffer(Gl.ArrayBuffer, name);
        Gl.GenBuffers(1, &name);
        Gl.BindBuffer(Gl.ElementBuffer, name);
        for (uint i = 0; i < 4; i++) Gl.EnableVertexAttribArray(i);
        Gl.VertexAttribPointer(0, 2, Gl.Float, 0, sizeof(Vertex), 0);
        Gl.VertexAttribPointer(1, 2, Gl.Float, 0, sizeof(Vertex), 8);
        Gl.VertexAttribPointer(2, 4, Gl.Byte, 1, sizeof(Vertex), 16);
        Gl.VertexAttribPointer(3, 4, Gl.Byte, 1, sizeof(Vertex), 20);
        Gl.Enable(Gl.Blend);
        Gl.BlendFunc(Gl.One, Gl.OneMinusSourceAlpha);
        Gl.Enable(Gl.ScissorTest);
        Gl.GenFramebuffers(1, &name);
        _eraser = name;
        if (offscreen is not var (width, height)) return;
        var pixels = new GlTexture(this, width, height, [], false);
        Gl.GenFramebuffers(1, &name);
        _target = name;
        Gl.BindFramebuffer(Gl.Framebuffer, name);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.ColourAttachment, Gl.Texture2D, pixels.Id, 0);
        Fit(width, height);
    }

    internal Gl Gl { get; }

    /// <summary>Nearly every card can.</summary>
    internal bool ReadsBlocks { get; } = SDL_GL_ExtensionSupported("GL_EXT_texture_compression_s3tc");

    /// <summary>Leaves the pixels unfilled, to measure the work of drawing alone.</summary>
    public bool FillsPixels
    {
        set
        {
            if (value) Gl.Disable(Gl.RasterizerDiscard);
            else Gl.Enable(Gl.RasterizerDiscard);
        }
    }

    /// <summary>Fits the canvas into a window of that many pixels, with the world around it where the shape differs.</summary>
    internal void Resize(int width, int height)
    {
        if (_target == 0) Fit(width, height);
    }

    private void Fit(int width, int height)
    {
        (_windowWidth, _windowHeight) = (width, height);
        _scale = MathF.Max(0.01f, MathF.Min(width / Width, height / Height));
        _width = (int)MathF.Round(Width * _scale);
        _height = (int)MathF.Round(Height * _scale);
        _left = (width - _width) / 2;
        _bottom = height - _height - (height - _height) / 2;
        (_roomX, _roomY) = (Math.Min(_left, (int)(s_most.X * _scale)), Math.Min(Math.Min(_bottom, height - _height - _bottom), (int)(s_most.Y * _scale)));
        Room = new Vector2(_roomX, _roomY) / _scale;
    }

    /// <summary>From window pixels (origin upper left) to a screen point (1920 by 1080, origin lower left).</summary>
    internal Vector2 ToScreen(float x, float y) => new((x - _left) / _scale, (_windowHeight - y - _bottom) / _scale);

    internal Rect ToWindow(in Rect r) => new(_left + r.X * _scale, _windowHeight - _bottom - _height + r.Y * _scale, r.Width * _scale, r.Height * _scale);

    internal void Begin()
    {
        Frame++;
        _quads = _count = 0;
        _clips.Clear();
        Beyond = false;
    }

    /// <summary>Uploads and draws what was recorded.</summary>
    internal void End()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, _target);
        Gl.Scissor(0, 0, _windowWidth, _windowHeight);
        Gl.ClearColor(0, 0, 0, 1);
        Gl.Clear(Gl.ColourBit);
        Gl.Viewport(_left - _roomX, _bottom - _roomY, _width + 2 * _roomX, _height + 2 * _roomY);
        Gl.Uniform2f(_unit, 2 / (Width + 2 * Room.X), 2 / (Height + 2 * Room.Y));
        Gl.Uniform2f(_beside, Room.X, Room.Y);
        if (_indexed < _room) WriteIndices();
        DrawCalls = MakeBatches();
        if (_quads > 0) Gl.BufferData(Gl.ArrayBuffer, (nint)_quads * 4 * sizeof(Vertex), _batched, Gl.StreamDraw);
        Edges? clip = null;
        var all = new Edges(-Room.X, -Room.Y, Width + Room.X, Height + Room.Y);
        Clip(all);
        for (int i = 0; i < DrawCalls; i++)
        {
            ref var c = ref _batches[i].Command;
            if (c.Clip != clip) Clip((clip = c.Clip) ?? all);
            Gl.BindTexture(Gl.Texture2D, c.Texture.Id);
            Gl.DrawElements(Gl.Triangles, c.Count * 6, Gl.UnsignedInt, (void*)(c.First * 6L * sizeof(uint)));
        }
        // Without a window nothing is swapped, and the driver would go on collecting what it is told.
        if (_target != 0) Gl.Finish();
        Array.Clear(_commands, 0, _count);
        Array.Clear(_batches, 0, DrawCalls);
        DeleteTextures();
    }

    /// <summary>Makes a new texture transparent without sending it any pixels.</summary>
    internal void Clear(GlTexture texture)
    {
        Gl.BindFramebuffer(Gl.Framebuffer, _eraser);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.ColourAttachment, Gl.Texture2D, texture.Id, 0);
        Gl.Scissor(0, 0, texture.Width, texture.Height);
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(Gl.ColourBit);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.ColourAttachment, Gl.Texture2D, 0, 0);
    }

    private void Clip(in Edges e)
    {
        int left = (int)MathF.Round(e.Left * _scale), right = (int)MathF.Round(e.Right * _scale);
        int top = (int)MathF.Round(e.Top * _scale), bottom = (int)MathF.Round(e.Bottom * _scale);
        Gl.Scissor(_left + left, _bottom + _height - bottom, Math.Max(0, right - left), Math.Max(0, bottom - top));
    }

    private void WriteIndices()
    {
        var indices = new uint[_room * 6];
        for (uint i = 0, k = 0; k < indices.Length; i += 4)
        {
            indices[k++] = i;
            indices[k++] = i + 1;
            indices[k++] = i + 2;
            indices[k++] = i + 2;
            indices[k++] = i + 1;
            indices[k++] = i + 3;
        }
        fixed (uint* p = indices) Gl.BufferData(Gl.ElementBuffer, indices.Length * sizeof(uint), p, Gl.StaticDraw);
        _indexed = _room;
    }

    /// <summary>A texture may still be part of the frame being recorded; it goes when that is drawn.</summary>
    internal void Delete(GlTexture texture)
    {
        Textures--;
        _deleted.Add(texture.Id);
    }

    private void DeleteTextures()
    {
        foreach (uint id in _deleted) Gl.DeleteTextures(1, &id);
        _deleted.Clear();
    }

    /// <summary>The last drawn frame; before the window shows it, as its contents are lost then.</summary>
    public SKBitmap Capture()
    {
        int width = _width + 2 * _roomX, height = _height + 2 * _roomY;
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var rows = new byte[width * height * 4];
        Gl.BindFramebuffer(Gl.Framebuffer, _target);
        fixed (byte* p = rows) Gl.ReadPixels(_left - _roomX, _bottom - _roomY, width, height, Gl.Rgba, Gl.Byte, p);
        var to = new Span<byte>((void*)picture.GetPixels(), rows.Length);
        int row = width * 4;
        for (int y = 0; y < height; y++) rows.AsSpan((height - 1 - y) * row, row).CopyTo(to[(y * row)..]);
        return picture;
    }
}
