/*
 * Checks the markup in texts from three sides: which brackets count as tags, how closing works,
 * and how Escape keeps a player's brackets visible. Most checks read the Letters of a TextLayout,
 * since each letter carries the colour and strike that were open when it was read.
 */
namespace Tests;

public class TagsTests
{
    [Theory]
    [InlineData("[ff0000]red[-] plain", "red plain")]
    [InlineData("[ff000080]half[-]", "half")]
    [InlineData("9[sup]2[-] [s]old[-]", "92 old")]
    [InlineData("[TAG] Name (1/5)", "[TAG] Name (1/5)")]
    [InlineData("[abc] [12345] [gg0000] []", "[abc] [12345] [gg0000] []")]
    [InlineData("[-][-]stray[ff0000]", "stray")]
    [InlineData("cut [ff00", "cut [ff00")]
    public void Only_known_tags_are_taken_out(string text, string shown)
    {
        // Strip and the layout must agree on what a tag is, so both are held against the same
        // text. A stray [-] disappears even with nothing open.
        Assert.Equal(shown, Tags.Strip(text));
        var layout = new TextLayout(new Fonts());
        layout.Set(text, new TextStyle());
        Assert.Equal(shown, string.Concat(layout.Letters.ToArray().Select(l => char.ConvertFromUtf32(l.Rune))));
    }

    [Fact]
    public void Closing_ends_the_tag_opened_last()
    {
        var layout = new TextLayout(new Fonts());
        layout.Set("[ff0000]a[s]b[-]c[-]d", new TextStyle());
        var l = layout.Letters;
        // Tags close like a stack: the first [-] ends only the strike, so c is still red, and the
        // second ends the colour before d.
        Assert.Equal((Colour.Parse("ff0000"), false), (l[0].Colour, l[0].Strike));
        Assert.Equal((Colour.Parse("ff0000"), true), (l[1].Colour, l[1].Strike));
        Assert.Equal((Colour.Parse("ff0000"), false), (l[2].Colour, l[2].Strike));
        Assert.Null(l[3].Colour);
    }

    [Fact]
    public void What_players_write_shows_as_written()
    {
        var layout = new TextLayout(new Fonts());
        layout.Set("[ffcc33]" + Tags.Escape("[sup][-]x") + "[-]y", new TextStyle());
        Assert.Equal("[sup][-]xy", string.Concat(layout.Letters.ToArray().Select(l => (char)l.Rune)));
        // The x keeps its colour, so the escaped [-] did not close the tag around it; the real one
        // after it did.
        Assert.NotNull(layout.Letters[^2].Colour);
        Assert.Null(layout.Letters[^1].Colour);
    }
}
