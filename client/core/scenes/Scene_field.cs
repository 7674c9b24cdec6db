namespace Tavrin;

/// <summary>The world map.</summary>
public sealed class Scene_field : GameScene
{
}
