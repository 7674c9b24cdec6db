/*
 * Provides a small world for tests about marches and battles between two players. Begin signs both
 * in, equips their castles through Change and lets them enter; tests then send marches, move the
 * clock and wait for notices. Count adds up soldiers and resources across both castles and their
 * marches, so a test can compare totals and see whether anything was lost or created. Production
 * is removed at the start so that those totals hold still.
 */
using Server;

namespace Tests.ServerSide;

/// <summary>Two players whose castles stand on one continent, with soldiers and without production.</summary>
internal sealed class Neighbourhood : IDisposable
{
    public static readonly int Infantry = TroopCode.Make(1, 1), Engine = TroopCode.Make(4, 1);

    /// <summary>
    /// Created without neighbours, so no lords of the server's own interfere.
    /// </summary>
    public TestServer Town { get; } = new();
    /// <summary>
    /// Both players are null until SignIn has run, so a usable world comes from Begin and not from
    /// the constructor.
    /// </summary>
    public Player One { get; private set; } = null!;
    public Player Other { get; private set; } = null!;

    public static async Task<Neighbourhood> Begin(int soldiers, int others)
    {
        var world = new Neighbourhood();
        await world.SignIn();
        // Needs the sign-in before it, because Change finds the castle through the player's
        // session.
        await world.Change(world.One, castle => Equip(castle, soldiers));
        await world.Change(world.Other, castle => Equip(castle, others));
        await world.One.Enter();
        await world.Other.Enter();
        return world;
    }

    /// <summary>
    /// Can be called again, for instance after a restart: it closes the old sessions and signs in
    /// with the same two names, which leads back to the same castles.
    /// </summary>
    public async Task SignIn()
    {
        One?.Dispose();
        Other?.Dispose();
        One = await Player.SignIn(Town.Server, "one");
        Other = await Player.SignIn(Town.Server, "other");
    }

    public Task Change(Player player, Action<Castle> change) => Town.Server.Do(turn => change(turn.CastleOf(player.Session.uid)));

    /// <summary>
    /// Moves the clock and returns at once; waiting for the consequences is left to Next.
    /// </summary>
    public void Pass(ulong seconds) => Town.Server.Clock.Advance(TimeSpan.FromSeconds(seconds));

    /// <summary>Lets everything happen until the march is where it goes.</summary>
    public async Task<MARCH_INFO> Follow(Player owner, MARCH_INFO march)
    {
        // Moves exactly to the end of the march: with an end at 1000 and the clock at 940, 60
        // seconds. The numbers are unsigned, so the end must not lie in the past.
        Pass(march.end_datetime - Town.Server.Clock.Now);
        return await Next(owner);
    }

    /// <summary>
    /// Takes the owner's next march notice, without checking which march it is about.
    /// </summary>
    public static async Task<MARCH_INFO> Next(Player owner) => (await owner.WaitFor<UPDATE_MY_MARCH_NOTI>()).march!;

    public async Task<int> March(Player from, Player to, MARCH_TYPE type, int soldiers = 0, int heroes = 0)
    {
        LOCATION_INFO place = null!;
        await Change(to, castle => place = castle.Dominion.location!);
        return await March(from, place, type, soldiers, heroes);
    }

    /// <summary>
    /// Zero soldiers sends an empty troop list, for marches with heroes alone. The error code is
    /// returned so that tests can also expect a refusal.
    /// </summary>
    public static async Task<int> March(Player from, LOCATION_INFO place, MARCH_TYPE type, long soldiers = 0, int heroes = 0) =>
        (await from.Ask<START_MARCH_RES>(new START_MARCH_REQ
        {
            target = place, march_type = (int)type, include_hero = heroes, wealth = [],
            troops = soldiers == 0 ? [] : [new() { troop_code = (uint)Infantry, amount = soldiers }],
        })).err;

    /// <summary>The nearest thing on the map around the first player's castle that is wanted.</summary>
    public async Task<FIELD_OBJECT_INFO> Nearest(Func<FIELD_OBJECT_INFO, bool> wanted)
    {
        var home = (await One.Enter()).location!;
        var found = new List<FIELD_OBJECT_INFO>();
        // Looks at a grid of five by five views around the castle. Step 0 is 96 tiles left and 192
        // up, step 12 is the castle itself, and step 24 is 96 right and 192 down.
        for (int step = 0; step < 25; step++)
        {
            var place = new LOCATION_INFO
            {
                empire_code = home.empire_code, tile_x = home.tile_x + (step % 5 - 2) * 48,
                tile_y = home.tile_y + (step / 5 - 2) * 96
            };
            found.AddRange((await One.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = place })).field_objects!.Where(wanted));
        }
        // Gives null if nothing in the 25 views was wanted.
        return found.MinBy(one => home.Cell().DistanceTo(one.location!.Cell()))!;
    }

    /// <summary>Every soldier there ever was, and every resource except food, wherever they are.</summary>
    public async Task<(long Soldiers, long Resources)> Count()
    {
        long soldiers = 0, resources = 0;
        await Town.Server.Do(turn =>
        {
            foreach (ulong uid in (ulong[])[One.Session.uid, Other.Session.uid])
            {
                var castle = turn.CastleOf(uid);
                var marches = Marches.Of(uid, turn);
                long atHome = Sum(castle.TroopsAtHome);
                // Troops includes the soldiers who are away: 100 in all may be 60 at home and 40
                // marching.
                Assert.Equal(Sum(castle.Troops), atHome + marches.Sum(march => Sum(march.troops!)));
                // Wounded and lost soldiers are added back, so a battle that turns 100 into 80
                // fit, 15 wounded and 5 lost still counts 100.
                soldiers += Sum(castle.Troops) + Sum(castle.Wounded) + castle.SoldiersLost;
                resources += Solid(castle.Wealth) + marches.Sum(march => Solid(march.resources!));
            }
        });
        return (soldiers, resources);

        static long Sum(List<TROOP_INFO> troops) => troops.Sum(one => one.amount);
        // Gold is left out as well as food. A freshly equipped castle counts 3000 + 2000 + 1000 +
        // 500 = 6500.
        static long Solid(WEALTH_INFO wealth) => wealth.wood + wealth.stone + wealth.iron + wealth.silver;
    }

    public void Dispose()
    {
        One.Dispose();
        Other.Dispose();
        Town.Dispose();
    }

    private static void Equip(Castle castle, int soldiers)
    {
        // Without these buildings the stock changes only through what the test does. The hospital
        // is added as already finished.
        castle.Buildings.RemoveAll(one => BuildingCode.IsResourceBuilding((int)one.building_code));
        castle.Buildings.Add(new()
        {
            building_code = BuildingCode.Hospital, position_code = 12, level = 1,
            state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED
        });
        castle.Wealth = new() { food = 100_000, wood = 3000, stone = 2000, iron = 1000, silver = 500, gold = 5000 };
        // With 0 the castle keeps the troops it already had.
        if (soldiers > 0) castle.Arm(soldiers);
    }
}

internal static class Armies
{
    /// <summary>Gives a castle infantry, all of it at home.</summary>
    public static void Arm(this Castle castle, long soldiers)
    {
        // Replaces whatever was there. The two lists get separate entries, so taking soldiers from
        // home does not change the full count. Soldiers still marching would be missing from the
        // new total and break the check in Count.
        castle.Troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = soldiers }];
        castle.TroopsAtHome = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = soldiers }];
    }
}
