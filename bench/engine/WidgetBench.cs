/*
 * Measures making objects from templates and scrolling a table whose thousand rows all exist. Fill
 * writes the templates to a temporary folder, reads them, builds the table and runs some of the
 * work once before timing. Create makes 811 objects under a group of their own and destroys them
 * at once, so they are never stepped or drawn.
 */
using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench;

/// <summary>Objects from templates, and a long list being scrolled; without the card's own work.</summary>
[MemoryDiagnoser, ShortRunJob]
public class WidgetBench
{
    /// <summary>
    /// Its button names the style that Fill writes to styles.ui. Templates are asked for by file
    /// name, here Row.
    /// </summary>
    private const string Row = """
        row width=600 height=60 padding=10 gap=8
          Sprite icon sprite=none size=40
          Label text size=24 text=Archers grow=1 align=left
          Button get size=120x44 text=Get textStyle=plain
        """;

    /// <summary>
    /// The scale of 0.01 brings the label's size of 20 down to 0.2 units of the world.
    /// </summary>
    private const string Thing = """
        object
          WorldSprite body
          WorldSprite shadow at=0,-0.1
          object info at=0,0.4 scale=0.01
            Label name size=20 text=12
        """;

    private readonly Stage _stage = new();
    private Node _root = null!;
    private UIScrollView _view = null!;
    private float _way = 20;

    [GlobalSetup]
    public void Fill()
    {
        string folder = Directory.CreateTempSubdirectory("bench").FullName;
        File.WriteAllText(Path.Combine(folder, "styles.ui"), "style plain size=20");
        File.WriteAllText(Path.Combine(folder, "Row.ui"), Row);
        File.WriteAllText(Path.Combine(folder, "Thing.ui"), Thing);
        _stage.Templates.ReadFrom(folder);
        _root = UIRoot.Create(_stage).Node;
        _view = _root.AddChild("view").Add<UIScrollView>();
        _view.Panel.ClipSize = new(640, 500);
        var table = _view.Node.AddChild("table").Add<UITable>();
        for (int i = 0; i < 1000; i++) _stage.Templates.Create("Row", table.Node);
        for (int i = 0; i < 3; i++) ScrollThousandRows();
        Create811MapObjects();
        Directory.Delete(folder, true);
    }

    [Benchmark]
    public void ScrollThousandRows()
    {
        // The range is the height of 1000 rows of 60. Steps of 20 come back to exactly -60,000 or
        // 0, which counts as inside, so the way is not turned again at once.
        if (_view.Panel.ClipOffset.Y is < -60_000 or > 0) _way = -_way;
        _view.MoveRelative(new Vector3(0, _way, 0));
        _stage.Step(0.016f);
        _stage.Draw();
    }

    [Benchmark]
    public void Create811MapObjects() => Create("Thing");

    [Benchmark]
    public void Create811Rows() => Create("Row");

    private void Create(string template)
    {
        var group = _stage.NewNode("group");
        for (int i = 0; i < 811; i++) _stage.Templates.Create(template, group);
        group.DestroyNow();
    }
}
