namespace Engine;

/// <summary>A picture handed over by the game, alone or as a material: portraits, icons, downloads.</summary>
public class UITexture : UIWidget
{
    private readonly Material _own = new();
    private Material? _material;

    /// <summary>None takes the widget's own, which nothing else shares.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public Material Material
    {
        get => _material ?? _own;
        set => _material = value;
    }

    public Picture? MainTexture
    {
        get => Material.MainTexture;
        set => Material.MainTexture = value;
    }

    /// <summary>Keeps the picture's proportions inside the widget.</summary>
    public bool KeepsProportions { get; set; }
    public bool FlipHorizontally { get; set; }

    protected internal override void Paint(UIBrush brush)
    {
        if (Colour.A <= 0 || MainTexture is not { } p) return;
        var place = KeepsProportions ? UISprite.Fitted(LocalRect, p.Size) : LocalRect;
        if (Material.Round) brush.Round(p, place, Material.Tint(Colour));
        else brush.Picture(p, place, Material.Tint(Colour), FlipHorizontally);
    }
}
