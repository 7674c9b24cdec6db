/*
 * Shows the world map at three zooms from one made-up answer of the server. Settle puts the
 * player's continent and tile into the data and creates the base map; Fill then sends the field
 * objects through SampleGame.Receive, and only after ninety frames does the page's own turn of the
 * view follow.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The world map around the sample castle, with neighbours, monsters and mines.</summary>
public sealed class WorldMapPages : IPageSet
{
    private const int X = 257, Y = 500;

    public IEnumerable<IPage> Pages =>
    [
        Page("map", static _ => { }),
        Page("map_far", static r => r.Turn(new(960, 540), -12)),
        Page("map_near", static r => r.Turn(new(960, 540), 8)),
    ];

    private static GamePage Page(string name, Action<Robot> open) => new(name, "field", r => { Fill(); r.Step(90); open(r); r.Step(40); }, Settle);

    private static void Settle(DataManager me)
    {
        me.mContinentInfo = new() { continent_code = 1, is_online = 1, world_x = 50, world_y = 50 };
        me.AddContinent(me.mContinentInfo);
        // This tile and the first object in Fill share X and Y, so the player's castle lies where
        // the player is said to be.
        me.mMylocation = new() { empire_code = 1, tile_x = X, tile_y = Y };
        GameManagerContainer.Instance.ResourceManager.GetMapsPool().CreateBaseMap();
    }

    private static void Fill()
    {
        var me = DataManager.instance!;
        ulong uid = 100;
        // Each call uses up one uid. Lord is evaluated as an argument before that, so a
        // neighbour's dominion gets the same number as its field object: Torben has 101 for both.
        FIELD_OBJECT_INFO At(int code, int level, int x, int y, DOMINION_BRIEF_INFO? lord = null) => new()
        {
            field_object_uid = uid++, object_code = code, level = level, state = 1, location = new() { empire_code = 1, tile_x = x, tile_y = y }, occupy_dominion_info = lord ?? new(),
        };
        DOMINION_BRIEF_INFO Lord(string name, string guild = "", string emblem = "") => new() { uid = uid, name = name, guild_uid = guild.Length > 0 ? 5u : 0, guild_tag = guild, guild_emblem_code = emblem };
        // Places are offsets from the player's tile, so the whole neighbourhood moves along when X
        // or Y changes.
        SampleGame.Receive(new GET_FIELD_RES
        {
            field_objects =
            [
                At(101, 20, X, Y, new() { uid = me.mUID, name = "Lord Aldric", guild_uid = 5, guild_tag = "OAK", guild_emblem_code = "010203" }),
                At(101, 4, X - 8, Y + 7, Lord("Torben")), At(101, 12, X + 7, Y + 6, Lord("Mirabel", "OAK", "010203")), At(101, 9, X + 8, Y - 9, Lord("Grimwald", "IRON", "070501")),
                At(101, 2, X - 7, Y - 8, Lord("Hanna")), At(101, 16, X, Y + 14, Lord("Rowan")),
                At(302, 5, X - 4, Y + 1), At(301, 3, X + 3, Y - 6), At(304, 4, X + 5, Y + 1), At(303, 3, X - 9, Y), At(305, 2, X + 9, Y + 1), At(306, 1, X - 3, Y - 5),
                At(402, 4, X + 2, Y - 9), At(401, 5, X + 8, Y - 2), At(404, 1, X - 5, Y + 10), At(405, 2, X - 6, Y - 3), At(410, 5, X + 4, Y + 11),
            ],
        });
    }
}
