/*
 * Holds the shared materials that meshes put on their triangles, each built from shade, base and
 * light tones written as hex. Material turns these into linear light through Linear when it is
 * constructed, and Painter mixes and lights them there before its gamma table brings the result
 * back to display values. Properties not set here keep Material's defaults, such as a GrainAmount
 * of 0.16 and a Variety of 0.3.
 */
namespace Bake;

/// <summary>Every colour of the game. Shades lean to violet, lights lean to warm yellow.</summary>
public static class Palette
{
    public static Vector3 Linear(string hex)
    {
        // Parse throws on a malformed string, and as the fields below call this while the class
        // initialises, one bad colour makes the whole palette unusable. Alpha is dropped.
        var c = SKColor.Parse(hex);
        return new Vector3(ToLinear(c.Red), ToLinear(c.Green), ToLinear(c.Blue));
    }

    /// <summary>
    /// Inverse of the 1/2.2 power in Painter's gamma table, so the two must change together. Byte
    /// 128 becomes about 0.22.
    /// </summary>
    private static float ToLinear(byte b) => MathF.Pow(b / 255f, 2.2f);

    /// <summary>
    /// Noise decides where the accent shows; at its strongest it replaces 35% of the tone.
    /// </summary>
    public static readonly Material Stone =
        new("#5a5375", "#a99b8b", "#f4e4bf") { GrainAmount = 0.14f, Variety = 0.34f, Accent = "#8f9a6a", AccentAmount = 0.35f };
    public static readonly Material DarkStone = new("#3f3d55", "#77727c", "#b5aca0") { GrainAmount = 0.16f, Variety = 0.3f };
    public static readonly Material Plaster = new("#9c7f84", "#e3cba0", "#fff1cf") { GrainAmount = 0.12f, Grain = new(3) };
    /// <summary>
    /// The low z frequency stretches the noise 4.5 times along z. Painter samples it at the final
    /// position, after Mesh's transforms, so the streaks run along the scene's z even on a beam
    /// laid flat.
    /// </summary>
    public static readonly Material Wood = new("#4b2b2c", "#8a5630", "#cf9150") { Grain = new(9, 9, 2), GrainAmount = 0.2f };
    public static readonly Material LightWood = new("#7a4b36", "#c08a4c", "#f2c987") { Grain = new(9, 9, 3), GrainAmount = 0.16f };
    /// <summary>
    /// At light 0.5, a tint of 1 adds 0.5 * 0.42 * 0.85, about 0.18, and a tint of 0 takes away as
    /// much, so neighbouring pieces differ clearly.
    /// </summary>
    public static readonly Material RoofRed = new("#6b2436", "#c24b32", "#f58f50") { Variety = 0.42f };
    public static readonly Material RoofBlue = new("#273564", "#3f6ea8", "#84b9dc") { Variety = 0.42f };
    public static readonly Material RoofGreen = new("#244a4c", "#4c8a5c", "#a0c873") { Variety = 0.42f };
    public static readonly Material RoofPurple = new("#3e2760", "#7650a4", "#b98fd6") { Variety = 0.42f };
    public static readonly Material Thatch = new("#7d5233", "#d0a04c", "#fbdc8a") { Variety = 0.4f, Grain = new(10, 10, 3), GrainAmount = 0.3f };
    /// <summary>
    /// Painter scales Metal by 0.75 and by open sky, so the reflection covers at most about 49% of
    /// the tone.
    /// </summary>
    public static readonly Material Iron = new("#33384f", "#79849a", "#d7e0ea") { Metal = 0.65f, Gloss = 0.7f };
    public static readonly Material Gold = new("#7f4318", "#e3a12c", "#ffe98c") { Metal = 0.55f, Gloss = 0.9f };
    public static readonly Material Silver = new("#5a6384", "#b3bfd2", "#ffffff") { Metal = 0.6f, Gloss = 0.9f };
    public static readonly Material ClothBlue = new("#1f2f70", "#2f62b8", "#74b3f0") { GrainAmount = 0.1f };
    public static readonly Material ClothRed = new("#5e1733", "#bf2f35", "#f4744f") { GrainAmount = 0.1f };
    public static readonly Material ClothPurple = new("#38205e", "#7543ab", "#bd8be6") { GrainAmount = 0.1f };
    public static readonly Material ClothGreen = new("#1e4638", "#3f8a46", "#98cc5c") { GrainAmount = 0.1f };
    public static readonly Material ClothCream = new("#94807c", "#e2cda4", "#fff4d8") { GrainAmount = 0.1f };
    public static readonly Material Leather = new("#42241f", "#81492a", "#c17f45") { GrainAmount = 0.12f };
    public static readonly Material Skin = new("#a2564c", "#e8a878", "#ffdcb2") { GrainAmount = 0.03f, Variety = 0.1f };
    /// <summary>
    /// Three quarters of the colour ignores sun and shadow; the rest is still lit.
    /// </summary>
    public static readonly Material Window = new("#a84f1c", "#f5a83a", "#ffe9a0") { Glow = 0.75f, GrainAmount = 0.05f };
    /// <summary>
    /// With Burns set, the piece's tint picks the place between base and light, and its samples are
    /// marked as Burning.
    /// </summary>
    public static readonly Material Fire = new("#c23a12", "#ff8a1e", "#ffe46a") { Glow = 0.95f, Burns = true };
    public static readonly Material DarkGap = new("#1c1426", "#2e2032", "#4a3440") { GrainAmount = 0.05f };
    public static readonly Material Magic = new("#2a5fb0", "#54c7f2", "#d8fbff") { Glow = 0.7f, Gloss = 0.8f };

    /// <summary>
    /// A lower Grain than the default 5 gives broader strokes.
    /// </summary>
    public static readonly Material Grass = new("#33603c", "#6b983d", "#9fbf50") { GrainAmount = 0.2f, Grain = new(2.2f), Variety = 0.35f };
    public static readonly Material Leaf = new("#1f4a44", "#4f8a3a", "#b3cf55") { GrainAmount = 0.1f, Variety = 0.5f };
    public static readonly Material Pine = new("#163e46", "#2f6e4a", "#86b55a") { GrainAmount = 0.1f, Variety = 0.45f };
    public static readonly Material Autumn = new("#7a3328", "#d47f2c", "#fbd05a") { GrainAmount = 0.1f, Variety = 0.5f };
    public static readonly Material Soil = new("#5c3b37", "#a97c4e", "#dcb57c") { GrainAmount = 0.22f, Grain = new(3), Variety = 0.3f };
    public static readonly Material Path = new("#7a6264", "#c8aa7c", "#f0dcae") { GrainAmount = 0.2f, Grain = new(3), Variety = 0.4f };
    public static readonly Material Rock = new("#4d4a68", "#948b8a", "#dccfb4") { GrainAmount = 0.22f, Grain = new(2.5f), Variety = 0.3f };
    public static readonly Material Snow = new("#8ea4cf", "#dfeaf5", "#ffffff") { GrainAmount = 0.06f };
    public static readonly Material Water = new("#1d5583", "#2f93b8", "#8fe0de") { GrainAmount = 0.3f, Grain = new(1.6f, 1.6f, 1), Gloss = 0.5f };
    public static readonly Material Wheat = new("#8a5a2a", "#dcae45", "#ffe68c") { Variety = 0.5f };
    public static readonly Material Flower = new("#9c3f5c", "#f08a8a", "#fff0d0") { Variety = 0.9f };
}
