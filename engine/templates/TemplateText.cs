/*
 * Reads template text into a tree of lines and holds the types for such a line and for an error.
 * Read splits the text, measures each indent and hangs the line below the nearest open one with a
 * smaller indent; ReadLine cuts one line into type, name and attributes, with ReadValue for what
 * follows "=" or stands in quotation marks. A damaged line is reported and dropped, and reading
 * goes on with the next.
 */
namespace Engine;

/// <summary>Something wrong in a template, and where.</summary>
public readonly record struct TemplateError(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): {Message}";
}

/// <summary>One line of a template with the deeper lines below it.</summary>
internal sealed class TemplateLine(string file, int number, string type)
{
    public string File => file;
    public int Number => number;
    public string Type { get; set; } = type;
    public string? Name { get; set; }
    /// <summary>In order; of equal keys the last one counts.</summary>
    public List<(string Key, string Value)> Attributes { get; init; } = [];
    public List<TemplateLine> Children { get; init; } = [];

    /// <summary>
    /// The error carries the line's own file and number, so a mistake in an included template
    /// points there and not at the including one.
    /// </summary>
    public TemplateError Error(string message) => new(file, number, message);

    public string? Find(string key)
    {
        // Searching from the end makes the last of equal keys count: with size=20 from a style
        // placed before the line's own size=24, the result is 24.
        for (int i = Attributes.Count - 1; i >= 0; i--) if (Attributes[i].Key == key) return Attributes[i].Value;
        return null;
    }

    public bool Has(string key) => Find(key) != null;

    /// <summary>The value of a key, which is then gone.</summary>
    public string? Take(string key)
    {
        string? value = Find(key);
        // All entries of the key must go, or an earlier one, such as a style's, would show up at
        // the next Find.
        if (value != null) Attributes.RemoveAll(a => a.Key == key);
        return value;
    }
}

/// <summary>
/// Reads the lines: a type, a name, then key=value pairs and single words that mean true. Deeper lines belong to the one above.
/// </summary>
internal static class TemplateText
{
    /// <summary>Words that are never the name of an object.</summary>
    private static readonly HashSet<string> s_flags = ["inactive", "fill", "touch", "panel", "slot", "tiled", "flip"];

    public static List<TemplateLine> Read(string file, string text, List<TemplateError> errors)
    {
        var top = new List<TemplateLine>();
        // Lines that can still get children, with indents growing towards the top. For indents 0,
        // 2, 4, 2 the last line removes the entries of 4 and 2 and becomes a second child of the
        // first.
        var open = new Stack<(int Indent, TemplateLine Line)>();
        int number = 0;
        foreach (var raw in text.AsSpan().TrimStart('\uFEFF').EnumerateLines())
        {
            // Blank lines and comments are counted too, so numbers in errors match the file.
            number++;
            var content = raw.TrimStart(' ');
            if (content.IsEmpty || content[0] == '#') continue;
            if (content[0] == '\t') errors.Add(new(file, number, "lines are indented with blanks, not tabs"));
            int indent = raw.Length - content.Length;
            // A line that failed is not pushed, so deeper lines after it join the nearest open
            // line above.
            if (ReadLine(file, number, content.ToString(), errors) is not { } line) continue;
            while (open.Count > 0 && open.Peek().Indent >= indent) open.Pop();
            (open.Count > 0 ? open.Peek().Line.Children : top).Add(line);
            open.Push((indent, line));
        }
        return top;
    }

    private static TemplateLine? ReadLine(string file, int number, string text, List<TemplateError> errors)
    {
        TemplateLine? line = null;
        for (int i = 0; i < text.Length;)
        {
            if (text[i] is ' ' or '\t') { i++; continue; }
            int start = i;
            while (i < text.Length && text[i] is not (' ' or '=' or '"')) i++;
            string word = text[start..i];
            // Only a "#" that is a whole word starts a comment here; "#1" is an ordinary word.
            if (word == "#") break;
            if (i < text.Length && text[i] == '=' && word.Length > 0)
            {
                i++;
                // ReadValue moves i past the value; it gives null only for an open quotation mark,
                // while "key=" at the end yields an empty value.
                if (ReadValue(text, ref i) is not { } value) return Fail("a quotation mark is not closed");
                if (line == null) return Fail("a line begins with the type of its object");
                line.Attributes.Add((word, value));
                continue;
            }
            // An empty word means that the scan stopped at once, on a quotation mark or a stray
            // "=". The condition below reads the quoted text into word and fails for the other.
            bool quoted = word.Length == 0;
            if (quoted && (text[i] != '"' || ReadValue(text, ref i) is not { } name || (word = name) == null)) return Fail($"unexpected {text[i..]}");
            // The first word is the type and the second the name, unless attributes came before or
            // it is a flag: "Sprite fill" sets fill=true, while a quoted "fill" is a name. In
            // "include Card title" the third word becomes name=title.
            if (line == null) line = new(file, number, word);
            else if (line.Name == null && line.Attributes.Count == 0 && (quoted || line.Type == "style" || !s_flags.Contains(word))) line.Name = word;
            else if (line.Type == "include" && !line.Has("name") && !s_flags.Contains(word)) line.Attributes.Add(("name", word));
            else line.Attributes.Add((word, "true"));
        }
        return line;

        TemplateLine? Fail(string message)
        {
            errors.Add(new(file, number, message));
            return null;
        }
    }

    /// <summary>A word, or anything between quotation marks, with \n and \" inside.</summary>
    private static string? ReadValue(string text, ref int i)
    {
        if (i >= text.Length || text[i] != '"')
        {
            // An unquoted value ends only at a blank, so in text=a=b the value is "a=b".
            int start = i;
            while (i < text.Length && text[i] != ' ') i++;
            return text[start..i];
        }
        var b = new System.Text.StringBuilder();
        for (i++; i < text.Length; i++)
        {
            if (text[i] == '"')
            {
                // Steps over the closing mark, so that the caller goes on behind it.
                i++;
                return b.ToString();
            }
            // A backslash before "n" gives a line break; before any other character it gives that
            // character, so two backslashes give one.
            if (text[i] == '\\' && i + 1 < text.Length) b.Append(text[++i] == 'n' ? '\n' : text[i]);
            else b.Append(text[i]);
        }
        return null;
    }
}
