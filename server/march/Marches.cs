using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Marches on their way and at work. A castle counts its marching troops among all it has, but not among those at
/// home.
/// </summary>
public static partial class Marches
{
    /// <summary>A march has reached its target; whoever knows its type lets it work there or sends it home.</summary>
    public sealed record Arrived(MARCH_INFO March) : IEvent;

    /// <summary>A march is home; its troops and what it carried are with the castle again.</summary>
    public sealed record CameHome(MARCH_INFO March) : IEvent;

    /// <summary>Sends troops, the hero party or a load from a castle to anything on the map. Whether it may is asked before.</summary>
    /// <param name="load">Has been taken from the stores already.</param>
    /// <param name="topSpeed">Lets it take more time than it needs.</param>
    /// <exception cref="RefusedException">The troops are not at home.</exception>
    internal static MARCH_INFO SetOut(Castle from, FIELD_OBJECT_INFO target, MARCH_TYPE type, List<TROOP_INFO> troops, bool withHeroes, Turn turn,
        WEALTH_INFO? load = null, float topSpeed = March.TopSpeed)
    {
        var march = Muster(from, target, type, troops, withHeroes, turn);
        if (load != null) march.resources = load;
        if (type == MARCH_TYPE.MARCH_TYPE_MONSTER) march.capacity = target.level;
        Begin(march, MARCH_STATE.MARCH_STATE_TO_TARGET, from, turn, topSpeed);
        Alarms.Raise(march, turn);
        return march;
    }

    internal static void Begin(MARCH_INFO march, MARCH_STATE state, Castle owner, Turn turn, float topSpeed = March.TopSpeed,
        NOTI_TYPE change = NOTI_TYPE.NOTI_TYPE_NEW)
    {
        Leave(march, state, 0, owner, turn, topSpeed);
        if (march.with_hero == 1) TellHeroes(owner, turn);
        Tell(march, change, turn);
    }

    /// <summary>A march that is ready to leave: its troops are not at home any more.</summary>
    /// <exception cref="RefusedException">The troops are not at home.</exception>
    internal static MARCH_INFO Muster(Castle from, FIELD_OBJECT_INFO target, MARCH_TYPE type, List<TROOP_INFO> troops, bool withHeroes, Turn turn)
    {
        turn.Require(AreAtHome(from, troops), ERRCODE.FAIL_INVALID_TROOPS);
        if (troops.Count > 0)
            Army.Change(from, turn, () => troops.ForEach(one => Army.Add(from.TroopsAtHome, (int)one.troop_code, -one.amount)));
        return new()
        {
            march_uid = turn.NewUid(), march_type = (int)type, start_dominion_info = from.Card(), target_dominion_info = target.occupy_dominion_info ?? new(),
            target_field_object_uid = target.field_object_uid, start_loc = from.Dominion.location, target_loc = target.location,
            troops = troops, resources = new(), reward_items = [], with_hero = withHeroes ? 1 : 0,
        };
    }

