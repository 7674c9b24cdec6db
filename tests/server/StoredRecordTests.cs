/*
 * Guards what worlds keep on disk against changes in the code that reads it back. Both tests take
 * their list of types partly from the server's source text, by regular expression, so a newly read
 * record or scheduled type comes under guard by itself. Reflection then describes each type and
 * those nested in it, as a line with field order and array lengths for binary records, or as bare
 * names for JSON. The result is compared both ways with a text file in the repository, and a
 * difference in either direction fails.
 */
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using System.Text.RegularExpressions;
using Server;
using Tests.Wire;

namespace Tests.ServerSide;

/// <summary>
/// Map, marches, letters and guild gifts are stored as the bytes that travel, which don't say how they are laid out. A world must find
/// them as it left them.
/// </summary>
public partial class StoredRecordTests
{
    private const string Known = "tests/server/StoredRecords.txt", KnownNames = "tests/server/StoredNames.txt";
    /// <summary>
    /// GetTypeInfo takes its metadata from the resolver set here, and IncludeFields makes public
    /// fields count as parts beside properties.
    /// </summary>
    private static readonly JsonSerializerOptions s_json = new() { IncludeFields = true, TypeInfoResolver = new DefaultJsonTypeInfoResolver() };
    private static readonly string s_root = new Bake.Repository().Root;

    [Fact]
    public void Stored_records_keep_their_layout()
    {
        var layouts = new SortedSet<string>(StringComparer.Ordinal);
        // Single stops the test with an exception when a name that is read matches no wire record,
        // or more than one.
        foreach (string file in Directory.GetFiles(Path.Combine(s_root, "server"), "*.cs", SearchOption.AllDirectories))
            foreach (Match read in Read().Matches(File.ReadAllText(file)))
                Collect(WireClasses.Records.Single(record => record.Name == read.Groups[1].Value), layouts);
        string[] known = File.ReadAllLines(Path.Combine(s_root, Known));
        // A changed record appears in both texts, its old line in one and its new line in the
        // other. As the two differences share no line, they are equal only when neither has
        // anything to tell.
        string was = string.Join("\n", known.Except(layouts)), now = string.Join("\n", layouts.Except(known));
        Assert.True(was == now, $"""
            Existing worlds hold these records as bytes in the old layout. With the new one they lose their map, marches, letters or guild gifts.
            Old: {was}
            New: {now}
            Leave the record as it is, and put what is new into one of its own. Or rewrite what is stored before anything reads it, and only
            then enter the new layout in {Known}, as also that of a record that no world holds yet.
            """);
    }

    /// <summary>Castles, guilds and what is due later are stored as JSON, which finds everything by its name and passes over what it doesn't know.</summary>
    [Fact]
    public void Stored_documents_keep_their_names()
    {
        var names = new Dictionary<string, string[]>();
        foreach (var document in (Type[])[typeof(Castle), typeof(Guild), typeof(Rally), typeof(CHAT_INFO)]) Name(document, names);
        foreach (string file in Directory.GetFiles(Path.Combine(s_root, "server"), "*.cs", SearchOption.AllDirectories))
            foreach (Match due in Due().Matches(File.ReadAllText(file))) Name(typeof(Castle).Assembly.GetTypes().First(type => type.Name == due.Groups[1].Value), names);
        // Pairs the type's name with each entry, itself included: "A x y" gives "A A", "A A" being
        // what keeps a type without parts in the comparison, then "A x" and "A y". The same part
        // name in two types thus stays distinct.
        static IEnumerable<string> Whole(string[] type) => type.Select(name => $"{type[0]} {name}");
        var known = File.ReadLines(Path.Combine(s_root, KnownNames)).SelectMany(line => Whole(line.Split(' '))).ToList();
        var now = names.Values.SelectMany(Whole).ToList();
        string lost = string.Join(", ", known.Except(now)), added = string.Join(", ", now.Except(known));
        Assert.True(lost + added == "", $"""
            Existing worlds hold something under these names, which would be lost without a word: {lost}
            Leave them as they are, or rewrite what is stored before anything reads it, and only then strike them from {KnownNames}.
            These are new. Enter them there, so that they can't be lost later: {added}
            """);
    }

    /// <summary>A type's name, then those of its parts.</summary>
    private static void Name(Type kept, Dictionary<string, string[]> names)
    {
        // Enums and types of foreign assemblies end the descent, as does a type already entered,
        // without which types that refer to each other would recurse forever.
        if (kept.IsEnum || kept.Assembly != typeof(Castle).Assembly && kept.Assembly != typeof(CHAT_INFO).Assembly || names.ContainsKey(kept.Name)) return;
        // Only what JSON can set again on reading counts; a computed property without a setter has
        // nothing to lose.
        var parts = s_json.GetTypeInfo(kept).Properties.Where(part => part.Set != null).ToList();
        names[kept.Name] = [kept.Name, .. parts.Select(part => part.Name)];
        // An array leads to its element type. A List<X> leads to the list itself, which is passed
        // over as foreign, and to X.
        foreach (var type in parts.Select(part => part.PropertyType))
            foreach (var part in (Type[])[type.GetElementType() ?? type, .. type.GenericTypeArguments]) Name(part, names);
    }

    private static void Collect(Type record, SortedSet<string> layouts)
    {
        // A type doesn't tell how long its arrays are, so the lengths are taken from a new
        // instance.
        object blank = Activator.CreateInstance(record)!;
        var fields = WireClasses.Fields(record);
        var shown = fields.Select(field => $"{Show(field.FieldType, field.GetValue(blank))} {field.Name}");
        // A layout already in the set has had its nested records collected too, so the descent
        // ends here.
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

    /// <summary>
    /// The match can't cross a semicolon but may run over line breaks, so it finds the first type
    /// constructed within the same statement as the Schedule call.
    /// </summary>
    [GeneratedRegex(@"\bSchedule\([^;]*?new (\w+)\(")]
    private static partial Regex Due();
}
