using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The bars around the castle, with work going on, idle, and while a full screen covers the middle.</summary>
public sealed class Hud : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        new GamePage("hud", "dominion", static _ => { }),
        new GamePage("hud_quiet", "dominion", static _ => { }, Quiet),
        new GamePage("hud_busy", "dominion", static _ => { }, Busy),
        new GamePage("hud_main_popup", "dominion", static r => { r.Step(); UIManager.SetMode(UIManager.VIEW_MODE.main_popup); }),
        new GamePage("notices", "dominion", static r =>
        {
            Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_TOP, Game.Text("1981", Game.Text("1479")), "");
            r.Hover("profile");
            r.Step(40);
            Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_MID, Game.Text("mail_sent"), "");
        }),
    ];

    private const int Free = AbilityCode.FreeComplete;

    private static void Quiet(DataManager me) => me.mMyTasks.Clear();

    /// <summary>An attack comes, an event and two offers run, a quest is done, and a building can be finished free.</summary>
    private static void Busy(DataManager me)
    {
        ulong now = me.GetDBTimestamp();
        me.mAlarmFinishTime = now + 754;
        me.mEvents = [new() { event_type = 1, end_datetime = now + 9000 }];
        me.mBanner[0] = new() { banner = "gp_banner_1_1", icon = "gp_icon_1", expire_datetime = now + 5400 };
        me.mBanner[1] = new() { banner = "gp_banner_1_2", icon = "gp_icon_2", expire_datetime = now + 100_000 };
        (me.mRecommendQuest!.quest_code, me.mRecommendQuest.state) = (SampleGame.CastleQuest(11), 1);
        me.mMyAbilities[AbilityType.Plus] = new()
        {
            [Free] = new(0, new() { ability_code = Free, type = 1, value = 300 }, null),
            // The barns are full.
            [AbilityCode.FoodCapacity] = new(0, new() { ability_code = AbilityCode.FoodCapacity, type = 1, value = 1000 }, null),
        };
        me.mMyTasks[1].task_finish_time = now + 4;
        me.mDominionBuffsList = [new() { ability_code = AbilityCode.AdvancedWorker, end_datetime = now + 200_000 }];
        me.mNumChatInfo.num[0] = 120;
        me.mNumInventoryInfo.num[0] = 1;
    }
}
