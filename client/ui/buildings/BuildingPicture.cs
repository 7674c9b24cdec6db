namespace Tavrin;

/// <summary>Shows the player's own building of a kind as it stands in his town.</summary>
public sealed class BuildingPicture : Component
{
    /// <summary>0 leaves the picture to the screen.</summary>
    public int Building { get; set; }
    /// <summary>As it stands in the town, which is larger than any frame; elsewhere the framed one has to do.</summary>
    public bool Large { get; set; }

    protected override void OnStart()
    {
        if (Building == 0) return;
        int level = Math.Max(1, DataManager.instance!.GetBuildingLevel(Building));
        Node.Get<UITexture>()?.MainTexture = (Large ? Stage.Assets.Picture(Common.GetBuildingSprite(Building, level)) : null)
            ?? Common.GetBuildingPortrait(Building, level);
    }
}
