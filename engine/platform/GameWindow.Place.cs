using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The window opens where the player left it, as far as the screens of today allow.</summary>
public sealed unsafe partial class GameWindow
{
    private const string
        LeftKey = "window_x", TopKey = "window_y", WidthKey = "window_width", HeightKey = "window_height",
        MaximisedKey = "window_maximised", FullScreenKey = "window_full_screen";
    private const int Unknown = int.MinValue;

    private SDL_Rect FindPlace(int width, int height)
    {
        int Kept(string key) => _settings?.Get(key, Unknown) ?? Unknown;
        var earlier = new SDL_Rect { x = Kept(LeftKey), y = Kept(TopKey), w = Kept(WidthKey), h = Kept(HeightKey) };
        bool sized = earlier is { w: > 0, h: > 0 }, placed = sized && earlier is { x: not Unknown, y: not Unknown };
        int middle = (int)SDL_WINDOWPOS_CENTERED;
        SDL_Rect room;
        // Of a screen that is gone, the nearest one takes the place.
        if (!SDL_GetDisplayUsableBounds(placed ? SDL_GetDisplayForRect(&earlier) : SDL_GetPrimaryDisplay(), &room))
            return new() { x = middle, y = middle, w = width, h = height };
        // Its frame needs room as well.
        int widest = Math.Min(room.w, room.h * 16 / 9), wide = Math.Clamp(width, widest * 4 / 5, widest * 9 / 10);
        var place = sized ? earlier with { w = Math.Min(earlier.w, room.w), h = Math.Min(earlier.h, room.h) } : new() { w = wide, h = wide * 9 / 16 };
        (place.x, place.y) = placed
            ? (Math.Clamp(earlier.x, room.x, room.x + room.w - place.w), Math.Clamp(earlier.y, room.y, room.y + room.h - place.h))
            : (middle, middle);
        return place;
    }

    private static SDL_Window* CreateWindow(string title, in SDL_Rect place, SDL_WindowFlags flags)
    {
        var wishes = SDL_CreateProperties();
        SDL_SetStringProperty(wishes, SDL_PROP_WINDOW_CREATE_TITLE_STRING, title);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_X_NUMBER, place.x);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_Y_NUMBER, place.y);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_WIDTH_NUMBER, place.w);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_HEIGHT_NUMBER, place.h);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_FLAGS_NUMBER, (long)flags);
        var window = SDL_CreateWindowWithProperties(wishes);
        SDL_DestroyProperties(wishes);
        // Only a window that stands knows how wide its frame is; without this it would creep by that with every start.
        if (window != null && (flags & (SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) == 0)
        {
            SDL_SyncWindow(window);
            SDL_SetWindowPosition(window, place.x, place.y);
        }
        return window;
    }

    private void KeepPlace()
    {
        if (_settings == null) return;
        bool full = Is(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN), maximised = Is(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED);
        _settings.Set(FullScreenKey, full ? 1 : 0);
        if (!full) _settings.Set(MaximisedKey, maximised ? 1 : 0);
        int left, top, width, height;
        // What it was before it filled the screen is known from then.
        if (!full && !maximised && !Is(SDL_WindowFlags.SDL_WINDOW_MINIMIZED) && SDL_GetWindowSize(_window, &width, &height)
            && SDL_GetWindowPosition(_window, &left, &top))
        {
            _settings.Set(WidthKey, width);
            _settings.Set(HeightKey, height);
            _settings.Set(LeftKey, left);
            _settings.Set(TopKey, top);
        }
        _settings.Flush();
    }
}
