using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Resource sites of the map. One march at a time works there; it takes what it can carry, or all there is.</summary>
public static class Sites
{
    internal static bool IsAtWork(MARCH_INFO march) =>
        march.march_type == (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES && march.march_state == (int)MARCH_STATE.MARCH_STATE_WORK;

    private static bool IsFree(FIELD_OBJECT_INFO one) =>
        FieldObjectCode.IsResource(one.object_code) && one.state == (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL;

    internal static bool IsUntouched(FIELD_OBJECT_INFO one) => IsFree(one) && one.value == 0;

    /// <exception cref="RefusedException">Nothing can be gathered there now.</exception>
    internal static void Check(FIELD_OBJECT_INFO target, Turn turn) => turn.Require(IsFree(target), ERRCODE.FAIL_NO_RESOURCE_FIELD_OBJECT);

    public static void Arrive(Marches.Arrived arrived, Turn turn)
    {
        var march = arrived.March;
        if (march.march_type != (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES) return;
        var castle = turn.CastleOf(march.start_dominion_info!.uid);
        // Somebody may have been here first.
        if (Field.Find(march.target_field_object_uid, turn) is not { } site || !IsFree(site) || Share(march, site, turn) is not (> 0 and var share))
        {
            Marches.SendHomeInVain(march, turn);
            return;
        }
        site.state = (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_OCCUPIED;
        site.occupy_dominion_info = castle.Card();
        site.occupied_start_datetime = turn.Now;
        site.max_value = (int)share;
        site.occupied_end_datetime = turn.Now + (ulong)Gathering.Time(share, turn.RulesOf(castle).GatheringSpeed(site.object_code, site.level));
        Show(site, turn);
        StayUntilDone(march, site, turn);
    }

    /// <summary>The end of a march's work at a site, whatever brings it about: the march has what was gathered until now.</summary>
    internal static void Leave(MARCH_INFO march, Turn turn)
    {
        if (!IsAtWork(march) || Field.Find(march.target_field_object_uid, turn) is not { } site
            || site.occupy_dominion_info!.uid != march.start_dominion_info!.uid)
            return;
        long share = Gathered(site, turn);
        march.resources = Load(site, share);
        Release(site, share, turn);
        if (share > 0)
            Mails.Write(turn.CastleOf(march.start_dominion_info.uid),
                new MAIL_GATHERING_INFO { field_object = site, obtain_resources = march.resources, obtain_items = [] }, turn);
    }

    /// <summary>What has been gathered there by now.</summary>
    internal static long Gathered(FIELD_OBJECT_INFO site, Turn turn)
    {
        double whole = site.occupied_end_datetime - site.occupied_start_datetime;
        return (long)(site.max_value * Math.Min((turn.Now - site.occupied_start_datetime) / whole, 1));
    }

    internal static WEALTH_INFO Load(FIELD_OBJECT_INFO site, long amount)
    {
        int kind = site.object_code - FieldObjectCode.FirstResource;
        return Stores.Resources(resource => resource == kind ? amount : 0, kind == Resource.Gold ? amount : 0);
    }

    /// <summary>Nobody works there any more, and so much has been taken away.</summary>
    internal static void Release(FIELD_OBJECT_INFO site, long taken, Turn turn)
    {
        site.value += (int)taken;
        (site.state, site.occupy_dominion_info) = ((int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL, new());
        (site.occupied_start_datetime, site.occupied_end_datetime, site.max_value) = (0, 0, 0);
        if (Left(site, turn) > 0) Show(site, turn);
        else Wilderness.Clear(site, turn);
    }

    /// <summary>After a fight for the site there are fewer to carry, so they are done sooner.</summary>
    internal static void StayOn(MARCH_INFO march, FIELD_OBJECT_INFO site, Turn turn)
    {
        long share = Math.Min(Share(march, site, turn), site.max_value);
        if (share <= Gathered(site, turn))
        {
            // They leave behind what they cannot carry any more.
            (site.max_value, site.occupied_end_datetime) = ((int)share, turn.Now);
            Field.Place(site, turn);
            Marches.GoOn(march, turn);
            return;
        }
        ulong whole = site.occupied_end_datetime - site.occupied_start_datetime;
        site.occupied_end_datetime = site.occupied_start_datetime + (ulong)Math.Ceiling(whole * ((double)share / site.max_value));
        site.max_value = (int)share;
        Show(site, turn);
        StayUntilDone(march, site, turn);
    }

    /// <summary>What a march can take from a site: a full load, or what is left.</summary>
    private static long Share(MARCH_INFO march, FIELD_OBJECT_INFO site, Turn turn) => Math.Min(
        turn.RulesOf(turn.CastleOf(march.start_dominion_info!.uid)).Load(site.object_code, march.troops!.Counted(), march.with_hero == 1), Left(site, turn));

    private static int Left(FIELD_OBJECT_INFO site, Turn turn) => turn.Tables.FieldObject(site.object_code, site.level)!.Int("production") - site.value;

    private static void StayUntilDone(MARCH_INFO march, FIELD_OBJECT_INFO site, Turn turn)
    {
        Marches.StayAt(march, site.occupied_end_datetime, turn);
        turn.Schedule(march.end_datetime, new MarchDue(march.march_uid));
    }

    private static void Show(FIELD_OBJECT_INFO site, Turn turn)
    {
        Field.Place(site, turn);
        Field.Tell(NOTI_TYPE.NOTI_TYPE_UPDATE, site, turn);
    }

    public static void Hear(Marches.CameHome home, Turn turn)
    {
        var load = home.March.resources!;
        long sum = load.food + load.wood + load.stone + load.iron + load.silver + load.gold;
        if (home.March.march_type != (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES || sum == 0) return;
        var castle = turn.CastleOf(home.March.start_dominion_info!.uid);
        Quests.Count(castle, QuestKind.ResourcesGained, sum, turn);
        DailyQuests.Count(castle, DailyQuest.Gather, 1, turn);
    }
}
