namespace Engine;

/// <summary>Small pictures thrown out and fading away. Pairs are ranges: each particle takes a value between them.</summary>
public sealed class ParticleSystem : Renderer, IAnimated
{
    public string PictureName { get; set; } = "";
    public string? Bundle { get; set; }
    /// <summary>Seconds it gives out particles, over and over while it loops.</summary>
    public float Duration { get; set; } = 1;
    public bool Loops { get; set; } = true;
    /// <summary>Particles per second.</summary>
    public float Rate { get; set; } = 10;
    /// <summary>Particles at once at the beginning of each round.</summary>
    public int Burst { get; set; }
    public Vector2 Life { get; set; } = new(1, 1);
    public Vector2 Speed { get; set; } = new(1, 1);
    /// <summary>Degrees, anticlockwise from the right.</summary>
    public float Direction { get; set; } = 90;
    /// <summary>Degrees to both sides of the direction.</summary>
    public float Spread { get; set; } = 20;
    /// <summary>Half width and half height of where they begin.</summary>
    public Vector2 Source { get; set; }
    /// <summary>World units per second and second; negative falls.</summary>
    public float Gravity { get; set; }
    /// <summary>World units.</summary>
    public Vector2 Size { get; set; } = new(0.3f, 0.3f);
    /// <summary>Size at the end of life, as a part of the first.</summary>
    public float Growth { get; set; } = 1;
    public Vector2 Spin { get; set; }
    public Colour StartColour { get; set; } = Colour.White;
    public Colour EndColour { get; set; } = Colour.Clear;
    public float Bright { get; set; } = 1;
    /// <summary>Destroys its object when the last particle is gone.</summary>
    public bool AutoDestroy { get; set; }

    public override Bounds LocalBounds => default;
    public override void Draw(Canvas canvas, Camera camera) { }
    void IAnimated.Animate(float seconds) { }
}
