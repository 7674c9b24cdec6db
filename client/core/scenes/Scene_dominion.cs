namespace Tavrin;

/// <summary>The player's own castle.</summary>
public sealed class Scene_dominion : GameScene
{
}
