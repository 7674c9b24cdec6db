using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The screens that send troops across the world map.</summary>
public sealed class Marches : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        March("field_march", Castle, MARCH_TYPE.MARCH_TYPE_ATTACK),
        March("field_march_gather", Field, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES),
        March("field_march_nobody", Castle, MARCH_TYPE.MARCH_TYPE_ATTACK, static me =>
        {
            FieldPage.Grow(me);
            me.SetTroopsInDominion([]);
            me.isHeroInDominion = false;
            for (ulong i = 1; i <= 3; i++) me.mMyMarchTasks[i] = March();
        }),
        new FieldPage("field_march_rally", "Panel_March",
            static _ => Find<Panel_March>().SetTileInfo(Castle, MARCH_TYPE.MARCH_TYPE_ATTACK, 2, 0, true)),
        new FieldPage("field_support", "Panel_SupportTroops",
            static r => Find<Panel_SupportTroops>().SetTileInfo(Friend, MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, 0, 0)),
        new FieldPage("field_spy", "Panel_Spy", static r => Find<Panel_Spy>().SetTileInfo(Castle, MARCH_TYPE.MARCH_TYPE_SPY), static me =>
        {
            FieldPage.Grow(me);
            me.mMyDominion!.num_spy = 1;
            me.mMyDominion.last_spy_check_datetime = me.GetDBTimestamp() - 100;
        }),
        new FieldPage("field_transport", "Panel_Transport", static r => Find<Panel_Transport>().SetLocation(Friend), act: static r =>
        {
            // Some of the first three goods.
            foreach (int row in (int[])[2, 1, 0])
            {
                r.Tap(new System.Numerics.Vector2(1090, 668 - 88 * row));
                r.Drag("slider/Thumb", new(70 + 20 * row, 0));
            }
        }),
        new FieldPage("field_rally", "Panel_RallyTime", static r => Find<Panel_RallyTime>().SetRally(Castle, MARCH_TYPE.MARCH_TYPE_ATTACK, null)),
        new FieldPage("field_gathering", "Panel_Gathering",
        static r => Find<Panel_Gathering>().SetTileInfo(Worked, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES), act: static r =>
            EventManager.TriggerEvent(GET_FIELD_OBJECT_RES.GetKey(),
                Frames.Write(new GET_FIELD_OBJECT_RES { field_object = Worked, occupied_marches = [March()] })!)),
        new FieldPage("field_troops", "", static r =>
            Game.Stage.Templates.Create<Panel_TroopsInfo>("Panel_TroopsInfo", SceneBase.FindInstantPanel())!.SetTroopsInfo(March())),
        new FieldPage("field_monster", "Panel_MonsterInfo", static r => Find<Panel_MonsterInfo>().SetMonsterData(Monster(1, 0))),
        new FieldPage("field_monster_locked", "Panel_MonsterAttack", static r => Find<Panel_MonsterAttack>().SetMonsterData(Monster(3, 900)),
            static me => me.mMylocation = new() { empire_code = 1, tile_x = 211, tile_y = 480 }),
        new FieldPage("field_monster_attack", "Panel_MonsterAttack", static r => Find<Panel_MonsterAttack>().SetMonsterData(Monster(1, 120))),
    ];

    private static FIELD_OBJECT_INFO Monster(int level, int wounds) => new()
        { field_object_uid = 30, object_code = FieldObjectCode.FirstMonster + level, level = level, value = wounds,
            location = new() { empire_code = 1, tile_x = 214, tile_y = 501 }, state = 1 };

    private static FIELD_OBJECT_INFO Worked
    {
        get
        {
            var site = Field;
            ulong now = DataManager.instance!.GetDBTimestamp();
            (site.state, site.occupied_start_datetime, site.occupied_end_datetime, site.occupy_dominion_info) =
                (2, now - 2750, now + 4686, new() { uid = 7, name = SampleLords.Player, power = 1_284_300, face_code = Town.LordFace });
            return site;
        }
    }

    private static MARCH_INFO March() => new()
    {
        march_uid = 3, march_type = 3, march_state = 3, with_hero = 1,
        troops = [new() { troop_code = (uint)TroopCode.Make(1, 2), amount = 310 }, new() { troop_code = (uint)TroopCode.Make(2, 1), amount = 1240 },
            new() { troop_code = (uint)TroopCode.Make(4, 1), amount = 60 }],
    };

    private static T Find<T>() where T : class => Game.Stage.FindFirst<T>()!;

    private static FieldPage March(string name, FIELD_OBJECT_INFO tile, MARCH_TYPE type, Action<DataManager>? prepare = null) =>
        new(name, "Panel_March", _ => Find<Panel_March>().SetTileInfo(tile, type, 0, 0, false), prepare);

    internal static FIELD_OBJECT_INFO Castle => new()
    {
        field_object_uid = 9, object_code = FieldObjectCode.Castle, level = 9, location = new() { empire_code = 1, tile_x = 233, tile_y = 471 }, state = 1,
        occupy_dominion_info =
            new() { uid = 9, name = "Grimwald", power = SampleLords.Foe.power, face_code = 50200021, guild_uid = 2, guild_tag = "IRN",
                guild_name = "Iron Hand" },
    };

    private static FIELD_OBJECT_INFO Friend => new()
    {
        field_object_uid = 8, object_code = FieldObjectCode.Castle, level = 14, location = new() { empire_code = 1, tile_x = 233, tile_y = 471 }, state = 1,
        occupy_dominion_info =
            new() { uid = 8, name = "Ysolde", power = SampleLords.PowerOf("Ysolde"), face_code = 50200006, guild_uid = 5, guild_tag = "OAK",
                guild_name = "Oakhearts" },
    };

    internal static FIELD_OBJECT_INFO Field => new()
    {
        field_object_uid = 20, object_code = FieldObjectCode.FirstResource, level = 3, value = 9000, max_value = 144_600,
        location = new() { empire_code = 1, tile_x = 220, tile_y = 475 }, state = 1,
    };
}

