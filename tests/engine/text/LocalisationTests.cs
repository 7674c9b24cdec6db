using Engine;

namespace Tests;

public class LocalisationTests
{
    [Fact]
    public void Texts_merge_and_fall_back()
    {
        var l = new Localisation();
        l.Merge("KEY,ko,en\n942,확인,OK\nNOTICE,,\"Hello, \"\"you\"\"\"\n");
        l.Merge("key,en,de\r\n942,Okay,Gut\r\n5,\"two\nlines\",\r\n");
        Assert.Equal(["Okay", "Hello, \"you\"", "two\nlines", "6", ""], new[] { "942", "NOTICE", "5", "6", "" }.Select(l.Get));
        l.Language = "ko";
        Assert.Equal(["확인", "Hello, \"you\""], new[] { "942", "NOTICE" }.Select(l.Get));
        l.Language = "xx";
        Assert.Equal("en", l.Language);
    }

    [Theory]
    [InlineData("{0} of {1}", "a of b")]
    [InlineData("from {1}", "from b")]
    [InlineData("{3} {x} {0", "{3} {x} {0")]
    [InlineData("none", "none")]
    public void Formats_never_fail(string format, string expected) => Assert.Equal(expected, Localisation.Fill(format, "a", "b"));
}
