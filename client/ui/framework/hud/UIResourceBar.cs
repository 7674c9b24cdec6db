namespace Tavrin;

/// <summary>Resources and gold at the top of the screen.</summary>
public sealed class UIResourceBar : Component;
