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
        if (Node.Get<UITexture>() is not { } frame) return;
        string name = Common.GetBuildingSprite(Building, level);
        if (Large && Stage.Assets.Picture(name) is { } picture)
        {
            frame.MainTexture = picture;
            if (Stage.Assets.Clip(name + " life") is { } places) HoistFlags(frame, picture, places.Points);
        }
        else frame.MainTexture = Common.GetBuildingPortrait(Building, level);
    }

    /// <summary>In the town the flags wave beside the picture, which has only their poles.</summary>
    void HoistFlags(UITexture frame, Picture building, Vector2[][] places)
    {
        float scale = MathF.Min(frame.Width / building.Size.X, frame.Height / building.Size.Y);
        foreach (var (flag, at, height) in BuildingLife.On(places))
        {
            if (Stage.Assets.Clip(flag) is not { Frames: [var first, ..] } || Stage.Assets.Picture(first) is not { } cloth) continue;
            var widget = Node.AddChild(flag).Add<UITexture>();
            float size = height * scale / cloth.Density;
            (widget.MainTexture, widget.Depth) = (cloth, frame.Depth + 1);
            (widget.Width, widget.Height) = ((int)MathF.Round(cloth.Size.X * size), (int)MathF.Round(cloth.Size.Y * size));
            // From the frame's middle to the building's place in it, and from there to the middle of the cloth.
            var offset = (building.Origin - building.Size / 2) * scale + (cloth.Size / 2 - cloth.Origin) * size;
            widget.Node.LocalPosition = new(at.X * scale + offset.X, at.Y * scale - offset.Y, 0);
        }
    }
}
