using System.Globalization;

namespace Engine;

public sealed partial class Stage
{
    public Localisation Localisation { get; } = new();
}

/// <summary>Texts by key in the chosen language.</summary>
public sealed class Localisation
{
    /// <summary>Codes of all interface languages, in the order of the tables' columns.</summary>
    public static readonly string[] Languages = ["en", "ko", "ja", "fr", "de", "ru", "es", "sc", "tc"];

    private readonly Dictionary<string, string[]> _texts = new(StringComparer.Ordinal);
    private string _language = "en";
    private int _column;

    /// <summary>Running labels do not follow; the game builds its screens again. An unknown code is taken as English.</summary>
    public string Language
    {
        get => _language;
        set
        {
            _column = Math.Max(0, Array.IndexOf(Languages, value));
            _language = Languages[_column];
        }
    }

    public bool Has(string key) => _texts.ContainsKey(key);

    /// <summary>A missing key shows itself and is logged once; an empty text falls back to English.</summary>
    public string Get(string? key)
    {
        if (string.IsNullOrEmpty(key)) return "";
        if (!_texts.TryGetValue(key, out var row))
        {
            Log.Once($"there is no text {key}");
            return key;
        }
        string? text = _column < row.Length ? row[_column] : null;
        return string.IsNullOrEmpty(text) && row.Length > 0 ? row[0] : text ?? "";
    }

    public string Format(string key, params ReadOnlySpan<object?> values) => Fill(Get(key), values);

    /// <summary>
    /// Puts values in place of {0}, {1} and so on, and a word that fits the number in place of {0|day|days}.
    /// Values may be too many; places without a value stay as they are.
    /// </summary>
    public static string Fill(string format, params ReadOnlySpan<object?> values)
    {
        if (!format.Contains('{')) return format;
        var b = new System.Text.StringBuilder(format.Length + 16);
        for (int i = 0; i < format.Length; i++)
        {
            int end = format[i] == '{' ? format.IndexOf('}', i) : -1;
            string[] place = end > 0 ? format[(i + 1)..end].Split('|') : [""];
            if (int.TryParse(place[0], NumberStyles.None, null, out int n) && n < values.Length)
            {
                b.Append(place.Length == 1 ? values[n] : Form(place.AsSpan(1), values[n]));
                i = end;
            }
            else b.Append(format[i]);
        }
        return b.ToString();
    }

    /// <summary>Two forms are for one and for more; three also tell 2 to 4 from 5 and on, as Russian does.</summary>
    private static string Form(ReadOnlySpan<string> forms, object? value)
    {
        if (!long.TryParse(value?.ToString(), NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out long n)) return forms[^1];
        if (forms.Length < 3) return forms[n == 1 ? 0 : forms.Length - 1];
        return forms[n % 100 is > 10 and < 20 ? 2 : n % 10 == 1 ? 0 : n % 10 is > 1 and < 5 ? 1 : 2];
    }

    /// <summary>Adds a table: a first line "key,en,ko,…" names the columns; rows replace the ones of the same key.</summary>
    public void Merge(string csv)
    {
        string[]? columns = null;
        foreach (var line in Csv.Read(csv))
        {
            if (columns == null)
            {
                columns = line;
                continue;
            }
            if (line.Length == 0 || line[0].Length == 0) continue;
            var row = _texts.TryGetValue(line[0], out var old) ? old : new string[Languages.Length];
            for (int i = 1; i < line.Length && i < columns.Length; i++)
            {
                int at = Array.IndexOf(Languages, columns[i].Trim().ToLowerInvariant());
                if (at >= 0 && line[i].Length > 0) row[at] = line[i].Replace("\\n", "\n");
            }
            _texts[line[0]] = row;
        }
    }
}
