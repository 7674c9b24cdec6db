using System.Text;
using Engine;

namespace Bake;

/// <summary>
/// The game's texts in all languages, as one table. English stands in content/text/TOPIC.en.tsv, every other language in
/// content/text/LANGUAGE.tsv; what is not translated yet stays English.
/// </summary>
public sealed class Texts : IContent
{
    private const string Name = "gamelocalization";

    public IEnumerable<string> Sources => ["content/text", "tools/bake/text"];

    // It comes with the program for the title screen, and once more with the downloads, which may be newer.
    public IEnumerable<Asset> Assets(string root) =>
        [new(Repository.BuiltIn, AssetKind.Text, Name, () => Table(root)), new("textdata.bndl", AssetKind.Text, Name, () => Table(root))];

    public static byte[] Table(string root)
    {
        string folder = Path.Combine(root, "content/text");
        var english = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (string file in Directory.GetFiles(folder, "*.en.tsv").Order(StringComparer.Ordinal))
            foreach (var (key, text) in Read(file))
                if (!english.TryAdd(key, text)) throw new InvalidDataException($"{Path.GetFileName(file)}: the key {key} is taken");
        var others = Localisation.Languages.Where(l => l != "en").ToArray();
        var translated = others.Select(l => Path.Combine(folder, l + ".tsv")).Select(f => File.Exists(f) ? Read(f).ToDictionary() : []).ToArray();

        var csv = new StringBuilder("key,en," + string.Join(',', others) + "\n");
        foreach (var (key, text) in english)
            csv.Append(Cell(key)).Append(',').Append(Cell(text)).Append(string.Concat(translated.Select(t => "," + Cell(t.GetValueOrDefault(key, text))))).Append('\n');
        return Encoding.UTF8.GetBytes(csv.ToString());
    }

    /// <summary>Key and text of each line after the first; "\n" in a text is a line break.</summary>
    public static IEnumerable<(string Key, string Text)> Read(string file) =>
        File.ReadLines(file).Skip(1).Where(l => l.Length > 0).Select(l => l.Split('\t')).Select(c => (c[0], c[1].Replace("\\n", "\n")));

    private static string Cell(string text) => '"' + text.Replace("\"", "\"\"") + '"';
}
