namespace Engine;

/// <summary>The assets and texts a template names, for the tests.</summary>
internal sealed class TemplateUses
{
    public List<(AssetKind Kind, string Name, TemplateLine Line)> All { get; } = [];

    public void Add(AssetKind kind, string name, TemplateLine line)
    {
        if (name.Length > 0) All.Add((kind, name, line));
    }
}
