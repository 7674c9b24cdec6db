namespace Tavrin;

/// <summary>The town's wall with the towers on its object: all as grown as the building at the gate.</summary>
public sealed class TownWall : Component
{
    const string Ground = "LevelBackGround";
    const int AlongX = 4, AlongY = 5, AboveGround = 2;
    /// <summary>From the middle of the town, in half plots.</summary>
    static readonly Vector2 s_side = new(5.585f, 6.585f);

    BuildingObject? gate;
    int shown = -1;

    protected override void OnWake()
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (int i = 0; i < AlongX; i++) Add("wall_x", new(Along(i, AlongX) * s_side.X, side * s_side.Y));
            for (int i = 0; i < AlongY; i++) Add("wall_y", new(side * s_side.X, Along(i, AlongY) * s_side.Y));
        }
    }

    static float Along(int run, int runs) => (run * 2 + 1f) / runs - 1;

    void Add(string picture, Vector2 place)
    {
        var n = Node.AddChild(picture);
        n.Position = TownPlace.ToTown(place);
        var sprite = n.Add<WorldSprite>();
        // Buildings keep clear of the wall, so that it can lie below them all.
        (sprite.SortingLayer, sprite.SortingOrder) = (Ground, AboveGround + TownPlace.OrderAt(n.Position.Y));
    }

    protected override void OnLateFrame()
    {
        gate = gate.OrNone() ?? Stage.Find(CastleScene.PlotName(Town.PlotOf(BuildingCode.Wall)))?.GetInChildren<BuildingObject>();
        int level = gate?.KnownLevel ?? 0;
        if (level == shown) return;
        shown = level;
        string grown = Common.GetBuildingSprite(BuildingCode.Wall, level), stage = grown[grown.LastIndexOf('_')..];
        foreach (var part in Node.Children) part.Get<WorldSprite>()?.PictureName = part.Name + stage;
    }
}
