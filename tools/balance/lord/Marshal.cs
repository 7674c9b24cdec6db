using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>Everything beyond the walls: monsters, sites, neighbours, and what to do when one of them comes.</summary>
internal sealed class Marshal(World world, Diary diary, Hand hand)
{
    public const string Energy = "energy", Health = "health";
    private const string Hunting = "hunting", Gathering = "gathering", War = "war";
    /// <summary>How strong they have to be for a rally.</summary>
    private const double Together = 0.8;
    private const int FiveMinutes = 0, Day = 86400;
    private readonly Dictionary<ulong, ulong> _leaveAlone = [];
    /// <summary>Strength of those he has spied on, as it was then.</summary>
    private readonly Dictionary<ulong, double> _remembered = [];
    /// <summary>Levels above his own at which he looks for enemies; what the spies tell him changes it.</summary>
    private int _ambition;
    private ulong _recalled;

    /// <summary>How much stronger his men have to be than those behind a wall: each defeat teaches him to be more careful.</summary>
    private double Surely => Math.Min(1 + 0.25 * diary.Battles[1], 2.5);

    public bool IsAlarmed { get; private set; }

    /// <summary>An enemy is seen: whoever works outside comes home.</summary>
    public void Watch()
    {
        var coming = world.See(turn => Alarms.List(new(), turn)).marches!;
        IsAlarmed = coming.Count > 0;
        if (!IsAlarmed || _recalled == coming[0].march_uid) return;
        _recalled = coming[0].march_uid;
        foreach (var march in Marches().Where(one => one
            is { march_type: (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, march_state: (int)MARCH_STATE.MARCH_STATE_WORK }))
            hand.Do(War, Hand.Touch, turn => MarchOrders.Recall(new RECALL_MARCH_REQ { march_uid = march.march_uid }, turn));
    }

    private List<MARCH_INFO> Marches() => world.See(turn => MarchOrders.List(new(), turn)).marches!;

    private int FreeSlots() =>
        world.See(turn => (int)turn.RulesOf(turn.Castle).Ability(AbilityCode.MarchLimit)) - Marches().Count(static march => march.TakesSlot());

    /// <summary>The strongest monster that the party can beat in a few fights.</summary>
    public void Hunt()
    {
        if (!hand.IsFree || !IsPartyReady() || FreeSlots() < 1) return;
        int energy = world.See(turn => turn.RulesOf(turn.Castle) is var rules && turn.Castle.Dominion is var mine
            ? rules.Energy(mine.energy, (int)rules.Ability(AbilityCode.MaxEnergy), mine.last_energy_check_datetime, turn.Now).Item1 : 0);
        var prey = world.See(turn => Enumerable.Range(1, 5).Where(turn.RulesOf(turn.Castle).IsMonsterUnlocked).Select(level => Wilds.Monster(level, turn))
            .OfType<FIELD_OBJECT_INFO>()
            .LastOrDefault(one => Wilds.Reckon(one, turn) is { Fights: <= 4, Health: < 0.9 }));
        if (prey == null || energy < prey.level)
        {
            if (!(prey == null ? Drink() : Refresh())) diary.Lacked(prey == null ? Health : Energy);
        }
        else if (hand.Do(Hunting, Hand.March, turn =>
            MarchOrders.Start(new() { target = prey.location, march_type = (int)MARCH_TYPE.MARCH_TYPE_MONSTER, include_hero = 1 }, turn)))
            diary.Prey = prey.level;
    }

    private bool IsPartyReady() => world.See(turn => turn.Castle.Party.Count > 0 && Server.Marches.HasHeroesAtHome(turn.Castle, turn));

    /// <summary>A potion from the bag for whoever is worst off.</summary>
    private bool Drink()
    {
        int potion = ((int[])[10101073, 10101074, 10101080]).FirstOrDefault(item => hand.Owned(item) > 0);
        return potion != 0 && hand.Use(Hunting, potion, 1,
            world.See(turn => Heroes.PartyOf(turn.Castle).MaxBy(hero => turn.Castle.Wounds.GetValueOrDefault(hero.hero_uid).Lost)!.hero_uid));
    }

    private bool Refresh() => ((int[])[10101083, 10101082, 10101081]).FirstOrDefault(item => hand.Owned(item) > 0) is not 0 and var drink
        && hand.Use(Hunting, drink, Math.Min(hand.Owned(drink), 5));

    /// <summary>Fills the free marches. While he plays, one is kept for the heroes, and half of the army keeps watch.</summary>
    /// <param name="isLeaving">Nobody has to wait for the heroes then.</param>
    public void Gather(bool isLeaving)
    {
        int slots = FreeSlots() - (isLeaving || world.See(turn => turn.RulesOf(turn.Castle).Ability(AbilityCode.MarchLimit)) < 2 ? 0 : 1);
        if (!hand.IsFree || IsAlarmed || slots < 1) return;
        var troops = world.See(turn => Carriers(slots, turn));
        if (troops.Count > 0 && world.See(turn => Wilds.Site(troops, turn)) is { } site)
            hand.Do(Gathering, Hand.March, turn => MarchOrders.Start(
                new() { target = site.location, march_type = (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, troops = troops }, turn));
    }

    /// <summary>His share of those who can be spared, for one of so many marches.</summary>
    private static List<TROOP_INFO> Carriers(int marches, Turn turn)
    {
        var (castle, rules) = (turn.Castle, turn.RulesOf(turn.Castle));
        long most = (long)rules.Ability(AbilityCode.MarchSize);
        var troops = new List<TROOP_INFO>();
        foreach (var one in castle.TroopsAtHome.OrderByDescending(one => rules.Carry((int)one.troop_code, false)))
        {
            long amount = Math.Min(most, one.amount - Army.CountIn(castle.Troops, (int)one.troop_code) / 2) / marches;
            if (amount < 1) continue;
            most -= amount;
            troops.Add(new() { troop_code = one.troop_code, amount = amount });
        }
        return troops;
    }

    /// <summary>Sends a spy to the next neighbour, and soldiers when they will win; with his guild also against a stronger one.</summary>
    public void Fight()
    {
        if (!hand.IsFree || IsAlarmed || world.Day < 1 || FreeSlots() < 1) return;
        var marches = Marches();
        if (marches.Exists(one => one.march_type == (int)MARCH_TYPE.MARCH_TYPE_ATTACK)) return;
        var spy = marches.Find(one => one.march_type == (int)MARCH_TYPE.MARCH_TYPE_SPY);
        if (spy == null) Spy();
        else if (world.See(turn => Spying.Runs(turn.Uid, spy.target_field_object_uid, turn))) Judge(spy);
    }

    private void Spy()
    {
        var target = Enemy(_ => true);
        if (target == null) diary.Lacked("enemy");
        else if (world.See(Spies) == 0) TrustMemory();
        else hand.Do(War, Hand.March, turn => MarchOrders.Start(new() { target = target.location, march_type = (int)MARCH_TYPE.MARCH_TYPE_SPY }, turn));
    }

    private FIELD_OBJECT_INFO? Enemy(Func<ulong, bool> wanted) =>
        world.See(turn => Wilds.Strongest(turn, one => one is { object_code: FieldObjectCode.Castle, is_protected: 0, field_object_uid: var uid }
            && uid != turn.Uid && one.level <= turn.Castle.Card().level + _ambition
            && !Guilds.AreTogether(turn.Uid, uid, turn) && _leaveAlone.GetValueOrDefault(uid) < turn.Now && wanted(uid)));

    /// <summary>Without a spy he goes where he was before, and may find more men there than he remembers.</summary>
    private void TrustMemory()
    {
        var troops = Soldiers(0.7);
        double strength = world.See(turn => Power.Of(troops, turn));
        if (Enemy(one => _remembered.TryGetValue(one, out double seen) && strength >= Surely * seen) is not { } enemy) diary.Lacked("spy");
        else if (Attack(enemy.location!, troops)) _leaveAlone[enemy.field_object_uid] = world.Now + Day;
    }

    private bool Attack(LOCATION_INFO place, List<TROOP_INFO> troops) =>
        hand.Do(War, Hand.March, turn => MarchOrders.Start(new() { march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK, target = place, troops = troops }, turn));

    private static int Spies(Turn turn) => turn.RulesOf(turn.Castle) is var rules && turn.Castle.Dominion is var mine
        ? Rules.Spies.Available(mine.num_spy, (int)rules.Ability(AbilityCode.SpyLimit), (int)rules.Ability(AbilityCode.SpyCooltime),
            mine.last_spy_check_datetime, turn.Now) : 0;

    private void Judge(MARCH_INFO spy)
    {
        var enemy = world.See(turn => Profiles.Battle(new GET_CASTLE_BATTLE_REQ { target_dominion_uid = spy.target_field_object_uid }, turn)).battle!;
        var troops = Soldiers(0.7);
        double seen = _remembered[spy.target_field_object_uid] = Math.Max(world.See(turn => Power.Of(enemy.troopsInDominion!, turn)), 1);
        double odds = world.See(turn => Power.Of(troops, turn)) / seen;
        _ambition = Math.Clamp(_ambition + (odds > 2 * Surely ? 1 : odds < Surely ? -1 : 0), -8, 2);
        if (odds >= Surely) Attack(spy.target_loc!, troops);
        else if (odds >= Together && world.See(turn => turn.Castle.Guild) != null && Soldiers(0.5) is var half
            && hand.Do(War, Hand.March, turn => Rallies.Start(new()
            { march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK, target = spy.target_loc, troops = half, rally_time_type = FiveMinutes },
            turn))) diary.OwnRallies++;
        _leaveAlone[spy.target_field_object_uid] = world.Now + (ulong)(odds >= Surely ? Day : 3 * Day);
        hand.Do(War, Hand.Touch, turn => MarchOrders.Recall(new RECALL_MARCH_REQ { march_uid = spy.march_uid }, turn));
    }

    /// <summary>A share of a full march out of all who are at home.</summary>
    public List<TROOP_INFO> Soldiers(double share) => world.See(turn =>
    {
        double part = Math.Min(share, share * turn.RulesOf(turn.Castle)
            .Ability(AbilityCode.MarchSize) / Math.Max(1, turn.Castle.TroopsAtHome.Sum(one => one.amount)));
        return turn.Castle.TroopsAtHome.Select(one => new TROOP_INFO { troop_code = one.troop_code, amount = (long)(one.amount * part) })
            .Where(one => one.amount > 0).ToList();
    });
}
