/*
 * Binds OpenGL to typed function pointers, looked up by name through SDL. The constructor fills
 * them in one go and throws at the first one missing, so a finished instance has them all; a
 * context must be current before it runs. Callers then call the driver directly, with no error
 * check in between, and must keep memory they pass pinned during the call. MakeProgram builds on
 * the same pointers to turn two shader texts into a linked program.
 */
using System.Text;
using static SDL.SDL3;

namespace Engine;

/// <summary>The OpenGL 3.3 functions in use, as the driver hands them out once a context is current.</summary>
internal sealed unsafe class Gl
{
    /// <summary>
    /// These are uint to fit the enum parameters below; TexParameteri takes its value as int, so a
    /// filter or wrap mode needs a cast there.
    /// </summary>
    public const uint
        Texture2D = 0x0DE1, MinFilter = 0x2801, MagFilter = 0x2800, WrapS = 0x2802, WrapT = 0x2803, MaxLevel = 0x813D,
        Linear = 0x2601, LinearNearestLevel = 0x2701, Repeat = 0x2901, ClampToEdge = 0x812F,
        Rgba = 0x1908, Rgba8 = 0x8058, OpaqueBlocks = 0x83F0, Byte = 0x1401, Float = 0x1406, UnsignedInt = 0x1405, Triangles = 4,
        ArrayBuffer = 0x8892, ElementBuffer = 0x8893, StreamDraw = 0x88E0, StaticDraw = 0x88E4,
        Framebuffer = 0x8D40, ColourAttachment = 0x8CE0, ColourBit = 0x4000, Blend = 0x0BE2, ScissorTest = 0x0C11, RasterizerDiscard = 0x8C89,
        One = 1, OneMinusSourceAlpha = 0x0303, VertexShader = 0x8B31, FragmentShader = 0x8B30, LinkStatus = 0x8B82, Renderer = 0x1F01, Version = 0x1F02;

    /// <summary>
    /// Functions are grouped by signature alone. The count comes first, then a pointer to that many
    /// names, which the Gen functions write and DeleteTextures reads.
    /// </summary>
    public readonly delegate* unmanaged<int, uint*, void> GenTextures, GenBuffers, GenVertexArrays, GenFramebuffers, DeleteTextures;
    /// <summary>
    /// The first argument is the target to bind to and the second the object, where 0 unbinds; for
    /// AttachShader they are program and shader.
    /// </summary>
    public readonly delegate* unmanaged<uint, uint, void> BindTexture, BindBuffer, BindFramebuffer, AttachShader;
    public readonly delegate* unmanaged<uint, uint, void> BlendFunc;
    public readonly delegate* unmanaged<uint, void> BindVertexArray, UseProgram, Enable, Disable, Clear, EnableVertexAttribArray,
        CompileShader, LinkProgram, GenerateMipmap;
    /// <summary>
    /// The two share a signature but not a meaning: after the level, TexImage2D takes internal
    /// format, width, height and border, TexSubImage2D takes x, y, width and height. Mixing them up
    /// still compiles.
    /// </summary>
    public readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TexImage2D, TexSubImage2D;
    /// <summary>
    /// The last int is the size of the compressed data in bytes, which must agree with format,
    /// width and height.
    /// </summary>
    public readonly delegate* unmanaged<uint, int, uint, int, int, int, int, void*, void> CompressedTexImage2D;
    public readonly delegate* unmanaged<uint, uint, int, void> TexParameteri;
    /// <summary>
    /// Target, attachment, kind of texture, texture and level; texture 0 detaches what was there.
    /// </summary>
    public readonly delegate* unmanaged<uint, uint, uint, uint, int, void> FramebufferTexture2D;
    public readonly delegate* unmanaged<uint, int, uint, uint, void*, void> GetTexImage;
    public readonly delegate* unmanaged<uint, nint, void*, uint, void> BufferData;
    /// <summary>
    /// The byte says whether integers are scaled to 0 to 1. The nint is an offset into the bound
    /// array buffer, not an address, and the int before it is the distance between vertices in
    /// bytes.
    /// </summary>
    public readonly delegate* unmanaged<uint, int, uint, byte, int, nint, void> VertexAttribPointer;
    /// <summary>
    /// The count is of indices, six for a quad. With an element buffer bound, the pointer is a byte
    /// offset into it.
    /// </summary>
    public readonly delegate* unmanaged<uint, int, uint, void*, void> DrawElements;
    public readonly delegate* unmanaged<int, int, int, int, void> Scissor, Viewport;
    public readonly delegate* unmanaged<float, float, float, float, void> ClearColor;
    public readonly delegate* unmanaged<int, float, float, void> Uniform2f;
    /// <summary>
    /// Rows arrive from the bottom up, so a picture stored from the top has to be turned over
    /// afterwards.
    /// </summary>
    public readonly delegate* unmanaged<int, int, int, int, uint, uint, void*, void> ReadPixels;
    public readonly delegate* unmanaged<uint, uint> CreateShader;
    public readonly delegate* unmanaged<uint> CreateProgram;
    public readonly delegate* unmanaged<uint, int, byte**, int*, void> ShaderSource;
    public readonly delegate* unmanaged<uint, uint, int*, void> GetProgramiv;
    public readonly delegate* unmanaged<uint, int, int*, byte*, void> GetProgramInfoLog;
    /// <summary>
    /// The name must end in a zero byte; the result is -1 when the linked program has no such
    /// active uniform.
    /// </summary>
    public readonly delegate* unmanaged<uint, byte*, int> GetUniformLocation;
    public readonly delegate* unmanaged<void> Finish;
    public readonly delegate* unmanaged<uint, byte*> GetString;

