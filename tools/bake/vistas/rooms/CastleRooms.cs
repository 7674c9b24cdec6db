/*
 * Paints the rooms of the castle, each by handing Indoors a size, a scale, a kind of room and a
 * method that fills the mesh. In the mesh x runs from the wall toward the viewer, y to the right
 * along the wall and z upward. The lights are given apart from the mesh, as parts of the picture,
 * so they have to be kept in step by hand with the torches and the fire the methods draw. Heroes
 * serves two pictures, with people or with empty thrones.
 */
namespace Bake;

/// <summary>The rooms of the castle: where heroes meet, where their arms hang, and where captives wait.</summary>
public sealed class CastleRooms : IArtist
{
    private static readonly Material s_ginger = new("#8a4020", "#e08a3c", "#ffd08a") { GrainAmount = 0.2f };

    /// <summary>
    /// The outer two lie over the torches: at 158 pixels a unit, y = 2.66 is 650 + 420 = 1070
    /// pixels across, or 0.823 of 1300. Move a torch and its light must move too.
    /// </summary>
    private static readonly (float X, float Y, float Reach)[] s_hall = [(0.5f, 0.55f, 260), (0.177f, 0.28f, 170), (0.823f, 0.28f, 170)];

    public IEnumerable<string> Sources => ["vistas/rooms/CastleRooms.cs", "vistas/rooms/Furniture.cs", "vistas/Indoors.cs", "shapes", "troops", "icons"];

    /// <summary>
    /// The other rooms' lights follow the same sum. The forge at y = 3.1 is (650 + 3.1 * 165) /
    /// 1300 = 0.893, and the prison's torches at -1.55 and 2.05 come to 0.36 and 0.68 of 1430.
    /// </summary>
    public IEnumerable<Drawing> Drawings() =>
    [
        new("resources", "rooms", "room_heroes", () =>
            new Indoors(1300, 600, 420, 158, Room.Keep).Paint(m => Heroes(m, false), s_hall)),
        new("resources", "rooms", "room_thrones", () =>
            new Indoors(1300, 600, 420, 158, Room.Keep).Paint(m => Heroes(m, true), s_hall)),
        new("resources", "rooms", "room_armoury", () =>
            new Indoors(1300, 620, 480, 165, Room.Keep).Paint(Armoury, (0.893f, 0.58f, 330))),
        new("resources", "rooms", "room_prison", () =>
            new Indoors(1430, 206, 166, 126, Room.Cellar).Paint(Prison, (0.36f, 0.36f, 240), (0.68f, 0.36f, 200))),
    ];

    private static void Torch(Mesh m, float y, float z) => m.At(0.12f, y, z, () =>
    {
        m.Beam(new(-0.1f, 0, -0.18f), new(0.08f, 0, 0.02f), 0.05f, Palette.Wood, 0.7f);
        m.Brazier(0.08f, 0, -0.3f, 0.9f);
    });

