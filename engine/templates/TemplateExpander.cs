namespace Engine;

/// <summary>Turns what a template's author wrote into single objects: puts included templates in, applies styles, adds parts.</summary>
internal sealed class TemplateExpander(Func<string, (string File, string Text)?> find, TemplateStyles styles, List<TemplateError> errors)
{
    private const int Deepest = 12;

    /// <summary>The template's root object; none when there is no such template or nothing in it.</summary>
    public TemplateLine? Load(string name)
    {
        if (Read(name, null) is not var (root, own)) return null;
        root.Name ??= name;
        return Expand(root, own, 0);
    }

    /// <summary>The first object of a file with its parameters filled in, and the styles that hold in it.</summary>
    /// <param name="user">The line that includes it; the keys it gives to parameters are taken off.</param>
    private (TemplateLine Root, TemplateStyles Own)? Read(string name, TemplateLine? user)
    {
        if (find(name) is not var (file, text)) return null;
        var own = new TemplateStyles(styles);
        var values = new Dictionary<string, string>();
        TemplateLine? root = null;
        foreach (var line in TemplateText.Read(file, text, errors))
        {
            if (line.Type == "param")
            {
                foreach (var (key, standard) in line.Attributes) values[key] = user?.Take(key) ?? standard;
            }
            else if (own.Take(line, errors)) continue;
            else if (root != null) errors.Add(line.Error("a template has one object at its top"));
            else root = line;
        }
        if (root == null) return null;
        Fill(root, values);
        return (root, own);
    }

    private TemplateLine? Expand(TemplateLine line, TemplateStyles own, int depth)
    {
        if (line.Type == "include") return Include(line, own, depth);
        own.Apply(line, errors);
        for (int i = 0; i < line.Attributes.Count; i++)
            if (own.FindColour(line.Attributes[i].Value) is { } hex && line.Attributes[i].Key.EndsWith("olour", StringComparison.Ordinal))
                line.Attributes[i] = (line.Attributes[i].Key, hex);
        TemplateParts.AddTo(line);
        var children = line.Children.ToArray();
        line.Children.Clear();
        foreach (var c in children) if (Expand(c, own, depth) is { } done) line.Children.Add(done);
        return line;
    }

    /// <summary>
    /// "include NAME object key=value": keys that the other template names as its parameters fill them in, the others apply to
    /// its root. Lines below go where it says "slot", else into its root.
    /// </summary>
    private TemplateLine? Include(TemplateLine line, TemplateStyles own, int depth)
    {
        string name = line.Name ?? "";
        if (depth >= Deepest)
        {
            errors.Add(line.Error($"{name} includes itself"));
            return null;
        }
        if (Read(name, line) is not var (root, inner))
        {
            errors.Add(line.Error($"there is no template {name}"));
            return null;
        }
        root.Name = line.Take("name") ?? root.Name ?? name;
        root.Attributes.AddRange(line.Attributes);
        if (Expand(root, inner, depth + 1) is not { } made) return null;
        if (line.Children.Count == 0) return made;
        var slot = FindSlot(made) ?? made;
        foreach (var c in line.Children) if (Expand(c, own, depth) is { } child) slot.Children.Add(child);
        return made;
    }

    private static TemplateLine? FindSlot(TemplateLine line)
    {
        if (line.Take("slot") != null) return line;
        foreach (var c in line.Children) if (FindSlot(c) is { } found) return found;
        return null;
    }

    private static void Fill(TemplateLine line, Dictionary<string, string> values)
    {
        line.Name = line.Name == null ? null : Fill(line.Name, values);
        for (int i = line.Attributes.Count - 1; i >= 0; i--)
        {
            var (key, value) = line.Attributes[i];
            line.Attributes[i] = (key, Fill(value, values));
        }
        foreach (var c in line.Children) Fill(c, values);
    }

    private static string Fill(string text, Dictionary<string, string> values)
    {
        if (!text.Contains('$')) return text;
        foreach (var (key, value) in values.OrderByDescending(static v => v.Key.Length)) text = text.Replace("$" + key, value);
        return text;
    }
}
