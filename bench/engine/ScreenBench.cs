/*
 * Measures the load of the bare canvas benchmark built from nodes, sprites and widgets. Open
 * places the sprites, then has AddList build each list from two nested Clip panels and ten rows,
 * collecting every fourth label in _changing. Frame gives those labels their next time and draws
 * the window without stepping the stage.
 */
using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench;

/// <summary>
/// The same load as <see cref="DrawingBench"/> as a game has it: 3000 sprites of the world and 200 labels, 50 of them
/// changing, on framed panels in 20 nested clips. At most 2.5 ms a frame, nothing allocated by drawing.
/// </summary>
[MemoryDiagnoser]
public class ScreenBench
{
    private GameWindow _window = null!;
    private Stage _stage = null!;
    private readonly List<UILabel> _changing = [];
    private string[] _times = [];
    private int _frame;

    [GlobalSetup]
    public void Open()
    {
        _window = GameWindow.Hidden(1280, 720);
        _stage = new Stage(_window.Canvas);
        var pages = new[] { _window.Canvas.CreateTexture(512, 512, new byte[512 * 512 * 4]), _window.Canvas.CreateTexture(512, 512, new byte[512 * 512 * 4]) };
        Picture Cut(int i, Border border = default) =>
            new() { Name = $"{i}", Texture = pages[i % 2], Source = new(i % 8 * 64, 0, 64, 64), Size = new(64, 64), Origin = new(32, 32), Border = border };

        var random = new Random(1);
        _stage.NewNode("Camera").Add<Camera>().Node.LocalPosition = new(0, 0, -20);
        var world = _stage.NewNode("world");
        for (int i = 0; i < 3000; i++)
        {
            var n = world.AddChild("sprite");
            n.LocalPosition = new(random.NextSingle() * 18 - 9, random.NextSingle() * 10 - 5, i / 150 * 0.01f);
            n.LocalScale = new(1.1f + random.NextSingle() * 2);
            // Keeps each run of 150 on one page, with four pictures in turn: i = 151 gives 8 + 1 +
            // 6 = 15, which is page 1 and the piece at 448.
            n.Add<WorldSprite>().Picture = Cut(i / 150 * 8 + i / 150 % 2 + i % 4 * 2);
        }

        var root = UIRoot.Create(_stage).Node;
        for (int k = 0; k < 20; k++) AddList(root, k, Cut(0, new(10, 10, 10, 10)));
        _times = [.. Enumerable.Range(0, 1000).Select(i => $"[ffcc33]March[-] 01:{i / 60:00}:{i % 60:00}")];
        // More than the 1000 times, so each changing label has shown every one of them before
        // pixels are turned off and timing starts.
        for (int i = 0; i < 1100; i++) Frame();
        _window.Canvas.FillsPixels = false;
    }

    private void AddList(Node root, int k, Picture frame)
    {
        var outer = Clip(root, 370, 250);
        // Lists stand five in a row from the top down: k = 7 is at -10, 140.
        outer.LocalPosition = new(k % 5 * 380 - 770, 400 - k / 5 * 260, 0);
        var inner = Clip(outer, 350, 220);
        for (int i = 0; i < 10; i++)
        {
            var row = inner.AddChild("row");
            // Rows run from 112 down to -113, slightly more than the inner clip's 220.
            row.LocalPosition = new(0, 112 - i * 25, 0);
            var back = row.Add<UITexture>();
            back.SetSize(300, 30);
            back.MainTexture = frame;
            var label = row.AddChild("label").Add<UILabel>();
            (label.FontSize, label.Effect, label.Depth, label.Overflow) = (18, TextEffect.Outline, 1, UIOverflow.ResizeFreely);
            label.Text = $"[ffcc33]Castle {i}[-] 12:30";
            // Counts rows across all lists: even lists give rows 0, 4 and 8, odd ones 2 and 6,
            // which makes 50 of 200.
            if ((k * 10 + i) % 4 == 0) _changing.Add(label);
        }
    }

    private static Node Clip(Node parent, int width, int height)
    {
        var n = parent.AddChild("clip");
        var panel = n.Add<UIPanel>();
        (panel.Clips, panel.ClipSize) = (true, new(width, height));
        return n;
    }

    [GlobalCleanup]
    public void Close() => _window.Dispose();

    [Benchmark]
    public void Frame()
    {
        _frame++;
        for (int i = 0; i < _changing.Count; i++) _changing[i].Text = _times[(_frame + i * 4) % _times.Length];
        _window.Draw(_stage);
    }
}
