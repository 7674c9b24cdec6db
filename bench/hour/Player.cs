/*
 * Plays the game through a Robot against a GameServer that it starts itself, while a FrameMeter
 * measures the frames. SignIn comes first: it enters the town and fills the castle with what the
 * later steps use up. PlayRound then runs one round, its contents chosen by _round. Nearly every
 * action goes through Do, which names it for the meter and the log, and counts a timeout in Missed
 * instead of ending the run. Begin runs before each frame and keeps the server's clock moving with
 * the player's.
 */
using System.Diagnostics;
using Engine;
using Rules;
using Server;
using Tavrin;
using Tavrin.Packet;

namespace Bench;

/// <summary>
/// What a busy player does again and again: look around, open everything, build, train, study, send troops across the map, and come
/// back after a break.
/// </summary>
internal sealed partial class Player
{
    private const int FramesASecond = 60, RestingSeconds = 10, ScreenSeconds = 1;
    private const int Some = 20;
    private const long Plenty = 1_000_000_000;

    /// <summary>These only come with what others give them to show.</summary>
    private static readonly string[] s_opened = [nameof(Panel_ChatFriends), nameof(Panel_Gathering), nameof(Panel_GuildWithJoin)];

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(5);

    private readonly Stage _stage;
    private readonly Robot _robot;
    private readonly FrameMeter _meter;
    private readonly ServerOptions _options;
    private readonly string[] _screens;
    /// <summary>
    /// _round stays 0 until the first round of either kind, and Begin slows the frames as long as
    /// it does. _second is the last whole second already passed on to the server.
    /// </summary>
    private int _round, _second;

    public Player(Stage stage, ServerOptions options, FrameMeter meter)
    {
        (_stage, _options, _meter) = (stage, options, meter);
        Server = new(options);
        _robot = new(stage) { BeforeFrame = Begin, AfterFrame = meter.End, Patience = s_patience };
        // Found by reflection, so a new panel class is taken in without being listed here. Sorting
        // by name keeps the order the same in each run.
        _screens = [.. typeof(Game).Assembly.GetTypes().Where(static t => !t.IsAbstract && t.IsAssignableTo(typeof(Panel_Base)) && !s_opened.Contains(t.Name))
            .Select(static t => t.Name).Order(StringComparer.Ordinal)];
    }

    /// <summary>
    /// LoseConnection puts another server here, so read it afresh rather than keeping a reference.
    /// </summary>
    public GameServer Server { get; private set; }

    /// <summary>Bytes allocated in each frame of a rest.</summary>
    public List<long> RestingBytes { get; } = [];

    /// <summary>What did not come about, and how often.</summary>
    public Dictionary<string, int> Missed { get; } = [];

    private static DataManager Me => DataManager.instance!;

    /// <summary>Server and player live by the same clock; answers need real time, which the game's clock does not count.</summary>
    private void Begin()
    {
        // The fraction is cut off: a step from 12.98 to 13.01 turns 12 into 13 and moves the
        // server's clock on once.
        if (_second != (int)_stage.Clock.RealTime)
        {
            _second = (int)_stage.Clock.RealTime;
            Server.Clock.Advance(TimeSpan.FromSeconds(1));
        }
        // The first start is played in real time, in which other cores make things ready.
        Thread.Sleep(_round == 0 ? 1000 / FramesASecond : 1);
        // Comes last, so that the sleep and the work on the clock lie before the measured frame.
        _meter.Begin();
    }

    public void SignIn()
    {
        Do("first picture", () => _robot.Step(3));
        EnterTown("first start");
        ulong uid = Me.mUID;
        // The castle is changed within the server's own turn, and Wait holds the player until that
        // is done.
        Server.Do(turn =>
        {
            var castle = turn.CastleOf(uid);
            castle.TutorialDone = true;
            castle.Wealth = new() { food = Plenty, wood = Plenty, stone = Plenty, iron = Plenty, silver = Plenty, gold = Plenty };
            // The storage gets a lower level than the rest; it is the building that Build
            // upgrades.
            foreach (var building in castle.Buildings)
                building.level = building.building_code switch { BuildingCode.Storage => 5, BuildingCode.Academy => BuildingCode.MaxLevel, _ => 10 };
            foreach (var (plot, code) in ((uint, int)[])[(12, BuildingCode.Barrack), (13, BuildingCode.Hospital), (14, BuildingCode.Market)])
                castle.Buildings.Add(new()
                {
                    position_code = plot, building_code = (uint)code, level = 10,
                    state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED
                });
            // The same soldiers are entered twice, here as all troops and below as those at home.
            // Change both together, or the two lists disagree.
            castle.Troops = [new() { troop_code = s_soldier, amount = Soldiers }];
            // Something to use, to open and to read.
            foreach (var item in turn.Tables[TableNames.Item].Rows) Inventory.Add(castle, item.Int("code"), Some, turn);
            castle.TroopsAtHome = [new() { troop_code = s_soldier, amount = Soldiers }];
        }).Wait();
        Me.mIsTutorial = false;
        // What was given above lies on the server; entering the town again is what follows it on
        // the player's side.
        BackToTitle("back to the title");
    }

