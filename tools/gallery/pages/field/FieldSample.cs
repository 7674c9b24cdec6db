using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>Neighbours, monsters, mines and marches around the sample castle, wherever that stands.</summary>
public static class FieldSample
{
    private const ulong First = 100;

    /// <summary>What is laid for a thing of the lists below.</summary>
    public static ulong Uid(int thing) => First + (ulong)thing;

    // Pages count on the order: new ones belong at the end.
    private static readonly (int Code, int Level, int X, int Y, string Lord, string Guild)[] s_things =
    [
        (101, 20, 0, 0, "", "OAK"), (101, 4, -8, 7, "Torben", ""), (101, 19, 7, 6, "Mirabel", "OAK"), (101, 9, 8, -9, "Grimwald", "IRN"),
        (101, 2, -7, -8, "Hanna", ""), (101, 16, 0, 14, "Rowan", ""),
        (302, 5, -4, 1, "", ""), (301, 3, 3, -6, "", ""), (304, 4, 5, 1, "", ""), (303, 3, -9, 0, "", ""), (305, 2, 9, 1, "", ""),
        (306, 1, -3, -5, "Mirabel", "OAK"),
        (402, 4, 2, -9, "", ""), (401, 5, 8, -2, "", ""), (404, 1, -5, 10, "", ""), (405, 2, -7, -1, "", ""), (410, 5, 4, 11, "", ""),
        (101, 7, -14, -2, "Wenzel", ""), (101, 18, 15, 10, "Isolde", "OAK"), (407, 3, 13, -13, "", ""), (301, 5, -13, 12, "", ""),
        (409, 4, -12, -14, "", ""), (801, 1, 1, 8, "", ""),
    ];

    /// <summary>A few things far apart, for where land lies only to the right and below.</summary>
    private static readonly (int Code, int Level, int X, int Y, string Lord, string Guild)[] s_few =
        [(101, 20, 0, 0, "", "OAK"), (101, 19, 10, 5, "Mirabel", "OAK"), (303, 3, 6, 1, "", ""), (407, 3, 10, -8, "", ""), (410, 5, 3, 11, "", "")];

    /// <summary>Enemies with open land between them: the player's castle, one he attacks, one that attacks him, and a monster.</summary>
    private static readonly (int Code, int Level, int X, int Y, string Lord, string Guild)[] s_war =
    [
        (101, 20, 0, 0, "", "OAK"), (101, 9, 7, -7, "Grimwald", "IRN"), (101, 11, -9, 5, "Torben", ""), (401, 5, 7, 6, "", ""), (305, 2, -7, -8, "", ""),
        (302, 5, 0, -11, "", ""), (405, 2, -10, -2, "", ""), (101, 4, 1, 14, "Rowan", ""),
    ];

    /// <summary>Puts the player's castle on the map, on the nearest ground that can hold it.</summary>
    public static void Settle(DataManager me, int x, int y)
    {
        me.mContinentInfo = new() { continent_code = 1, is_online = 1, world_x = 50, world_y = 50 };
        me.AddContinent(me.mContinentInfo);
        me.AddContinent(new() { continent_code = 2, is_online = 1, world_x = 51, world_y = 50 });
        (me.mMyGuild.guild_uid, me.mMyGuild.chat_channel_uid) = (5, 2);
        SampleGame.Say(me, 2, ("Mirabel", "Spiders in the stone pit again!"), ("Isolde", "My knights are on their way."), ("Mirabel", "You are the best."));
        var land = GameManagerContainer.Instance.ResourceManager.GetMapsPool();
        land.CreateBaseMap();
        me.mMylocation = Place(Near(MapCell.Of(x, y)).First(cell => cell.HoldsCastle(covered => covered.IsOnMap && land.At(covered) == 0)));
    }

    /// <summary>The player's castle looks here as it does in his town.</summary>
    private static int Level => (int)DataManager.instance!.mMyBuildings!.Find(static b => b.building_code == BuildingCode.Castle)!.level;

