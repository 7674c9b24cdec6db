using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The window without its frame, as large as the screen. F11 and Alt+Enter switch it too.</summary>
public sealed unsafe class FullScreen
{
    private readonly SDL_Window* _window;

    internal FullScreen(SDL_Window* window) => _window = window;

    public bool On
    {
        get => (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(_window, value);
    }
}
