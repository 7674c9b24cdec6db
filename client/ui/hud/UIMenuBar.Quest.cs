namespace Tavrin;

/// <summary>The one quest the game suggests next: it leads to where it can be done, and is claimed when it is.</summary>
public sealed partial class UIMenuBar
{
    const int SpeedUpTab = 1, PackageTab = 6;

    [FromTemplate] Node _boxRecommendQuest = null!, _boxNotCompleted = null!, _boxCompleted = null!;
    [FromTemplate] UILabel _lblQuestDesc = null!, _lblQuestDone = null!;

    static QUEST_INFO? Quest => DataManager.instance?.mRecommendQuest;

    void RefreshRecommendQuest()
    {
        var row = Quest is { } quest && !IsMap && quest.state <= (int)QUEST_STATE.QUEST_STATE_COMPLETED ? ScriptManager.GetQuest((int)quest.quest_code) : null;
        _boxRecommendQuest.Active = row != null;
        if (row == null) return;
        bool completed = Quest!.state == (int)QUEST_STATE.QUEST_STATE_COMPLETED;
        (_boxCompleted.Active, _boxNotCompleted.Active) = (completed, !completed);
        _lblQuestDesc.Node.Active = !completed;
        _lblQuestDesc.Text = _lblQuestDone.Text = Describe(row, Quest.quest_value);
    }

    static string Describe(DesignRow row, float done)
    {
        int thing = row.Int("object");
        var named = (QUEST_TYPE)row.Int("type") switch
        {
            QUEST_TYPE.QUEST_TYPE_BUILDING => ScriptManager.GetBuilding(thing, 1),
            QUEST_TYPE.QUEST_TYPE_RESEARCH => ScriptManager.GetResearch(thing, 1),
            _ => null,
        };
        return named == null
            ? $"{Game.Text(row.Text("desc_code"), row.Text("desc_vaule"))} ({Common.ConvertCommaNumber((double)done)}/{Common.ConvertCommaNumber((long)row.Int("value"))})"
            : Game.Text(row.Text("desc_code"), row.Text("desc_value_1"), row.Text("desc_value_2"), row.Text("desc_value_3"), Game.Text(named.Text("name_code")));
    }

    void OnUpdateQuestNoti(uint cmd, byte[] stream)
    {
        if (stream.Read<UPDATE_QUEST_NOTI>() is { err: 0, quest_info: { } quest } noti && Quest is { state: not (int)QUEST_STATE.QUEST_STATE_CLAIMED } own && own.quest_uid == quest.quest_uid
            && noti.noti_type is not ((int)NOTI_TYPE.NOTI_TYPE_FINISH or (int)NOTI_TYPE.NOTI_TYPE_CANCEL)) RefreshRecommendQuest();
    }

    void OnGetMyMainQuestListRes(uint cmd, byte[] stream) => RefreshRecommendQuest();

    void OnClaimQuestRes(uint cmd, byte[] stream)
    {
        ShowWaitMessage(false);
        var res = stream.Read<CLAIM_QUEST_RES>();
        if (res.err == 0 && Quest is { } quest && res.quest_info?.quest_uid == quest.quest_uid) Send(new GET_RECOMMEND_QUEST_REQ(), wait: false);
    }

    public void OnClickRecommendQuest()
    {
        if (Quest is not { } quest) return;
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.ClickTip(false));
        if (quest.state == (int)QUEST_STATE.QUEST_STATE_COMPLETED)
        {
            Send(new CLAIM_QUEST_REQ { quest_uid = quest.quest_uid }, wait: false);
            ShowWaitMessage(true, _boxCompleted);
        }
        else if ((ScriptManager.GetQuest((int)quest.quest_code) ?? ScriptManager.GetAchievement((int)quest.quest_code)) is { } row) Guide(row);
    }

    void Guide(DesignRow row)
    {
        switch ((QUEST_TYPE)row.Int("type"))
        {
            case QUEST_TYPE.QUEST_TYPE_BUILDING:
                GameManagerContainer.GoBuilding(row.Int("object"));
                break;
            case QUEST_TYPE.QUEST_TYPE_RESEARCH:
                if (ScriptManager.GetResearch(row.Int("object"), row.Int("value")) is { } research) Open("Panel_Academy")?.Get<Panel_Academy>()?.DirectConnnectSkill(research);
                break;
            case QUEST_TYPE.QUEST_TYPE_GOLD_USE:
                OpenItems(SpeedUpTab);
                break;
            case QUEST_TYPE.QUEST_TYPE_MONEY:
                OpenItems(PackageTab);
                break;
            case QUEST_TYPE.QUEST_TYPE_TROOPS_TRAINING:
                Open("UIPopUpTrainTroops");
                break;
            case QUEST_TYPE.QUEST_TYPE_RESEARCH_COMPLETE_AMOUNT:
                Open("Panel_Academy");
                break;
            case QUEST_TYPE.QUEST_TYPE_TROOPS_HEALING_AMOUNT:
                Open("Panel_Hospital");
                break;
            case QUEST_TYPE.QUEST_TYPE_VIP_LEVEL:
                Open("Panel_Vip");
                break;
            case QUEST_TYPE.QUEST_TYPE_RESOURCH_GAIN or QUEST_TYPE.QUEST_TYPE_MONSTER_CATCH_AMOUNT or QUEST_TYPE.QUEST_TYPE_TROOPS_CATCH_AMOUNT or QUEST_TYPE.QUEST_TYPE_SPY_SUC_AMOUNT:
                Field();
                break;
        }
    }

    static void OpenItems(int tab) => PopUpManager.CreatePushBackPopUp2("Panel_InventoryItem")?.Get<ITabbedScreen>()?.SetTabType(tab);
}
