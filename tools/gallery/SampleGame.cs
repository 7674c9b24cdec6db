/*
 * Builds a game without a server for the gallery's pages. Start opens a scene, creates the
 * managers and lets Fill give the player a castle, tasks, chat and heroes. Receive and Deliver
 * then feed in messages by way of the EventManager, as GrantAbilities does. The managers are
 * reached through static instances, so Start has to run before GrantAbilities or CastleQuest. The
 * tables and the scratch folder are shared by all pages of a process.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The game as a signed-in player sees it, without a server: one well-grown castle with work going on.</summary>
public static class SampleGame
{
    /// <summary>
    /// Made on first use only, and deleted with all settings in it when the process exits.
    /// </summary>
    private static readonly Lazy<string> s_scratch = new(() =>
    {
        string folder = Directory.CreateTempSubdirectory("gallery").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, true);
        return folder;
    });

    /// <summary>Read once, as no page changes them.</summary>
    private static readonly Lazy<DesignTables> s_tables = new(static () =>
        DesignTables.Load(static table => File.ReadAllBytes($"artifacts/content/tables/{table}.json")));

    /// <summary>Those of a player who has never played; they are gone when the process ends.</summary>
    public static Settings NewSettings(Stage stage)
    {
        // A new random name each time, so no page finds settings that another has left.
        var settings = new Settings(Path.Combine(s_scratch.Value, Path.GetRandomFileName()));
        settings.Set(DataManager.LanguageKey, stage.Localisation.Language);
        return settings;
    }

    /// <summary>Opens a scene of the game over the sample castle.</summary>
    public static DataManager Start(Stage stage, string scene)
    {
        Game.Start(stage, NewSettings(stage), "", scene);
        stage.NewNode("EventManager").Add<EventManager>();
        stage.NewNode("PopUpManager").Add<PopUpManager>();
        GameManagerContainer.Instance.Init();
        GameManagerContainer.Instance.ResourceManager.loadComplete = true;
        // The tables have to be in place before Fill, which looks up a research and a quest in
        // them.
        stage.NewNode("ScriptManager").Add<ScriptManager>().mData = s_tables.Value;
        var me = stage.NewNode("DataManager").Add<DataManager>();
        Fill(me);
        return me;
    }

    /// <summary>Delivers a message as if the server had sent it.</summary>
    public static void Receive(IProtocol message) => Deliver(Frames.Write(message)!);

    /// <summary>Delivers what the server has sent.</summary>
    public static void Deliver(byte[] frame)
    {
        // The message key stands in bytes 4 to 7 of the frame, so a shorter frame than 8 bytes
        // throws. The whole frame is passed on, header included.
        uint key = BitConverter.ToUInt32(frame, 4);
        EventManager.TriggerEvent(key, frame);
    }

    /// <summary>Gives the castle what its buildings bring.</summary>
    public static void GrantAbilities()
    {
        var me = DataManager.instance!;
        var totals = new AbilityTotals(ScriptManager.instance!.mData);
        // Adds up what each building brings at its level, so mMyBuildings must be set before, and
        // the call repeated after a change to it.
        foreach (var b in me.mMyBuildings!) totals.AddBuilding((int)b.building_code, (int)b.level);
        Receive(new UPDATE_ABILITY_NOTI
        {
            uid = me.mUID, dominion = me.mMyDominion, wealth = me.mMyWealth,
            abilities = [.. totals.Entries.Select(e => new ABILITY_INFO { ability_code = e.Code, type = e.Type, value = e.Value })],
        });
    }

    /// <summary>To raise a castle of that level by one; for the highest what comes after it.</summary>
    public static uint CastleQuest(int level)
    {
        var quests = ScriptManager.instance!.mData[TableNames.Quest].Rows
            .Where(static row => row.Int("type") is QuestKind.Building or QuestKind.TroopsTrained);
        // Skips to the first castle quest above the level: for 12 that is the one for 13. At the
        // highest level the limit is one lower, so the search stops at the quest for that level
        // itself and ElementAt(1) takes the one after it. This relies on the rows being in the
        // order of play.
        return (uint)quests.SkipWhile(row => row.Int("object") != BuildingCode.Castle || row.Int("value") <= Math.Min(level, BuildingCode.MaxLevel - 1))
            .ElementAt(level < BuildingCode.MaxLevel ? 0 : 1).Int("code");
    }

    /// <summary>A town whose castle is of that level.</summary>
    /// <param name="full">Something stands on every plot.</param>
    public static List<BUILDING_INFO> Buildings(int level, bool full)
    {
        // The starting buildings all get the level asked for; only those added below vary.
        var all = Town.Start.Select(b => Building(b.Plot, b.Building, level)).ToList();
        if (!full) return all;
        int[] row = [BuildingCode.Barrack, BuildingCode.Market, BuildingCode.Hospital, BuildingCode.Market, BuildingCode.Hospital, BuildingCode.Market];
        // Kinds repeat every six plots and levels fall by 0 to 3: at level 12, a plot with
        // remainder 3 gets 9. Math.Max keeps small castles from having buildings of level 0 or
        // less.
        for (int plot = Town.FirstFreePlot; plot <= Town.LastInnerPlot; plot++)
            all.Add(Building(plot, row[plot % row.Length], Math.Max(1, level - plot % 4)));
        // The outer plots begin at the third one. They take the four codes from Farm on in turn,
        // with levels up to 4 below the castle's.
        for (int plot = Town.FirstOuterPlot + 2; plot <= Town.LastOuterPlot; plot++)
            all.Add(Building(plot, BuildingCode.Farm + plot % 4, Math.Max(1, level - plot % 5)));
        return all;
    }

    private static BUILDING_INFO Building(int plot, int code, int level) =>
        new() { position_code = (uint)plot, building_code = (uint)code, level = (uint)level, state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED };

    private static void Fill(DataManager me)
    {
        // The stage's clock is read as UTC and gives the game its server time in Unix seconds. It
        // is set before the tasks, whose finish times are counted from the game's time.
        ulong now = me.mDBTime = (ulong)new DateTimeOffset(me.Stage.Clock.Now, TimeSpan.Zero).ToUnixTimeSeconds();
        me.mStartDateTime = me.Stage.Clock.Now;
        me.mFirstLogin = false;
        me.mUID = 7;
        me.mMyDominion = new() { name = SampleLords.Player, power = 1_284_300, face_code = Town.LordFace, vip_level = 4, vip_end_datetime = now + 86400 };
        me.SetWealth(new() { food = 4_820_000, wood = 3_100_000, stone = 965_000, iron = 412_000, silver = 88_000, gold = 2450 });
        me.mMyBuildings = Buildings(12, true);
        // The last two numbers are the total and the remaining seconds, so this one is 4080 - 2530
        // = 1550 seconds along. The training below has 511 of 2555 left and shows as four fifths
        // done.
        AddTask(me, TASK_TYPE.TASK_TYPE_BUILD, Town.PlotOf(BuildingCode.Academy), BuildingCode.Academy, 4080, 2530, "13");
        AddTask(me, TASK_TYPE.TASK_TYPE_RESEARCH, ScriptManager.GetResearch().Rows[0].Int("code"), 3, 16600, 11575, "");
        AddTask(me, TASK_TYPE.TASK_TYPE_TRAINING_TROOPS, Common.MakeTroopCode(2, 1), 400, 2555, 511, "");
        me.mNumMailInfo.num[0] = 12;
        me.mNumQuestInfo.num[0] = 3;
        me.mNumGuildInfo.num[0] = 1;
        // The quest fits the castle of level 12 built above and asks for level 13. Change both
        // together.
        me.mRecommendQuest = new() { quest_uid = 1, quest_code = CastleQuest(12) };
        me.mContinentChannelUID = 1;
        Say(me, 1, ("Berta", "Who's coming to the Bone Lair?"), ("Rowan", "I'm sending forty archers."), ("Berta", "Good. We march at eight."));
        SampleHeroes.Fill(me);
    }

    /// <summary>The newest comes last.</summary>
    public static void Say(DataManager me, ulong channel, params (string Name, string Text)[] talk)
    {
        // The chat list holds the newest first. Inserting each line at the front lets callers
        // write a talk in reading order.
        foreach (var (name, text) in talk)
            me.GetChatList(channel).Insert(0, new() { from_dominion = new() { name = name }, msg = text });
    }

    public static TASK_INFO AddTask(DataManager me, TASK_TYPE type, int slot, int value, int total, int left, string param)
    {
        // Uids count up from 1 with the number of tasks. They stay unique as long as no task is
        // removed before another is added.
        var task = new TASK_INFO
        {
            task_uid = (ulong)me.mMyTasks.Count + 1, dominion_uid = me.mUID, task_type = (int)type, task_slot = slot, task_value = value, task_param = param,
            task_total_time = (ulong)total, task_finish_time = me.GetDBTimestamp() + (ulong)left,
        };
        // Stores the task under its uid and returns the same object, so a caller can still change
        // it.
        return me.mMyTasks[task.task_uid] = task;
    }
}
