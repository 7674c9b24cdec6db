/*
 * Draws the town wall in pieces and the gate that stands in it. WallRun and WallTower are public
 * so that other code can build walls from the same parts, while Gate is reached through the All
 * table. Gate uses WallRun for its flanks, so a change to the wall's measures shows in both.
 */
namespace Bake;

/// <summary>The town wall: what the ground shows of it and the gate that grows with the building.</summary>
public static partial class Buildings
{
    public const float WallHeight = 0.78f, WallThickness = 0.4f;

    /// <summary>A run of wall along x or y, centred on the origin.</summary>
    public static void WallRun(Mesh m, float length, bool alongX)
    {
        float sx = alongX ? length : WallThickness, sy = alongX ? WallThickness : length;
        m.StoneBlock(0, 0, 0, sx, sy, WallHeight, Palette.Stone, 0.18f);
        // The battlement ends 0.06 short of the stone at both ends, so those of two runs set end
        // to end do not collide: a length of 2.1 carries 1.98.
        m.Battlement(0, 0, WallHeight, sx - (alongX ? 0.12f : 0), sy - (alongX ? 0 : 0.12f), Palette.Stone, 0.13f);
    }

    public static void WallTower(Mesh m, float h, Material hat)
    {
        m.RoundTower(0.5f, h, Palette.Stone, 0.18f, 0.06f);
        m.RoundBattlement(0.5f, h, Palette.Stone, 0.13f, false);
        m.Cone(0.56f, h + 0.12f, 1.05f, hat, Palette.Gold);
        for (int i = 0; i < 3; i++) m.At(0, 0, 0, () => m.At(0, 0.49f, h * 0.6f, () => m.Slit()), -90 + i * 45);
        m.Flag(0, 0, h + 1.1f, 0.4f, 0.2f, Palette.ClothBlue);
    }

    /// <summary>Town gate with the wall on both sides of it, along y.</summary>
    private static void Gate(Mesh m, int stage)
    {
        // Each run covers y from 0.9 to 3.0 on its side, in every stage.
        Both(s => m.At(0, s * 1.95f, 0, () => WallRun(m, 2.1f, false)));
        float h = 0.95f + 0.18f * stage;
        if (stage == 1)
        {
            // Two piers, heavy oak between them.
            Both(s => { m.StoneBlock(0, s * 0.72f, 0, 0.56f, 0.46f, h, Palette.Stone, 0.18f); m.Battlement(0, s * 0.72f, h, 0.56f, 0.46f, Palette.Stone, 0.13f); });
            m.PlankBlock(0, 0, 0.72f, 0.34f, 1.0f, 0.2f, Palette.Wood);
            m.Block(0, 0, 0, 0.12f, 1.0f, 0.72f, Palette.DarkGap);
            // Each leaf is 0.48 wide around y 0.25, which leaves a slit of 0.02 in the middle
            // where the dark block behind shows.
            Both(s => m.PlankBlock(0.1f, s * 0.25f, 0, 0.08f, 0.48f, 0.7f, Palette.LightWood, 0.12f));
            return;
        }
        m.StoneBlock(0, 0, 0, 0.8f, 1.3f, h, Palette.Stone, 0.18f);
        m.Battlement(0, 0, h, 0.8f, 1.3f, Palette.Stone, 0.14f);
        m.OnFace(true, 0.41f, 0, 0, () => m.Door(0.62f, 0.82f, Palette.DarkStone));
        Both(s => m.OnFace(true, 0.42f, s * 0.47f, h - 0.1f, () => m.Banner(0.2f, 0.55f, stage >= 4 ? Palette.ClothRed : Palette.ClothBlue)));
        if (stage >= 3) Both(s => m.At(0.1f, s * 0.92f, 0, () =>
        {
            m.RoundTower(0.36f, h + 0.4f, Palette.Stone, 0.17f, 0.05f);
            m.RoundBattlement(0.36f, h + 0.4f, Palette.Stone, 0.13f, stage < 4);
            if (stage >= 4) m.Cone(0.42f, h + 0.5f, 0.95f, Palette.RoofBlue, Palette.Gold);
            // The cone's tip is at h + 1.45, so the pole starts just inside it; without a cone it
            // starts on the tower's top.
            m.Flag(0, 0, h + (stage >= 4 ? 1.4f : 0.4f), 0.45f, 0.2f, Palette.ClothBlue);
            m.At(0, 0, 0, () => m.At(0, 0.35f, h * 0.65f, () => m.Slit()), -90);
        }));
        if (stage >= 4)
        {
            m.Hip(0, 0, h + 0.2f, 0.7f, 1.05f, 0.55f, Palette.RoofBlue, 0.04f);
            m.OnFace(true, 0.42f, 0, h - 0.12f, () => m.Shield(0.17f, Palette.ClothBlue));
        }
    }
}
