/*
 * Probes the largest text and list a frame can carry, and how player text is shortened to fit.
 * Lengths travel as signed 16-bit numbers, so 32767 is the limit, counted in UTF-8 bytes for
 * texts.
 */
using System.Text;

namespace Tests.Wire;

public class LimitTests
{
    /// <summary>
    /// The third case has fewer letters but 10923 x 3 = 32769 bytes.
    /// </summary>
    [Theory]
    [InlineData(32767, "a", true)]
    [InlineData(32768, "a", false)]
    [InlineData(10923, "城", false)]
    public void TextsTooLongAreRefusedWhole(int times, string letter, bool travels)
    {
        var message = new CHANGE_PROFILE_MESSAGE_REQ { message = new StringBuilder().Insert(0, letter, times).ToString() };
        // The stream already holds one message, so that a refused one can be seen to add nothing
        // after it.
        var stream = new ByteStream();
        new GET_RESEARCH_REQ().Encode(stream);
        int before = stream.Length;
        Assert.Equal(travels, Frames.Write(message, stream));
        Assert.Equal(travels, Frames.Write(message) != null);
        Assert.Equal(travels, stream.Length > before);
        message.message = PlayerText.Cut(message.message);
        Assert.Equal(message.message, Frames.Write(message)!.Read<CHANGE_PROFILE_MESSAGE_REQ>().message);
    }

    [Fact]
    public void ListsTooLongAreRefusedWhole()
    {
        var items = Enumerable.Repeat(new ITEM_BRIEF_INFO(), 32768).ToList();
        Assert.Null(Frames.Write(new GAIN_ITEMS_NOTI { items = items }));
        items.RemoveAt(0);
        Assert.Equal(32767, Frames.Write(new GAIN_ITEMS_NOTI { items = items })!.Read<GAIN_ITEMS_NOTI>().items!.Count);
    }

    /// <summary>
    /// A cut never splits a visible character: the family emoji needs 18 bytes, so with a limit of
    /// 10 only "a" is left.
    /// </summary>
    [Theory]
    [InlineData("abc", 3, "abc")]
    [InlineData("abcd", 3, "abc")]
    [InlineData("城の町", 8, "城の")]
    [InlineData("a👨‍👩‍👧b", 10, "a")]
    [InlineData("e\u0301e\u0301", 5, "e\u0301")]
    [InlineData("abc", 0, "")]
    public void PlayerTextIsCutBetweenCharacters(string text, int bytes, string expected) =>
        Assert.Equal(expected, PlayerText.Cut(text, bytes));
}
