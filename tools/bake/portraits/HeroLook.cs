namespace Bake;

public enum Hair { Short, Swept, Parted, Long, Curls, Braid, Bun, Bald, Wild }

public enum Beard { None, Goatee, Full, Long, Moustache }

public enum Hat { None, Helmet, Hood, Crown, Circlet, Feather, Pointed, Fur, Turban, Band, Veil, Horns, Goggles }

public enum Outfit { Plate, Robe, Leather }

public enum Mood { Calm, Smile, Stern, Smirk, Merry }

/// <summary>Everything that tells one hero from another.</summary>
public sealed record HeroLook(bool Woman, int Tone, string Dye, Hair Hair, Hat Hat, Outfit Outfit, string Colour, Mood Mood)
{
    public Beard Beard { get; init; }
    /// <summary>1 fighter, 2 archer, 3 mage, 4 engineer: what shows over the shoulder.</summary>
    public int Kind { get; init; }
    public string Eyes { get; init; } = "brown";
    public Material Metal { get; init; } = Palette.Iron;
    /// <summary>0 young to 1 old: hollow cheeks, heavier brows.</summary>
    public float Age { get; init; } = 0.3f;

    private static readonly Material[] Tones =
    [
        new("#a2564c", "#e8a878", "#ffdcb2") { GrainAmount = 0.03f, Variety = 0.35f },
        new("#9a4e40", "#dd9a68", "#fcd0a0") { GrainAmount = 0.03f, Variety = 0.35f },
        new("#74382f", "#bf7c4c", "#eeb27c") { GrainAmount = 0.03f, Variety = 0.3f },
        new("#54292b", "#99593c", "#d89866") { GrainAmount = 0.03f, Variety = 0.3f },
    ];

    private static Material Strand(string shade, string main, string light) => new(shade, main, light) { GrainAmount = 0.06f, Variety = 0.34f, Gloss = 0.45f };

    private static readonly Dictionary<string, Material> Dyes = new()
    {
        ["brown"] = Strand("#3a1a1c", "#7a3d22", "#c47a3c"), ["black"] = Strand("#17121c", "#30262f", "#66545f"), ["gold"] = Strand("#8a5424", "#dba243", "#ffe48e"),
        ["red"] = Strand("#5e1a1c", "#bb4a22", "#f8924a"), ["grey"] = Strand("#55506a", "#9a94a4", "#dcd6da"), ["white"] = Strand("#7c7890", "#d0cad0", "#fffaf2"),
    };

    private static readonly Dictionary<string, Material> Cloths = new() { ["red"] = Palette.ClothRed, ["blue"] = Palette.ClothBlue, ["green"] = Palette.ClothGreen, ["purple"] = Palette.ClothPurple, ["brown"] = Palette.Leather };

    private static readonly Dictionary<string, Material> Irises = new()
    {
        ["blue"] = Palette.ClothBlue, ["green"] = Palette.ClothGreen, ["brown"] = Palette.Leather, ["violet"] = Palette.ClothPurple, ["amber"] = Palette.Gold with { Metal = 0 },
    };

    public Material Skin => Tones[Tone];
    public Material HairColour => Dyes[Dye];
    public Material Cloth => Cloths[Colour];
    public Material Eye => Irises[Eyes];
    public Material Trim => Metal == Palette.Gold ? Palette.Silver : Palette.Gold;
}
