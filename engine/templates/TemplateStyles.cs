namespace Engine;

/// <summary>Named looks and colours. A style called like a type applies to every object of that type.</summary>
internal sealed class TemplateStyles(TemplateStyles? around = null)
{
    private readonly Dictionary<string, TemplateLine> _styles = [];
    private readonly Dictionary<string, string> _colours = [];

    /// <summary>Takes a line "style NAME key=value…" or "colours name=rrggbb…"; false when it is something else.</summary>
    public bool Take(TemplateLine line, List<TemplateError> errors)
    {
        if (line.Type == "style")
        {
            if (line.Name == null) errors.Add(line.Error("a style needs a name"));
            else _styles[line.Name] = line;
            return true;
        }
        if (line.Type != "colours") return false;
        foreach (var (name, value) in line.Attributes)
        {
            if (!Colour.TryParse(value, out _)) errors.Add(line.Error($"{value} is no colour"));
            _colours[name] = value;
        }
        return true;
    }

    public string? FindColour(string name) => _colours.GetValueOrDefault(name) ?? around?.FindColour(name);

    private TemplateLine? Find(string name) => _styles.GetValueOrDefault(name) ?? around?.Find(name);

    /// <summary>Puts the attributes of the type's and the chosen styles before the line's own.</summary>
    public void Apply(TemplateLine line, List<TemplateError> errors)
    {
        var all = new List<(string, string)>();
        if (Find(line.Type) is { } common) Add(common, all, errors, 0);
        AddNamed(line, line.Take("style"), all, errors, 0);
        line.Attributes.InsertRange(0, all);
    }

    private void Add(TemplateLine style, List<(string, string)> all, List<TemplateError> errors, int depth)
    {
        AddNamed(style, style.Find("style"), all, errors, depth + 1);
        foreach (var a in style.Attributes) if (a.Key != "style") all.Add(a);
    }

    private void AddNamed(TemplateLine user, string? names, List<(string, string)> all, List<TemplateError> errors, int depth)
    {
        if (names == null) return;
        foreach (string name in names.Split(','))
        {
            if (depth > 8) errors.Add(user.Error($"the style {name} uses itself"));
            else if (Find(name) is { } style) Add(style, all, errors, depth);
            else errors.Add(user.Error($"there is no style {name}"));
        }
    }
}
