namespace Engine;

/// <summary>A picture with a look of its own. Every copy belongs to whoever made it, so greying one icon greys no other.</summary>
public sealed class Material
{
    public Picture? MainTexture { get; set; }
    /// <summary>1 takes the colour away.</summary>
    public float EffectAmount { get; set; }
    /// <summary>Above 1 is brighter than painted, up to 4; 0 switches it off.</summary>
    public float Intensity { get; set; }
    /// <summary>Shows only what lies in the largest ellipse, as for portraits.</summary>
    public bool Round { get; set; }
    public int RenderQueue { get; set; } = Renderer.StandardQueue;

    public Material Copy() => (Material)MemberwiseClone();

    public Tint Tint(Colour colour) => new(colour, EffectAmount, EffectAmount > 0 || Intensity <= 0 ? 1 : Intensity);
}
