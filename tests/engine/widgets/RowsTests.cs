/*
 * Checks a table that makes nodes for just the rows near the view and fills them from a list of
 * strings. The constructor writes two templates to a temporary folder and builds a scroll view
 * with a table from them. Each test edits _lines and calls Show, which hands the list to the table
 * and steps the stage; nothing reaches the rows until then. Text and Seen turn the result into row
 * texts with their distances from the view's top.
 */
namespace Tests.Widgets;

/// <summary>Lists whose rows come from data.</summary>
[Collection(Garbage.Quiet)]
public sealed class RowsTests : WidgetTest, IDisposable
{
    /// <summary>
    /// Four rows fill the view exactly, 4 * 50 = 200, so a fifth shows only when the scroll offset
    /// is no multiple of 50.
    /// </summary>
    private const int RowHeight = 50, Clip = 200;

    private sealed class ChatLine : Component
    {
        public string Text = "";
    }

    private readonly string _folder = Directory.CreateTempSubdirectory("rows").FullName;
    private readonly UIScrollView _view;
    private readonly UITable _table;
    private readonly List<string> _lines = [];
    /// <summary>
    /// Counts calls of the fill callback, so a test can tell a row that was kept from one that was
    /// filled again.
    /// </summary>
    private int _filled;

    public RowsTests()
    {
        // The templates name ChatLine, a type of this assembly, so the assembly is made known
        // before they are read.
        TemplateStore.Know(typeof(RowsTests).Assembly);
        File.WriteAllText(Path.Combine(_folder, "Chat.ui"), $"object\n  ScrollView view width=400 height={Clip}\n    Table table");
        File.WriteAllText(Path.Combine(_folder, "ChatLine.ui"), $"box ChatLine width=300 height={RowHeight}\n  + ChatLine");
        T.Stage.Templates.ReadFrom(_folder);
        var chat = T.Stage.Templates.Create("Chat", Root)!;
        (_view, _table) = (chat.GetInChildren<UIScrollView>()!, chat.GetInChildren<UITable>()!);
    }

    public void Dispose() => Directory.Delete(_folder, true);

    private void Show()
    {
        // The line itself serves as the item's key, so two equal strings give two items with the
        // same key.
        _table.Show("ChatLine", _lines, static line => line, (ChatLine row, string line) =>
        {
            _filled++;
            row.Text = line;
            // A text with "long" in it makes a row of 150 instead of 50, so a row's height is
            // known only once it is filled.
            row.Node.Get<UIWidget>()!.Height = line.Contains("long", StringComparison.Ordinal) ? 3 * RowHeight : RowHeight;
        });
        T.Step();
    }

    /// <summary>The rows in sight, each with the distance of its top from the view's.</summary>
    private Dictionary<string, float> Seen() => _table.Rows.Select(row =>
    {
        // Y grows upwards, so the row's top is taken from the view's top below to get a distance
        // that grows downwards.
        float top = _view.Node.ToLocal(row.ToWorld(new(0, row.Get<UIWidget>()!.LocalRect.Top, 0))).Y;
        return (row.Get<ChatLine>()!.Text, From: _view.Panel.LocalRect.Top - top, row.Get<UIWidget>()!.Height);
    }).Where(static r => r.From < Clip && r.From + r.Height > 0).ToDictionary(static r => r.Text, static r => r.From);

    private string Text() => string.Join(' ', Seen().Select(static r => $"{r.Key}:{r.Value:0}"));

    [Fact]
    public void A_long_list_makes_the_rows_in_sight_and_uses_them_again()
    {
        _lines.AddRange(Enumerable.Range(0, 5000).Select(static i => $"{i}"));
        Show();
        Assert.Equal("0:0 1:50 2:100 3:150", Text());
        Assert.Equal(5000 * RowHeight, _view.ContentBounds.Height);
        var made = _table.Node.Children.ToHashSet();
        _view.MoveRelative(new(0, 2020, 0));
        T.Step();
        // 2020 / 50 = 40.4, so row 40 begins 20 above the view and row 44 at 2200 - 2020 = 180.
        Assert.Equal("40:-20 41:30 42:80 43:130 44:180", Text());
        _view.SetDragAmount(0, 1);
        T.Step();
        Assert.Equal("4996:0 4997:50 4998:100 4999:150", Text());
        Assert.InRange(_table.Node.Children.Count, made.Count, made.Count + 4);
        // The first nodes must all still be there after both jumps, which shows they were used
        // again and not replaced.
        Assert.True(made.IsSubsetOf(_table.Node.Children));

        _lines.RemoveRange(2, 4998);
        Show();
        Assert.Equal("0:0 1:50", Text());
        Assert.Equal(2, _table.Node.Children.Count);
        _lines.Clear();
        Show();
        Assert.Empty(_table.Node.Children);
    }

    [Fact]
    public void What_the_player_reads_stays_where_it_is()
    {
        _lines.AddRange(Enumerable.Range(0, 100).Select(static i => i % 7 == 0 ? $"{i}long" : $"{i}"));
        Show();
        _view.MoveRelative(new(0, 1500, 0));
        T.Step();
        string seen = Text();
        var row = _table.Rows.First(r => r.Get<ChatLine>()!.Text == Seen().Keys.First());
        _lines.InsertRange(0, ["new", "new long"]);
        // After the insertion index 5 holds "3", so the rows above the view change in number and
        // in height while the text in sight must not move.
        _lines.RemoveAt(5);
        _lines.Add("old");
        Show();
        Assert.Equal(seen, Text());
        Assert.Equal(Seen().Keys.First(), row.Get<ChatLine>()!.Text);

        // Rows above that were never seen may be higher than thought.
        for (int i = 0; i < 30; i++)
        {
            var before = Seen();
            _view.MoveRelative(new(0, -30, 0));
            T.Step();
            // Rows seen before and after a move must shift by just 30, even when a row above turns
            // out to be 150 high.
            Assert.All(Seen().Where(r => before.ContainsKey(r.Key)), r => Assert.Equal(before[r.Key] + 30, r.Value, 0.01f));
        }

        // At the beginning the newest comes into sight.
        _view.ResetPosition();
        _lines.Insert(0, "newest");
        Show();
        Assert.Equal(0, Seen()["newest"], 0.01f);
    }

    [Fact]
    public void Rows_follow_their_items_to_other_places()
    {
        _lines.AddRange(["a", "b", "c"]);
        Show();
        var rows = _table.Rows.ToDictionary(static r => r.Get<ChatLine>()!.Text);
        _lines.Reverse();
        _lines.Add("b");
        Show();
        Assert.Equal(["c", "b", "a", "b"], _table.Rows.Select(static r => r.Get<ChatLine>()!.Text));
        // With "b" in the list twice, the first of them keeps the old row and the fourth place
        // gets another.
        Assert.Equal([rows["c"], rows["b"], rows["a"]], _table.Rows.Take(3));
    }

    [Fact]
    public void A_list_at_rest_fills_nothing_and_leaves_no_garbage()
    {
        _lines.AddRange(Enumerable.Range(0, 5000).Select(static i => $"{i}"));
        Show();
        T.Step(5);
        int filled = _filled;
        Assert.Equal(0, Garbage.Of(() => T.Stage.Step(TestStage.Tick)));
        // An unchanged filled count shows that the quiet step did not run the callback.
        Assert.Equal(filled, _filled);
    }
}
