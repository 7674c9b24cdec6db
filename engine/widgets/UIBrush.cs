namespace Engine;

/// <summary>What a widget draws with: places in its own units, transparency of everything above it counted in.</summary>
public sealed class UIBrush
{
    public Canvas Canvas { get; internal set; } = null!;
    public float Alpha { get; internal set; }
}
