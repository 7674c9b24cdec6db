namespace Bake;

public enum Hair { Short, Swept, Parted, Long, Curls, Braid, Bun, Bald, Wild }

public enum Beard { None, Goatee, Full, Long, Moustache }

public enum Hat { None, Helmet, Hood, Crown, Circlet, Feather, Pointed, Fur, Turban, Band, Veil, Horns, Goggles }

public enum Outfit { Plate, Robe, Leather }

public enum Mood { Calm, Smile, Stern, Smirk, Merry }

/// <summary>In the hand: the tool of the trade, a weapon of one's own, or something that floats above the palm.</summary>
public enum Holds { Tool, Nothing, Axe, Mace, Lance, Fire, Book, Star, Orb, Leaf, Cog }

public enum Mark { None, Scar, Patch, Freckles, Earrings, Spectacles, Paint, Spot }

/// <summary>Everything that tells one hero from another.</summary>
public sealed record HeroLook(bool Woman, int Tone, string Dye, Hair Hair, Hat Hat, Outfit Outfit, string Colour, Mood Mood)
{
    public Beard Beard { get; init; }
    /// <summary>1 fighter, 2 archer, 3 mage, 4 engineer: whose tool it is that the hero carries.</summary>
    public int Kind { get; init; }
    /// <summary>1 common, 2 rare, 3 legendary: how rich dress and background are.</summary>
    public int Worth { get; init; } = 1;
    public Holds Holds { get; init; }
    public bool Conjures => Holds >= Holds.Fire;
    public Mark Mark { get; init; }
    /// <summary>The second of two cuts that each trade's clothes have.</summary>
    public bool Quilted { get; init; }
    /// <summary>-1 to 1 each: a full or thin mouth, a wide or small one, one corner higher, lids further open, brows higher.</summary>
    public (float Full, float Wide, float Askew, float Lids, float Brows) Own { get; init; }
    public string Eyes { get; init; } = "brown";
    public Material Metal { get; init; } = Palette.Iron;
    /// <summary>0 young to 1 old: wrinkles, a larger nose, heavier brows.</summary>
    public float Age { get; init; } = 0.3f;
    /// <summary>-1 slender to 1 stout.</summary>
    public float Build { get; init; }
    /// <summary>How much larger the nose is than most.</summary>
    public float Nose { get; init; }

    private static readonly Material[][] Tones =
    [
        Skins("#b0604e", "#f0b488", "#ffe4c2"), Skins("#a25642", "#e2a274", "#fdd6a8"),
        Skins("#7c3c30", "#c88656", "#f2bc88"), Skins("#5a2c2a", "#a46644", "#e0a272"),
    ];

    /// <summary>One skin from pale to rosy.</summary>
    private static Material[] Skins(string shade, string main, string light) => [.. Enumerable.Range(0, 16).Select(i =>
        new Material(Rosier(shade, i), Rosier(main, i), Rosier(light, i)) { GrainAmount = 0.02f, Clear = 0.65f })];

    private static string Rosier(string colour, int step)
    {
        var c = SKColor.Parse(colour);
        float k = step / 15f;
        return new SKColor(c.Red, (byte)(c.Green * (1 - 0.2f * k)), (byte)(c.Blue * (1 - 0.16f * k))).ToString();
    }

    private static Material Strand(string shade, string main, string light) =>
        new(shade, main, light) { GrainAmount = 0.04f, Variety = 0.3f, Gloss = 0.3f, Clear = 0.5f };

    private static readonly Dictionary<string, Material> Dyes = new()
    {
        ["brown"] = Strand("#3a1a1c", "#7a3d22", "#c47a3c"), ["black"] = Strand("#17121c", "#30262f", "#66545f"),
        ["gold"] = Strand("#8a5424", "#dba243", "#ffe48e"), ["honey"] = Strand("#54280f", "#b06c26", "#eab25c"),
        ["red"] = Strand("#5e1a1c", "#bb4a22", "#f8924a"), ["grey"] = Strand("#55506a", "#9a94a4", "#dcd6da"),
        ["white"] = Strand("#7c7890", "#d0cad0", "#fffaf2"),
    };

    private static readonly Dictionary<string, Material> Cloths = new()
    {
        ["red"] = Palette.ClothRed, ["blue"] = Palette.ClothBlue, ["green"] = Palette.ClothGreen, ["purple"] = Palette.ClothPurple, ["brown"] = Palette.Leather,
        ["teal"] = new("#143c50", "#2a8c98", "#8ee0cc") { GrainAmount = 0.1f }, ["orange"] = new("#6e2420", "#d8702a", "#ffbe66") { GrainAmount = 0.1f },
    };

    private static Material Iris(string shade, string main, string light) => new(shade, main, light) { GrainAmount = 0, Variety = 0.7f };

    private static readonly Dictionary<string, Material> Irises = new()
    {
        ["blue"] = Iris("#16306e", "#2f7fd0", "#8fdcff"), ["green"] = Iris("#14452e", "#3a9a4c", "#b4ee7a"), ["brown"] = Iris("#3a1a14", "#8a4a22", "#e09a4c"),
        ["violet"] = Iris("#34206a", "#7a4cc4", "#d0a4ff"), ["amber"] = Iris("#5a2a0e", "#b8701c", "#f2b850"),
    };

    /// <summary>The hero's skin from pale to rosy.</summary>
    public Material[] Rosy => Tones[Tone];
    public Material Skin => Rosy[0];
    public Material HairColour => Dyes[Dye];
    public Material Cloth => Cloths[Colour];
    public Material Eye => Irises[Eyes];
    public Material Lips => (Tone == 3 ? new Material("#5a1a2a", "#a0403e", "#d8826e") : Woman
        ? new("#84283c", "#d25a5c", "#ffb0a0") : new("#8a3f3a", "#c47660", "#eeb090")) with
    { GrainAmount = 0 };
    public Material Gem => Cloth with { Gloss = 1, GrainAmount = 0.02f };
    public Material Trim => Metal == Palette.Gold ? Palette.Silver : Palette.Gold;
}
