namespace Tavrin;

/// <summary>Level and name of a building in another player's castle; from afar only the level, as names would cover the roofs.</summary>
public sealed class BuildingPlate : Component
{
    /// <summary>Distance of the camera up to which names have room.</summary>
    const float Near = 12;

    [FromTemplate] UISprite _plateLevel = null!;
    [FromTemplate] UILabel _plateName = null!;
    [FromTemplate] Node plate = null!;

    public void Show(int buildingCode, int level) =>
        (_plateLevel.SpriteName, _plateName.Text) = ($"flag_{level}", Game.Text(ScriptManager.GetBuilding(buildingCode, 1)?.Text("name_code") ?? ""));

    /// <summary>Whether it stands there instead of the level alone.</summary>
    protected override void OnLateFrame()
    {
        bool near = Stage.World.MainCamera is { Node.Position.Z: > -Near };
        if (plate.Active == near) return;
        plate.Active = near;
        Node.Parent?.Find("_lblLevel")?.Active = !near;
    }
}
