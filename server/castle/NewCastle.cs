using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What a player begins with.</summary>
public static class NewCastle
{
    // They stand from the first day, each on the plot of its place in this list; the player builds the others.
    private static readonly int[] s_buildings =
    [
        BuildingCode.Castle, BuildingCode.Academy, BuildingCode.Storage, BuildingCode.HallOfHeroes, BuildingCode.WatchTower,
        BuildingCode.HallOfGuild, BuildingCode.Bank, BuildingCode.Prison, BuildingCode.LaborCamp, BuildingCode.Statue, BuildingCode.Wall,
    ];

    internal static Castle Found(string nation, Turn turn)
    {
        ulong uid = turn.NewUid();
        var castle = new Castle
        {
            Uid = uid,
            Dominion = new()
            {
                name = $"Lord{uid}",
                nation_code = nation,
                last_check_datetime = turn.Now,
                last_spy_check_datetime = turn.Now,
                last_energy_check_datetime = turn.Now,
                location = Field.FreePlace(turn),
            },
            Wealth = new() { food = 20_000, wood = 20_000, stone = 5_000, iron = 2_000, silver = 1_000, gold = 500 },
        };
        for (int index = 0; index < s_buildings.Length; index++)
        {
            castle.Buildings.Add(new()
            {
                position_code = (uint)index + 1,
                building_code = (uint)s_buildings[index],
                level = 1,
                state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED,
            });
        }
        turn.Add(castle);
        Field.Place(new() { field_object_uid = uid, object_code = FieldObjectCode.Castle, location = castle.Dominion.location, state = (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL }, turn);
        return castle;
    }
}