    /// <summary>
    /// Each cast must repeat its field's type or the assignment does not compile. Nothing checks
    /// that the name fits the field, so a new function needs its signature and name compared by
    /// hand.
    /// </summary>
    public Gl()
    {
        GetString = (delegate* unmanaged<uint, byte*>)Load("glGetString");
        GenTextures = (delegate* unmanaged<int, uint*, void>)Load("glGenTextures");
        GenBuffers = (delegate* unmanaged<int, uint*, void>)Load("glGenBuffers");
        GenVertexArrays = (delegate* unmanaged<int, uint*, void>)Load("glGenVertexArrays");
        GenFramebuffers = (delegate* unmanaged<int, uint*, void>)Load("glGenFramebuffers");
        DeleteTextures = (delegate* unmanaged<int, uint*, void>)Load("glDeleteTextures");
        BindTexture = (delegate* unmanaged<uint, uint, void>)Load("glBindTexture");
        BindBuffer = (delegate* unmanaged<uint, uint, void>)Load("glBindBuffer");
        BindFramebuffer = (delegate* unmanaged<uint, uint, void>)Load("glBindFramebuffer");
        AttachShader = (delegate* unmanaged<uint, uint, void>)Load("glAttachShader");
        BlendFunc = (delegate* unmanaged<uint, uint, void>)Load("glBlendFunc");
        BindVertexArray = (delegate* unmanaged<uint, void>)Load("glBindVertexArray");
        UseProgram = (delegate* unmanaged<uint, void>)Load("glUseProgram");
        Enable = (delegate* unmanaged<uint, void>)Load("glEnable");
        Disable = (delegate* unmanaged<uint, void>)Load("glDisable");
        Clear = (delegate* unmanaged<uint, void>)Load("glClear");
        EnableVertexAttribArray = (delegate* unmanaged<uint, void>)Load("glEnableVertexAttribArray");
        CompileShader = (delegate* unmanaged<uint, void>)Load("glCompileShader");
        LinkProgram = (delegate* unmanaged<uint, void>)Load("glLinkProgram");
        GenerateMipmap = (delegate* unmanaged<uint, void>)Load("glGenerateMipmap");
        TexImage2D = (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Load("glTexImage2D");
        TexSubImage2D = (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Load("glTexSubImage2D");
        CompressedTexImage2D = (delegate* unmanaged<uint, int, uint, int, int, int, int, void*, void>)Load("glCompressedTexImage2D");
        TexParameteri = (delegate* unmanaged<uint, uint, int, void>)Load("glTexParameteri");
        FramebufferTexture2D = (delegate* unmanaged<uint, uint, uint, uint, int, void>)Load("glFramebufferTexture2D");
        GetTexImage = (delegate* unmanaged<uint, int, uint, uint, void*, void>)Load("glGetTexImage");
        BufferData = (delegate* unmanaged<uint, nint, void*, uint, void>)Load("glBufferData");
        VertexAttribPointer = (delegate* unmanaged<uint, int, uint, byte, int, nint, void>)Load("glVertexAttribPointer");
        DrawElements = (delegate* unmanaged<uint, int, uint, void*, void>)Load("glDrawElements");
        Scissor = (delegate* unmanaged<int, int, int, int, void>)Load("glScissor");
        Viewport = (delegate* unmanaged<int, int, int, int, void>)Load("glViewport");
        ClearColor = (delegate* unmanaged<float, float, float, float, void>)Load("glClearColor");
        Uniform2f = (delegate* unmanaged<int, float, float, void>)Load("glUniform2f");
        ReadPixels = (delegate* unmanaged<int, int, int, int, uint, uint, void*, void>)Load("glReadPixels");
        CreateShader = (delegate* unmanaged<uint, uint>)Load("glCreateShader");
        CreateProgram = (delegate* unmanaged<uint>)Load("glCreateProgram");
        ShaderSource = (delegate* unmanaged<uint, int, byte**, int*, void>)Load("glShaderSource");
        GetProgramiv = (delegate* unmanaged<uint, uint, int*, void>)Load("glGetProgramiv");
        GetProgramInfoLog = (delegate* unmanaged<uint, int, int*, byte*, void>)Load("glGetProgramInfoLog");
        GetUniformLocation = (delegate* unmanaged<uint, byte*, int>)Load("glGetUniformLocation");
        Finish = (delegate* unmanaged<void>)Load("glFinish");
    }

    /// <summary>
    /// Stops here with the function's name, as calling through a null pointer later would crash the
    /// process without saying what was lacking.
    /// </summary>
    private static nint Load(string name)
    {
        nint p = SDL_GL_GetProcAddress(name);
        return p != 0 ? p : throw new PlatformNotSupportedException($"the graphics driver lacks {name}; OpenGL 3.3 is needed");
    }

    /// <summary>
    /// Returns a linked program without making it current; the caller does that. Compilation is not
    /// checked per shader: a shader that fails to compile makes linking fail, and that is where the
    /// exception comes from.
    /// </summary>
    public uint MakeProgram(string vertex, string fragment)
    {
        uint program = CreateProgram();
        foreach (var (kind, text) in ((uint, string)[])[(VertexShader, vertex), (FragmentShader, fragment)])
        {
            uint shader = CreateShader(kind);
            // The zero byte is added because ShaderSource gets null for the lengths and so reads
            // up to it. The driver copies the text, so the array may be released after the call.
            fixed (byte* source = Encoding.UTF8.GetBytes(text + "\0"))
            {
                // A fixed pointer's own address cannot be taken, and ShaderSource wants a pointer
                // to pointers, hence the copy.
                byte* s = source;
                ShaderSource(shader, 1, &s, null);
            }
            CompileShader(shader);
            AttachShader(program, shader);
        }
        LinkProgram(program);
        int linked;
        GetProgramiv(program, LinkStatus, &linked);
        if (linked != 0) return program;
        // A longer log is cut to fit. The length that comes back leaves out the closing zero, so
        // it can be used for decoding as it is.
        var log = stackalloc byte[2048];
        int length;
        GetProgramInfoLog(program, 2048, &length, log);
        throw new PlatformNotSupportedException("the graphics driver refused the shader: " + Encoding.UTF8.GetString(log, length));
    }
}
