/*
 * Builds the gallery pages for sending troops and for looking at what stands on the world map.
 * Page prepares the player's data, fills the sample land, points out one thing, presses an icon in
 * the ring over it and then runs the page's own taps. Its optional hooks run at different times:
 * prepare before the land is filled, change just before the ring opens, and act after the icon is
 * pressed. Things are named by their index in FieldSample's list, which Tile turns into the live
 * map object.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>
/// The screens that send troops across the world map, each opened as a player does it: by the ring of actions over what stands there.
/// </summary>
public sealed class Marches : IPageSet
{
    // Places in the sample land.
    private const int Foe = 3, Friend = 2, Wheat = 7, Lair = 12, Wolves = 14;

    public IEnumerable<IPage> Pages =>
    [
        Page("field_march", Foe, "march_attack"),
        Page("field_march_gather", Wheat, "march_gathering"),
        Page("field_march_nobody", Foe, "march_attack", prepare: static me =>
        {
            // Leaves nothing at home to send: no troops, no hero, and three marches already under
            // way.
            me.SetTroopsInDominion([]);
            me.isHeroInDominion = false;
            for (ulong i = 1; i <= 3; i++) me.mMyMarchTasks[i] = March();
        }),
        Page("field_rally", Foe, "march_rally"),
        Page("field_march_rally", Foe, "march_rally", static r =>
        {
            r.Tap("_toggles2");
            r.Tap("btnMarch");
        }),
        Page("field_support", Friend, "march_support"),
        Page("field_spy", Foe, "march_spy", prepare: static me =>
        {
            me.mMyDominion!.num_spy = 1;
            me.mMyDominion.last_spy_check_datetime = me.GetDBTimestamp() - 100;
        }),
        Page("field_transport", Friend, "march_transport", static r =>
        {
            // Some of the first three goods.
            foreach (int row in (int[])[2, 1, 0])
            {
                // Rows lie 88 apart, counted upwards from y = 668, and each higher one is dragged
                // 20 farther: row 2 is tapped at 492 and dragged by 110.
                r.Tap(new System.Numerics.Vector2(1090, 668 - 88 * row));
                r.Drag("slider/Thumb", new(70 + 20 * row, 0));
            }
        }),
        Page("field_gathering", Wheat, "exclamation_blue", static r =>
            SampleGame.Receive(new GET_FIELD_OBJECT_RES { field_object = Tile(Wheat), occupied_marches = [March()] }), change: static site =>
        {
            var me = DataManager.instance!;
            // The gathering began 2750 ago and ends in 4686, so 2750 of 7436, about 37 percent,
            // has passed.
            ulong now = me.GetDBTimestamp();
            (site.state, site.max_value, site.occupied_start_datetime, site.occupied_end_datetime) = (2, 144_600, now - 2750, now + 4686);
            // Makes the player the occupier. The wheat has no lord until now, so Page has skipped
            // its own lord details for it.
            site.occupy_dominion_info = new() { uid = me.mUID, name = SampleLords.Player, power = 1_284_300, face_code = Town.LordFace };
        }),
        WorldMap.Page("field_troops", s_home, static r =>
        {
            FieldSample.March(40);
            // FieldSample sends marches with a single blank troop entry. The player's own get real
            // numbers here, before the tap that opens their details.
            foreach (var march in DataManager.instance!.mMyMarchTasks.Values) march.troops = March().troops;
            r.Step(5);
            r.Tap("UIFieldTask(Clone)");
            r.Step(30);
            Press(r, "exclamation_blue");
        }),
        Page("field_monster", Lair, "exclamation_blue", change: static lair => lair.level = 1),
        Page("field_monster_locked", Wolves, "march_monster", change: static wolves => (wolves.level, wolves.value) = (3, 900)),
        Page("field_monster_attack", Lair, "march_monster", change: static lair => (lair.level, lair.value) = (1, 120)),
    ];

    /// <summary>
    /// The wished place only: Settle takes the nearest ground that can hold a castle, so read the
    /// final one from mMylocation.
    /// </summary>
    private static readonly (int X, int Y) s_home = (257, 500);

    /// <summary>
    /// Works only after the land has been filled, as it fails when nothing has that uid. Callers
    /// change the object it returns in place.
    /// </summary>
    private static FIELD_OBJECT_INFO Tile(int thing) => GameFieldManager.Instance!.GetFieldObject(FieldSample.Uid(thing))!.FieldTile;

    private static GamePage Page(string name, int thing, string action, Action<Robot>? act = null, Action<DataManager>? prepare = null,
        Action<FIELD_OBJECT_INFO>? change = null) => new(name, "field", r =>
    {
        FieldSample.Fill();
        SampleGame.GrantAbilities();
        r.Step(90);
        var me = DataManager.instance!;
        var map = GameFieldManager.Instance!;
        // Things without a lord have uid 0 and are left alone. The foe gets his own power, face
        // and guild, and any other lord joins the player's guild by name.
        if (Tile(thing).occupy_dominion_info is { uid: not 0 } lord)
            (lord.power, lord.face_code, lord.guild_name) = thing == Foe ? (SampleLords.Foe.power, SampleLords.Foe.face_code, "Iron Hand")
                : (SampleLords.PowerOf("Ysolde"), 50200006, me.mMyGuild.name);
        change?.Invoke(Tile(thing));
        // Sent after the changes, so that the map hears of them before the ring is opened over the
        // thing.
        SampleGame.Receive(new UPDATE_FIELD_OBJECT_NOTI { field_obejct = Tile(thing) });
        map.PointOut(map.GetFieldObject(FieldSample.Uid(thing))!);
        r.Step(60);
        Press(r, action);
        r.Step(30);
        act?.Invoke(r);
        r.Step(40);
    }, me =>
    {
        // Grow comes first because it replaces the guild and the location, and Settle then writes
        // the chat channel into that guild and moves the castle. The page's own preparation comes
        // last, so it can undo what Grow gave, such as the troops.
        Grow(me);
        FieldSample.Settle(me, s_home.X, s_home.Y);
        prepare?.Invoke(me);
    });

    /// <summary>Presses the button of the ring that has this icon.</summary>
    private static void Press(Robot robot, string icon) => robot.Tap(robot.WaitFor("Panel_popUpEmptyTile(Clone)/mMenu").Children
        .First(slot => slot.Active && slot.Find("icon")?.Get<WorldSprite>()?.PictureName == icon));

    private static MARCH_INFO March() => new()
    {
        march_uid = 3, march_type = 3, march_state = 3, with_hero = 1,
        troops = [new() { troop_code = (uint)TroopCode.Make(1, 2), amount = 310 }, new() { troop_code = (uint)TroopCode.Make(2, 1), amount = 1240 },
            new() { troop_code = (uint)TroopCode.Make(4, 1), amount = 60 }],
    };

    /// <summary>Troops, heroes and a guild at home.</summary>
    internal static void Grow(DataManager me)
    {
        (me.mEnergy, me.mMaxEnergy, me.mLastEnergyCheckDateTime) = (31, 100, me.GetDBTimestamp() - 300);
        // Holds only for callers that do not settle the castle afterwards; Page overwrites it at
        // once through Settle.
        me.mMylocation = new() { empire_code = 1, tile_x = 211, tile_y = 480 };
        me.isHeroInDominion = true;
        me.mMyGuild = new() { guild_uid = 5, tag = "OAK", name = "Oaken Shield" };
        // The uid is the hero's code, so the codes must differ. Rank and level rise with the
        // place: the first has rank 1 and level 8, the third rank 3 and level 10.
        me.mMyParty = [.. new[] { Town.FirstHero, 50200003, 50200009 }.Select(static (code, i) =>
            new HERO_INFO { hero_uid = (ulong)code, hero_code = code, rank = 1 + i, level = 8 + i, hp = 900 })];
        (int Type, int Tier, long Amount)[] troops = [(1, 1, 1240), (1, 2, 310), (2, 1, 12655), (2, 2, 90), (3, 1, 480), (4, 1, 112)];
        me.SetTroopsInDominion([.. troops.Select(static t => new TROOP_INFO { troop_code = (uint)TroopCode.Make(t.Type, t.Tier), amount = t.Amount })]);
    }
}
