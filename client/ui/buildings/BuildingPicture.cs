namespace Tavrin;

/// <summary>Shows the player's own building of a kind as it stands in his town.</summary>
public sealed class BuildingPicture : Component
{
    /// <summary>0 leaves the picture to the screen.</summary>
    public int Building { get; set; }

    protected override void OnStart()
    {
        if (Building != 0)
            Node.Get<UITexture>()?.MainTexture = Common.GetBuildingPortrait(Building, Math.Max(1, DataManager.instance!.GetBuildingLevel(Building)));
    }
}
