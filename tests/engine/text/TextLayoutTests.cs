/*
 * Checks how TextLayout breaks, shrinks and cuts text, when it skips work, and how points map to
 * gaps between letters. Lay builds a fresh layout and LinesOf turns its letters back into one
 * string per line. The boxes are measured from laid-out sample text rather than given as fixed
 * numbers, so most expectations hold whatever the widths of the font's letters are.
 */
namespace Tests;

/// <summary>
/// xUnit runs the classes of one collection one after another, so this class and ListTests, which
/// both measure allocations, never run at the same time.
/// </summary>
[Collection(Garbage.Quiet)]
public class TextLayoutTests
{
    private static readonly TextStyle s_style = new() { Size = 20 };

    private static TextLayout Lay(string text, TextBox box = default, TextStyle? style = null)
    {
        var layout = new TextLayout(new Fonts());
        layout.Set(text, style ?? s_style, box);
        return layout;
    }

    /// <summary>
    /// Blanks at a line's end are trimmed, and a line without letters forms no group, so empty
    /// lines don't show up here.
    /// </summary>
    private static string[] LinesOf(TextLayout l) =>
        [.. l.Letters.ToArray().GroupBy(x => x.Line).Select(g => string.Concat(g.Select(x => char.ConvertFromUtf32(x.Rune))).TrimEnd())];

    [Fact]
    public void Words_wrap_whole_and_blanks_hang_over()
    {
        float width = Lay("the castle").Width;
        var l = Lay("the castle grows\r\nfast", new TextBox(width));
        Assert.Equal(["the castle", "grows", "fast"], LinesOf(l));
        Assert.Equal(3, l.Lines);
        // A line at size 20 is 25 high. The width below equals that of "the castle" alone, so the
        // blank hanging over the edge is not counted.
        Assert.Equal(3 * 25, l.Height);
        Assert.Equal(width, l.Width, 0.01f);
    }

    [Fact]
    public void A_word_a_little_too_long_for_its_column_shrinks_instead_of_breaking()
    {
        float width = Lay("Heldenhalle").Width;
        Assert.Equal(["Die", "Heldenhalle"], LinesOf(Lay("Die Heldenhalle", new TextBox(width * 0.9f))));
        // At 0.4 of its width the word would have to shrink too far, so it keeps size 20 and
        // breaks; 1 / 0.4 = 2.5 gives three lines.
        var hopeless = Lay("Heldenhalle", new TextBox(width * 0.4f));
        Assert.Equal((20, 3), (hopeless.Size, hopeless.Lines));
    }

    [Fact]
    public void No_word_is_left_alone_on_the_last_line()
    {
        var box = new TextBox(Lay("This castle stays and waits for").Width + 1);
        string[] Lines(string text, TextAlign align) => LinesOf(Lay(text, box, s_style with { Align = align }));
        // The box would hold "for" on the first line too, but that leaves "you" alone, so "for"
        // moves down. Centred text evens out its lines further. "yours," may stand alone because
        // it ends at a written line break with more text after it.
        Assert.Equal(["This castle stays and waits", "for you"], Lines("This castle stays and waits for you", TextAlign.Left));
        Assert.Equal(["This castle stays", "and waits for you"], Lines("This castle stays and waits for you", TextAlign.Centre));
        Assert.Equal(["This castle stays and waits for", "you to come"], Lines("This castle stays and waits for you to come", TextAlign.Left));
        Assert.Equal(["Dear Aldric, this castle stays", "yours,", "Berta"], Lines("Dear Aldric, this castle stays yours,\nBerta", TextAlign.Left));
        Assert.Equal(["One line", "and one more"], Lines("One line\nand one more", TextAlign.Centre));
    }

    [Fact]
    public void Whatever_a_player_writes_is_laid_out()
    {
        var box = new TextBox(400);
        // There is nothing to assert: the 1700 layouts pass if none throws or hangs. The words
        // grow from 5 to 89 letters, next to digits, blanks and line breaks.
        foreach (string word in (string[])["m", "o", "한", "l"])
            for (int length = 5; length < 90; length++)
                foreach (string text in (string[])["I {0} i", "1 {0} 1", "I l{0} it", "\n{0}", "8 \n{0}"])
                    Lay(string.Format(text, new string(word[0], length)), box);
        // The 8 ends its line, so it must not be tied to the word behind the line break as if that
        // were its unit.
        Assert.Equal(["Meet at 8", "sharp"], LinesOf(Lay("Meet at 8 \nsharp", box)));
    }

