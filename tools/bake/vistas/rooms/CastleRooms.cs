namespace Bake;

/// <summary>The rooms of the castle: where heroes meet, where their arms hang, and where captives wait.</summary>
public sealed class CastleRooms : IArtist
{
    private static readonly Material s_ginger = new("#8a4020", "#e08a3c", "#ffd08a") { GrainAmount = 0.2f };

    public IEnumerable<string> Sources => ["vistas/rooms/CastleRooms.cs", "vistas/rooms/Furniture.cs", "vistas/Indoors.cs", "shapes", "troops", "icons"];

    public IEnumerable<Drawing> Drawings() =>
    [
        new("resources", "rooms", "room_heroes", () =>
            new Indoors(1300, 600, 420, 158, Room.Keep).Paint(Heroes, (0.5f, 0.55f, 260), (0.142f, 0.37f, 170), (0.858f, 0.37f, 170))),
        new("resources", "rooms", "room_armoury", () =>
            new Indoors(1300, 560, 460, 165, Room.Keep).Paint(Armoury, (0.85f, 0.6f, 260))),
        new("resources", "rooms", "room_prison", () =>
            new Indoors(1430, 206, 166, 126, Room.Cellar).Paint(Prison, (0.36f, 0.36f, 240), (0.68f, 0.36f, 200))),
    ];

    private static void Torch(Mesh m, float y, float z) => m.At(0.12f, y, z, () =>
    {
        m.Beam(new(-0.1f, 0, -0.18f), new(0.08f, 0, 0.02f), 0.05f, Palette.Wood, 0.7f);
        m.Brazier(0.08f, 0, -0.3f, 0.9f);
    });

