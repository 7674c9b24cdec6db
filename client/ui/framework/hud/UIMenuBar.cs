namespace Tavrin;

/// <summary>The large buttons at the bottom.</summary>
public sealed class UIMenuBar : Component;