    /// <summary>The answer of a server: everything on the nearest open ground to where it should be.</summary>
    public static void Fill(Land land = Land.Settled)
    {
        var me = DataManager.instance!;
        var home = me.mMylocation!;
        var ground = GameManagerContainer.Instance.ResourceManager.GetMapsPool();
        // As in the game, where nothing is put before what would be hidden then.
        var crowded = new HashSet<MapCell>();
        var taken = Enumerable.Range(1, Rules.WorldMap.Sections).SelectMany(Rules.WorldMap.CellsOf).Where(cell => ground.At(cell) != 0).ToHashSet();
        List<(int Code, MapCell Cell)> laid = [];
        var objects = new List<FIELD_OBJECT_INFO>();
        foreach (var (code, level, x, y, lord, guild) in land switch { Land.Few => s_few, Land.War => s_war, _ => s_things })
        {
            bool mine = objects.Count == 0;
            ulong uid = First + (ulong)objects.Count;
            var wish = MapCell.Of(home.tile_x + x, home.tile_y + y);
            var cell = mine ? wish : Near(wish).Where(c => c.IsOnMap && c.Footprint(code).All(f => !taken.Contains(f) && !crowded.Contains(f)))
                .MinBy(c => laid.Count(other => Hides(other, (code, c))) + (IsBlocked(c, code, ground) ? 1 : 0));
            laid.Add((code, cell));
            taken.UnionWith(cell.Footprint(code));
            crowded.UnionWith(cell.Footprint(code).SelectMany(static f => f.InFront.Concat(f.Behind)));
            objects.Add(new()
            {
                field_object_uid = uid, object_code = code, level = mine ? Level : level, state = 1, location = Place(cell),
                is_protected = lord == "Mirabel" ? 1 : 0,
                occupy_dominion_info = new()
                {
                    uid = mine ? me.mUID : lord == "" ? 0 : uid, name = lord == "" ? SampleLords.Player : lord, guild_tag = guild,
                    guild_uid = mine ? me.mMyGuild.guild_uid : guild switch { "OAK" => 5u, "IRN" => 6, _ => 0 },
                    guild_emblem_code = guild switch { "OAK" => "030501", "IRN" => "130306", _ => "" },
                },
            });
        }
        // They wait for a new lord until he owns what they carry.
        if (me.mIsTutorial && me.mMyEquipment.Count == 0)
            objects.Add(new()
            {
                field_object_uid = First + (ulong)objects.Count, object_code = FieldObjectCode.TrainingMonster, level = 1, state = 1,
                location = Place(MapCell.Of(home.tile_x + 2, home.tile_y - 5)), occupy_dominion_info = new() { uid = me.mUID },
            });
        SampleGame.Receive(new GET_FIELD_RES { field_objects = objects });
    }

    /// <summary>What may lie around the player's castle.</summary>
    public enum Land { Settled, Few, War }

    /// <summary>Castles and great trees are tall and their domes wide: nobody is put behind them, nor right before their gates.</summary>
    private static bool Hides((int Code, MapCell Cell) one, (int Code, MapCell Cell) other)
    {
        static bool IsTall(int code) => code is FieldObjectCode.Castle or FieldObjectCode.WorldTree;
        static bool Covers(MapCell tall, MapCell thing) => Math.Abs(thing.X - tall.X) < 4 && thing.Y - tall.Y is > -9 and < 6;
        return IsTall(one.Code) && Covers(one.Cell, other.Cell) || IsTall(other.Code) && Covers(other.Cell, one.Cell);
    }

    /// <summary>Whether there are mountains before a place, or water right beside it.</summary>
    private static bool IsBlocked(MapCell cell, int code, MapsPool land)
    {
        int aside = code == FieldObjectCode.Castle ? 3 : 1, rows = code == FieldObjectCode.Castle ? 7 : 3;
        return Enumerable.Range(-aside, 2 * aside + 1).Any(x => Enumerable.Range(2 - rows, 2 * rows - 1).Any(y =>
            MapCell.Of(cell.X + x, cell.Y + y) is { IsOnMap: true } near && land.At(near) >= FieldObjectCode.FirstRock));
    }

    private static IEnumerable<MapCell> Near(MapCell c) =>
        from x in Enumerable.Range(-8, 17) from y in Enumerable.Range(-16, 33) orderby 4 * x * x + y * y select new MapCell(c.Column + x, c.Row + y);

    private static LOCATION_INFO Place(MapCell c) => new() { empire_code = 1, tile_x = c.X, tile_y = c.Y };

    /// <summary>Land where many lords have settled side by side; some of their castles burn.</summary>
    public static void Crowd()
    {
        var home = DataManager.instance!.mMylocation!;
        var objects = new List<FIELD_OBJECT_INFO>();
        for (int row = -3; row <= 3; row++)
            for (int column = -3; column <= 3; column++)
            {
                int n = objects.Count;
                bool mine = row == 0 && column == 0, oak = mine || n % 5 == 1;
                // Nobody measures out where lords settle.
                int down = mine ? 0 : n * 11 % 13 % 3 - 1;
                objects.Add(new()
                {
                    field_object_uid = First + (ulong)n, object_code = 101, level = mine ? Level : 1 + n * 7 % 20, state = 1,
                    is_protected = n % 9 == 4 && Math.Abs(row) > 1 ? 1 : 0,
                    location = Place(MapCell.Of(home.tile_x + column * 6 + (row & 1) * 3, home.tile_y + row * 8 + down)),
                    occupy_dominion_info = new()
                    {
                        uid = mine ? DataManager.instance!.mUID : First + (ulong)n, name = mine ? SampleLords.Player : SampleLords.Of(n + 1).Name,
                        guild_uid = oak ? 5u : 0, guild_tag = "OAK", guild_emblem_code = oak ? "030501" : "",
                        fire_type = n % 11 == 3 ? 2 : 0, fire_end_datetime = DataManager.instance!.GetDBTimestamp() + 900,
                    },
                });
            }
        SampleGame.Receive(new GET_FIELD_RES { field_objects = objects });
    }

