/*
 * Measures the canvas directly, with no nodes or widgets between. Open makes all textures, places
 * and texts beforehand and registers Draw with the stage; Frame counts on and has the window draw,
 * which calls Draw. Draw puts down the pictures first, then the clipped panels, each through
 * Framed with its text on top. The frame counter decides which time a changing label shows.
 */
using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench;

/// <summary>
/// The drawing thread's part of a full screen, without filling pixels: 3000 pictures from two pages, 200 texts on framed
/// panels of which 50 change, in 20 nested clips. No frame may allocate beyond the changed texts themselves.
/// </summary>
[MemoryDiagnoser]
public class DrawingBench
{
    private const int Labels = 200, Changing = 50, Clips = 20;

    private GameWindow _window = null!;
    private Stage _stage = null!;
    private Texture[] _pages = [];
    private Rect[] _places = [];
    private TextLayout[] _texts = [];
    private string[] _times = [];
    private readonly TextStyle _style = new() { Size = 18, Effect = TextEffect.Outline, EffectDistance = new(1.5f, 1) };
    private int _frame;

    [GlobalSetup]
    public void Open()
    {
        _window = GameWindow.Hidden(1280, 720);
        _stage = new Stage(_window.Canvas);
        var random = new Random(1);
        var pixels = new byte[512 * 512 * 4];
        random.NextBytes(pixels);
        _pages = [_window.Canvas.CreateTexture(512, 512, pixels), _window.Canvas.CreateTexture(512, 512, pixels)];
        _places = [.. Enumerable.Range(0, 3000).Select(_ => new Rect(random.Next(1850), random.Next(1000), 72 + random.Next(120), 72 + random.Next(120)))];
        _texts = [.. Enumerable.Range(0, Labels).Select(i =>
        {
            var text = new TextLayout(_stage.Text.Fonts);
            text.Set($"[ffcc33]Castle {i}[-] 12:30", _style);
            return text;
        })];
        _times = [.. Enumerable.Range(0, 1000).Select(i => $"[ffcc33]March[-] 01:{i / 60:00}:{i % 60:00}")];
        _stage.AddDrawing(0, Draw);
        // Each changing label goes through all 1000 times once, so that no text is laid out for
        // the first time while measuring. Pixels are still filled here and are turned off only
        // afterwards.
        for (int i = 0; i < 1000; i++) Frame();
        _window.Canvas.FillsPixels = false;
    }

    [GlobalCleanup]
    public void Close() => _window.Dispose();

    [Benchmark]
    public void Frame()
    {
        _frame++;
        _window.Draw(_stage);
    }

    private void Draw(Canvas c)
    {
        // The page changes after every 150 pictures, so the 3000 make 20 runs of one texture each.
        for (int i = 0; i < _places.Length; i++) c.Quad(_pages[i / 150 % 2], new Rect(i % 8 * 64, 0, 64, 64), _places[i], Tint.Plain);
        for (int k = 0; k < Clips; k++)
        {
            // Clips stand five in a row: k = 7 starts at 760, 260 and holds labels 70 to 79. The
            // first and last rows reach beyond the inner clip and are cut. Both pushes need their
            // pops.
            c.PushClip(new(k % 5 * 380, k / 5 * 260, 370, 250));
            c.PushClip(new(k % 5 * 380 + 10, k / 5 * 260 + 10, 350, 220));
            for (int i = k * Labels / Clips; i < (k + 1) * Labels / Clips; i++)
            {
                var place = new Rect(k % 5 * 380 + 12, k / 5 * 260 + i % 10 * 25 - 4, 300, 30);
                Framed(c, place);
                if (i % (Labels / Changing) == 0) _texts[i].Set(_times[(_frame + i) % _times.Length], _style);
                _stage.Text.Draw(_texts[i], new Vector2(place.X + 20, place.Y + 4));
            }
            c.PopClip();
            c.PopClip();
        }
    }

    private void Framed(Canvas c, in Rect r)
    {
        // Nine pieces keep the corners at 10 by 10 while the rest stretches: a panel of 300 by 30
        // gets a middle of 280 by 10.
        ReadOnlySpan<float> s = [0, 10, 54, 64], x = [r.X, r.X + 10, r.Right - 10, r.Right], y = [r.Y, r.Y + 10, r.Top - 10, r.Top];
        for (int j = 0; j < 3; j++)
            for (int i = 0; i < 3; i++)
                c.Quad(_pages[0], new Rect(s[i], s[j], s[i + 1] - s[i], s[j + 1] - s[j]), new(x[i], y[j], x[i + 1] - x[i], y[j + 1] - y[j]), Tint.Plain);
    }
}
