namespace Tavrin;

/// <summary>A player's castle: profile, battle, production and boosts.</summary>
public sealed class Panel_Castle : Panel_Base
{
    ulong uid;

    /// <summary>Whose castle to show.</summary>
    public void SetTileInfo(ulong uid) => this.uid = uid;
}
