using System.Text;
using Engine;

namespace Bake;

/// <summary>
/// The game's texts in all languages, as one table. Each line of content/text/TOPIC.tsv is a text, each column a language;
/// a cell left empty stays English until somebody translates it.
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
        var texts = new SortedDictionary<string, string[]>(StringComparer.Ordinal);
        string[]? languages = null;
        foreach (string file in Directory.GetFiles(Path.Combine(root, "content/text"), "*.tsv").Order(StringComparer.Ordinal))
        {
            var lines = Read(file);
            languages ??= lines[0][1..];
            if (!lines[0].AsSpan(1).SequenceEqual(languages))
                throw new InvalidDataException($"{Path.GetFileName(file)}: the first line must be, with tabs: key {string.Join(' ', languages)}");
            foreach (string[] cells in lines.Skip(1))
                if (cells.Length > languages.Length + 1)
                    throw new InvalidDataException($"{Path.GetFileName(file)}: {cells[0]} has more texts than there are languages");
                else if (!texts.TryAdd(cells[0], cells)) throw new InvalidDataException($"{Path.GetFileName(file)}: the key {cells[0]} is taken");
        }
        var csv = new StringBuilder("key," + string.Join(',', languages!) + "\n");
        foreach (var (key, cells) in texts)
        {
            csv.Append(Cell(key));
            for (int i = 1; i <= languages!.Length; i++) csv.Append(',').Append(Cell(i < cells.Length && cells[i].Length > 0 ? cells[i] : cells[1]));
            csv.Append('\n');
        }
        return Encoding.UTF8.GetBytes(csv.ToString());
    }

    /// <summary>The cells of each line, the key first; "\n" in a text is a line break.</summary>
    public static List<string[]> Read(string file) =>
        [.. File.ReadLines(file).Where(static l => l.Length > 0).Select(static l => l.Replace("\\n", "\n").Split('\t'))];

    private static string Cell(string text) => '"' + text.Replace("\"", "\"\"") + '"';
}