    private static void Heroes(Mesh m)
    {
        Material[] cloths = [Palette.ClothGreen, Palette.ClothBlue, Palette.ClothRed, Palette.ClothPurple, Palette.Gold with { Metal = 0, Gloss = 0.1f }];
        Vector2[][] signs = [Stencils.Shield, Stencils.Star(), Stencils.Gear(), Stencils.Heart, Stencils.Star(8)];
        for (int i = 0; i < 5; i++)
        {
            float y = (i - 2) * 1.48f;
            m.Hanging(y, 2.45f, 0.78f, 0.95f, cloths[i],
                () => m.Facing(() => m.Token(signs[i].Scaled(0.42f), 0.05f, i == 4 ? Palette.ClothRed : Palette.Gold, 0.8f), 0, 0));
        }
        for (int i = 0; i < 4; i++) m.Column(0.22f, (i - 1.5f) * 1.48f, 0, 0.11f, 2.5f, Palette.Plaster);
        Torch(m, -2.95f, 1.05f);
        Torch(m, 2.95f, 1.05f);
        // A carpet leads to the chest they come out of.
        for (int i = 0; i < 7; i++) m.Block(0.3f + i * 0.32f, 0, 0, 0.32f, 1.9f, 0.012f, Palette.ClothRed, 0.004f, 0.5f + i % 2 * 0.12f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Block(1.3f, s * 0.92f, 0, 2.3f, 0.07f, 0.02f, Palette.Gold, 0.004f, 0.6f);
        m.At(0.72f, 0, 0, () =>
        {
            m.StoneBlock(0, 0, 0, 0.8f, 1.5f, 0.2f, Palette.Plaster, 0.2f);
            m.At(0, 0, 0.2f, () => Vessels.Chest(m, Palette.ClothPurple, Palette.Gold, true), 0, 1.1f);
        });
        m.At(0.9f, -1.75f, 0, () => Soldier.Draw(m, Kit.Of(Job.Hero, 5), new()), 40, 1.15f);
        m.At(0.9f, 1.7f, 0, () => Soldier.Draw(m, Kit.Of(Job.Mage, 4), new()), -40, 1.15f);
        m.At(0.8f, -2.9f, 0, () => Soldier.Draw(m, Kit.Of(Job.Archer, 5), new()), 30, 1.15f);
        m.At(0.8f, 2.85f, 0, () => Soldier.Draw(m, Kit.Of(Job.Infantry, 5), new()), -30, 1.15f);
        m.Cat(1.6f, 1.15f, 0, s_ginger, -20);
    }

    private static void Armoury(Mesh m)
    {
        Indoors.Hang(m, 0.12f, -2.9f, 2.42f, 0.44f, () => Arms.Shield(m, Palette.ClothBlue, Palette.Silver, Palette.Gold, 1));
        Indoors.Hang(m, 0.12f, -1.9f, 2.42f, 0.44f, () => Arms.Shield(m, Palette.ClothRed, Palette.Gold, Palette.Gold, 2));
        Indoors.Hang(m, 0.12f, -0.9f, 2.42f, 0.44f, () => Arms.Round(m, Palette.ClothGreen, Palette.Iron));
        for (int i = 0; i < 5; i++)
        {
            float y = -3.1f + i * 0.66f;
            Indoors.Hang(m, 0.12f, y, 1.15f, 0.55f, () =>
            {
                if (i % 3 == 0) Arms.Sword(m, Palette.Silver, Palette.Gold, Palette.ClothRed);
                else if (i % 3 == 1) Arms.Axe(m, Palette.Iron, Palette.Gold, true);
                else Arms.Staff(m, Palette.Wood, Palette.Magic, 4);
            });
        }
        m.Block(0.1f, -1.8f, 0.62f, 0.2f, 3.3f, 0.08f, Palette.Wood, 0.02f, 0.7f);
        // Suits of armour on their stands.
        for (int i = 0; i < 3; i++)
            m.At(0.75f, -2.85f + i * 1.15f, 0, () =>
            {
                m.StoneBlock(0, 0, 0, 0.5f, 0.5f, 0.14f, Palette.Plaster, 0.14f);
                m.At(0, 0, 0.14f, () => m.Knight(i == 1 ? Palette.Gold : i == 0 ? Palette.Silver : Palette.Iron, 1.05f, i == 1));
            }, 0);
        // The smith's corner.
        m.StoneBlock(0.3f, 2.75f, 0, 0.6f, 1.5f, 0.62f, Palette.DarkStone, 0.2f);
        m.StoneBlock(0.2f, 2.75f, 1.3f, 0.4f, 1.2f, 1.8f, Palette.DarkStone, 0.2f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.StoneBlock(0.25f, 2.75f + s * 0.64f, 0.6f, 0.4f, 0.2f, 0.8f, Palette.DarkStone, 0.2f);
        for (int i = 0; i < 12; i++)
            m.Limb(new(0.4f + i % 3 * 0.06f, 2.35f + i * 0.07f, 0.6f), new(0.4f, 2.38f + i * 0.066f, 0.85f + i * 5 % 7 * 0.05f), 0.09f, 0.01f,
                Palette.Fire, 8, 0.8f);
        m.At(1.05f, 1.85f, 0, () =>
        {
            m.Lathe([(0.22f, 0), (0.2f, 0.3f), (0, 0.3f)], Palette.Wood, 14);
            m.Block(0, 0, 0.3f, 0.24f, 0.3f, 0.12f, Palette.Iron, 0.03f, 0.5f);
            m.Block(0, 0.05f, 0.42f, 0.28f, 0.56f, 0.12f, Palette.Iron, 0.04f, 0.7f);
        });
        m.At(1.2f, 1.2f, 0, () => Townsfolk.Draw(m, Folk.Smith, Pose.Strike(Job.Infantry, 1)), 70, 1.15f);
        m.Barrel(0.5f, 0.75f, 1.5f);
        Indoors.Hang(m, 0.14f, 0.9f, 1.9f, 0.55f, () => Arms.Bow(m, Palette.LightWood, Palette.Gold, 4));
    }

    private static void Prison(Mesh m)
    {
        (float Y, Job Job)[] cells = [(-3.6f, Job.Mage), (0.3f, Job.Infantry), (3.7f, Job.Archer)];
        foreach (var (y, job) in cells)
        {
            m.Block(0.02f, y, 0, 0.1f, 1.7f, 1.1f, Palette.DarkGap, 0);
            m.At(0.16f, y - 0.3f, 0, () => Soldier.Draw(m, Kit.Of(job, 2), new()), 20);
            for (int i = 0; i <= 8; i++) m.Beam(new(0.46f, y - 0.85f + i * 0.2125f, 0), new(0.46f, y - 0.85f + i * 0.2125f, 1.14f), 0.035f,
                Palette.Iron, 0.7f);
            foreach (float z in (ReadOnlySpan<float>)[0.05f, 0.5f, 1.1f]) m.Beam(new(0.46f, y - 0.9f, z), new(0.46f, y + 0.9f, z), 0.05f, Palette.Iron, 0.6f);
        }
        Torch(m, -1.55f, 0.85f);
        Torch(m, 2.05f, 0.85f);
        m.Table(0.6f, -1.7f, 0.9f, 0.45f, 0.36f);
        Indoors.Hang(m, 0.6f, -1.45f, 0.48f, 0.16f, () => Tools.Key(m, Palette.Gold, Palette.ClothRed));
        m.Cat(0.6f, -2, 0.42f, s_ginger, 15);
        m.At(0.85f, -0.95f, 0, () => Soldier.Draw(m, Kit.Of(Job.Infantry, 3), new()), -10);
        m.Barrel(0.45f, 2, 1.5f);
        m.Crate(0.5f, 2.45f, 0.36f);
        m.Barrel(0.4f, 5.1f, 1.7f);
        m.Crate(0.5f, -5.1f, 0.4f);
    }
}
