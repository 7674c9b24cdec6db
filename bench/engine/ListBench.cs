/*
 * Measures a table that shows a long list through a scroll view. Fill writes a row template to a
 * temporary folder, reads it and builds the view, then hears and scrolls three times before timing
 * begins. Hear and Scroll both end with a step of the stage, so its work is part of their cost.
 */
using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench;

/// <summary>A chat of 5,000 lines, of which only those in sight are there.</summary>
[MemoryDiagnoser, ShortRunJob]
public class ListBench
{
    private readonly Stage _stage = new();
    private readonly List<string> _lines = [.. Enumerable.Range(0, 5000).Select(static i => $"line {i}")];
    private UIScrollView _view = null!;
    private UITable _table = null!;
    private int _frames;

    [GlobalSetup]
    public void Fill()
    {
        string folder = Directory.CreateTempSubdirectory("bench").FullName;
        File.WriteAllText(Path.Combine(folder, "Line.ui"), "row width=600 height=60 padding=10\n  Label text size=24 grow=1 align=left");
        _stage.Templates.ReadFrom(folder);
        _view = UIRoot.Create(_stage).Node.AddChild("view").Add<UIScrollView>();
        _view.Panel.ClipSize = new(640, 500);
        var table = _view.Node.AddChild("table");
        table.Add<UIWidget>();
        _table = table.Add<UITable>();
        for (int i = 0; i < 3; i++)
        {
            Hear();
            Scroll();
        }
        Directory.Delete(folder, true);
    }

    [Benchmark]
    public void Rest() => _stage.Step(0.016f);

    [Benchmark]
    public void Scroll()
    {
        // Turns round every 10,000 calls. The farthest point is 9,999 * 20 = 199,980, well within
        // 5000 rows of 60.
        _view.MoveRelative(new(0, ++_frames / 10_000 % 2 == 0 ? 20 : -20, 0));
        _stage.Step(0.016f);
    }

    [Benchmark(Description = "a new line at the top, and the oldest goes")]
    public void Hear()
    {
        string line = _lines[^1];
        // Taking the oldest out first keeps the count at 5000, so the list need not grow, and no
        // new string is made.
        _lines.RemoveAt(_lines.Count - 1);
        _lines.Insert(0, line);
        _table.Show("Line", _lines, static line => line, static (UIWidget row, string line) => row.Node.GetInChildren<UILabel>()!.Text = line);
        _stage.Step(0.016f);
    }
}
