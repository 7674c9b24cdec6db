namespace Engine;

/// <summary>A picture handed over by the game: portraits, icons, downloads.</summary>
public partial class UITexture : UIWidget
{
    public Picture? MainTexture { get; set; }
    /// <summary>Keeps the picture's proportions inside the widget.</summary>
    public bool KeepsProportions { get; set; }
    public bool FlipHorizontally { get; set; }

    public override void SizeToContent()
    {
        if (MainTexture is { } p) SetSize((int)MathF.Round(p.Size.X * 100 / p.Density), (int)MathF.Round(p.Size.Y * 100 / p.Density));
    }
}