    private void FoundGuild()
    {
        Network.instance!.Send(new CREATE_GUILD_REQ { guild_name = "Oakwood", guild_tag = "OAK", emblem_code = "010101", lang_code = "en" });
        // The request only goes out above. The guild exists for the player once its number is no
        // longer 0.
        Do("found a guild", () => _robot.WaitFor("the guild", () => Me.mMyGuild.guild_uid != 0));
    }

    public void PlayRound()
    {
        _round++;
        // Done before the second round's wandering, so that round goes through the screens as a
        // guild member and the first as a lord without one.
        if (_round == 2 && Me.mMyGuild.guild_uid == 0) FoundGuild();
        if (_round <= 2 || _round % 5 == 0) WanderAbout();
        // The first two rounds only wander. From the third on the whole list is played, and each
        // fifth round wanders as well.
        if (_round <= 2) return;
        NoteUnseen();
        Rest();
        LookAround();
        OpenScreens();
        Build();
        Train();
        Study();
        Travel();
        if (_round % 3 == 0) LoseConnection();
        // All languages once in the first minutes, as each brings letters of its own.
        if (_round <= Localisation.Languages.Length || _round % 5 == 0) ChangeLanguage();
    }

    private void Rest()
    {
        Do("rest", () =>
        {
            // One second goes by unrecorded, so that what the step before left behind does not
            // count as rest. The loop then adds 10 * 60 = 600 values.
            _robot.Step(FramesASecond);
            for (int i = 0; i < RestingSeconds * FramesASecond; i++)
            {
                _robot.Step();
                RestingBytes.Add(_meter.Allocated);
            }
        });
    }

    private void LookAround() => Do("look around", () =>
    {
        foreach (var way in (Vector2[])[new(-700, 0), new(0, 400), new(700, 0), new(0, -400)]) _robot.Drag(new Vector2(960, 540), way, 30);
        foreach (int turns in (int[])[-6, 12, -6])
        {
            _robot.Turn(new(960, 540), turns);
            _robot.Step(FramesASecond);
        }
    });

    private void OpenScreens()
    {
        foreach (string screen in _screens)
        {
            // The names come from classes, and not every class need have a template of its name.
            if (!_stage.Templates.Has(screen)) continue;
            Do("open " + screen, () =>
            {
                PopUpManager.CreatePopUp(screen, true, 1);
                _robot.Step(ScreenSeconds * FramesASecond);
            });
            // Opening, leafing and closing are separate steps, so a timeout among the tabs does
            // not keep the screen from being closed.
            Do("tabs of " + screen, LeafThrough);
            Do("close " + screen, CloseAll);
        }
    }

    private void LeafThrough()
    {
        // Tabs not chosen at the moment are known by their sprite. The list is fixed before the
        // first tap, since tapping changes the sprites; the check in the loop then skips tabs that
        // have gone or been hidden.
        foreach (var tab in _stage.FindAll<UIButton>().Where(static b => b is { NormalSprite: "tab_unclick", isEnabled: true })
            .Select(static b => b.Node).ToList())
        {
            if (tab is not { Leaving: false, ActiveInTree: true }) continue;
            _robot.Tap(tab, FramesASecond);
            _robot.Step(FramesASecond / 2);
        }
    }

    private void Build() => Do("build", () =>
    {
        int plot = Town.PlotOf(BuildingCode.Storage);
        // Looked up at each call, so no building object is held across the steps between.
        BuildingObject Building() => _stage.Find(CastleScene.PlotName(plot))!.GetInChildren<BuildingObject>()!;
        Building().OnClickBuilding();
        _robot.Tap("Panel_KingdomMenu(Clone)/btnUpgrade");
        _robot.Tap("UIPopUpBuildOrUpgrade(Clone)/btnUpgrade");
        _robot.WaitFor("the builder", () => Me.GetBuildingTaskInfo(plot) != null);
        _robot.Step(FramesASecond);
        Building().OnClickBuildingUpgrade();
        // The upgrade is called off again, so the same one can be begun in the next round.
        _robot.Tap("UIPopUpBuildOrUpgrade(Clone)/_btnCancel");
        _robot.Tap("Panel_MessageDialog(Clone)/_btnYes");
        _robot.WaitFor("the builder to leave", () => Me.GetBuildingTaskInfo(plot) == null);
        CloseAll();
    });