/// <summary>A screen of the world map over the sample castle, with troops and heroes at home.</summary>
/// <param name="fill">Tells the screen what it is about, before it starts.</param>
internal sealed class FieldPage(string name, string panel, Action<Robot> fill, Action<DataManager>? prepare = null, Action<Robot>? act = null) : IPage
{
    public string Name => name;

    public void Show(Stage stage)
    {
        var me = SampleGame.Start(stage, "dominion", static table => File.ReadAllBytes($"artifacts/content/tables/{table}.json"));
        (prepare ?? Grow)(me);
    }

    public void Act(Robot robot)
    {
        SampleGame.GrantAbilities();
        if (panel.Length > 0) PopUpManager.CreatePopUp(panel, true, 1);
        fill(robot);
        robot.Step(5);
        act?.Invoke(robot);
        robot.Step(40);
    }

    internal static void Grow(DataManager me)
    {
        (me.mEnergy, me.mMaxEnergy, me.mLastEnergyCheckDateTime) = (31, 100, me.GetDBTimestamp() - 300);
        me.mMylocation = new() { empire_code = 1, tile_x = 211, tile_y = 480 };
        me.isHeroInDominion = true;
        me.mMyGuild = new() { guild_uid = 5, tag = "OAK", name = "Oaken Shield" };
        me.mMyParty = [.. new[] { Town.FirstHero, 50200003, 50200009 }.Select(static (code, i) =>
            new HERO_INFO { hero_uid = (ulong)code, hero_code = code, rank = 1 + i, level = 8 + i, hp = 900 })];
        (int Type, int Tier, long Amount)[] troops = [(1, 1, 1240), (1, 2, 310), (2, 1, 12655), (2, 2, 90), (3, 1, 480), (4, 1, 112)];
        me.SetTroopsInDominion([.. troops.Select(static t => new TROOP_INFO { troop_code = (uint)TroopCode.Make(t.Type, t.Tier), amount = t.Amount })]);
    }
}
