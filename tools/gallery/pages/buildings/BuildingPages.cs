/*
 * Opens the panels of the castle's buildings and feeds them made-up answers, without a server.
 * Most pages go through Screen, which grants abilities, opens the panel, waits, lets the page fill
 * it and waits again. A fill either taps, calls the panel found by Find, or passes a message to
 * Answer, which raises the event under that message's key. Troops, Captive and March build the
 * parts of those messages, with times counted from the current database timestamp.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>Screens of the castle's buildings, filled with answers as the server would give them.</summary>
public sealed class BuildingPages : IPageSet
{
    /// <summary>
    /// The list is built anew on each read, but the messages inside the callbacks are made only
    /// when a page runs. In the army answers total_troops is typed by hand and equals the sum of
    /// troopsAll, as in 1200 + 900 + 640 + 370 = 3110, so change both together.
    /// </summary>
    public IEnumerable<IPage> Pages =>
    [
        Screen("building_bank", "Panel_Bank", static r =>
        {
            float[] shares = [0.25f, 0.5f, 0.8f];
            // Zip pairs by order and stops at the shorter side: the first slider gets 0.25, and a
            // fourth would keep its value. ToArray finishes the search before a value is changed.
            foreach (var (slider, share) in Find<Panel_Bank>().Node.GetAllInChildren<UISlider>().ToArray().Zip(shares)) slider.Value = share;
        }, static me => me.mMyWealthOrigin.gold = me.mMyWealth.gold = 240_000),
        Screen("building_bank_running", "Panel_Bank", prepare: me => SampleGame.AddTask(me, TASK_TYPE.TASK_TYPE_DEPOSIT, 1, 11_900, 14 * 86400, 9 * 86400, "")),
        Screen("building_castle", "Panel_Castle", _ => Answer(Profile)),
        Screen("building_castle_popup", "UIPopUpCastle", _ => Answer(Profile)),
        Screen("building_castle_popup_army", "UIPopUpCastle", r => { r.Tap("TAB_BATTLE"); Answer(new GET_MY_CASTLE_BATTLE_RES { battle = new()
            { total_troops = 3110, march_limit = 3, march_size = 2400, upkeeps = 840, rally_attack_size = 8000, support_troops_capacity = 5000 } }); }),
        Screen("building_castle_popup_economy", "UIPopUpCastle", r => { r.Tap("TAB_PRODUCTION"); Answer(Economy); }),
        Screen("building_castle_army", "Panel_Castle", r => { r.Tap("TAB_BATTLE"); Answer(new GET_MY_CASTLE_BATTLE_RES { battle = new()
        {
            total_troops = 3860, march_limit = 3, march_size = 2400, upkeeps = 840, rally_attack_size = 8000, support_troops_capacity = 5000,
            troopsAll = Troops(1200, 900, 640, 370, 300, 250, 120, 80), troopsInDominion = Troops(800, 900, 140, 370, 300, 250, 0, 80),
        } }); }),
        Screen("building_castle_guests", "Panel_Castle", r => { r.Tap("TAB_BATTLE"); Answer(new GET_MY_CASTLE_BATTLE_RES { battle = new()
        {
            total_troops = 3110, march_limit = 3, march_size = 2400, upkeeps = 840, rally_attack_size = 8000, support_troops_capacity = 5000,
            troopsAll = Troops(1200, 900, 640, 370), troopsInDominion = Troops(800, 900, 140, 370),
            station_troops = [new() { march_uid = 3, from_dominion_info = new() { name = "Ysolde", power = SampleLords.PowerOf("Ysolde"),
                face_code = 50200006 },
                troops = Troops(300, 200, 100, 50) }],
        } }); }),
        Screen("building_castle_production", "Panel_Castle", r => { r.Tap("TAB_PRODUCTION"); Answer(Economy); }),
        Screen("building_castle_boosts", "Panel_Castle", r => r.Tap("TAB_BOOST")),
        Screen("building_castle_face", "Panel_Castle", _ =>
        {
            Answer(Profile);
            // Created on top of the castle panel that Screen has opened. The callback does
            // nothing, as no face is chosen here.
            Instant<Panel_DominionFaceChange>("Panel_DominionFaceChange").UpdateHeroData(_ => { });
        }),
        new GamePage("building_second_builder", "dominion", static r =>
        {
            // This page bypasses Screen because it has no pop-up of its own to open, so it brings
            // its own waits and grants no abilities.
            r.Step(3);
            Instant<Panel_GoldHammer>("Panel_GoldHammer").SetRequiredTime(BuildingCode.Academy, 12);
            r.Step(40);
        }),
        Screen("building_info", "Panel_BuildingInformation", _ => Find<Panel_BuildingInformation>()
            .SetBuildingInfo(new() { building_code = BuildingCode.Academy, level = 12, position_code = 2, state = 1 })),
        Screen("building_info_store", "Panel_BuildingInformation", _ => Find<Panel_BuildingInformation>()
            .SetBuildingInfo(new() { building_code = BuildingCode.Storage, level = 12, position_code = 3, state = 1 })),
        Screen("building_info_farm", "Panel_BuildingInformation", _ => Find<Panel_BuildingInformation>()
            .SetBuildingInfo(new() { building_code = BuildingCode.Farm, level = 20, position_code = Town.FirstOuterPlot, state = 1 }),
            static me => me.mMyBuildings = SampleGame.Buildings(20, true)),
        Screen("building_prison", "Panel_Prison",
            _ => Answer(new GET_MY_PRISONER_LIST_RES { prisoners = [Captive(50200020, 3, -50), Captive(50200003, 1, 7000, AbilityCode.FoodProduction + 2)] })),
        Screen("building_labour", "Panel_SlaveLabor", _ => Answer(new GET_MY_SLAVE_LIST_RES { prisoners = [Captive(50200011, 2, -50),
            Captive(50200022, 3, -50, AbilityCode.FoodProduction + 1)] })),
        Screen("building_tower", "Panel_WatchTower",
            _ => Answer(new GET_ALARM_LIST_RES { marches = [March("Grimwald", 50200021, 700, 219, 471), March("Ysolde", 50200006, 2900, 186, 512)] })),
    ];

    private static GET_MY_CASTLE_PROFILE_RES Profile => new()
    {
        profile = new()
        {
            dominion_info = new()
            {
                name = SampleLords.Player, power = 1_284_300, guild_uid = 1, guild_tag = "OAK", guild_name = "Oakhearts",
                guild_emblem_code = "030501"
            },
            continent_name = "Aurelon", face_code = Town.LordFace, message = "Friends are welcome.", vip_level = 4, win = 41,
            lose = 12, kill = 18300, death = 9120,
            location = new() { empire_code = 1, tile_x = 211, tile_y = 480 },
        }
    };

    /// <summary>
    /// Read afresh by each fill, which runs after Screen has granted the abilities that Each looks
    /// up. The three lists hold five entries each, one per resource in the same order, so a new
    /// resource needs a place in all of them.
    /// </summary>
    private static GET_MY_CASTLE_ECONOMY_RES Economy => new()
    {
        economy = new()
        {
            products = [.. Each(AbilityCode.FoodProduction)], capacity = [.. Each(AbilityCode.FoodCapacity)],
            amount = [4_820_000, 3_100_000, 965_000, 412_000, 88_000], upkeep = 840,
        }
    };

    /// <summary>What the town's buildings bring of each resource.</summary>
    private static IEnumerable<ulong> Each(int foodAbility) =>
        Enumerable.Range(foodAbility, 5).Select(static code => (ulong)DataManager.instance!.GetAbility(code, 0));

    /// <summary>
    /// The panel must be open before fill runs, since Find, Tap and Answer work on what is there at
    /// that moment; the three frames give it time to start. The last forty let the filled panel
    /// come to rest. Without fill the panel is only opened, and prepare is passed on to GamePage.
    /// </summary>
    private static GamePage Screen(string name, string panel, Action<Robot>? fill = null, Action<DataManager>? prepare = null) =>
        new(name, "dominion", r =>
        {
            SampleGame.GrantAbilities();
            PopUpManager.CreatePopUp(panel, true, 1);
            r.Step(3);
            fill?.Invoke(r);
            r.Step(40);
        }, prepare);

    /// <summary>
    /// For panels that are created directly from a template under the scene's instant panel and not
    /// through PopUpManager. The result is taken as present, so a template that yields nothing
    /// fails at the caller's first use.
    /// </summary>
    private static T Instant<T>(string template) where T : class => Game.Stage.Templates.Create<T>(template, SceneBase.FindInstantPanel())!;

    /// <summary>
    /// Takes the first match on the stage, so the panel must be open and should be the only one of
    /// its type.
    /// </summary>
    private static T Find<T>() where T : class => Game.Stage.FindFirst<T>()!;

    /// <summary>
    /// The key comes from the static type T, not from the object, so pass a message as its own
    /// class and not as an interface or a base.
    /// </summary>
    private static void Answer<T>(T message) where T : IProtocol, IKeyed => EventManager.TriggerEvent(T.GetKey(), Frames.Write(message)!);

    /// <summary>
    /// The place of an amount decides its troop: type i % 4 + 1, tier 1 + (i % 4 + i / 4) % 3. The
    /// first amount is type 1 tier 1, the fourth type 4 tier 1, the fifth type 1 tier 2. Twelve
    /// amounts give twelve different troops, and a thirteenth would repeat the first. A zero keeps
    /// its place, so two lists can be compared entry by entry.
    /// </summary>
    private static List<TROOP_INFO> Troops(params long[] amounts) =>
        [.. amounts.Select((amount, i) => new TROOP_INFO { troop_code = (uint)Common.MakeTroopCode(i % 4 + 1, 1 + (i % 4 + i / 4) % 3), amount = amount })];

    /// <summary>
    /// A negative ableIn means that labour has been possible for a while, a positive one that it is
    /// still to come. The hero's code also serves as the prisoner's uid, so a list should not hold
    /// the same hero twice.
    /// </summary>
    private static PRISONER_INFO Captive(int hero, int rank, int ableIn, int boost = AbilityCode.FoodProduction)
    {
        // One reading of the clock serves all the times below. The sum with ableIn is done in long
        // because it may be negative, and the end of labour varies by hero: 50200011 % 7 is 1, so
        // it lies 5900 ahead.
        ulong now = DataManager.instance!.GetDBTimestamp();
        return new()
        {
            prisoner_uid = (ulong)hero, prisoner = new() { hero_code = hero, level = 14, rank = rank, state = (int)HERO_STATE.HERO_STATE_PRISONER },
            dominion_brief = new() { uid = 9, name = "Grimwald", guild_uid = 2, guild_tag = "IRN" }, prison_start_datetime = now - 9000,
            labor_able_datetime = (ulong)((long)now + ableIn), release_able_datetime = now + 16200,
            labor_start_datetime = now - 9000, labor_end_datetime = now + 5000 + (ulong)(hero % 7 * 900), boost_code = boost,
            boost_type = AbilityType.Percent, boost_value = 8,
        };
    }

    /// <summary>
    /// The march set out 1500 ago and has left still to go, so 700 shows it about two thirds of the
    /// way. Left must not be negative, as it is cast to an unsigned number. The name has to be the
    /// foe's or one of the sample lords', or PowerOf finds no power for it.
    /// </summary>
    private static MARCH_INFO March(string name, int face, int left, int x, int y)
    {
        ulong now = DataManager.instance!.GetDBTimestamp();
        return new()
        {
            march_uid = (ulong)face, start_dominion_info = new() { name = name, power = SampleLords.PowerOf(name), face_code = face },
            start_datetime = now - 1500,
            end_datetime = now + (ulong)left,
            start_loc = new() { empire_code = 1, tile_x = x, tile_y = y }, troops = Troops(900, 400, 150),
        };
    }
}