    [Fact]
    public void Han_text_breaks_anywhere_but_not_before_a_full_stop()
    {
        float two = Lay("城城").Width;
        Assert.Equal(["城大", "きく"], LinesOf(Lay("城大きく", new TextBox(two + 1))));
        // Only 。 is too wide for the first line, but it may not begin a line, so it takes 大 down
        // with it.
        Assert.Equal(["城", "大。"], LinesOf(Lay("城大。", new TextBox(two + 1))));
    }

    [Fact]
    public void A_mark_set_off_by_a_blank_stays_with_its_word() =>
        Assert.Equal(["Quitter le", "jeu ?"], LinesOf(Lay("Quitter le jeu ?", new TextBox(Lay("Quitter le jeu").Width + 1))));

    /// <summary>
    /// The box just holds "Done in about 4". The number goes down only where its unit would be
    /// alone: "hours of work" has company, and "a" is no number.
    /// </summary>
    [Theory]
    [InlineData("Done in about 4 hours", "Done in about", "4 hours")]
    [InlineData("Done in about 4 hours of work", "Done in about 4", "hours of work")]
    [InlineData("Done in about a week", "Done in about a", "week")]
    public void A_unit_does_not_stand_alone_below_its_number(string text, string first, string second) =>
        Assert.Equal([first, second], LinesOf(Lay(text, new TextBox(Lay("Done in about 4").Width + 2))));

    [Fact]
    public void Too_long_a_text_shrinks_or_ends_in_dots()
    {
        float full = Lay("Hall of Heroes").Width;
        var small = Lay("Hall of Heroes", new TextBox(full * 0.7f, 0, TextFit.Shrink, 1));
        // The width must come close to the limit from below, so text that shrinks much more than
        // needed fails too.
        Assert.InRange(small.Width, full * 0.6f, full * 0.701f);
        Assert.False(small.CutOff);
        var cut = Lay("Hall of Heroes", new TextBox(full * 0.7f, 0, TextFit.Ellipsis, 1));
        Assert.InRange(cut.Width, 1, full * 0.7f);
        Assert.True(cut.CutOff);
        Assert.EndsWith("…", LinesOf(cut)[0]);
        Assert.StartsWith("Hall", LinesOf(cut)[0]);
        // A height of 50 holds two lines of 25, so here the height limits the lines and not a line
        // count.
        var lines = Lay("one two three four five six seven eight", new TextBox(full * 0.7f, 50, TextFit.Ellipsis));
        Assert.Equal(2, lines.Lines);
        Assert.True(lines.Height <= 50);
    }

    [Fact]
    public void Equal_text_costs_nothing()
    {
        var l = Lay("12:30:05");
        l.Set("12:30:05", s_style);
        Assert.Equal(0, Garbage.Of(() =>
        {
            // Set returns false when there is nothing to lay out again, which holds for a new
            // colour too, as it moves no letter.
            for (int i = 0; i < 100; i++) Assert.False(l.Set("12:30:05", s_style));
            Assert.False(l.Set("12:30:05", s_style with { Colour = Colour.Black }));
        }));
        Assert.True(l.Set("12:30:04", s_style));
    }

    [Fact]
    public void A_point_finds_its_gap_and_back()
    {
        var l = Lay("ab\ncd");
        // Five characters, the line break among them, have gaps 0 to 5. The offset moves the point
        // slightly right of the gap and down into its line.
        for (int i = 0; i <= 5; i++) Assert.Equal(i, l.IndexAt(l.GapAt(i) + new Vector2(0.1f, 5)));
        // A point far right of the first line gives the gap before the line break, not the one
        // after it.
        Assert.Equal(2, l.IndexAt(new(500, 3)));
    }
}
