namespace Engine;

/// <summary>
/// Marks inside a text: [rrggbb] and [rrggbbaa] colour, [s] strikes through, [sup] raises; [-] closes the one opened last.
/// Every other bracket is plain text.
/// </summary>
public sealed class Tags
{
    /// <summary>Invisible; after a bracket it keeps the bracket from being read as a tag.</summary>
    private const char Guard = '\u2060';

    public readonly record struct State(Colour? Colour, bool Strike, bool Raised, float? Scale);

    private readonly Stack<State> _open = new();

    public State Now { get; private set; }

    public void Reset()
    {
        _open.Clear();
        Now = default;
    }

    /// <summary>Length of the tag that begins at a place, 0 when there is none; its effect is then in <see cref="Now"/>.</summary>
    public int Read(ReadOnlySpan<char> text)
    {
        int length = Length(text);
        if (length == 0) return 0;
        var tag = text[1..(length - 1)];
        if (tag is "-")
        {
            Now = _open.TryPop(out var before) ? before : default;
            return length;
        }
        _open.Push(Now);
        if (tag is "s") Now = Now with { Strike = true };
        else if (tag is "sup") Now = Now with { Raised = true };
        else Now = Now with { Colour = Colour.Parse(tag) };
        return length;
    }

    /// <summary>The same for texts in the world: &lt;#rrggbb&gt;…&lt;/color&gt; and &lt;size=90%&gt;…&lt;/size&gt;.</summary>
    public int ReadAngle(ReadOnlySpan<char> text)
    {
        int end = text.IndexOf('>');
        if (end < 2) return 0;
        var tag = text[1..end];
        if (tag is "/color" or "/size") Now = _open.TryPop(out var before) ? before : default;
        else if (tag[0] == '#' && Colour.TryParse(tag, out var colour))
        {
            _open.Push(Now);
            Now = Now with { Colour = colour };
        }
        else if (tag.StartsWith("size=") && tag[^1] == '%' && int.TryParse(tag[5..^1], out int percent) && percent is > 0 and <= 1000)
        {
            _open.Push(Now);
            Now = Now with { Scale = percent / 100f };
        }
        else return 0;
        return end + 1;
    }

    private static int Length(ReadOnlySpan<char> text)
    {
        if (text.Length < 3 || text[0] != '[') return 0;
        if (text[2] == ']' && (text[1] is '-' or 's')) return 3;
        if (text.StartsWith("[sup]")) return 5;
        foreach (int digits in (ReadOnlySpan<int>)[6, 8])
            if (text.Length > digits + 1 && text[digits + 1] == ']' && text[1..(digits + 1)].IndexOfAnyExcept(s_hex) < 0) return digits + 2;
        return 0;
    }

    private static readonly System.Buffers.SearchValues<char> s_hex = System.Buffers.SearchValues.Create("0123456789abcdefABCDEF");

    /// <summary>Switches off all tags in a text, so that what players wrote shows as they wrote it.</summary>
    public static string Escape(string? text) =>
        text == null ? "" : text.Contains('[') ? text.Replace("[", "[" + Guard) : text;

    /// <summary>The same for texts in the world.</summary>
    public static string EscapeAngles(string? text) =>
        text == null ? "" : text.Contains('<') ? text.Replace("<", "<" + Guard) : text;

    /// <summary>The text without its tags.</summary>
    public static string Strip(string text)
    {
        if (!text.Contains('[')) return text;
        var plain = new System.Text.StringBuilder(text.Length);
        for (int i = 0; i < text.Length;)
        {
            int tag = Length(text.AsSpan(i));
            if (tag == 0) plain.Append(text[i++]);
            i += tag;
        }
        return plain.ToString();
    }
}
