/*
 * Turns the code of a quest or achievement into its design row, and that row into text, goal,
 * progress and a way to the place where it is done. SubjectOf separates the two kinds: those with
 * a named building or research count as one step, the others are counted up to the row's value. Go
 * picks a popup, a building or the map by the row's type. A map target must wait for the map
 * scene, so GoToMap leaves the type in sought and PointOut takes it from there.
 */
namespace Tavrin;

/// <summary>What a quest or achievement asks for, how far it is done, and where to do it.</summary>
public static class QuestGuide
{
    /// <summary>
    /// Quests are tried first, so a code known as both yields the quest. The result is null when
    /// neither has it.
    /// </summary>
    public static DesignRow? RowOf(uint code) => ScriptManager.GetQuest((int)code) ?? ScriptManager.GetAchievement((int)code);

    /// <summary>What it is about, when that has a name of its own: such quests are done or not, the others are counted.</summary>
    static DesignRow? SubjectOf(DesignRow row) => (QUEST_TYPE)row.Int("type") switch
    {
        QUEST_TYPE.QUEST_TYPE_BUILDING => ScriptManager.GetBuilding(row.Int("object"), 1),
        QUEST_TYPE.QUEST_TYPE_RESEARCH => ScriptManager.GetResearch(row.Int("object"), 1),
        _ => null,
    };

    /// <summary>
    /// The subject's own name goes last, as the fourth value after the three of the row.
    /// </summary>
    public static string Describe(DesignRow row) => SubjectOf(row) is { } subject
        ? Game.Text(row.Text("desc_code"), row.Text("desc_value_1"), row.Text("desc_value_2"), row.Text("desc_value_3"), Game.Text(subject.Text("name_code")))
        : Game.Text(row.Text("desc_code"), row.Text("desc_vaule"));

    /// <summary>
    /// Never below 1, since SetQuestInfo divides by it: a counted row with value 0 gets the goal 1.
    /// A building quest with value 5 also gets 1, because it is either done or not.
    /// </summary>
    public static int GoalOf(DesignRow row) => SubjectOf(row) == null ? Math.Max(row.Int("value"), 1) : 1;

    /// <summary>
    /// The count is not capped at the goal, so 12 done of 10 reads as 12/10.
    /// </summary>
    public static string Progress(DesignRow row, float done) => $"{Common.ConvertCommaNumber((double)done)}/{Common.ConvertCommaNumber((long)GoalOf(row))}";

    /// <summary>In one line, with the count where there is one.</summary>
    public static string DescribeWithCount(DesignRow row, float done) => SubjectOf(row) == null ? $"{Describe(row)} ({Progress(row, done)})" : Describe(row);

    /// <summary>Whether it waits for a building that nobody works on yet.</summary>
    public static bool NeedsBuilder(QUEST_INFO? quest) =>
        quest is { state: (int)QUEST_STATE.QUEST_STATE_NORMAL } && RowOf(quest.quest_code) is { } row && row.Int("type") == (int)QUEST_TYPE.QUEST_TYPE_BUILDING
        && DataManager.instance is { } me && (me.GetBuildingTask(row.Int("object")) is not { } own || me.GetBuildingTaskInfo((int)own.position_code) == null);

    /// <summary>
    /// A type without a case here does nothing, so a new quest type needs its own case before its
    /// button leads anywhere.
    /// </summary>
    public static void Go(DesignRow row)
    {
        switch ((QUEST_TYPE)row.Int("type"))
        {
            case QUEST_TYPE.QUEST_TYPE_BUILDING:
                GameManagerContainer.GoBuilding(row.Int("object"));
                break;
            case QUEST_TYPE.QUEST_TYPE_RESEARCH:
                // The row's value goes into the lookup here, whereas SubjectOf passes 1 because it
                // needs just the name. If no research is found, nothing opens.
                if (ScriptManager.GetResearch(row.Int("object"), row.Int("value")) is { } research)
                    Open("Panel_Academy")?.Get<Panel_Academy>()?.DirectConnnectSkill(research);
                break;
            case QUEST_TYPE.QUEST_TYPE_GOLD_USE:
                OpenItems(Panel_InventoryItem.TABTYPE.TAB_SPEEDUP);
                break;
            case QUEST_TYPE.QUEST_TYPE_MONEY:
                OpenItems(Panel_InventoryItem.TABTYPE.TAB_PACKAGE);
                break;
            case QUEST_TYPE.QUEST_TYPE_TROOPS_TRAINING:
                Open("UIPopUpTrainTroops");
                break;
            case QUEST_TYPE.QUEST_TYPE_RESEARCH_COMPLETE_AMOUNT:
                Open("Panel_Academy");
                break;
            case QUEST_TYPE.QUEST_TYPE_QUEST_COMPLETE_AMOUNT:
                Open("Panel_Quest");
                break;
            case QUEST_TYPE.QUEST_TYPE_TROOPS_HEALING_AMOUNT:
                Open("Panel_Hospital");
                break;
            case QUEST_TYPE.QUEST_TYPE_VIP_LEVEL:
                Open("Panel_Vip");
                break;
            case QUEST_TYPE.QUEST_TYPE_RESOURCH_GAIN or QUEST_TYPE.QUEST_TYPE_MONSTER_CATCH_AMOUNT or QUEST_TYPE.QUEST_TYPE_TROOPS_CATCH_AMOUNT
                or QUEST_TYPE.QUEST_TYPE_SPY_SUC_AMOUNT:
                GoToMap((QUEST_TYPE)row.Int("type"));
                break;
        }
    }

    /// <summary>
    /// Given to the first resource search. When that finds nothing, PointOut searches again without
    /// it.
    /// </summary>
    const long WorthTheWay = 1000;

    /// <summary>What is to be pointed out once the map has come.</summary>
    static QUEST_TYPE? sought;

    /// <summary>Shows where to begin.</summary>
    static void GoToMap(QUEST_TYPE type)
    {
        // Stored before the scene is asked for, because PointOut returns at once when nothing is
        // sought. Being static, it outlives the change of scene.
        sought = type;
        if (GameScenes.IsIn(GameScenes.Map)) PointOut();
        else SceneBase.Instance?.ShowScene(GameScenes.Map);
    }

    /// <summary>The map knows what stands around.</summary>
    internal static void PointOut()
    {
        if (sought is not { } type) return;
        // Cleared before use, so that one request points out one target and a later call without a
        // new request ends above.
        sought = null;
        PopUpManager.CloseAllPopUp();
        // Troop and spy quests have no target of their own: for them the popups close and the map
        // is simply left in view.
        var target = type switch
        {
            QUEST_TYPE.QUEST_TYPE_MONSTER_CATCH_AMOUNT => GameFieldManager.SearchNearByMonster(),
            QUEST_TYPE.QUEST_TYPE_RESOURCH_GAIN => GameFieldManager.SearchNearByResource(WorthTheWay) ?? GameFieldManager.SearchNearByResource(),
            _ => null,
        };
        if (target != null) GameFieldManager.Instance?.PointOut(target);
    }

    static Node? Open(string screen) => PopUpManager.CreatePopUp(screen, true, 1);
    static void OpenItems(Panel_InventoryItem.TABTYPE tab) =>
        PopUpManager.CreatePushBackPopUp2("Panel_InventoryItem")?.Get<Panel_InventoryItem>()?.SetTabType(tab);
}
