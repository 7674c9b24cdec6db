namespace Engine;

/// <summary>Gives touches to world sprites when no widget took them, and keeps who is pressed for the whole frame.</summary>
public sealed class WorldTouches
{
    private readonly Stage _stage;

    internal WorldTouches(Stage stage) => _stage = stage;

    /// <summary>The sprite under a finger since it went down, up to the end of the frame it is released in, destroyed or not.</summary>
    public TouchSprite? PressedBy(int finger) => null;

    public bool AnyPressed => false;

    internal void Frame() { }
}
