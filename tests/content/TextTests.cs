using System.Text.RegularExpressions;
using Bake;
using Engine;

namespace Tests.Content;

public partial class TextTests
{
    private static readonly string Folder = Path.Combine(new Repository().Root, "content/text");
    private static readonly Dictionary<string, string> English =
        Directory.GetFiles(Folder, "*.en.tsv").SelectMany(Texts.Read).ToDictionary(t => t.Key, t => t.Text);

    public static TheoryData<string> Translations => [.. Directory.GetFiles(Folder, "*.tsv").Select(f => Path.GetFileName(f)).Where(f => !f.EndsWith(".en.tsv"))];

    /// <summary>A language has every text once, and each fills in the same values as the English one.</summary>
    [Theory]
    [MemberData(nameof(Translations))]
    public void A_translation_is_whole(string file)
    {
        Assert.Contains(Path.GetFileNameWithoutExtension(file), Localisation.Languages);
        var texts = Texts.Read(Path.Combine(Folder, file)).ToArray();
        var keys = texts.Select(t => t.Key).ToArray();
        List<string> errors =
        [
            .. English.Keys.Except(keys).Select(k => $"{k} is missing"),
            .. keys.Except(English.Keys).Select(k => $"{k} is no key of the game"),
            .. keys.GroupBy(k => k).Where(g => g.Count() > 1).Select(g => $"{g.Key} is there twice"),
            .. texts.Where(t => string.IsNullOrWhiteSpace(t.Text)).Select(t => $"{t.Key} is empty"),
            .. texts.Where(t => English.TryGetValue(t.Key, out string? e) && !Places(e).SetEquals(Places(t.Text))).Select(t => $"{t.Key} has other places for values: {t.Text}"),
            .. texts.Where(t => Forms().Matches(t.Text).Any(m => m.Value.Count(c => c == '|') != (file == "ru.tsv" ? 3 : 2))).Select(t => $"{t.Key} lacks a form for a number: {t.Text}"),
        ];
        Assert.True(errors.Count == 0, $"{file}:\n{string.Join('\n', errors)}");
    }

    private static HashSet<string> Places(string text) => [.. Place().Matches(text).Select(m => m.Value)];

    [GeneratedRegex(@"\{\d+(?=\})")]
    private static partial Regex Place();

    [GeneratedRegex(@"\{\d+\|[^}]*")]
    private static partial Regex Forms();
}
