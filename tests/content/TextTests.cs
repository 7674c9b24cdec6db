/*
 * Checks the tables in content/text, where the first row names the languages, the first column
 * holds the key and the second the English text. One test puts the coordinates 120:300 into the
 * neighbours' sentences and expects the chat to find a place in them. The other runs once per file
 * and compares each translation with the English text, using the two patterns at the end. It
 * gathers its errors, so one run shows all of a file's.
 */
using System.Text.RegularExpressions;
using Bake;

namespace Tests.Content;

public partial class TextTests
{
    public static TheoryData<string> Topics => [.. Directory.GetFiles(Path.Combine(new Repository().Root, "content/text")).Select(f => Path.GetFileName(f))];

    /// <summary>A place is a link only as a word of its own.</summary>
    [Fact]
    public void Every_place_that_a_neighbour_names_can_be_followed() => Assert.Empty(
        from cells in Texts.Read(Path.Combine(new Repository().Root, "content/text/neighbours.tsv"))
        where cells[0].Contains("_place_", StringComparison.Ordinal)
        let place = cells[0].StartsWith("say_", StringComparison.Ordinal) ? "{0}" : "{1}"
        where cells.Skip(1).Any(text => !Tavrin.Panel_ChattingPopup.Places(text.Replace(place, "120:300")).Any())
        select cells[0]);

    /// <summary>Every language fills in the same values as the English text, and has a form for each kind of number.</summary>
    [Theory]
    [MemberData(nameof(Topics))]
    public void Translations_say_the_same(string file)
    {
        var lines = Texts.Read(Path.Combine(new Repository().Root, "content/text", file));
        string[] languages = lines[0];
        // Both sides are sorted, so columns may stand in any order, but a missing, extra or
        // doubled language fails.
        Assert.Equal(Localisation.Languages.Order(), languages.Skip(1).Order());
        var errors = new List<string>();
        foreach (string[] cells in lines.Skip(1))
        {
            if (cells.Length < 2 || string.IsNullOrWhiteSpace(cells[1])) errors.Add($"{cells[0]} has no English text");
            for (int i = 2; i < cells.Length; i++)
            {
                // An empty cell is a text not yet translated and is no error.
                if (cells[i].Length == 0) continue;
                if (!Places(cells[1]).SetEquals(Places(cells[i]))) errors.Add($"{cells[0]}, {languages[i]}, has other places for values: {cells[i]}");
                // The bars are counted, not the forms: {0|day|days} has two, and Russian with its
                // three forms needs three.
                if (Forms().Matches(cells[i]).Any(m => m.Value.Count(c => c == '|') != (languages[i] == "ru" ? 3 : 2)))
                    errors.Add($"{cells[0]}, {languages[i]}, lacks a form for a number: {cells[i]}");
            }
        }
        Assert.True(errors.Count == 0, $"{file}:\n{string.Join('\n', errors)}");
    }

    /// <summary>
    /// A set, so a translation may change the order of the values or repeat one.
    /// </summary>
    private static HashSet<string> Places(string text) => [.. Place().Matches(text).Select(m => m.Value)];

    /// <summary>
    /// Matches "{0" only where the brace closes at once; a value with forms, such as {0|day|days},
    /// is left to Forms.
    /// </summary>
    [GeneratedRegex(@"\{\d+(?=\})")]
    private static partial Regex Place();

    [GeneratedRegex(@"\{\d+\|[^}]*")]
    private static partial Regex Forms();
}
