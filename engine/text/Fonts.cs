using SkiaSharp;

namespace Engine;

/// <summary>A typeface of the machine, with the widths of its letters at size 1.</summary>
public sealed class FontFace(SKTypeface typeface, int id)
{
    private readonly Dictionary<int, float> _advances = [];
    private readonly SKFont _ruler = new(typeface, 100) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };

    public SKTypeface Typeface => typeface;
    public int Id => id;

    public bool Has(int rune) => _ruler.GetGlyph(rune) != 0;

    public float Advance(int rune)
    {
        if (_advances.TryGetValue(rune, out float a)) return a;
        return _advances[rune] = _ruler.MeasureText(char.ConvertFromUtf32(rune)) / 100;
    }
}

/// <summary>
/// The typefaces in use, found among those of the machine. A letter that the main face lacks comes from the one the
/// system names for the interface language, as Han letters differ by region.
/// </summary>
public sealed class Fonts
{
    private static readonly string[] s_titles =
        ["C059", "Century Schoolbook", "Libertinus Serif", "Linux Libertine O", "Palatino Linotype", "Palatino", "Georgia", "Noto Serif", "DejaVu Serif"];
    private static readonly string[] s_plain =
        ["Noto Sans", "Source Sans 3", "Segoe UI", "Open Sans", "Hiragino Sans", "Helvetica Neue", "DejaVu Sans", "Liberation Sans"];

    private static readonly List<SKTypeface> s_brought = [];

    private readonly List<FontFace> _faces = [];
    private readonly Dictionary<(Lettering, int Rune), FontFace> _byRune = [];
    private readonly FontFace?[] _main = new FontFace?[2];
    private string _language = "";

    public Fonts(string language = "en") => Language = language;

    /// <summary>Takes the typefaces that came with the game before those of the machine, so that texts fit as they were made to.</summary>
    public static void Bring(string folder)
    {
        if (!Directory.Exists(folder)) return;
        foreach (string file in Directory.GetFiles(folder))
            for (int i = 0; SKFontManager.Default.CreateTypeface(file, i) is { } face; i++) s_brought.Add(face);
    }

    /// <summary>False on a machine without any letters.</summary>
    public static bool CanWrite => new Fonts().For(Lettering.Plain, 'a').Has('a');

    /// <summary>Grows when texts must be laid out anew.</summary>
    public int Version { get; private set; }

    /// <summary>The interface language: en, ko, ja, fr, de, ru, es, sc or tc.</summary>
    public string Language
    {
        get => _language;
        set
        {
            if (_language == value) return;
            _language = value;
            _byRune.Clear();
            Array.Clear(_main);
            Version++;
        }
    }

    private FontFace Main(Lettering lettering) =>
        _main[(int)lettering] ??= Find(lettering == Lettering.Title ? s_titles : ["Noto Sans CJK " + Region, .. s_plain]) ?? Any();

    private string Region => _language switch { "ja" => "JP", "sc" => "SC", "tc" => "TC", _ => "KR" };

    private string Tag => _language switch { "sc" => "zh-Hans", "tc" => "zh-Hant", _ => _language };

    /// <summary>The face that draws a letter.</summary>
    public FontFace For(Lettering lettering, int rune)
    {
        if (_byRune.TryGetValue((lettering, rune), out var face)) return face;
        face = Main(lettering);
        if (!face.Has(rune)) face = Other(lettering, rune) ?? face;
        // The main face hangs its dots at half height, which only Han and kana texts want.
        else if (rune == '…' && lettering == Lettering.Plain && Region == "KR") face = Find(s_plain) ?? face;
        return _byRune[(lettering, rune)] = face;
    }

    private FontFace? Other(Lettering lettering, int rune)
    {
        if (lettering == Lettering.Title && Find(["Noto Serif CJK " + Region]) is { } serif && serif.Has(rune)) return serif;
        if (s_brought.Find(t => Keep(t).Has(rune)) is { } brought) return Keep(brought);
        return SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [Tag], rune) is { } found ? Keep(found) : null;
    }

    private FontFace? Find(string[] families)
    {
        foreach (string family in families)
        {
            if (s_brought.Find(t => t.FamilyName == family) is { } brought) return Keep(brought);
            if (SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold) is { } t && t.FamilyName == family) return Keep(t);
        }
        return null;
    }

    private FontFace Any()
    {
        Log.Once("none of the preferred fonts is installed");
        return Keep(SKTypeface.FromFamilyName(null, SKFontStyle.Bold) ?? SKTypeface.Default);
    }

    /// <summary>The system may hand out the same face as a new object each time.</summary>
    private FontFace Keep(SKTypeface t)
    {
        foreach (var f in _faces)
            if (f.Typeface.FamilyName == t.FamilyName && f.Typeface.FontStyle.Weight == t.FontStyle.Weight) return f;
        var face = new FontFace(t, _faces.Count);
        _faces.Add(face);
        return face;
    }
}
