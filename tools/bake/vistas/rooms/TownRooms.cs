/*
 * Paints the ward of the hospital and the library and vault of the academy through Indoors, which
 * gets the room's measures, a method that fills the mesh and a list of lights. The methods place
 * pieces from Furniture and add people, vessels and coins, with x away from the wall, y to the
 * right and z up. Heights of things on tables, beds and shelves are worked out by hand from those
 * pieces, so the two must change together. The ward is painted twice, with and without its
 * patients.
 */
namespace Bake;

/// <summary>The rooms behind the doors of hospital and academy.</summary>
public sealed class TownRooms : IArtist
{
    private static readonly Material s_ginger = new("#8a4020", "#e08a3c", "#ffd08a") { GrainAmount = 0.2f }, s_grey = new("#4a4660", "#948ea4", "#e2dce8");

    public IEnumerable<string> Sources =>
        ["vistas/rooms/TownRooms.cs", "vistas/rooms/Furniture.cs", "vistas/Indoors.cs", "shapes", "troops", "icons/Vessels.cs", "icons/Stencils.cs"];

    /// <summary>
    /// The small lights stand where a flame is drawn. The library's candle at y = -1.1 is (550 -
    /// 1.1 * 165) / 1100 = 0.335 across, and the vault's brazier at -0.92 is (210 - 138) / 420 =
    /// 0.17.
    /// </summary>
    public IEnumerable<Drawing> Drawings() =>
    [
        new("resources", "rooms", "room_ward", () => PaintWard(false)),
        new("resources", "rooms", "room_ward_free", () => PaintWard(true)),
        new("resources", "rooms", "room_library", () =>
            new Indoors(1100, 810, 710, 165, Room.Homely).Paint(Library, (0.5f, 0.34f, 320), (0.334f, 0.8f, 120))),
        new("resources", "rooms", "room_vault", () =>
            new Indoors(420, 640, 520, 150, Room.Keep).Paint(Vault, (0.5f, 0.72f, 260), (0.17f, 0.3f, 130))),
    ];

    /// <summary>
    /// Both states share size, scale and lights, so one picture can take the other's place without
    /// anything shifting.
    /// </summary>
    private static SKBitmap PaintWard(bool free) =>
        new Indoors(1300, 650, 490, 180, Room.Homely).Paint(m => Ward(m, free), (0.19f, 0.32f, 240), (0.69f, 0.32f, 240), (0.9f, 0.55f, 130));

    /// <param name="free">Everybody is well again.</param>
    private static void Ward(Mesh m, bool free)
    {
        // The wounded are listed before the upper half of the wall.
        if (free)
        {
            foreach (float y in (ReadOnlySpan<float>)[-2.15f, 1.35f]) Indoors.InWall(m, y, 0.95f, () => m.Window(0.56f, 0.8f, Palette.Wood, true));
            m.Hanging(-0.4f, 2.1f, 0.7f, 0.62f, Palette.ClothGreen, () => m.Facing(() =>
                m.Token(Stencils.Heart.Scaled(0.42f), 0.06f, Palette.ClothRed, 0.8f), 0, 0));
        }
        Material[] drinks = [Palette.ClothRed, Palette.Magic, Palette.ClothGreen, Palette.ClothPurple, Palette.Gold];
        m.Shelf(2.75f, 1.35f, 0.9f, 5, i => m.At(0, 0, 0, () => Vessels.Potion(m, drinks[i], i), 0, 0.24f));
        // Counts back through drinks, from index 4 to 1, so the two shelves differ. More than five
        // things on either shelf would run off the array.
        m.Shelf(2.75f, 0.9f, 0.9f, 4, i => m.At(0, 0, 0, () => Vessels.Potion(m, drinks[4 - i], i + 1), 0, 0.27f));
        // A null head makes Bed draw itself empty. The third bed is empty in both states, which
        // leaves room for the cat on its blanket at 0.38.
        m.Bed(0.5f, -2.3f, Palette.ClothBlue, free ? null : () => Townsfolk.Head(m, Folk.Girl, true));
        m.Bed(0.5f, -0.45f, Palette.ClothRed, free ? null : () => Townsfolk.Head(m, Folk.Smith, true));
        m.Bed(0.5f, 1.4f, Palette.ClothGreen);
        m.Cat(0.45f, 1.62f, 0.38f, s_ginger, 10);
        m.At(1.25f, -1.38f, 0, () => Soldier.Draw(m, Kit.Of(Job.Mage, 5), new() { Right = new(0.2f, -0.16f, 0.46f) }), -50);
        m.At(1.2f, 0.5f, 0, () => Townsfolk.Draw(m, Folk.Maid, new()), -35);
        m.At(1.35f, 3, 0, () => Townsfolk.Draw(m, Folk.Monk, Pose.Walk(0.1f)), -60);
        m.Table(0.45f, 2.75f, 0.8f, 0.45f, 0.4f);
        // The table's top is at 0.4 + 0.06 = 0.46, for the candle and the potion alike.
        m.Candle(0.45f, 2.42f, 0.46f);
        m.At(0.45f, 2.66f, 0.46f, () => Vessels.Potion(m, Palette.ClothRed, 0), 0, 0.26f);
    }

