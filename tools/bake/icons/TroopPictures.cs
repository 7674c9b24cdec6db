namespace Bake;

/// <summary>Portraits of the twenty kinds of troops for lists and cards.</summary>
public static class TroopPictures
{
    /// <param name="type">1 infantry, 2 archers, 3 mages, 4 engines, as in troop codes.</param>
    public static void Draw(Mesh m, int type, int tier) => m.At(0, 0, 0, () =>
    {
        if (type == 4) { Engines.Draw(m, tier, 0, -1); return; }
        var job = type switch { 1 => Job.Infantry, 2 => Job.Archer, _ => Job.Mage };
        Soldier.Draw(m, Kit.Of(job, tier), new Pose
        {
            Right = new(0.14f, -0.24f, 0.36f), Left = new(0.15f, 0.22f, 0.37f),
            Feet = [new(-0.04f, -0.1f, 0.05f), new(0.05f, 0.1f, 0.05f)]
        });
    }, type == 4 ? 10 : 35);
}
