namespace Bake;

/// <summary>
/// The town's buildings, each in four stages. A stage changes the outline: first height, then richer stuff,
/// then towers, gold and flags. All stand on about 2.2 by 2.2 units and turn their lit front toward +x.
/// </summary>
public static partial class Buildings
{
    public const int Stages = 4;

    public static readonly SortedDictionary<int, Action<Mesh, int>> All = new()
    {
        [40100102] = Academy, [40100103] = Storage, [40100104] = HallOfHeroes, [40100105] = WatchTower, [40100106] = GuildHall,
        [40100107] = Bank, [40100108] = Prison, [40100109] = LabourCamp, [40100110] = Statue, [40100111] = Gate,
        [40100201] = Barrack, [40100202] = Market, [40100203] = Hospital,
        [40100301] = Farm, [40100302] = LumberMill, [40100303] = Quarry, [40100304] = Mine,
    };

    public static Mesh Build(int code, int stage, bool lives = false)
    {
        var m = new Mesh { Rng = new((uint)(code % 1000 * 10 + stage)), Lives = lives };
        All[code](m, stage);
        return m;
    }

    private static void Both(Action<int> draw)
    {
        draw(-1);
        draw(1);
    }
}
