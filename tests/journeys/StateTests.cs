/*
 * Changes a castle by requests, by a sale on the server and by the passing of time, and lets
 * MatchesServer judge the result. That check has the server tell everything anew and fails if a
 * compared field of the client changes by it. So each test first waits until the client has heard
 * of the change.
 */
using Tavrin;

namespace Tests.Journeys;

/// <summary>
/// The tests share the static Journey.Me and Network.instance, so they must not run side by side.
/// </summary>
[Collection(Journey.OneAtATime)]
public class StateTests
{
    [Fact]
    public void After_building_and_upgrading_the_client_knows_what_the_server_knows()
    {
        using var journey = new Journey();
        journey.SignIn(tutorial: true);
        var player = Journey.Me;
        Network.instance!.Send(new BUILD_REQ { position_code = 110, building_code = 40100301 });
        // The new building counts as soon as work on it begins, hence two before the time has
        // passed; its level becomes 1 only at the end.
        journey.WaitFor("the worker", () => player.mMyTasks.Count == 1 && player.GetBuildingCount(40100301) == 2);
        journey.MatchesServer();
        journey.Town.Server.Clock.Advance(TimeSpan.FromSeconds(player.GetBuildingTaskInfo(110)!.task_total_time));
        journey.WaitFor("the farm", () => player.mMyTasks.Count == 0 && player.mMyBuildings!.Exists(b => b is { position_code: 110, level: 1 }));
        journey.MatchesServer();
    }

    /// <summary>Offers begin anew, gifts expire, and other bonus quests are drawn.</summary>
    [Fact]
    public void Whoever_plays_on_for_days_knows_what_they_bring()
    {
        using var journey = new Journey();
        journey.SignInGrown();
        var player = Journey.Me;
        Network.instance!.Send(new CREATE_GUILD_REQ { guild_name = "Oakwood", guild_tag = "OAK", emblem_code = "010101", lang_code = "en" });
        journey.WaitFor("the guild", () => player.mMyGuild.guild_uid != 0);
        journey.Serve(turn => turn.Raise(new Server.GoldShop.Sold(turn.CastleOf(player.mUID), 4.99)));
        journey.WaitFor("its gift", () => player.mNumGuildInfo.num[2] == 1);
        journey.Pass(TimeSpan.FromDays(9));
        journey.WaitFor("other offers", () => player.mGoldPackages.Exists(offer => offer.expire_datetime > player.GetDBTimestamp()));
        player.mBannerEvents.Clear();
        // From the time without a guild; nobody writes to it.
        player.mChatList.Remove(0);
        journey.MatchesServer();
    }
}
