using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// When the next frame is due: in step with the screen, about sixty times a second, and seldom while the player does
/// something else. Then the screen may sleep as well.
/// </summary>
internal sealed unsafe class FramePace
{
    private const double Usual = 60, Away = 20, Hidden = 10;

    private readonly SDL_Window* _window;
    private readonly WindowEvents _events;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private double _shortest, _due;
    private bool? _rested;

    public FramePace(SDL_Window* window, WindowEvents events)
    {
        _window = window;
        _events = events;
        events.ScreenChanged += FollowScreen;
        FollowScreen();
    }

    /// <summary>Nobody looks or listens.</summary>
    public bool Rests => _events.Away || IsHidden;

    private bool IsHidden => (SDL_GetWindowFlags(_window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) != 0;

    /// <summary>A screen of 144 pictures a second shows every second one anew.</summary>
    private void FollowScreen()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
        double rate = mode == null ? 0 : mode->refresh_rate;
        int every = Math.Max(1, (int)Math.Round(rate / Usual));
        bool inStep = rate > 0 && SDL_GL_SetSwapInterval(every);
        if (!inStep) SDL_GL_SetSwapInterval(0);
        // A driver that does not wait for the screen after all is held back here.
        _shortest = inStep ? 0.9 * every / rate : 1 / Usual;
    }

    /// <summary>Until the next frame is due.</summary>
    public void Wait()
    {
        if (_rested != Rests)
        {
            _rested = Rests;
            if (Rests) SDL_EnableScreenSaver();
            else SDL_DisableScreenSaver();
        }
        double now = _clock.Elapsed.TotalSeconds;
        _due = Math.Max(_due + (IsHidden ? 1 / Hidden : _events.Away ? 1 / Away : _shortest), now);
        if (_due > now) SDL_DelayPrecise((ulong)((_due - now) * 1e9));
    }
}
