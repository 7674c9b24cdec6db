/*
 * Drives a TextEntry by typed text and editing keys, once through the stage's keyboard and
 * otherwise directly. Mark is the place of the cursor in Text, and the tests read both after a few
 * keys to see what a key counts as one step.
 */
namespace Tests;

public class TextEntryTests
{
    [Fact]
    public void Typing_marking_and_the_clipboard()
    {
        var stage = new Stage();
        var keys = stage.Keyboard;
        var e = keys.Entry = new TextEntry { Limit = 12 };
        int changes = 0;
        e.Changed += () => changes++;
        keys.Type("castle");
        keys.Press(EditKey.Home);
        // The true extends the marking over the small c, so the next typed letter replaces it.
        keys.Press(EditKey.Right, true);
        keys.Type("C");
        keys.Press(EditKey.SelectAll);
        keys.Press(EditKey.Copy);
        keys.Press(EditKey.End);
        keys.Type(" ");
        keys.Press(EditKey.Paste);
        Assert.Equal("Castle Castl", e.Text);
        // Castle and a space take 7 of the 12 places, so 5 pasted letters fit. Typing twice, the
        // space and the paste are the four changes; moving and copying count for nothing.
        Assert.Equal(4, changes);
    }

    [Fact]
    public void One_seen_letter_is_one_step()
    {
        var e = new TextEntry();
        // The family is several code points joined into one visible sign; Left, Delete and
        // Backspace must treat such a sign as a whole.
        e.Type("a👨‍👩‍👧é");
        e.Press(EditKey.Backspace);
        Assert.Equal("a👨‍👩‍👧", e.Text);
        e.Press(EditKey.Left);
        Assert.Equal(1, e.Mark);
        e.Press(EditKey.Delete);
        Assert.Equal("a", e.Text);
    }

    [Fact]
    public void Whole_words_are_taken_away()
    {
        var e = new TextEntry();
        e.Type("one two, three");
        e.Press(EditKey.WordBackspace);
        Assert.Equal("one two, ", e.Text);
        e.Press(EditKey.Home);
        e.Press(EditKey.WordDelete);
        Assert.Equal(" two, ", e.Text);
    }

    [Fact]
    public void Whole_words_are_passed_over()
    {
        var e = new TextEntry();
        e.Type("Berta, come soon");
        // Going left stops at the beginnings of words, 12, 7 and 0, and stays at 0; going right
        // stops at their ends, 5 and 11.
        int[] marks = [.. ((EditKey[])[EditKey.WordLeft, EditKey.WordLeft, EditKey.WordLeft, EditKey.WordLeft, EditKey.WordRight, EditKey.WordRight])
            .Select(key =>
        {
            e.Press(key);
            return e.Mark;
        })];
        Assert.Equal([12, 7, 0, 0, 5, 11], marks);
    }

    [Fact]
    public void A_composition_is_no_text_until_it_is_done()
    {
        var e = new TextEntry();
        e.Compose("하", 1);
        Assert.Equal(("", "하"), (e.Text, e.Composing));
        // Typing ends the composition and puts its own text in its place; the line break is
        // dropped.
        e.Type("한\n");
        Assert.Equal(("한", ""), (e.Text, e.Composing));
    }
}
