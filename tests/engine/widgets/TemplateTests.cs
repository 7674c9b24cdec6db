/*
 * Checks templates from text file to living widgets: reading, linting, copying, binding to fields,
 * reloading and the layout of columns, rows and grids. Each test writes its .ui files to a
 * temporary folder of its own with Write, loads them with Read and makes copies under Root. Write
 * alone changes nothing on the stage, so Read or ReloadChanged has to follow. Layout results are
 * compared after a step, since texts and active states changed in code move their neighbours only
 * then.
 */
namespace Tests.Widgets;

public sealed class TemplateTests : WidgetTest, IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("templates").FullName;

    /// <summary>
    /// Runs once before the first test, so that templates can name SampleScreen as a type.
    /// </summary>
    static TemplateTests() => TemplateStore.Know(typeof(TemplateTests).Assembly);

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>
    /// Line endings are made the same, so a raw string gives the same file however the source was
    /// checked out.
    /// </summary>
    private void Write(string name, string text) => File.WriteAllText(Path.Combine(_folder, name + ".ui"), text.ReplaceLineEndings("\n"));
    private void Read() => T.Stage.Templates.ReadFrom(_folder);

    /// <summary>
    /// Its fields are filled from the template by name, and Seen records the order of wake, start
    /// and clicks.
    /// </summary>
    public sealed class SampleScreen : Component
    {
        [FromTemplate] internal UILabel _lblTitle = null!;
        /// <summary>
        /// Nullable, and left out of the template on purpose: the lint stays empty and the field
        /// null, whereas a missing _end is reported as a mistake.
        /// </summary>
        [FromTemplate] internal UIButton? _btnGone;
        /// <summary>
        /// The name is given here because one with a space cannot be a field's name.
        /// </summary>
        [FromTemplate("btn END")] internal Node _end = null!;
        /// <summary>
        /// Collects the sprites called _star0, _star1 and so on, wherever they stand below the
        /// screen.
        /// </summary>
        [FromTemplate] internal UISprite[] _star = null!;
        [FromTemplate] internal int _limit;
        public readonly List<string> Seen = [];
        public string? Message;

        /// <summary>
        /// Reads the label at once, so waking before the fields are bound would throw.
        /// </summary>
        protected override void OnWake() => Seen.Add("wake " + _lblTitle.Text);
        protected override void OnStart() => Seen.Add("start " + Message);
        internal void OnClickTab(int tab, Node clicked) => Seen.Add($"{clicked.Name} {tab}");
    }

    [Fact]
    public void Copies_are_bound_woken_configured_and_started()
    {
        T.Stage.Localisation.Merge("key,en,ko\n7,Bank,은행");
        Write("styles", "colours red=ff0000\nstyle red colour=red size=30\nstyle Label align=left");
        // The parameters have defaults that each include replaces, and what is written below an
        // include lands in the slot, here "inner".
        Write("Tab", "param name=tab number=0\nButton $name size=80x40 click=OnClickTab($number)\n  object inner slot");
        Write("Sample", """
            SampleScreen panel=3 size=400x300 _limit=5      # a screen
              Label _lblTitle style=red text=@7 anchor=top
              include Tab name=first number=1 at=-100,0
              include Tab name=second number=2 at=100,0
                Sprite _star0
              Sprite _star1 inactive
              object "btn END"
            """);
        Read();
        Assert.Empty(TemplateLint.Check(T.Stage.Templates));
        var one = T.Stage.Templates.Create<SampleScreen>("Sample", Root)!;
        var two = T.Stage.Templates.Create<SampleScreen>("Sample", Root)!;
        one.Message = "hello";
        // Only the wake has run when Create returns, so Message can still be set before the start
        // in the next step.
        Assert.Equal(["wake Bank"], one.Seen);
        T.Step();
        Assert.Equal(["wake Bank", "start hello"], one.Seen);
        Assert.Equal(("Sample(Clone)", 3, 5), (one.Node.Name, one.Node.Get<UIPanel>()!.Depth, one._limit));
        Assert.Equal((30, TextAlign.Left, Colour.Parse("ff0000")), (one._lblTitle.FontSize, one._lblTitle.Align, one._lblTitle.Colour));
        Assert.True(one._lblTitle.Node.IsBelow(one.Node) && two._lblTitle.Node.IsBelow(two.Node));
        // The screen is 300 high around its middle, so its top edge lies at 150.
        Assert.Equal(150, one._lblTitle.RectInParent.Top, 1f);
        // _star1 is inactive and is bound all the same.
        Assert.Equal(["_star0", "_star1"], one._star.Select(static s => s.Node.Name));
        Assert.Equal(("inner", "btn END"), (one._star[0].Node.Parent!.Name, one._end.Name));
        Assert.Null(one._btnGone);
        Tap(100, 0);
        // Both copies lie on top of each other, and the later one gets the touch. Its tab passes
        // on the 2 that the include put in place of $number.
        Assert.Equal("second 2", two.Seen[^1]);
        Assert.Equal(2, one.Seen.Count);
    }

    [Theory]
    [InlineData("SampleScreen\n  Label _lblTitle", "Bad.ui(1): SampleScreen needs a Node called btn END",
        "Bad.ui(1): SampleScreen needs UISprites called _star0 and so on")]
    [InlineData("box\n  Lable x", "Bad.ui(2): there is no type Lable")]
    [InlineData("box\n  Label x colr=ff0000", "Bad.ui(2): Label has no colr")]
    [InlineData("box\n  Label x colour=reddish", "Bad.ui(2): \"reddish\" does not suit Colour")]
    [InlineData("box\n\n  Button b click=OnClickNothing", "Bad.ui(3): no class around b has a method OnClickNothing")]
    [InlineData("box\n  include Missing", "Bad.ui(2): there is no template Missing")]
    [InlineData("box\n  include Bad", "Bad.ui(2): Bad includes itself")]
    [InlineData("box\n  Label text=\"open", "Bad.ui(2): a quotation mark is not closed")]
    [InlineData("box\n  Label x style=huge", "Bad.ui(2): there is no style huge")]
    [InlineData("box\n  Sprite sprite=nowhere\n  Label text=@12345", "Bad.ui(2): there is no image nowhere", "Bad.ui(3): there is no text 12345")]
    [InlineData("box\n  Slider s foreground=none", "Bad.ui(2): there is no UIWidget called none")]
    public void Mistakes_are_found_with_file_and_line(string text, params string[] errors)
    {
        Write("Bad", text);
        Read();
        // Messages must match in order and in full. Lines count from 1 and empty ones count too,
        // so the button after a blank line is reported at 3.
        Assert.Equal(errors, TemplateLint.Check(T.Stage.Templates, (_, _) => false).Select(static e => e.ToString()));
        // A template with mistakes must still be created and stepped without throwing, even the
        // one that includes itself.
        T.Stage.Templates.Create("Bad", Root);
        T.Step(2);
    }

    [Fact]
    public void Missing_templates_give_none_and_changed_ones_count()
    {
        Write("Row", "Label size=20 text=old");
        Read();
        Assert.Null(T.Stage.Templates.Create("Nothing", Root));
        // Makes a fresh copy at each call, so it shows the template as last loaded and not an
        // older copy.
        string Text() => T.Stage.Templates.Create("Row", Root)!.Get<UILabel>()!.Text;
        Assert.Equal("old", Text());
        Assert.False(T.Stage.Templates.ReloadChanged());
        Write("Row", "Label size=20 text=new");
        // Both versions have the same length and may be written within one tick of the file clock,
        // so the time is moved by hand to make the change visible.
        File.SetLastWriteTimeUtc(Path.Combine(_folder, "Row.ui"), new DateTime(2030, 1, 1));
        Assert.True(T.Stage.Templates.ReloadChanged());
        Assert.Equal("new", Text());
    }

    /// <summary>A card grows with its text, and what stands below moves down.</summary>
    [Fact]
    public void Flows_follow_their_texts()
    {
        Write("Card", """
            column width=300 gap=10 padding=20
              column card padding=5
                Label text size=20 text=short align=left
              row line gap=10
                box a size=40
                box b grow=1 height=30
                box c size=60x20
              box corner anchor=topright size=10 at=-5,-5
            """);
        Read();
        var card = T.Stage.Templates.Create("Card", Root)!;
        UIWidget Find(string name) => card.FindDeep(name)!.Get<UIWidget>()!;
        int before = card.Get<UIWidget>()!.Height;
        // 300 less a padding of 20 on both sides leaves 260. In the row, 260 - 40 - 60 and two
        // gaps of 10 leave 140 for b, which grows.
        Assert.Equal((260, 260, 140), (Find("card").Width, Find("line").Width, Find("b").Width));
        Assert.Equal(60, Find("c").RectInParent.Right - Find("c").RectInParent.X);
        // c ends where the padding begins, at 150 - 20 = 130.
        Assert.Equal(130, Find("c").RectInParent.Right);
        Find("text").As<UILabel>().Text = "a text that is much too long to stand in one line of this narrow card";
        T.Step();
        int lines = Find("text").As<UILabel>().LineCount;
        Assert.InRange(lines, 2, 5);
        var box = card.Get<UIWidget>()!;
        // A line of size 20 takes 25, so a text of three lines makes the card 50 higher.
        Assert.Equal(before + (lines - 1) * 25, box.Height);
        // The corner is anchored and takes no place in the flow: it sits 5 inside the right edge,
        // 150 - 5 = 145, and 5 below the top.
        Assert.Equal((145, box.LocalRect.Top - 5), (Find("corner").RectInParent.Right, Find("corner").RectInParent.Top));
        Assert.Equal(Find("card").RectInParent.Y - 10, Find("line").RectInParent.Top);
        Find("card").Node.Active = false;
        T.Step();
        // With the inner card inactive its gap goes too, leaving the row's 40 and twice the
        // padding of 20.
        Assert.Equal(80, box.Height);
    }

    [Fact]
    public void The_last_line_of_a_centred_grid_stands_in_its_middle()
    {
        Write("Gifts", "grid columns=4 gap=10 spread=centre" + string.Concat(Enumerable.Range(0, 7).Select(static i => $"\n  box gift{i} size=50")));
        Read();
        var gifts = T.Stage.Templates.Create("Gifts", Root)!;
        T.Step();
        // Boxes stand 50 + 10 = 60 apart. Four of them run from -90 to 90, and the three left over
        // from -60 to 60.
        Assert.Equal([-90, -30, 30, 90, -60, 0, 60], gifts.Children.Select(static n => (int)n.LocalPosition.X));
    }

    [Fact]
    public void Lists_make_room_for_rows_that_grow()
    {
        Write("Line", "column width=200\n  Label text size=20 text=short align=left");
        Read();
        var table = Root.AddChild("table").Add<UITable>();
        var (first, second) = (T.Stage.Templates.Create("Line", table.Node)!, T.Stage.Templates.Create("Line", table.Node)!);
        T.Step(2);
        float before = second.LocalPosition.Y;
        first.GetInChildren<UILabel>()!.Text = "one\ntwo\nthree";
        T.Step();
        // Two more lines of 25 push the second row down by 50.
        Assert.Equal(before - 50, second.LocalPosition.Y);
    }
}

internal static class WidgetCasts
{
    /// <summary>
    /// A widget of another type throws here, so a wrong name in a test fails at the cast and not
    /// later.
    /// </summary>
    public static T As<T>(this UIWidget w) where T : UIWidget => (T)w;
}