    /// <summary>Troops of all kinds on the roads: the player's own, some on their way to him, and strangers.</summary>
    /// <param name="seconds">Until they arrive.</param>
    public static void March(int seconds)
    {
        ulong uid = 1;
        foreach (var (from, to, type, gone, hero, late) in ((int, int, MARCH_TYPE, float, int, int)[])
            [(0, 13, MARCH_TYPE.MARCH_TYPE_MONSTER, 0.4f, 1, 0), (0, 3, MARCH_TYPE.MARCH_TYPE_ATTACK, 0.5f, 1, 0),
                (1, 0, MARCH_TYPE.MARCH_TYPE_ATTACK, 0.5f, 0, 0), (4, 0, MARCH_TYPE.MARCH_TYPE_ATTACK, 0.82f, 1, 25),
                (4, 3, MARCH_TYPE.MARCH_TYPE_TRANSPORT, 0.3f, 0, 25)])
            Send(uid++, First + (ulong)from, First + (ulong)to, type, gone, hero, seconds + late);
    }

    /// <summary>A war on three sides, as troops have just met. The player's own already have their way home before them, says his side bar.</summary>
    public static void Fight(Robot robot)
    {
        const int Seconds = 3;
        (ulong From, ulong To, MARCH_TYPE Type)[] marches =
            [(0, 1, MARCH_TYPE.MARCH_TYPE_ATTACK), (0, 3, MARCH_TYPE.MARCH_TYPE_MONSTER), (2, 0, MARCH_TYPE.MARCH_TYPE_ATTACK)];
        foreach (var (i, (from, to, type)) in marches.Index()) Send((ulong)i + 1, First + from, First + to, type, 0.5f, 1, Seconds);
        robot.Step(60 * Seconds + 20);
        var me = DataManager.instance!;
        foreach (var march in me.mMyMarchTasks.Values.ToArray())
        {
            var home = new MARCH_INFO
            {
                march_uid = march.march_uid, march_type = march.march_type, march_state = (int)MARCH_STATE.MARCH_STATE_RETURN, with_hero = 1,
                target_field_object_uid = march.target_field_object_uid, start_dominion_info = march.start_dominion_info,
                target_dominion_info = march.target_dominion_info, start_loc = march.start_loc, target_loc = march.target_loc, troops = march.troops,
                start_datetime = me.GetDBTimestamp(), end_datetime = me.GetDBTimestamp() + 70 + 25 * march.march_uid,
            };
            SampleGame.Receive(new UPDATE_MARCH_NOTI { march = home });
            SampleGame.Receive(new UPDATE_MY_MARCH_NOTI { march = home, noti_type = (int)NOTI_TYPE.NOTI_TYPE_UPDATE });
        }
        robot.Step(100);
    }

    /// <summary>Sends the player's own to the first place of that kind.</summary>
    public static void SendOut(int target, MARCH_TYPE type, int hero)
    {
        var map = GameFieldManager.Instance!;
        ulong to = First;
        while (map.GetFieldObject(to)?.FieldTile.object_code != target) to++;
        Send(1, First, to, type, 0.6f, hero, 40);
    }

    public static void Send(ulong uid, ulong from, ulong to, MARCH_TYPE type, float gone, int hero, int seconds)
    {
        var me = DataManager.instance!;
        var (start, target) = (GameFieldManager.Instance!.GetFieldObject(from)!.FieldTile, GameFieldManager.Instance.GetFieldObject(to)!.FieldTile);
        var march = new MARCH_INFO
        {
            march_uid = uid, march_type = (int)type, march_state = (int)MARCH_STATE.MARCH_STATE_TO_TARGET, start_offset = gone,
            with_hero = hero, target_field_object_uid = to,
            start_dominion_info = start.occupy_dominion_info, target_dominion_info = target.occupy_dominion_info, start_datetime = me.GetDBTimestamp() - 30,
            end_datetime = me.GetDBTimestamp() + (ulong)seconds,
            start_loc = start.location, target_loc = target.location, troops = [new()],
        };
        SampleGame.Receive(new UPDATE_MARCH_NOTI { march = march });
        if (start.occupy_dominion_info!.uid == me.mUID) SampleGame.Receive(new UPDATE_MY_MARCH_NOTI { march = march });
    }
}
