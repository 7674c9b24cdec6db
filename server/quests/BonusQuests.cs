/*
 * Draws timed quests of three kinds for a castle, lets the player start one per kind, and pays the
 * rewards once the time is up. Show, List, Start and Refresh call Renew, which has Draw keep the
 * quests under way and fill the free places through Pick. A quest goes from normal to progress in
 * Start and to claimed in Take. Nothing runs when its time ends: IsDone compares the end with the
 * current turn when asked.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Quests that only take time. There are daily ones, and others for guild members and for active VIP; one of each kind can
/// run. They are drawn anew every day, those under way excepted.
/// </summary>
public static class BonusQuests
{
    /// <summary>
    /// The index is the bonus_type, so the order has to match BONUS_TYPE: CountOf finds here the
    /// ability that sets the number of quests, and Refresh the item that redraws them.
    /// </summary>
    private static readonly (int Count, int Refresh)[] s_kinds =
    [
        (AbilityCode.NormalBonusCount, ItemCode.DailyBonusRefresh),
        (AbilityCode.GuildBonusCount, ItemCode.GuildBonusRefresh),
        (AbilityCode.VipBonusCount, ItemCode.VipBonusRefresh),
    ];

    public static void Show(Entering entering, Turn turn)
    {
        Renew(entering.Castle, turn);
        (entering.Answer.daily_bonus, entering.Answer.guild_bonus, entering.Answer.vip_bonus) =
            (Of(entering.Castle, 0), Of(entering.Castle, 1), Of(entering.Castle, 2));
    }

    public static GET_MY_BONUS_LIST_RES List(GET_MY_BONUS_LIST_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // Some VIP levels bring the rewards by themselves. The client looks here as soon as something is done.
        if (turn.RulesOf(castle).Ability(AbilityCode.BonusAutoClaim) != 0)
            foreach (var bonus in castle.Bonuses.FindAll(bonus => IsDone(bonus, turn))) Take(castle, bonus, turn);
        // After the automatic claims: a quest taken above is no longer under way, so a new day's
        // draw can remove it and fill its place.
        Renew(castle, turn);
        return new() { refresh_time = Days.NextStart(turn), daily_bonus = Of(castle, 0), guild_bonus = Of(castle, 1), vip_bonus = Of(castle, 2) };
    }

    public static START_BONUS_RES Start(START_BONUS_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        Renew(castle, turn);
        var bonus = Find(castle, request.bonus_uid);
        turn.Require(bonus.bonus_type != (int)BONUS_TYPE.BONUS_TYPE_VIP
            || VipRules.IsActive(castle.Dominion.vip_end_datetime, turn.Now), ERRCODE.FAIL_NO_AUTH_VIP);
        turn.Require(bonus.bonus_type != (int)BONUS_TYPE.BONUS_TYPE_GUILD || castle.Guild != null, ERRCODE.FAIL_NO_GUILD);
        // A quest whose time is up but whose reward is not taken is still in progress and blocks
        // the next of its kind.
        turn.Require(bonus.state == (int)BONUS_STATE.BONUS_STATE_NORMAL && !Of(castle, bonus.bonus_type).Exists(IsUnderWay), ERRCODE.FAIL_ALREADY_BONUS);
        bonus.state = (int)BONUS_STATE.BONUS_STATE_PROGRESS;
        (bonus.start_datetime, bonus.end_datetime) = (turn.Now, turn.Now + (ulong)bonus.time);
        return new() { bonus_info = bonus };
    }

    public static CLAIM_BONUS_RES Claim(CLAIM_BONUS_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var bonus = Find(castle, request.bonus_uid);
        turn.Require(bonus.state != (int)BONUS_STATE.BONUS_STATE_CLAIMED, ERRCODE.FAIL_ALREADY_CLAIMED);
        turn.Require(IsDone(bonus, turn), ERRCODE.FAIL_NOT_COMPLETED_YET);
        Take(castle, bonus, turn);
        return new() { bonus_info = bonus };
    }

    private static void Take(Castle castle, BONUS_INFO bonus, Turn turn)
    {
        bonus.state = (int)BONUS_STATE.BONUS_STATE_CLAIMED;
        Gains.Give(castle, [.. bonus.rewards!.Select(reward => (reward.item_code, reward.item_amount))], turn);
        DailyQuests.Count(castle, DailyQuest.FinishBonusQuests, 1, turn);
    }

    public static REFRESH_BONUS_RES Refresh(REFRESH_BONUS_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // The range is tested first, since the type serves as an index. A count of 0 is refused
        // before anything is paid.
        turn.Require(request.bonus_type >= 0 && request.bonus_type < s_kinds.Length && CountOf(castle, request.bonus_type, turn) > 0, ERRCODE.FAIL_NO_BONUS);
        // Settles the new day before the payment; otherwise the next call would find the day
        // changed and replace the quests just paid for.
        Renew(castle, turn);
        Items.TakeOrPay(castle, s_kinds[request.bonus_type].Refresh, turn);
        Draw(castle, request.bonus_type, turn);
        return new();
    }

    private static bool IsDone(BONUS_INFO bonus, Turn turn) => IsUnderWay(bonus) && bonus.end_datetime <= turn.Now;

    private static bool IsUnderWay(BONUS_INFO bonus) => bonus.state == (int)BONUS_STATE.BONUS_STATE_PROGRESS;

    /// <summary>Left over from an earlier day, on which it was begun.</summary>
    private static bool IsOld(BONUS_INFO bonus, Turn turn) => bonus.start_datetime != 0 && bonus.start_datetime / Days.Length < Days.Today(turn);

    /// <summary>Those that have paid come last, so that they hide none that can still be begun.</summary>
    private static List<BONUS_INFO> Of(Castle castle, int kind) =>
        [.. castle.Bonuses.Where(bonus => bonus.bonus_type == kind).OrderBy(bonus => bonus.state == (int)BONUS_STATE.BONUS_STATE_CLAIMED)];

    private static BONUS_INFO Find(Castle castle, ulong uid) =>
        castle.Bonuses.Find(bonus => bonus.bonus_uid == uid) ?? throw new RefusedException(ERRCODE.FAIL_NO_BONUS);

    private static int CountOf(Castle castle, int kind, Turn turn) =>
        kind == (int)BONUS_TYPE.BONUS_TYPE_GUILD && castle.Guild == null ? 0 : (int)turn.RulesOf(castle).Ability(s_kinds[kind].Count);

    private static void Renew(Castle castle, Turn turn)
    {
        bool isNewDay = castle.BonusDay != Days.Today(turn);
        castle.BonusDay = Days.Today(turn);
        // A kind with no quests also passes TrueForAll, which is how a new guild member gets some
        // at once. A quest begun yesterday and claimed today counts as old; one not yet begun has
        // no start time and does not.
        for (int kind = 0; kind < s_kinds.Length; kind++)
            // VIP or a guild that came in the course of the day brings its quests at once.
            if (isNewDay || Of(castle, kind).TrueForAll(bonus => IsOld(bonus, turn))) Draw(castle, kind, turn);
    }

    private static void Draw(Castle castle, int kind, Turn turn)
    {
        castle.Bonuses.RemoveAll(bonus => bonus.bonus_type == kind && !IsUnderWay(bonus));
        // With 5 places and 1 quest under way, 4 are drawn. With fewer places than quests under
        // way, none is added.
        for (int missing = CountOf(castle, kind, turn) - Of(castle, kind).Count; missing > 0; missing--)
        {
            var row = Pick(castle, turn);
            castle.Bonuses.Add(new()
            {
                bonus_uid = turn.NewUid(), bonus_code = row.Int("bonus_code"), bonus_type = kind, time = row.Int("time"),
                rewards = Gains.Show(Gains.Of(row)),
            });
        }
    }

    /// <summary>What they give grows with the castle.</summary>
    private static DesignRow Pick(Castle castle, Turn turn)
    {
        long level = Buildings.LevelOf(castle, BuildingCode.Castle);
        var rows = turn.Tables[ServerTables.BonusQuest].Rows.Where(row => row.Int("castle") == level).ToList();
        int chance = turn.Random.Next(rows.Sum(row => row.Int("weight")));
        // Each weight is taken off the roll until it falls below 0. Weights 5, 3 and 2 give a roll
        // of 0 to 9; a 6 becomes 1, then -2, and picks the second row. The level needs at least
        // one row, or First throws.
        return rows.First(row => (chance -= row.Int("weight")) < 0);
    }
}
