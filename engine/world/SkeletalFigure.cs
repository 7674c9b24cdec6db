namespace Engine;

/// <summary>Plays the clips of a jointed figure (a .fig text asset).</summary>
public sealed class SkeletalFigure : Renderer, IAnimated
{
    /// <summary>Name of the text asset.</summary>
    public string FigureName { get; set; } = "";
    public string? Bundle { get; set; }
    public string Clip { get; set; } = "";
    /// <summary>Choosing a clip leaves it as it is.</summary>
    public bool Loop { get; set; } = true;
    public float TimeScale { get; set; } = 1;
    public Colour Colour { get; set; } = Colour.White;
    public bool FlipX { get; set; }

    /// <summary>The end of a clip; a looping one completes on every round.</summary>
    public event Action<SkeletalFigure>? Completed;

    public bool HasClip(string name) => false;
    public override Bounds LocalBounds => default;
    public override void Draw(Canvas canvas, Camera camera) { }
    void IAnimated.Animate(float seconds) => Completed?.Invoke(this);
}
