namespace Tavrin;

/// <summary>The player's face, name, power and VIP.</summary>
public sealed class UIProfileBar : Component;