    private static void Vault(Mesh m)
    {
        m.At(0.1f, -0.92f, 1.9f, () => m.Brazier(0.1f, 0, 0, 1));
        m.Hanging(0.2f, 2.95f, 0.9f, 0.9f, Palette.ClothBlue, () => m.Facing(() =>
            m.At(0, 0, 0.08f, () => m.Token(Stencils.Disc(0.24f), 0.06f, Palette.Gold, 0.7f)), 0, 0));
        m.Shelf(0.2f, 1.25f, 1.5f, 3, i => m.Coins(0, 0, 0.075f, 5, i == 1 ? Palette.Silver : null));
        m.At(0.5f, -0.45f, 0, () => Vessels.Chest(m, Palette.Wood, Palette.Gold, true), 0, 1.15f);
        m.At(0.45f, 0.75f, 0, () => Vessels.Chest(m, Palette.ClothRed, Palette.Silver), -12, 0.85f);
        // Nine piles in a zigzag: x goes through 1.05, 1.25 and 1.45 while y moves from -1.1 to
        // 0.98, inside the 1.4 units that half the picture holds.
        for (int i = 0; i < 9; i++) m.Coins(1.05f + i % 3 * 0.2f, -1.1f + i * 0.26f, 0.085f, 4);
        m.At(1.45f, 0.55f, 0, () => Townsfolk.Draw(m, Folk.Monk, new()), -25, 1.2f);
        m.At(1.5f, -0.75f, 0, () => Vessels.Bag(m, Palette.LightWood, Palette.Gold), 0, 0.5f);
    }

    private static void Library(Mesh m)
    {
        m.Bookcase(-2.2f, 2, 9);
        m.Bookcase(2.2f, 2, 9);
        // Only two rows, just over 1 high with its top board, so that the window at 1.6 stays free
        // above it.
        m.Bookcase(0, 2.1f, 2);
        Indoors.InWall(m, 0, 1.6f, () => m.Window(1.15f, 1.8f, Palette.Wood));
        m.Cat(1.5f, 1.35f, 0, s_grey, -15);
        // A ladder for the upper shelves.
        foreach (float s in (ReadOnlySpan<float>)[0, 0.34f]) m.Beam(new(0.95f, 1.6f + s, 0), new(0.42f, 1.6f + s, 3.4f), 0.06f, Palette.LightWood, 0.7f);
        // The rungs follow the lean of the rails, which come back 0.53 over a height of 3.4: for
        // each 0.28 upward that is 0.0437 toward the wall.
        for (int i = 1; i < 12; i++) m.Beam(new(0.95f - i * 0.0437f, 1.6f, i * 0.28f), new(0.95f - i * 0.0437f, 1.94f, i * 0.28f), 0.045f,
            Palette.LightWood, 0.5f);
        m.Table(1, -0.6f, 1.3f);
        // A table of the default height carries things at 0.48.
        m.Candle(1, -1.1f, 0.48f);
        m.At(1, -0.55f, 0.48f, () => m.Books(0.3f, 0.22f));
        m.At(1.3f, -1.75f, 0, () => Soldier.Draw(m, Kit.Of(Job.Mage, 3), new()), 40);
        m.At(1.3f, 0.7f, 0, () => Townsfolk.Draw(m, Folk.Monk, new()), -40);
    }
}