    /// <param name="free">Nobody has come yet: the thrones wait.</param>
    private static void Heroes(Mesh m, bool free)
    {
        // Cloths, signs and places are read with one index, so the three lists must stay equally
        // long. Gold loses its metal here to pass for cloth, and its sign is red because a gold
        // one would hardly show on it.
        Material[] cloths = [Palette.ClothGreen, Palette.ClothBlue, Palette.ClothRed, Palette.ClothPurple, Palette.Gold with { Metal = 0, Gloss = 0.1f }];
        Vector2[][] signs = [Stencils.Shield, Stencils.Star(), Stencils.Gear(), Stencils.Heart, Stencils.Star(8)];
        // The outer ones keep away from the edge of windows that show less of the hall.
        float[] places = [-3.6f, -1.48f, 0, 1.48f, 3.6f];
        for (int i = 0; i < 5; i++)
            m.Hanging(places[i], 2.45f, 0.78f, 0.95f, cloths[i],
                () => m.Facing(() => m.Token(signs[i].Scaled(0.42f), 0.05f, i == 4 ? Palette.ClothRed : Palette.Gold, 0.8f), 0, 0));
        foreach (float y in (ReadOnlySpan<float>)[-2.2f, -0.74f, 0.74f, 2.2f]) m.Column(0.22f, y, 0, 0.11f, 2.5f, Palette.Plaster);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) Torch(m, s * 2.66f, 1.5f);
        // A carpet leads to the chest they come out of,
        // and out of the hall, growing wider as it comes nearer.
        static float Half(int i) => 0.82f + i * 0.035f;
        // Sixteen pieces, each 0.32 deep, run from the wall to about x = 5.1. The pieces widen in
        // steps, but each gold edge slants from Half(i) to Half(i + 1), where the next one starts,
        // so the border has no breaks.
        for (int i = 0; i < 16; i++)
        {
            float x = 0.15f + i * 0.32f;
            m.Block(x, 0, 0, 0.32f, 2 * Half(i), 0.012f, Palette.ClothRed, 0, 0.5f);
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                m.Beam(new(x - 0.16f, s * Half(i), 0), new(x + 0.16f, s * Half(i + 1), 0), 0.06f, Palette.Gold, 0.6f);
        }
        // The chest is raised by 0.2, the height of the stone step under it.
        m.At(0.72f, 0, 0, () =>
        {
            m.StoneBlock(0, 0, 0, 0.8f, 1.5f, 0.2f, Palette.Plaster, 0.2f);
            m.At(0, 0, 0.2f, () => Vessels.Chest(m, Palette.ClothPurple, Palette.Gold, true), 0, 1.1f);
        });
        m.Cat(1.6f, 1.15f, 0, s_ginger, -20);
        // Thrones and heroes take the same parts of the floor, so the free hall returns before the
        // heroes are drawn.
        if (free)
        {
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            {
                m.Throne(0.62f, s * 1.58f, s < 0 ? Palette.ClothBlue : Palette.ClothPurple, s * -14);
                m.Throne(0.62f, s * 3.56f, s < 0 ? Palette.ClothGreen : Palette.ClothRed);
            }
            return;
        }
        m.At(0.9f, -1.75f, 0, () => Soldier.Draw(m, Kit.Of(Job.Hero, 5), new()), 40, 1.15f);
        m.At(0.9f, 1.7f, 0, () => Soldier.Draw(m, Kit.Of(Job.Mage, 4), new()), -40, 1.15f);
        m.At(0.8f, -3.1f, 0, () => Soldier.Draw(m, Kit.Of(Job.Archer, 5), new()), 30, 1.15f);
        m.At(0.8f, 3.1f, 0, () => Soldier.Draw(m, Kit.Of(Job.Infantry, 5), new()), -30, 1.15f);
    }

    /// <summary>Suits of armour on the left; the smith has the right third, which narrow windows show alone.</summary>
    private static void Armoury(Mesh m)
    {
        // Four places from y = -3.1 to 0.89 leave the right third to the forge. The closures read
        // i itself and not a copy, so they must run within their own turn of the loop.
        for (int i = 0; i < 4; i++)
        {
            float y = -3.1f + i * 1.33f;
            Indoors.Hang(m, 0.24f, y, 2.05f, 0.5f, () =>
            {
                if (i % 2 == 1) Arms.Round(m, i == 1 ? Palette.ClothGreen : Palette.ClothBlue, Palette.Gold);
                else Arms.Shield(m, i == 0 ? Palette.ClothBlue : Palette.ClothRed, Palette.Silver, Palette.Gold, 1 + i / 2);
            });
            m.At(0.6f, y, 0, () =>
            {
                m.StoneBlock(0, 0, 0, 0.5f, 0.5f, 0.14f, Palette.Plaster, 0.14f);
                // The figure stands on the plinth's top at 0.14. Second comes gold, first and last
                // silver, third iron.
                m.At(0, 0, 0.14f, () => m.Knight(i == 1 ? Palette.Gold : i % 3 == 0 ? Palette.Silver : Palette.Iron, 1, i == 1));
            }, 0);
        }
        // The forge: a hearth under its hood.
        m.StoneBlock(0.35f, 3.1f, 0, 0.7f, 1.36f, 0.56f, Palette.DarkStone, 0.2f);
        // The forge is stacked by hand: the hearth ends at 0.56, where this dark back and the two
        // piers begin; the hood starts at 1.36, just inside the piers' top of 1.38, and the
        // chimney at 1.62. A change of one height shifts those above it.
        m.Block(0.02f, 3.1f, 0.56f, 0.06f, 1.1f, 0.9f, Palette.DarkGap, 0);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.StoneBlock(0.25f, 3.1f + s * 0.6f, 0.56f, 0.4f, 0.18f, 0.82f, Palette.DarkStone, 0.2f);
        m.StoneBlock(0.27f, 3.1f, 1.36f, 0.56f, 1.42f, 0.26f, Palette.Stone, 0.2f);
        m.StoneBlock(0.2f, 3.1f, 1.62f, 0.4f, 0.96f, 1.7f, Palette.DarkStone, 0.2f);
        // The coals run from y = 2.7 to 3.5, between the piers, and every third one glows.
        for (int i = 0; i < 16; i++) m.Boulder(new(0.3f + i % 3 * 0.12f, 2.7f + i * 0.053f, 0.6f), new(0.07f),
            i % 3 == 1 ? Palette.Fire : Palette.DarkStone, 6);
        foreach (var (y, high) in (ReadOnlySpan<(float, float)>)[(2.86f, 0.46f), (3.12f, 0.6f), (3.36f, 0.42f)])
            m.At(0.36f, y, 0.62f, () => m.Flames(0.1f, high));
        m.At(1.25f, 2.16f, 0, m.Anvil);
        // His turn and his hands are set for the anvil 0.68 to his right; move one and the other
        // has to follow.
        m.At(1.25f, 1.48f, 0, () => Townsfolk.Draw(m, Folk.Smith, new() { Right = new(0.34f, -0.2f, 0.5f), Left = new(0.22f, 0.16f, 0.36f) }), 66, 1.25f);
        // What is finished hangs between armour and chimney.
        Indoors.Hang(m, 0.36f, 1.87f, 2.25f, 0.85f, () => Arms.Shield(m, Palette.ClothPurple, Palette.Gold, Palette.Gold, 1));
        // The board spans y = 1.37 to 2.37, above both the sword and the axe.
        m.Block(0.06f, 1.87f, 1.68f, 0.1f, 1, 0.07f, Palette.Wood, 0.02f, 0.7f);
        Indoors.Hang(m, 0.3f, 1.56f, 1.4f, 0.5f, () => Arms.Sword(m, Palette.Silver, Palette.Gold, Palette.ClothRed));
        Indoors.Hang(m, 0.3f, 2.03f, 1.4f, 0.5f, () => Arms.Axe(m, Palette.Silver, Palette.Gold, true));
        // An x of 0.64 brings it clear of the chimney's front at 0.4 and the hood's at 0.55.
        Indoors.Hang(m, 0.64f, 3.1f, 2.35f, 0.6f, () => Arms.Round(m, Palette.ClothRed, Palette.Gold));
    }

    private static void Prison(Mesh m)
    {
        // Whoever they are: they turn their backs.
        (float Y, Folk? Who)[] cells = [(-3.6f, Folk.Monk), (0.3f, null), (3.7f, Folk.Smith)];
        foreach (var (y, who) in cells)
        {
            m.Block(0.02f, y, 0, 0.1f, 1.7f, 1.1f, Palette.DarkGap, 0);
            // A cell whose Who is null stays empty. The captive stands at x = 0.2, behind the bars
            // at 0.46.
            if (who is { } captive) m.At(0.2f, y - 0.2f, 0, () => Townsfolk.Draw(m, captive, new()), 165);
            // Nine bars: eight steps of 0.2125 make 1.7, the width of the dark opening.
            for (int i = 0; i <= 8; i++) m.Beam(new(0.46f, y - 0.85f + i * 0.2125f, 0), new(0.46f, y - 0.85f + i * 0.2125f, 1.14f), 0.035f,
                Palette.Iron, 0.7f);
            foreach (float z in (ReadOnlySpan<float>)[0.05f, 0.5f, 1.1f]) m.Beam(new(0.46f, y - 0.9f, z), new(0.46f, y + 0.9f, z), 0.05f, Palette.Iron, 0.6f);
        }
        Torch(m, -1.55f, 0.85f);
        Torch(m, 2.05f, 0.85f);
        m.Table(0.6f, -1.7f, 0.9f, 0.45f, 0.36f);
        Indoors.Hang(m, 0.6f, -1.45f, 0.48f, 0.16f, () => Tools.Key(m, Palette.Gold, Palette.ClothRed));
        // The table's legs are 0.36 high and its boards 0.06 thick, so the cat sits at 0.42.
        m.Cat(0.6f, -2, 0.42f, s_ginger, 15);
        m.At(0.85f, -0.95f, 0, () => Soldier.Draw(m, Kit.Of(Job.Infantry, 3), new()), -10);
        m.Barrel(0.45f, 2, 1.5f);
        m.Crate(0.5f, 2.45f, 0.36f);
        m.Barrel(0.4f, 5.1f, 1.7f);
        m.Crate(0.5f, -5.1f, 0.4f);
    }
}