    private void Train() => Work("train", "UIPopUpTrainTroops", "_btnTrain", TASK_TYPE.TASK_TYPE_TRAINING_TROOPS);

    private void Study() => Work("study", "Panel_Academy", "_btnLearn", TASK_TYPE.TASK_TYPE_RESEARCH);

    private void Work(string name, string screen, string button, TASK_TYPE type) => Do(name, () =>
    {
        // The player may have begun some while he looked around.
        if (Me.GetTaskType(type) is { } running) Server.Clock.Advance(TimeSpan.FromSeconds(running.task_total_time));
        _robot.WaitFor("earlier work to end", () => Me.GetTaskType(type) == null);
        PopUpManager.CreatePopUp(screen, true, 1);
        _robot.Step(3);
        // The button may be there before it can be used, so it has to be enabled as well.
        _robot.WaitFor("the screen to be filled", () => _robot.Find(button)?.GetInChildren<UIButton>() is { isEnabled: true });
        _robot.Tap(button);
        _robot.WaitFor("the work to begin", () => Me.GetTaskType(type) != null);
        // The server's clock jumps over the whole task: one of 600 seconds is due at once, and
        // only the news of it is left to wait for.
        Server.Clock.Advance(TimeSpan.FromSeconds(Me.GetTaskType(type)!.task_total_time));
        _robot.WaitFor("the work to end", () => Me.GetTaskType(type) == null);
        CloseAll();
    });

    private void LoseConnection() => Do("lose the connection", () =>
    {
        // The ports are read before the server is killed and given to the new one, so the player
        // finds it where the old one was.
        var (world, continent, assets) = (Server.WorldPort, Server.ContinentPort, Server.AssetPort);
        Server.Kill();
        // Five seconds of frames are played with no server there.
        _robot.Step(5 * FramesASecond);
        Server = new(_options with { WorldPort = world, ContinentPort = continent, AssetPort = assets });
        _robot.WaitFor("the server", () => Network.instance!.GetCurrentState() == Network.STATE.CONNECTED_CONTINENT_SERVER);
    });

    private void ChangeLanguage()
    {
        // Goes round the list: after the last language the remainder is 0, the first. A language
        // not in the list has index -1 and also leads to the first.
        string next = Localisation.Languages[(Array.IndexOf(Localisation.Languages, _stage.Localisation.Language) + 1) % Localisation.Languages.Length];
        Game.Settings.Set(DataManager.LanguageKey, next);
        _stage.Localisation.Language = _stage.Text.Fonts.Language = next;
        BackToTitle("change the language");
    }

    private void BackToTitle(string name)
    {
        // Loading is only begun here; the step after it waits for the scene.
        _stage.Scenes.Load(GameScenes.Title);
        Do(name, () => _robot.WaitFor("the title", () => GameScenes.IsIn(GameScenes.Title)));
        EnterTown(name);
    }

    private void EnterTown(string name)
    {
        // Measures from the title to the town. Do swallows a timeout, so a way that failed is
        // noted too, with the time spent waiting.
        long start = Stopwatch.GetTimestamp();
        Do(name + ": title", () => _robot.WaitFor("the town", () => GameScenes.IsIn(GameScenes.Castle), 10_000));
        NoteWay(name, start);
        Do(name + ": town", () => _robot.Step(2 * FramesASecond));
        CloseAll();
    }

    private void CloseAll()
    {
        PopUpManager.CloseAllPopUp();
        _robot.Step(FramesASecond / 2);
    }

    /// <summary>
    /// Catches only TimeoutException; anything else ends the run. Steps may be nested, but after an
    /// inner one the name is “between” and not that of the outer step.
    /// </summary>
    private void Do(string name, Action act)
    {
        _meter.Doing = name;
        // Set anew each time, because Wander lowers the patience to zero and may be left by an
        // exception.
        _robot.Patience = s_patience;
        try { act(); }
        catch (TimeoutException e)
        {
            // Numbers in the message become “#”, so misses that differ only in them are counted
            // together. The step's name is kept as it is.
            string what = $"{name}: {LogBook.Alike(e.Message)}";
            Missed[what] = Missed.GetValueOrDefault(what) + 1;
            // Clears away what the broken step left open, so the next one starts without it.
            CloseAll();
        }
        _meter.Doing = "between";
    }
}
