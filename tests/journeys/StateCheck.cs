using Tavrin;
using Tests.ServerSide;

namespace Tests.Journeys;

/// <summary>
/// Compares the client's state with the server's. The server tells everything anew, as after a sign-in; a client that
/// followed every push has nothing to learn from it.
/// </summary>
internal static class StateCheck
{
    // Chosen by lot, only the starting point of what is compared, set here, or told one after the other while the game goes on.
    private static readonly string[] s_passedOver =
        [nameof(DataManager.mRecommendGoldPackages), nameof(DataManager.mBanner), nameof(DataManager.mMyWealthOrigin),
            nameof(DataManager.mStartDateTime), nameof(DataManager.mAttackNews)];

    public static void MatchesServer(this Journey journey)
    {
        var player = Journey.Me;
        using var other = Player.SignIn(journey.Town.Server, player.auth_id).Result;
        byte[] all = Frames.Write(other.Ask<ENTER_DOMINION_RES>(new ENTER_DOMINION_REQ { nation_code = journey.Stage.Localisation.Language }).Result)!;
        HearEverything(journey);
        ulong time = all.Read<ENTER_DOMINION_RES>().dbTime;
        SetClock();
        // Until the next sign-in the player keeps the names of items that are used up.
        player.mMyInventory.RemoveAll(static item => item.item_amount == 0);
        var own = StateDump.Of(player, s_passedOver);
        EventManager.TriggerEvent(ENTER_DOMINION_RES.GetKey(), all);
        HearEverything(journey);
        SetClock();
        string difference = StateDump.Difference(own, StateDump.Of(player, s_passedOver));
        Assert.True(difference.Length == 0, difference);

        // Both clocks show the same second, so that both project the same stores.
        void SetClock()
        {
            (player.mDBTime, player.mStartDateTime) = (time, journey.Stage.Clock.Now);
            player.OnSchedule1Sec();
        }
    }

    /// <summary>Answers come in the order of the requests: the empty log of a channel nobody has shows that all before it is here.</summary>
    private static void HearEverything(Journey journey)
    {
        var player = Journey.Me;
        // Some answers lead to further questions.
        for (ulong nobody = ulong.MaxValue - 2; nobody < ulong.MaxValue; nobody++)
        {
            Network.instance!.Send(new GET_CHAT_LOG_REQ { channel_uid = nobody });
            journey.WaitFor("the server's last word", () => player.mChatList.Remove(nobody));
        }
    }
}
