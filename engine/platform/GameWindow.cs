using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The window of the game, or a picture of fixed size where none is to be seen. It runs a stage: events, one step, one
/// drawn frame, about sixty times a second. Everything in here belongs to the main thread.
/// </summary>
public sealed unsafe partial class GameWindow : IDisposable
{
    private const double LongestFrame = 0.1, SleepTime = 30;

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly WindowEvents _events;
    private readonly FramePace _pace;
    private readonly bool _hidden;

    private readonly Settings? _settings;

    private GameWindow(string title, int width, int height, bool hidden, Settings? settings = null)
    {
        (_hidden, _settings) = (hidden, settings);
        Machine.GiveMemoryBack();
        // The pre-edit text of an input method is drawn by the game, its candidate list by the system.
        SDL_SetHint("SDL_IME_IMPLEMENTED_UI", "composition");
        SDL_SetHint("SDL_TOUCH_MOUSE_EVENTS", "0");
        SDL_SetHint("SDL_APP_ID", title);
        // Where the system can draw without any screen, a hidden window needs none.
        if (hidden) SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            SDL_ResetHint("SDL_VIDEO_DRIVER");
            if (!hidden || !SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw Failure("no screen");
        }
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | (hidden
            ? SDL_WindowFlags.SDL_WINDOW_HIDDEN
            : SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (settings?.Get(MaximisedKey, 0) == 1) flags |= SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;
        if (settings?.Get(FullScreenKey, 0) == 1) flags |= SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        _window = CreateWindow(title, hidden ? new() { w = 64, h = 64 } : FindPlace(width, height), flags);
        if (_window == null) throw Failure("no window");
        // Text is not to be read in a smaller one.
        if (!hidden) SDL_SetWindowMinimumSize(_window, 640, 360);
        _context = SDL_GL_CreateContext(_window);
        if (_context == null) throw Failure("no OpenGL 3.3");
        Canvas = new GlCanvas(hidden ? (width, height) : null);
        _events = new WindowEvents(_window, Canvas);
        _pace = new FramePace(_window, _events);
    }

    /// <summary>Opens a window that fits the screen, or as the player left it.</summary>
    public static GameWindow Open(string title, Settings? settings = null) => new(title, 1280, 720, false, settings);

    /// <summary>Draws to memory only, for tests and galleries.</summary>
    public static GameWindow Hidden(int width = 1920, int height = 1080) => new("", width, height, true);

    public GlCanvas Canvas { get; }
    public TouchFeed Touches => _events.Touches;
    public bool Closed => _events.Closed;

    /// <summary>Runs until the window is closed, the game quits or something else ends it.</summary>
    public void Run(Stage stage, Func<bool>? ended = null)
    {
        Connect(stage);
        stage.Speaker.Open();
        stage.Services.Notifications.Due += Remind;
        var clock = Stopwatch.StartNew();
        double last = 0;
        long seen = SystemTime.UnixSeconds;
        while (!Closed && !stage.Quitting && ended?.Invoke() != true)
        {
            long now = SystemTime.UnixSeconds;
            if (now - seen > SleepTime)
            {
                stage.Pause(true);
                stage.Clock.Skip(now - seen);
                stage.Pause(false);
                last = clock.Elapsed.TotalSeconds;
            }
            seen = now;
            double t = clock.Elapsed.TotalSeconds;
            // After a hitch, such as a picture being loaded, movements go on from where they were seen last.
            double step = Math.Clamp(t - last, 0.0001, LongestFrame);
            stage.Clock.Skip(Math.Max(0, t - last - step));
            Frame(stage, (float)step);
            last = t;
            stage.Speaker.Muted = _pace.Rests;
            stage.Speaker.Frame((float)step);
            _pace.Wait();
        }
        KeepPlace();
        stage.Quit();
        stage.Speaker.Dispose();
    }

    private bool Is(SDL_WindowFlags state) => (SDL_GetWindowFlags(_window) & state) != 0;

    /// <summary>Who looks at the game sees it anyway.</summary>
    private void Remind(string title, string text)
    {
        if (Is(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS)) return;
        SDL_FlashWindow(_window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
        DesktopNotice.Show(title, text);
    }

    /// <summary>Joins the stage to the system's clipboard and screen. <see cref="Run"/> does it too.</summary>
    public void Connect(Stage stage)
    {
        stage.Clipboard.Connect(() => SDL_GetClipboardText() ?? "", static text => SDL_SetClipboardText(text));
        if (!_hidden) stage.FullScreen = new(_window);
    }

    /// <summary>One frame: what happened since the last one, the step, the picture.</summary>
    public void Frame(Stage stage, float seconds)
    {
        _events.Pump(stage);
        stage.Step(seconds);
        // The last picture stays until the new scene has one.
        if (!_hidden && (stage.Scenes.Settling || Is(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))) return;
        Draw(stage);
        if (!_hidden) SDL_GL_SwapWindow(_window);
    }

    /// <summary>Draws the stage as it stands, without a step.</summary>
    public void Draw(Stage stage)
    {
        Canvas.Begin();
        stage.Draw();
        Canvas.End();
    }

    /// <summary>Writes what a frame of the stage looks like now, as a PNG file.</summary>
    public void Capture(Stage stage, string path)
    {
        Draw(stage);
        using var picture = Canvas.Capture();
        using var pixels = picture.PeekPixels();
        // Made to be looked at once: packing it tighter takes longer than drawing it.
        using var data = pixels?.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1)) ?? throw new IOException("the picture could not be written");
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    private static PlatformNotSupportedException Failure(string what) => new($"{what}: {SDL_GetError()}");

    public void Dispose()
    {
        Canvas.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
