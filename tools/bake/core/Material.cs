namespace Bake;

/// <summary>A painted material: three tones (shade, base, light) and the brush noise that breaks them up.</summary>
public sealed record Material(string Shade, string Base, string Light)
{
    /// <summary>Noise frequency per axis in object space; stretch one axis for wood grain.</summary>
    public Vector3 Grain { get; init; } = new(5);
    public float GrainAmount { get; init; } = 0.16f;
    /// <summary>How much the per-piece tint (0..1) moves the tone.</summary>
    public float Variety { get; init; } = 0.3f;
    /// <summary>Strength of the metal-like reflection.</summary>
    public float Metal { get; init; }
    public float Gloss { get; init; }
    /// <summary>Light sent out regardless of sun and shadow (windows, magic).</summary>
    public float Glow { get; init; }
    /// <summary>Fire has no lines, and the piece's tint is its heat: from red over <see cref="Base"/> to <see cref="Light"/>.</summary>
    public bool Burns { get; init; }
    /// <summary>How much of the sun reaches it through whatever stands before it: skin scatters light, so shadows on it are never hard.</summary>
    public float Clear { get; init; }
    /// <summary>Height over which the piece melts into the ground instead of ending in an outline.</summary>
    public float Melt { get; init; }
    /// <summary>Second colour mixed in by large soft noise or tint (moss, flowers, worn paint).</summary>
    public string? Accent { get; init; }
    public float AccentAmount { get; init; } = 0.5f;

    public Vector3 ShadeRgb { get; } = Palette.Linear(Shade);
    public Vector3 BaseRgb { get; } = Palette.Linear(Base);
    public Vector3 LightRgb { get; } = Palette.Linear(Light);
    private Vector3? _accent;
    public Vector3 AccentRgb => _accent ??= Palette.Linear(Accent ?? Base);

    /// <summary>Colour for a light amount of 0 (deep shade) to 1 (full sun).</summary>
    public Vector3 Tone(float t)
    {
        if (t < 0.22f) return ShadeRgb * (0.45f + 0.55f * Math.Max(0, t) / 0.22f);
        if (t < 0.55f) return Vector3.Lerp(ShadeRgb, BaseRgb, Smooth((t - 0.22f) / 0.33f));
        if (t < 1f) return Vector3.Lerp(BaseRgb, LightRgb, Smooth((t - 0.55f) / 0.45f));
        return LightRgb * (1 + (Math.Min(t, 1.6f) - 1) * 0.5f);
    }

    private static float Smooth(float x) => x * 0.5f + x * x * (3 - 2 * x) * 0.5f;
}
