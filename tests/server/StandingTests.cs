/*
 * Tests contests with their points, ranking and rewards, and beside them the binding of accounts
 * and the active skill of a hero. Time is moved by town.Pass, so a contest can run to its end
 * within a test. Points are not earned by playing: they are raised as events or written onto the
 * castle inside a turn. Running finds the contest in progress, and PlacePaid reads from the stored
 * mail which place was rewarded, which is then compared with what the ranking shows or allows.
 */
namespace Tests.ServerSide;

public class StandingTests
{
    [Fact]
    public async Task A_contest_counts_what_it_is_about_and_honours_the_best_at_its_end()
    {
        using var town = new TestServer();
        using var first = await town.Enter("device-1");
        using var second = await town.Enter("device-2");
        // Contests differ in what they count, so days go by until one about training is on.
        while (await Running(first) is not { event_type: (int)EVENT_TYPE.EVENT_TYPE_TRAINING })
            await town.Pass(TimeSpan.FromDays(1));
        var contest = await Running(first);
        // The events are raised directly, without troops being trained. In this contest 10 troops
        // give 10 points, which puts the first player second, behind the 30 of the other.
        await town.Server.Do(turn =>
        {
            turn.Raise(new Server.Army.Trained(turn.CastleOf(first.Session.uid), TroopCode.Make(1, 1), 10));
            turn.Raise(new Server.Army.Trained(turn.CastleOf(second.Session.uid), TroopCode.Make(1, 1), 30));
        });

        var mine = await first.Ask<GET_MY_EVENT_INFO_RES_V2>(new GET_MY_EVENT_INFO_REQ_V2 { event_uid = contest.event_uid });
        Assert.Equal((contest.event_uid, 10UL, 2), (mine.event_uid, mine.my_event_info!.point, mine.my_event_info.ranking));
        var board = await first.Ask<GET_EVENT_RANKING_RES>(new GET_EVENT_RANKING_REQ { event_uid = contest.event_uid });
        Assert.Equal([second.Session.uid, first.Session.uid], board.event_rankings!.Select(one => one.dominion!.uid));

        // The band that begins at rank 1 is the winner's; its first reward stands for the whole
        // band.
        var gift = contest.event_ranking_rewards!.Single(band => band.min_ranking == 1).rewards![0];
        await town.Pass(TimeSpan.FromDays(2));
        Assert.Contains((await second.Enter()).items!, item => item.item_code == gift.item_code && item.item_amount == gift.item_amount);
        // Compares the item code alone, so the test relies on the loser not holding such an item
        // from anywhere else, a lower band included.
        Assert.DoesNotContain((await first.Enter()).items!, item => item.item_code == gift.item_code);
    }

