using System.Text.RegularExpressions;
using Tests.Wire;

namespace Tests.ServerSide;

/// <summary>
/// Map, marches, letters and guild gifts are stored as the bytes that travel, which don't say how they are laid out. A world must find
/// them as it left them.
/// </summary>
public partial class StoredRecordTests
{
    private const string Known = "tests/server/StoredRecords.txt";
    private static readonly string s_root = new Bake.Repository().Root;

    [Fact]
    public void Stored_records_keep_their_layout()
    {
        var layouts = new SortedSet<string>(StringComparer.Ordinal);
        foreach (string file in Directory.GetFiles(Path.Combine(s_root, "server"), "*.cs", SearchOption.AllDirectories))
            foreach (Match read in Read().Matches(File.ReadAllText(file)))
                Collect(WireClasses.Records.Single(record => record.Name == read.Groups[1].Value), layouts);
        string[] known = File.ReadAllLines(Path.Combine(s_root, Known));
        string was = string.Join("\n", known.Except(layouts)), now = string.Join("\n", layouts.Except(known));
        Assert.True(was == now, $"""
            Existing worlds hold these records as bytes in the old layout. With the new one they lose their map, marches, letters or guild gifts.
            Old: {was}
            New: {now}
            Leave the record as it is, and put what is new into one of its own. Or rewrite what is stored before anything reads it, and only
            then enter the new layout in {Known}, as also that of a record that no world holds yet.
            """);
    }

    private static void Collect(Type record, SortedSet<string> layouts)
    {
        object blank = Activator.CreateInstance(record)!;
        var fields = WireClasses.Fields(record);
        var shown = fields.Select(field => $"{Show(field.FieldType, field.GetValue(blank))} {field.Name}");
        if (!layouts.Add($"{record.Name}: {string.Join(", ", shown)}")) return;
        foreach (var field in fields)
        {
            var type = field.FieldType;
            var part = type.GetElementType() ?? type.GenericTypeArguments.FirstOrDefault() ?? type;
            if (WireClasses.Records.Contains(part)) Collect(part, layouts);
        }
    }

    private static string Show(Type type, object? blank) =>
        blank is Array array ? $"{type.GetElementType()!.Name}[{array.Length}]"
        : type.IsGenericType ? $"List<{type.GenericTypeArguments[0].Name}>"
        : type.Name;

    [GeneratedRegex(@"Records\.Read<(\w+)>")]
    private static partial Regex Read();
}
