/*
 * Numbers contests by the clock alone: the server time divided by a contest's length gives the
 * number, and the number gives the kind. Deeds arrive through the Hear methods, become points in
 * the two Earn methods and are stored by Set in the castle under the contest's number. Crossing a
 * point level pays at once. Close schedules a ContestOver on the first day of the next contest,
 * and Honour then pays by place. Requests for points and places read the stored points through
 * Standings, after Known has checked the number asked for.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Contests of two days each, one after the other: building, research, training. Points bring rewards at once; the best
/// get more when the contest is over.
/// </summary>
public static class Contests
{
    private const int Kinds = 3;
    /// <summary>
    /// In seconds, 172800: at time 3456000 contest 20 begins. Castles keep contest numbers as keys
    /// of ContestPoints and in ContestHeardOf, so another length would make stored points belong to
    /// other contests.
    /// </summary>
    private const ulong Length = 2 * Days.Length;

    public static GET_MY_EVENT_LIST_RES List(GET_MY_EVENT_LIST_REQ request, Turn turn)
    {
        ulong now = Present(turn);
        return new() { events = [Show(now, turn), Show(now + 1, turn), Show(now - 1, turn)] };
    }

    public static GET_EVENT_LIST_RES ListAll(GET_EVENT_LIST_REQ request, Turn turn) => new() { events = List(new GET_MY_EVENT_LIST_REQ(), turn).events };
    public static GET_MY_EVENT_INFO_RES Mine(GET_MY_EVENT_INFO_REQ request, Turn turn) =>
        new() { my_event_info = Mine(new GET_MY_EVENT_INFO_REQ_V2 { event_uid = request.event_uid }, turn).my_event_info };

    public static GET_MY_EVENT_INFO_RES_V2 Mine(GET_MY_EVENT_INFO_REQ_V2 request, Turn turn)
    {
        var (place, _, points) = Standings.OfCastles(NumberOf(Known(request.event_uid, turn)), turn).Find(one => one.Uid == turn.Uid);
        return new() { event_uid = request.event_uid, my_event_info = new() { point = (ulong)points, ranking = place } };
    }

    public static GET_EVENT_RANKING_RES Ranking(GET_EVENT_RANKING_REQ request, Turn turn)
    {
        // The player's own place is looked up before the list is cut to Standings.Longest, so he
        // also learns a place that the shown ranking leaves out.
        var castles = Standings.OfCastles(NumberOf(Known(request.event_uid, turn)), turn);
        var (place, _, points) = castles.Find(one => one.Uid == turn.Uid);
        return new()
        {
            my_ranking_info = new() { ranking = place, dominion = turn.CardOf(turn.Uid), point = (ulong)points },
            event_rankings = [.. castles.Take(Standings.Longest)
                .Select(one => new EVENT_RANKING_INFO { ranking = one.Place, dominion = turn.CardOf(one.Uid), point = (ulong)one.Points })],
        };
    }

    public static void Hear(Buildings.Built built, Turn turn)
    {
        int code = (int)built.Building.building_code, level = (int)built.Building.level;
        Earn(built.Castle, turn.Tables.Building(code, level), level > 1 ? turn.Tables.Building(code, level - 1) : null, EventPoint.BuildingMinute,
            EventPoint.BuildingPower, turn);
    }

    public static void Hear(Researches.Learned learned, Turn turn)
    {
        int code = learned.Research.research_code, level = learned.Research.research_level;
        Earn(learned.Castle, turn.Tables.Research(code, level), level > 1 ? turn.Tables.Research(code, level - 1) : null, EventPoint.ResearchMinute,
            EventPoint.ResearchPower, turn);
    }

    /// <summary>
    /// Tier 1 earns by TrainFirstTier itself and tier 3 by TrainFirstTier + 2, so the codes of the
    /// tiers must follow each other without a gap. Each troop counts as one.
    /// </summary>
    public static void Hear(Army.Trained trained, Turn turn) =>
        Earn(trained.Castle, EventPoint.TrainFirstTier + TroopCode.TierOf(trained.Code) - 1, trained.Amount, turn);

    /// <summary>What neighbours did on the last day is stored with this turn, so the places are read in the next.</summary>
    public static void Close(DayChanged changed, Turn turn)
    {
        // True on the first of a contest's two days. At 3456000 the remainder is 0, so contest 19
        // is closed; a day later it is 86400 and nothing is scheduled.
        if (turn.Now % Length < Days.Length) turn.Schedule(turn.Now, new ContestOver(Present(turn) - 1));
    }

    /// <summary>Honours the best of a contest by the list that players see of it.</summary>
    public static void Honour(ContestOver over, Turn turn)
    {
        // The same table holds the rewards for points, which Levels picks out. A row with
        // min_ranking above 0 is a band of places.
        var bands = turn.Tables[ServerTables.EventReward].Rows.Where(row => row.Int("min_ranking") > 0).ToList();
        foreach (var (place, uid, _) in Standings.OfCastles(NumberOf(over.Contest), turn).Take(Standings.Longest))
        {
            // Both ends belong to the band. A place that no band covers gets neither gift nor
            // mail, and the loop goes on with the next place.
            if (bands.Find(row => place >= row.Int("min_ranking") && place <= row.Int("max_ranking")) is not { } band) continue;
            Gains.Give(turn.CastleOf(uid), Gains.Of(band), turn);
            Mails.Write(turn.CastleOf(uid), new MAIL_EVENT_RANKING_INFO
            {
                event_info = Named(over.Contest), ranking = place,
                reward_items = Gains.Show(Gains.Of(band))
            }, turn);
        }
    }

    /// <summary>A player hears once of each contest, when he first signs in while it runs.</summary>
    public static void Announce(Entering entering, Turn turn)
    {
        ulong contest = Present(turn);
        // Returning here leaves ContestHeardOf as it was, so a player still in the tutorial hears
        // of the contest when he enters later, if it still runs.
        if (turn.Game.AssetPort == 0 || entering.Answer.is_tutorial == 0 || entering.Castle.ContestHeardOf == contest) return;
        entering.Castle.ContestHeardOf = contest;
        entering.Answer.banner_events =
        [
            new()
            {
                bannerURL = $"http://127.0.0.1:{turn.Game.AssetPort}/{ContestPoster.FileOf(KindOf(contest))}", linkURL = ContestPoster.Link,
                clickWidth = ContestPoster.Width, clickHeight = ContestPoster.Height,
            },
        ];
    }

    /// <summary>
    /// A finished level earns in two ways: by the whole minutes it takes and by the power it adds.
    /// With 320 power at level 3 and 500 at level 4, reaching level 4 counts 180. The first level
    /// has no row before it, so its full power counts.
    /// </summary>
    private static void Earn(Castle castle, DesignRow? reached, DesignRow? before, int minutes, int power, Turn turn)
    {
        Earn(castle, minutes, (reached?.Int("time") ?? 0) / 60, turn);
        Earn(castle, power, (reached?.Long("power") ?? 0) - (before?.Long("power") ?? 0), turn);
    }

    private static void Earn(Castle castle, int way, long amount, Turn turn)
    {
        ulong contest = Present(turn);
        // A way of earning counts only in the kind of contest its row names. Amounts of zero or
        // less stop here too, such as the minutes of a level that takes 45 seconds, which the
        // division has made 0.
        if (amount <= 0 || turn.Tables.EventType(way) is not { } row || row.Int("event") != KindOf(contest)) return;
        long before = castle.ContestPoints.GetValueOrDefault(contest), after = before + amount * row.Int("point");
        Set(castle, contest, after);
        // Compares the points before and after the deed, so a level pays when it is crossed and
        // not again. Going from 900 to 2100 pays the levels at 1000 and 2000 together; a later
        // step from 2100 pays neither.
        foreach (var level in Levels(turn).Where(level => before < level.Long("point") && after >= level.Long("point")))
        {
            Gains.Give(castle, Gains.Of(level), turn);
            Mails.Write(castle, new MAIL_EVENT_POINT_INFO
            {
                event_info = Named(contest), point_level = level.Int("code"),
                reward_items = Gains.Show(Gains.Of(level))
            }, turn);
        }
    }

    /// <summary>Enough for a mail to say which contest it was.</summary>
    private static EVENT_INFO Named(ulong contest) =>
        new() { event_uid = contest, event_type = KindOf(contest), start_datetime = contest * Length, end_datetime = (contest + 1) * Length };

    /// <summary>What a neighbour has done in a day, so that a place among the first has to be earned.</summary>
    internal static void Compete(Castle neighbour, Turn turn)
    {
        // The day that has just ended still counts.
        ulong contest = (turn.Now - 1) / Length;
        // Goes straight to Set, so a neighbour gets points for the ranking but no gifts or mails
        // for point levels. At level 10 one day brings from 1500 to about 6000 points.
        Set(neighbour, contest, neighbour.ContestPoints.GetValueOrDefault(contest) + neighbour.Card().level * turn.Random.Next(150, 600));
    }

    /// <summary>Only the present contest and the last are shown, so older points go.</summary>
    private static void Set(Castle castle, ulong contest, long points)
    {
        castle.ContestPoints[contest] = points;
        // Storing for contest 20 drops 18 and older but keeps 19, which Honour and the requests
        // still read. The sum is on the left because the numbers are unsigned and must not go
        // below 0. ToList keeps the removal apart from the walk through the keys.
        foreach (ulong old in castle.ContestPoints.Keys.Where(one => one + 1 < contest).ToList()) castle.ContestPoints.Remove(old);
    }

    private static ulong Present(Turn turn) => turn.Now / Length;

    /// <summary>
    /// Kinds run from 1 to 3 in turn: contest 20 is of kind 3, contest 21 of kind 1. They must
    /// match the event column of the event type table.
    /// </summary>
    private static int KindOf(ulong contest) => 1 + (int)(contest % Kinds);

    /// <summary>
    /// A JSON path into the stored castle, with the number quoted because it is a property name
    /// there. It must change along with the name of ContestPoints.
    /// </summary>
    private static string NumberOf(ulong contest) => $"$.ContestPoints.\"{contest}\"";

    private static ulong Known(ulong contest, Turn turn)
    {
        // Lets through the last contest, the present one and the next, the same three that List
        // shows.
        turn.Require(contest + 1 >= Present(turn) && contest <= Present(turn) + 1, ERRCODE.FAIL_NO_EVENT);
        return contest;
    }

    private static IEnumerable<DesignRow> Levels(Turn turn) => turn.Tables[ServerTables.EventReward].Rows.Where(row => row.Int("point") > 0);

    /// <summary>
    /// The ways to earn are those of the contest's kind, but the rewards for points and places are
    /// the same for all kinds.
    /// </summary>
    private static EVENT_INFO Show(ulong contest, Turn turn) => new()
    {
        event_uid = contest,
        event_type = KindOf(contest),
        state = (int)(contest < Present(turn) ? EVENT_STATE.EVENT_STATE_FINISHED : contest > Present(turn)
            ? EVENT_STATE.EVENT_STATE_CREATED : EVENT_STATE.EVENT_STATE_PROGRESS),
        start_datetime = contest * Length,
        end_datetime = (contest + 1) * Length,
        event_points = [.. turn.Tables[TableNames.EventType].Rows.Where(row => row.Int("event") == KindOf(contest))
            .Select(row => new EVENT_POINT_INFO { point_code = row.Int("type"), count = 1, point = (ulong)row.Int("point") })],
        event_point_rewards = [.. Levels(turn).Select(row =>
            new EVENT_POINT_REWARD_INFO { level = row.Int("code"), point = (ulong)row.Long("point"), rewards = Gains.Show(Gains.Of(row)) })],
        event_ranking_rewards = [.. turn.Tables[ServerTables.EventReward].Rows.Where(row => row.Int("min_ranking") > 0)
            .Select(row => new EVENT_RANKING_REWARD_INFO { min_ranking = row.Int("min_ranking"), max_ranking = row.Int("max_ranking"),
                rewards = Gains.Show(Gains.Of(row)) })],
    };
}

/// <summary>Nothing counts for that contest any more.</summary>
public sealed record ContestOver(ulong Contest) : IEvent;
