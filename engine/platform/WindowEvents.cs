/*
 * Empties SDL's event queue once a frame and passes the outcome to the stage. Pump leads: it first
 * brings the system's text input in line with the keyboard's entry, then lets Take sort each
 * waiting event, and last hands over the held direction and the gathered touches. Positions arrive
 * in three different measures and are brought to the canvas's own by Mouse and Touch. Closed and
 * Away outlast the frame, for the loop and the frame pace to read.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Turns the window's events into touches, keys and typed text.</summary>
internal sealed unsafe class WindowEvents
{
    private readonly SDL_Window* _window;
    private readonly GlCanvas _canvas;
    /// <summary>
    /// From SDL's finger id to the small number that Touches knows; an entry lives from the first
    /// event of a finger until it is lifted or cancelled, or the focus is lost.
    /// </summary>
    private readonly Dictionary<ulong, int> _fingers = [];
    /// <summary>
    /// The writing area last told to the system, in canvas measure, so that an unchanged one is not
    /// sent again.
    /// </summary>
    private Rect _area;
    private bool _typing;

    public WindowEvents(SDL_Window* window, GlCanvas canvas)
    {
        _window = window;
        _canvas = canvas;
        // The canvas needs its size before the first event comes.
        Resize();
    }

    public TouchFeed Touches { get; } = new();
    public bool Closed { get; private set; }
    /// <summary>The player looks at something else.</summary>
    public bool Away { get; private set; }
    /// <summary>The window went to another screen, or the screen changed.</summary>
    public event Action? ScreenChanged;

    public void Pump(Stage stage)
    {
        FollowEntry(stage.Keyboard);
        SDL_Event e;
        while (SDL_PollEvent(&e)) Take(e, stage);
        // Read after the loop, since polling is what brings SDL's key states up to date. While
        // text is being entered the letter keys write, so they must not steer as well.
        stage.Keyboard.Direction = Away || stage.Keyboard.Entry != null ? default : HeldDirection();
        Touches.Apply(stage.Pointer);
    }

    private void Take(in SDL_Event e, Stage stage)
    {
        switch ((SDL_EventType)e.type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                Closed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                Resize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Away = true;
                // A release may go to another window now, so whatever is still pressed is
                // cancelled rather than left hanging. With the finger table cleared too, numbering
                // starts again from 0.
                Touches.CancelAll();
                _fingers.Clear();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Away = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED or SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                // FramePace listens here and works out its swap interval anew for the screen's
                // rate.
                ScreenChanged?.Invoke();
                break;
            // Only playback devices matter; microphones coming and going are passed over.
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED when !e.adevice.recording:
                stage.Speaker.Open();
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED when !e.adevice.recording:
                stage.Speaker.Lose(e.adevice.which);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                // Set with no button held as well, so the pointer follows a mouse that merely
                // hovers.
                stage.Pointer.Position = Mouse(e.motion.x, e.motion.y);
                Touches.Move(0, stage.Pointer.Position);
                break;
            // The right and the middle button press nothing.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Touches.Press(0, Mouse(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Touches.Release(0, Mouse(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Touches.Turn(e.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Touches.Press(Number(e.tfinger.fingerID), Touch(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Touches.Move(Number(e.tfinger.fingerID), Touch(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                // Release comes before Remove: once the id is forgotten, Number would hand out a
                // number afresh, perhaps not the one that was pressed.
                Touches.Release(Number(e.tfinger.fingerID), Touch(e.tfinger));
                _fingers.Remove((ulong)e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Touches.Cancel(Number(e.tfinger.fingerID));
                _fingers.Remove((ulong)e.tfinger.fingerID);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                // The bytes belong to SDL, so they are copied into a string at once; a null
                // pointer becomes empty text.
                stage.Keyboard.Type(Marshal.PtrToStringUTF8((nint)e.text.text) ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                string composing = Marshal.PtrToStringUTF8((nint)e.edit.text) ?? "";
                // A negative start means that the input method names no cursor position; the
                // cursor then goes to the end.
                stage.Keyboard.Compose(composing, e.edit.start < 0 ? composing.Length : e.edit.start);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                Press(e.key, stage);
                break;
        }
    }

    /// <summary>
    /// Works from the general to the particular: full screen and Escape return early, Enter without
    /// an entry confirms, and only what is left reaches the entry as an EditKey.
    /// </summary>
    private void Press(in SDL_KeyboardEvent e, Stage stage)
    {
        var keyboard = stage.Keyboard;
        if (e.key == SDL_Keycode.SDLK_F11 || e.key is SDL_Keycode.SDLK_RETURN && (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0)
        {
            // A held key repeats, which would flip the window back and forth. Without a connected
            // FullScreen nothing happens.
            if (!e.repeat) stage.FullScreen?.On ^= true;
            return;
        }
        // Since repeats do not go back, holding Escape during typing ends the typing and no more.
        if (e.key == SDL_Keycode.SDLK_ESCAPE)
        {
            // The first press only ends the typing, as on a phone.
            if (keyboard.Entry != null) stage.UI.SelectedObject = null;
            else if (!e.repeat) Touches.Back();
            return;
        }
        if (keyboard.Entry == null && e.key is SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER && !e.repeat) Touches.Confirm();
        // Tab moves on only while nothing is being composed, and backwards with Shift. It has no
        // EditKey, so the code below ignores it.
        if (e.key == SDL_Keycode.SDLK_TAB && keyboard.Entry is { Composing.Length: 0 }) stage.UI.SelectNextInput((e.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0);
        // The keys of a composition belong to the input method.
        if (keyboard.Entry is not { Composing.Length: 0 }) return;
        bool command = (e.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0, shift = (e.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0;
        // Jumping by words is Alt on macOS and Ctrl elsewhere, whereas commands such as copy
        // accept Ctrl or the GUI key on all systems.
        bool word = (e.mod & (OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_ALT : SDL_Keymod.SDL_KMOD_CTRL)) != 0;
        // The word cases must stand first, or the plain ones would catch their keys: Ctrl+Left on
        // Windows gives WordLeft, Left alone gives Left. Letters without a command key give null,
        // as they arrive through the text input event.
        EditKey? key = e.key switch
        {
            SDL_Keycode.SDLK_LEFT when word => EditKey.WordLeft,
            SDL_Keycode.SDLK_RIGHT when word => EditKey.WordRight,
            SDL_Keycode.SDLK_BACKSPACE when word => EditKey.WordBackspace,
            SDL_Keycode.SDLK_DELETE when word => EditKey.WordDelete,
            SDL_Keycode.SDLK_LEFT => EditKey.Left,
            SDL_Keycode.SDLK_RIGHT => EditKey.Right,
            SDL_Keycode.SDLK_UP => EditKey.Up,
            SDL_Keycode.SDLK_DOWN => EditKey.Down,
            SDL_Keycode.SDLK_HOME => EditKey.Home,
            SDL_Keycode.SDLK_END => EditKey.End,
            SDL_Keycode.SDLK_BACKSPACE => EditKey.Backspace,
            SDL_Keycode.SDLK_DELETE => EditKey.Delete,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => EditKey.Enter,
            SDL_Keycode.SDLK_A when command => EditKey.SelectAll,
            SDL_Keycode.SDLK_C when command => EditKey.Copy,
            SDL_Keycode.SDLK_X when command => EditKey.Cut,
            SDL_Keycode.SDLK_V when command => EditKey.Paste,
            _ => null,
        };
        if (key is { } k) keyboard.Press(k, shift);
    }

    /// <summary>The arrows, and the keys that lie like them on the left of the keyboard, whatever letters they bear.</summary>
    private static Vector2 HeldDirection()
    {
        // With Shift, Ctrl, Alt or the like held, nothing steers, so Ctrl+A is no step to the
        // left; Num Lock and Caps Lock do not count.
        if ((SDL_GetModState() & ~(SDL_Keymod.SDL_KMOD_NUM | SDL_Keymod.SDL_KMOD_CAPS)) != 0) return default;
        int count;
        var held = SDL_GetKeyboardState(&count);
        // An arrow and its letter together still count as 1, and opposites cancel out: Right with
        // A gives 1 - 1 = 0. Up is positive, and Right with Up gives (1, 1), longer than 1.
        int Held(SDL_Scancode arrow, SDL_Scancode letter) => held[(int)arrow] || held[(int)letter] ? 1 : 0;
        return new(
            Held(SDL_Scancode.SDL_SCANCODE_RIGHT, SDL_Scancode.SDL_SCANCODE_D) - Held(SDL_Scancode.SDL_SCANCODE_LEFT, SDL_Scancode.SDL_SCANCODE_A),
            Held(SDL_Scancode.SDL_SCANCODE_UP, SDL_Scancode.SDL_SCANCODE_W) - Held(SDL_Scancode.SDL_SCANCODE_DOWN, SDL_Scancode.SDL_SCANCODE_S));
    }

    /// <summary>Tells the system whether text is wanted, and where it is written.</summary>
    private void FollowEntry(Keyboard keyboard)
    {
        bool wanted = keyboard.Entry != null;
        if (wanted != _typing)
        {
            if (wanted) SDL_StartTextInput(_window);
            else SDL_StopTextInput(_window);
            _typing = wanted;
            // Forgetting the area makes the next entry send its own, even if it lies where the
            // last one did.
            _area = default;
        }
        if (!wanted || _area == keyboard.Area) return;
        _area = keyboard.Area;
        var r = _canvas.ToWindow(_area);
        float density = SDL_GetWindowPixelDensity(_window);
        // ToWindow gives pixels, but SDL expects window units here: at density 2, pixel 300
        // becomes 150.
        var place = new SDL_Rect { x = (int)(r.X / density), y = (int)(r.Y / density), w = (int)(r.Width / density), h = (int)(r.Height / density) };
        SDL_SetTextInputArea(_window, &place, 0);
    }

    private void Resize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        // A size of zero is not passed on; the canvas keeps the one it had.
        if (width > 0 && height > 0) _canvas.Resize(width, height);
    }

    private Vector2 Mouse(float x, float y)
    {
        // The mouse is reported in window units and the canvas reckons in pixels, so at density 2
        // an x of 150 becomes 300.
        float density = SDL_GetWindowPixelDensity(_window);
        return _canvas.ToScreen(x * density, y * density);
    }

    private Vector2 Touch(in SDL_TouchFingerEvent e)
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        // Fingers come as fractions of the window: 0.5 across a width of 1920 pixels is 960.
        return _canvas.ToScreen(e.x * width, e.y * height);
    }

    /// <summary>Fingers are numbered from 0 in the order they touch; a lifted one frees its number.</summary>
    private int Number(SDL_FingerID id)
    {
        // A failed lookup leaves n at 0, from where the loop climbs to the lowest free number:
        // with 0 and 2 taken, the new finger becomes 1.
        if (_fingers.TryGetValue((ulong)id, out int n)) return n;
        while (_fingers.ContainsValue(n)) n++;
        return _fingers[(ulong)id] = n;
    }
}
