namespace Tavrin;

/// <summary>Offers and events at the right.</summary>
public sealed class UIRightMenuBar : Component;