    /// <summary>Turns a march round, wherever it is. What it has gathered so far comes along.</summary>
    internal static void SendHome(MARCH_INFO march, Turn turn)
    {
        Sites.Leave(march, turn);
        Hunts.TurnBack(march, turn);
        bool wasOnWay = IsAttackOnWay(march) && !Misses(march, turn), hasArrived = march.end_datetime <= turn.Now;
        float toGo = IsMoving(march) ? 1 - PositionOf(march, turn.Now) : 0;
        var castle = turn.CastleOf(march.start_dominion_info!.uid);
        var defended = Support.IsStationed(march) ? turn.CastleOf(march.target_field_object_uid) : null;
        // A rally sets out from another's castle, and each part of it has a way home of its own.
        (march.start_loc, march.target_loc, march.rally_uid, march.target_march_uid) = (march.target_loc, castle.Dominion.location, 0, 0);
        Leave(march, MARCH_STATE.MARCH_STATE_RETURN, toGo, castle, turn);
        Tell(march, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
        if (wasOnWay) Alarms.Lower(march, hasArrived, turn);
        if (defended != null) Support.TellGuild(defended, turn);
    }

    /// <summary>The same when there is nothing to do at its target any more.</summary>
    internal static void SendHomeInVain(MARCH_INFO march, Turn turn)
    {
        TellInVain(march, march.target_loc!, turn);
        SendHome(march, turn);
    }

    /// <summary>Nothing else tells the lord why his people come back with empty hands.</summary>
    internal static void TellInVain(MARCH_INFO march, LOCATION_INFO place, Turn turn)
    {
        const string Letter = "mail_in_vain";
        var lord = turn.CastleOf(march.start_dominion_info!.uid);
        Mails.Write(lord, new MAIL_NORMAL_INFO
        {
            from_system = Letter, subject = Letter + "_title",
            content = KeyedText.Of(Letter, lord.Dominion.name, $"{place.tile_x}:{place.tile_y}")
        }, turn);
    }

    /// <summary>Whoever is left after a fight goes home; nobody carries home what no one is left to carry.</summary>
    internal static void GoOn(MARCH_INFO march, Turn turn)
    {
        // His heroes may all have been captured: others can set out before the soldiers are home.
        var lord = turn.CastleOf(march.start_dominion_info!.uid);
        if (lord.Party.Count == 0) march.with_hero = 0;
        if (march.troops!.Count > 0 || march.with_hero == 1) SendHome(march, turn);
        else End(march, turn);
        TellHeroes(lord, turn);
    }

    /// <summary>A march stays at its target until somebody sends it home.</summary>
    internal static void StayAt(MARCH_INFO march, ulong until, Turn turn)
    {
        march.march_state = (int)MARCH_STATE.MARCH_STATE_WORK;
        march.start_datetime = march.last_update_datetime = turn.Now;
        march.end_datetime = until;
        Store(march, turn);
        Tell(march, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    /// <summary>The march is over: what is left of it belongs to its castle again.</summary>
    internal static void End(MARCH_INFO march, Turn turn)
    {
        Sites.Leave(march, turn);
        var castle = turn.CastleOf(march.start_dominion_info!.uid);
        bool wasOnWay = IsAttackOnWay(march);
        Strike(march, turn);
        march.march_state = (int)MARCH_STATE.MARCH_STATE_FINISHED;
        if (march.troops!.Count > 0)
            Army.Change(castle, turn, () => march.troops.ForEach(one => Army.Add(castle.TroopsAtHome, (int)one.troop_code, one.amount)));
        Gains.Give(castle, march.resources!, turn);
        if (march.reward_items!.Count > 0) Gains.Give(castle, march.reward_items.ConvertAll(one => (one.item_code, one.item_amount)), turn);
        TellHeroes(castle, turn);
        Tell(march, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
        if (wasOnWay) Alarms.Lower(march, hasArrived: true, turn);
        turn.Raise(new CameHome(march));
    }

    public static void Arrive(MarchDue due, Turn turn)
    {
        if (Find(due.March, turn) is not { } march || march.end_datetime > turn.Now) return;
        if (Misses(march, turn)) Rallies.Together(march, turn).ForEach(one => SendHomeInVain(one, turn));
        else if (march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_RALLY) Rallies.Arrive(march, turn);
        else if (march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET) turn.Raise(new Arrived(march));
        else if (march.march_state == (int)MARCH_STATE.MARCH_STATE_RETURN) End(march, turn);
        else if (Sites.IsAtWork(march)) SendHome(march, turn);
    }

    /// <summary>Takes a part, in percent, off the way that is left.</summary>
    /// <exception cref="RefusedException">The castle has no such march on its way.</exception>
    internal static void Hurry(Castle castle, ulong uid, long percent, Turn turn)
    {
        var march = Of(castle.Uid, turn).Find(one => one.march_uid == uid && IsMoving(one)
            && (one.rally_uid == 0 || one.march_state == (int)MARCH_STATE.MARCH_STATE_TO_RALLY)) ?? throw new RefusedException(ERRCODE.FAIL_NO_MARCH);
        march.start_offset = PositionOf(march, turn.Now);
        march.last_update_datetime = turn.Now;
        march.end_datetime = turn.Now + (march.end_datetime - turn.Now) * (ulong)Math.Max(100 - percent, 0) / 100;
        Store(march, turn);
        turn.Schedule(march.end_datetime, new MarchDue(march.march_uid));
        Tell(march, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
        Alarms.Raise(march, turn);
        if (march.rally_uid != 0) GuildWars.Tell(turn.Game.Rallies.Find(march.rally_uid)!, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    internal static bool IsMoving(MARCH_INFO march) =>
        march.march_state is (int)MARCH_STATE.MARCH_STATE_TO_TARGET or (int)MARCH_STATE.MARCH_STATE_RETURN or (int)MARCH_STATE.MARCH_STATE_TO_RALLY;

    /// <summary>
    /// On its way to attack a castle; whoever works at a site has no tower to see it from. Of a rally only the leader's march
    /// counts: the others name it as theirs to follow.
    /// </summary>
    internal static bool IsAttackOnWay(MARCH_INFO march) =>
        march.march_type == (int)MARCH_TYPE.MARCH_TYPE_ATTACK && march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET && GoesToCastle(march)
            && march.target_march_uid == 0;

    /// <summary>A castle's object has the uid of its lord.</summary>
    internal static bool GoesToCastle(MARCH_INFO march) => march.target_dominion_info!.uid == march.target_field_object_uid;

    internal static bool HasHeroesAtHome(Castle castle, Turn turn) => !Of(castle.Uid, turn).Exists(march => march.with_hero == 1);

    /// <summary>Whether another march can leave.</summary>
    private static bool HasSlot(Castle castle, Turn turn) =>
        Of(castle.Uid, turn).Count(static march => march.TakesSlot()) < (int)turn.RulesOf(castle).Ability(AbilityCode.MarchLimit);

    internal static void RequireSlot(Castle castle, Turn turn) => turn.Require(HasSlot(castle, turn), ERRCODE.FAIL_NO_MARCH_SLOT);

    internal static void CheckTroops(Castle castle, List<TROOP_INFO>? troops, Turn turn) => turn.Require(
        troops is { Count: > 0 } && troops.Sum(one => (decimal)one.amount) <= (long)turn.RulesOf(castle).Ability(AbilityCode.MarchSize),
        ERRCODE.FAIL_INVALID_TROOPS);

    internal static void CheckHeroes(Castle castle, Turn turn)
    {
        turn.Require(castle.Party.Count > 0, ERRCODE.FAIL_EMPTY_PARTY);
        turn.Require(HasHeroesAtHome(castle, turn), ERRCODE.FAIL_NO_HERO_PARTY_IN_DOMINION);
    }

    private static bool AreAtHome(Castle castle, List<TROOP_INFO> troops) =>
        troops.DistinctBy(one => one.troop_code).Count() == troops.Count
        && troops.TrueForAll(one => one.amount >= 1 && one.amount <= Army.CountIn(castle.TroopsAtHome, (int)one.troop_code));

    /// <param name="offset">Share of the way that is behind the march already.</param>
    private static void Leave(MARCH_INFO march, MARCH_STATE state, float offset, Castle owner, Turn turn, float topSpeed = March.TopSpeed)
    {
        var (from, to) = (march.start_loc!, march.target_loc!);
        march.march_state = (int)state;
        march.speed = Math.Min(SpeedOf(march, owner, turn), topSpeed);
        march.start_offset = offset;
        long whole = March.Time(March.Distance(from.tile_x, from.tile_y, to.tile_x, to.tile_y), march.speed);
        march.start_datetime = march.last_update_datetime = turn.Now;
        march.end_datetime = turn.Now + (ulong)Math.Max(MathF.Ceiling(whole * (1 - offset)), 1);
        Store(march, turn);
        turn.Schedule(march.end_datetime, new MarchDue(march.march_uid));
    }

    internal static float SpeedOf(MARCH_INFO march, Castle owner, Turn turn)
    {
        if (march.march_type == (int)MARCH_TYPE.MARCH_TYPE_SPY) return March.SpySpeed;
        if (march.march_type == (int)MARCH_TYPE.MARCH_TYPE_TRANSPORT) return March.TransportSpeed;
        var rules = turn.RulesOf(owner);
        return march.troops!.Count > 0
            ? rules.TroopsSpeed(march.troops.Counted(), march.with_hero == 1)
            : Heroes.PartyOf(owner).Select(hero => rules.HeroSpeed(hero.hero_code, hero.rank, hero.level)).Append(March.TopSpeed).Min();
    }

    private static float PositionOf(MARCH_INFO march, ulong now)
    {
        if (!IsMoving(march) || march.end_datetime <= now) return IsMoving(march) ? 1 : march.start_offset;
        float share = PlayerRules.Elapsed(march.last_update_datetime, now) / (march.end_datetime - march.last_update_datetime);
        return march.start_offset + (1 - march.start_offset) * share;
    }

    internal static void TellHeroes(Castle castle, Turn turn) =>
        turn.Push(castle.Uid, new UPDATE_HERO_PARTY_NOTI { hero_in_dominion = HasHeroesAtHome(castle, turn) ? 1 : 0 });

    internal static void Tell(MARCH_INFO march, NOTI_TYPE change, Turn turn)
    {
        ulong owner = march.start_dominion_info!.uid;
        turn.Push(owner, new UPDATE_MY_MARCH_NOTI { noti_type = (int)change, march = march });
        turn.Push(owner, new UPDATE_MARCH_NOTI { noti_type = (int)change, march = march });
        turn.PushToOthers(owner, new UPDATE_MARCH_NOTI { noti_type = (int)change, march = Seen(march, Unknown(march)) });
    }
}

/// <summary>A march may have come to the end of its way; it has not when it was turned round or hurried.</summary>
public sealed record MarchDue(ulong March) : IEvent;
