namespace Bake;

/// <summary>What a soldier of a kind and tier wears and carries; higher tiers have richer gear, not only new colours.</summary>
public sealed record Kit(Job Job, int Tier)
{
    public Material Coat { get; private init; } = Palette.ClothBlue;
    public Material Trim { get; private init; } = Palette.Iron;
    public Material Boots { get; private init; } = Palette.Leather;
    public Material Cloth { get; private init; } = Palette.ClothBlue;

    /// <summary>The same in the colour of one side.</summary>
    public Kit In(Material side) => this with { Coat = side, Cloth = side };

    /// <summary>The look on the map, where one figure stands for all tiers.</summary>
    public const int Common = 3;

    private static readonly Material Rough = new("#54403a", "#a07c58", "#d8b88c") { GrainAmount = 0.14f };

    public static Kit Of(Job job, int tier = Common) => job switch
    {
        Job.Archer => new(job, tier)
        {
            Coat = tier == 1 ? Rough : Palette.ClothGreen, Cloth = tier > 4 ? Palette.ClothRed : Palette.ClothGreen,
            Trim = tier > 4 ? Palette.Gold : tier > 3 ? Palette.Iron : Palette.Leather
        },
        Job.Mage => new(job, tier)
        {
            Coat = tier switch { 1 => Rough, 2 => Palette.ClothRed, 4 => Palette.ClothBlue, 5 => Palette.ClothCream, _ => Palette.ClothPurple },
            Cloth = tier switch { 1 => Rough, 2 => Palette.ClothRed, 4 => Palette.ClothBlue, _ => Palette.ClothPurple },
            Trim = tier == 1 ? Palette.Leather : Palette.Gold,
        },
        Job.Hero => new(job, tier) { Coat = Palette.ClothRed, Cloth = Palette.ClothRed, Trim = Palette.Gold, Boots = Palette.Iron },
        _ =>
            new(job, tier)
            {
                Coat = tier == 1 ? Rough : Palette.ClothBlue,
                Trim = tier switch { 1 => Palette.Leather, < 4 => Palette.Iron, 4 => Palette.Silver, _ => Palette.Gold },
                Boots = tier > 3 ? Palette.Iron : Palette.Leather
            },
    };
}