    /// <summary>Neighbours earn until the last moment.</summary>
    [Fact]
    public async Task The_place_paid_is_the_place_shown()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("device-1");
        var contest = await Running(player);
        // Stops 60 seconds before the end: with 3,600 seconds left, 3,540 pass. The points are set
        // in that last minute, and the two minutes after it carry the contest past its end.
        await town.Pass(TimeSpan.FromSeconds(contest.end_datetime - (await player.Enter()).dbTime - 60));
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).ContestPoints[contest.event_uid] = 6000);
        await town.Pass(TimeSpan.FromMinutes(2));
        var shown = (await player.Ask<GET_EVENT_RANKING_RES>(new GET_EVENT_RANKING_REQ { event_uid = contest.event_uid })).my_ranking_info!;
        Assert.Equal(shown.ranking, await PlacePaid(town, player));
    }

    [Fact]
    public async Task Nobody_wins_a_contest_by_staying_away()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("device-1");
        // Goes an hour past the end of the running contest, so the next one is fresh when the 100
        // points are given.
        await town.Pass(TimeSpan.FromSeconds((await Running(player)).end_datetime - (await player.Enter()).dbTime + 3600));
        var contest = await Running(player);
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).ContestPoints[contest.event_uid] = 100);
        // The clock jumps while the server is stopped, so the contest ends during an absence.
        // Neighbours must be credited with what they would have earned by then; if they stood
        // still, 100 points could take first place.
        town.Server.Stop();
        town.Server.Clock.Advance(TimeSpan.FromDays(100));
        town.StartAgain();
        Assert.InRange(await PlacePaid(town, player), 2, 100);
    }

    /// <summary>
    /// Reads the place from the reward mail in the database. Single throws unless there is exactly
    /// one such mail, so the player must have been rewarded for one contest and no more.
    /// </summary>
    private static async Task<int> PlacePaid(TestServer town, Player player)
    {
        int place = 0;
        await town.Server.Do(turn => place = turn.Database.Query(
            $"SELECT record FROM mail WHERE castle = {player.Session.uid} AND type = {(int)MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD}",
            row => Server.Records.Read<MAIL_EVENT_RANKING_INFO>(row.GetFieldValue<byte[]>(0))).Single().ranking);
        return place;
    }

    [Fact]
    public async Task A_player_hears_once_of_each_contest()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        // Marks the tutorial as done without playing it.
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).TutorialDone = true);
        // Each call enters anew, since banners come with the answer to entering. The second entry
        // during the same contest must bring none, and two days later another contest is on.
        async Task<string[]> Hear() => [.. (await player.Enter()).banner_events!.Select(banner => banner.linkURL)];
        Assert.Equal([ContestPoster.Link], await Hear());
        Assert.Empty(await Hear());
        await town.Pass(TimeSpan.FromDays(2));
        Assert.Equal([ContestPoster.Link], await Hear());
    }

    [Fact]
    public async Task A_bound_account_is_taken_from_another_castle_only_when_asked_twice()
    {
        using var town = new TestServer();
        using var first = await town.Enter("device-1");
        using var second = await town.Enter("device-2");
        // Force 0 asks and force 1 insists. In the answer a conflicting uid of 0 means that no
        // other castle holds the account.
        static BIND_ACCOUNT_REQ Bind(int force) => new() { account_type = (int)ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE, id = "someone", force = force };

        Assert.Equal(0UL, (await first.Ask<BIND_ACCOUNT_RES>(Bind(0))).conflicted_dominion_info!.uid);
        Assert.Equal(first.Session.uid, (await second.Ask<BIND_ACCOUNT_RES>(Bind(0))).conflicted_dominion_info!.uid);
        // The warning alone must not have bound anything.
        Assert.Empty((await second.Enter()).dominion!.bindings!);
        Assert.Equal(0UL, (await second.Ask<BIND_ACCOUNT_RES>(Bind(1))).conflicted_dominion_info!.uid);
        Assert.Single((await second.Enter()).dominion!.bindings!);
        var unbind = new UNBIND_ACCOUNT_REQ { account_type = (int)ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE };
        // The binding has moved and was not copied, so the first castle has nothing left to
        // unbind.
        Assert.Equal((int)ERRCODE.FAIL_NOT_BOUND_ACCOUNT, (await first.Ask<UNBIND_ACCOUNT_RES>(unbind)).err);
    }

    [Fact]
    public async Task A_hero_skill_works_for_its_time_and_rests_until_gold_wakes_it()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        await town.Server.Do(turn =>
        {
            // Gives the hero a rank and level at which the skill can be used, and gold for one
            // reset: 1,500 less the price of 1,000 leaves the 500 checked at the end.
            var castle = turn.CastleOf(player.Session.uid);
            (castle.Heroes[0].rank, castle.Heroes[0].level, castle.Wealth.gold) = (5, 50, 1500);
        });
        var before = await player.Enter();
        var use = new USE_HERO_ACTIVE_SKILL_REQ { hero_uid = before.heroes![0].hero_uid };
        Assert.Equal(0, (await player.Ask<USE_HERO_ACTIVE_SKILL_RES>(use)).err);
        Assert.Equal((int)ERRCODE.FAIL_SKILL_IN_COOLTIME, (await player.Ask<USE_HERO_ACTIVE_SKILL_RES>(use)).err);
        var during = await player.Enter();
        Assert.NotEqual(Sum(before), Sum(during));

        // Passes exactly the seconds that are left. At end_datetime itself the effect is already
        // over, while the rest period still runs and can be bought off.
        await town.Pass(TimeSpan.FromSeconds(during.heroes![0].active_skill!.end_datetime - during.dbTime));
        Assert.Equal(Sum(before), Sum(await player.Enter()));
        var reset = new RESET_SKILL_COOLTIME_REQ { hero_uid = use.hero_uid };
        Assert.Equal(0, (await player.Ask<RESET_SKILL_COOLTIME_RES>(reset)).err);
        // A second reset is refused and costs nothing, or the gold below would not be 500.
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_RESET_SKILL, (await player.Ask<RESET_SKILL_COOLTIME_RES>(reset)).err);
        Assert.Equal(500, (await player.Enter()).wealth!.gold);
        Assert.Equal(0, (await player.Ask<USE_HERO_ACTIVE_SKILL_RES>(use)).err);
    }

    /// <summary>
    /// Single also states a rule: exactly one contest is in progress at any moment the tests ask,
    /// and none or two would throw.
    /// </summary>
    private static async Task<EVENT_INFO> Running(Player player) =>
        (await player.Ask<GET_MY_EVENT_LIST_RES>(new GET_MY_EVENT_LIST_REQ())).events!.Single(one => one.state == (int)EVENT_STATE.EVENT_STATE_PROGRESS);

    /// <summary>
    /// Boils all abilities down to one number. Comparing floats exactly works here because the same
    /// values give the same sum.
    /// </summary>
    private static float Sum(ENTER_DOMINION_RES state) => state.abilities!.Sum(one => one.value);
}
