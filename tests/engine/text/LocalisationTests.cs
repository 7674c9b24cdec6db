/*
 * Checks how Localisation merges CSV tables and picks a text, and how Fill puts values into a
 * format. Get depends on the merged tables and on Language, while Fill is static and needs
 * neither.
 */
namespace Tests;

public class LocalisationTests
{
    [Fact]
    public void Texts_merge_and_fall_back()
    {
        var l = new Localisation();
        l.Merge("KEY,ko,en\n942,확인,OK\nNOTICE,,\"Hello, \"\"you\"\"\"\n");
        // The second table replaces only what it names: "OK" becomes "Okay", while the Korean text
        // stays. NOTICE has no Korean text and falls back to English, and the unknown key 6 comes
        // back as itself.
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
    [InlineData("{5|x|y} {1|x|y}", "{5|x|y} y")]
    public void Formats_never_fail(string format, string expected) => Assert.Equal(expected, Localisation.Fill(format, "a", "b"));

    /// <summary>
    /// The number of forms selects the rule: 21 takes the plural of two forms but the first of
    /// three. Numbers written with a thousands comma count too.
    /// </summary>
    [Theory]
    [InlineData("{0|day|days}", "day", 1)]
    [InlineData("{0|day|days}", "days", 0, 2, 21, "1,000")]
    [InlineData("{0|день|дня|дней}", "день", 1, 21, "1,001")]
    [InlineData("{0|день|дня|дней}", "дня", 2, 4, 33)]
    [InlineData("{0|день|дня|дней}", "дней", 0, 5, 11, 12, 112, "1,000")]
    public void A_word_fits_its_number(string format, string expected, params object[] numbers) =>
        Assert.All(numbers, number => Assert.Equal(expected, Localisation.Fill(format, number)));
}
