using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Resource fields and monsters, spread evenly over the continent when the world is new.</summary>
public static class Wilderness
{
    internal const int SectionWidth = 16;
    internal const int SectionHeight = 32;
    private const int ObjectsPerSection = 8;

    public static void Grow(ServerStarted started, Turn turn)
    {
        if (turn.Database.Value<long>($"SELECT count(*) FROM field") > 0)
            return;
        for (int x = 0; x < Field.Width; x += SectionWidth)
        {
            for (int y = 0; y < Field.Height; y += SectionHeight)
            {
                foreach (int tile in turn.Random.GetItems(s_tiles, ObjectsPerSection).Distinct())
                {
                    var (atX, atY) = (x + tile % SectionWidth, y + tile / SectionWidth);
                    if (turn.Game.Land.IsOpen(atX, atY)) Field.Place(Grown(atX, atY, turn), turn);
                }
            }
        }
    }

    private static readonly int[] s_tiles = [.. Enumerable.Range(0, SectionWidth * SectionHeight)];

    private static FIELD_OBJECT_INFO Grown(int x, int y, Turn turn) => new()
    {
        field_object_uid = turn.NewUid(),
        object_code = turn.Random.Next(2) == 0
            ? turn.Random.Next(FieldObjectCode.FirstResource, FieldObjectCode.GoldMine + 1)
            : turn.Random.Next(FieldObjectCode.FirstMonster, FieldObjectCode.LastMonster + 1),
        level = turn.Random.Next(1, 6),
        location = new() { empire_code = Continent.Code, tile_x = x, tile_y = y },
        create_datetime = turn.Now,
        state = (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL,
    };
}
