/*
 * Lets the system speak for the game through SDL: an error box, a question with two answers, and
 * the window's icon. Tell and Ask are static and name no parent window, so they work without a
 * GameWindow, while SetSign needs the window of its instance. Native memory made here is also
 * freed here, after the SDL call that reads it.
 */
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>What the system shows for the game: its sign, and boxes for when the game itself can show nothing.</summary>
public sealed unsafe partial class GameWindow
{
    public static void Tell(string title, string text) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    /// <summary>A question with two answers; closing the box means no.</summary>
    public static bool Ask(string title, string text, string yes, string no)
    {
        // Copies the text outside the managed heap, where it stays put; the loop below frees all
        // four copies.
        byte* Text(string s) => (byte*)Marshal.StringToCoTaskMemUTF8(s);
        var buttons = stackalloc SDL_MessageBoxButtonData[2];
        buttons[0] = new() { buttonID = 0, text = Text(no), flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT };
        buttons[1] = new() { buttonID = 1, text = Text(yes) };
        var box = new SDL_MessageBoxData
        {
            flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, title = Text(title), message = Text(text),
            numbuttons = 2, buttons = buttons
        };
        int answer = 0;
        bool shown = SDL_ShowMessageBox(&box, &answer);
        foreach (nint text8 in (ReadOnlySpan<nint>)[(nint)buttons[0].text, (nint)buttons[1].text, (nint)box.title, (nint)box.message])
            Marshal.FreeCoTaskMem(text8);
        // Only button 1 is a yes: a box that failed to show, or Escape with its 0, gives false.
        return shown && answer == 1;
    }

    /// <summary>The picture by which the system shows the game in its bars.</summary>
    public void SetSign(string file)
    {
        using var whole = File.Exists(file) ? SKBitmap.Decode(file) : null;
        if (whole == null) return;
        // The longer side becomes 128: 512 by 256 is scaled by 0.25 to 128 by 64, and smaller
        // pictures grow.
        float scale = 128f / Math.Max(whole.Width, whole.Height);
        var size = new SKImageInfo((int)(whole.Width * scale), (int)(whole.Height * scale), SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var picture = whole.Resize(size, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        if (picture == null) return;
        // The surface borrows the pixels of picture, which must therefore outlive it. SDL names
        // the channels from the highest bits down, so ABGR8888 matches Skia's Rgba8888 bytes on
        // little-endian machines.
        var surface = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, picture.GetPixels(), picture.RowBytes);
        SDL_SetWindowIcon(_window, surface);
        SDL_DestroySurface(surface);
    }
}
