/*
 * Draws into hidden windows and compares single pixels, or feeds system events through a window
 * into a stage. The canvas is laid out for 1920 by 1080, so in a window 540 high one pixel covers
 * two units and the tests halve their coordinates. Colours are compared as alpha, red, green and
 * blue, with alpha in the highest byte.
 */
using SDL;
using SkiaSharp;

namespace Tests;

/// <summary>Real drawing, into memory. One window at a time: the system's drawing knows one main thread.</summary>
[Collection("Window")]
public class WindowTests
{
    /// <summary>
    /// Puts one drawing on a new stage, draws it once and copies the picture out. The caller owns
    /// the bitmap and must dispose it.
    /// </summary>
    private static SKBitmap Draw(GameWindow window, Action<Canvas> draw)
    {
        var stage = new Stage(window.Canvas);
        stage.AddDrawing(0, draw);
        window.Draw(stage);
        return window.Canvas.Capture();
    }

    private static readonly Rect s_all = new(0, 0, 1, 1);

    [Fact]
    public void Colours_clips_and_turned_pictures_land_where_they_should()
    {
        using var window = GameWindow.Hidden(960, 540);
        using var p = Draw(window, c =>
        {
            c.PushClip(new(100, 100, 400, 400));
            c.PushClip(new(0, 0, 300, 2000));
            // Both clips hold together, leaving x from 100 to 300 and y from 100 to 500. So 150 is
            // red, while 50 and 350 stay black.
            c.Quad(c.White, s_all, new(0, 0, 1920, 1080), new Tint(Colour.Parse("ff0000")));
            c.PopClip();
            // With the inner clip gone, the outer one again reaches to 500: the slanted quad shows
            // at 480 and is cut at 520.
            c.Quad(c.White, new(450, 50, 0, 0), new(450, 550, 0, 1), new(550, 50, 1, 0), new(560, 550, 1, 1), new Tint(Colour.Parse("00ff00")));
            c.PopClip();
            c.Quad(c.White, s_all, new(1000, 0, 100, 100), new Tint(Colour.Parse("0000ff80")));
            // The second argument of the tint takes the colour out: red becomes a grey with 0x4D
            // in all three channels.
            c.Quad(c.White, s_all, new(1200, 0, 100, 100), new Tint(Colour.Parse("ff0000"), 1));
        });
        foreach (var (x, y, colour) in ((int, int, uint)[])
            [(150, 150, 0xFFFF0000), (50, 150, 0xFF000000), (350, 150, 0xFF000000), (480, 300, 0xFF00FF00), (520, 300, 0xFF000000),
                (1050, 50, 0xFF000080), (1250, 50, 0xFF4D4D4D)])
            Assert.Equal(colour, (uint)p.GetPixel(x / 2, y / 2));
    }

    /// <summary>Quads of one texture share a draw call, but none slips below another one that it covered.</summary>
    [Theory]
    [InlineData(300, 2, 0xFFFF0000)]
    [InlineData(50, 3, 0xFF0000FF)]
    public void Quads_are_drawn_together_where_nobody_sees_it(float left, int calls, uint seen)
    {
        using var window = GameWindow.Hidden(960, 540);
        using var other = window.Canvas.CreateTexture(1, 1, [255, 255, 255, 255]);
        using var p = Draw(window, c =>
        {
            c.Quad(c.White, s_all, new(0, 0, 100, 100), new Tint(Colour.Parse("00ff00")));
            c.Quad(other, s_all, new(0, 0, 200, 100), new Tint(Colour.Parse("ff0000")));
            // At 300 the last quad touches nothing of the red one, so it can join the first quad's
            // call, which makes 2. At 50 it covers part of the red one and must come after it,
            // which makes 3.
            c.Quad(c.White, s_all, new(left, 0, 100, 100), new Tint(Colour.Parse("0000ff")));
        });
        Assert.Equal(calls, window.Canvas.DrawCalls);
        Assert.Equal(seen, (uint)p.GetPixel(40, 20));
        Assert.Equal(0xFF0000FF, (uint)p.GetPixel((int)left / 2 + 20, 20));
    }

    [Fact]
    public void A_wide_window_shows_the_world_beside_the_screen_and_backdrops_go_on_there()
    {
        // The screen takes 960 of the 1280 pixels, leaving 160 on each side, or 320 units. Unit
        // -300 is thus pixel 10.
        using var window = GameWindow.Hidden(1280, 540);
        using var p = Draw(window, c =>
        {
            // A quad over the full width is carried on into both sides. The blue one, which merely
            // crosses the edge, is cut at 0 until Beyond is set; the green one then shows from
            // -200 on.
            c.Quad(c.White, s_all, new(0, 0, 1920, 540), new Tint(Colour.Parse("ff0000")));
            c.Quad(c.White, s_all, new(-200, 600, 300, 100), new Tint(Colour.Parse("0000ff")));
            c.Beyond = true;
            c.Quad(c.White, s_all, new(-200, 800, 300, 100), new Tint(Colour.Parse("00ff00")));
        });
        Assert.Equal((1280, 540), (p.Width, p.Height));
        foreach (var (x, y, colour) in ((int, int, uint)[])[(-300, 100, 0xFFFF0000), (2200, 500, 0xFFFF0000), (-100, 650, 0xFF000000), (50, 650, 0xFF0000FF),
            (-100, 850, 0xFF00FF00), (-250, 850, 0xFF000000)])
            Assert.Equal(colour, (uint)p.GetPixel(160 + x / 2, y / 2));
    }

    [Fact]
    public unsafe void Only_the_left_mouse_button_clicks()
    {
        using var window = GameWindow.Hidden(960, 540);
        var stage = new Stage(window.Canvas);
        int presses = 0;
        stage.Input += () => presses += stage.Pointer.Touches.Count;
        // Left comes last because no button is released: its touch would still be in the list in
        // later frames and be counted again.
        foreach (var button in (SDLButton[])[SDLButton.SDL_BUTTON_RIGHT, SDLButton.SDL_BUTTON_MIDDLE, SDLButton.SDL_BUTTON_LEFT])
        {
            SDL_Event e = default;
            (e.button.type, e.button.button) = (SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, (byte)button);
            SDL3.SDL_PushEvent(&e);
            window.Frame(stage, 1 / 60f);
        }
        Assert.Equal(1, presses);
    }

    [Fact]
    public void Text_is_drawn_where_it_was_measured()
    {
        using var window = GameWindow.Hidden();
        var text = window.Canvas;
        var stage = new Stage(text);
        var layout = new TextLayout(stage.Text.Fonts);
        layout.Set("Heroes 城", new TextStyle { Size = 60 });
        stage.AddDrawing(0, _ => stage.Text.Draw(layout, new Vector2(300, 400)));
        window.Draw(stage);
        using var p = text.Capture();
        // The query runs anew for each Min and Max below, so the bitmap must live until the last
        // check.
        var lit = from y in Enumerable.Range(0, 1080) from x in Enumerable.Range(0, 1920) where p.GetPixel(x, y).Red > 128 select (x, y);
        Assert.NotEmpty(lit);
        // The lit pixels may keep a small margin inside the measured box, but none may lie outside
        // it.
        Assert.InRange(lit.Min(q => q.x), 300, 312);
        Assert.InRange(lit.Max(q => q.x), 300 + (int)layout.Width - 12, 300 + (int)layout.Width);
        Assert.InRange(lit.Min(q => q.y), 400, 400 + 30);
        Assert.InRange(lit.Max(q => q.y), 400 + 50, 400 + (int)layout.Height);
    }
}
