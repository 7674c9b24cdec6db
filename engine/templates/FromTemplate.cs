namespace Engine;

/// <summary>
/// The field is filled from the template: with the child (or its component) of the field's name. A nullable field may be
/// missing there; any other missing one is an error of the template tests. An array takes name0, name1 and so on.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FromTemplateAttribute(string? name = null) : Attribute
{
    /// <summary>The child's name when it is not the field's.</summary>
    public string? Name { get; } = name;
}
