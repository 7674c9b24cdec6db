/*
 * Measures frame times while the view sweeps to and fro along one row of the world map. Run
 * prepares an answer for each section column, then moves the view a little each frame between the
 * meter's Begin and End, handing over the ready answer whenever another section is entered. The
 * first second stands still to arrive, and the flight after it is counted as early or later
 * frames. Each kind's longest and mean times are printed, then the garbage of the flight.
 */
using Gallery;
using Rules;
using Tavrin;
using Tavrin.Packet;
using WorldMap = Rules.WorldMap;

namespace Bench;

/// <summary>Flies to and fro over the world map, ten sections a second, each with an answer of the server: no frame may take over 16 ms.</summary>
internal static class MapFlight
{
    private const int FramesASecond = 60, SectionsASecond = 10, Left = 16, Right = 496, Row = 138, ThingsInSection = 12, NewSeconds = 12;
    /// <summary>
    /// Answer picks from here by place number, so there must be at least ThingsInSection entries.
    /// </summary>
    private static readonly int[] s_kinds =
        [FieldObjectCode.Castle, 301, 402, 303, 405, FieldObjectCode.Castle, 304, 407, 302, 410, FieldObjectCode.Castle, 305];

    public static void Run(int seconds)
    {
        var (window, stage) = PageBench.Show(MapBench.Busy);
        using var _ = window;
        window.Canvas.FillsPixels = false;
        var answers = Enumerable.Range(0, WorldMap.SectionsAcross).Select(Answer).ToArray();
        var meter = new FrameMeter(window, stage);
        // The game does so while clouds hide the new map.
        GC.Collect();
        long garbage = 0;
        int section = -1;
        void Step(int x)
        {
            meter.Begin();
            GameFieldManager.Instance!.CenterTile(x, Row);
            // The left side is read before the assignment, so the old section is compared with the
            // new one; -1 makes the first step deliver.
            if (section != (section = x / WorldMap.SectionWidth)) SampleGame.Deliver(answers[section]);
            stage.Step(1f / FramesASecond);
            meter.End();
            garbage += meter.Allocated;
        }

        meter.Doing = "arriving";
        for (int i = 0; i < FramesASecond; i++) Step(Left);
        garbage = 0;
        for (int i = 0; i < seconds * FramesASecond; i++)
        {
            int way = i * SectionsASecond * WorldMap.SectionWidth / FramesASecond, there = Right - Left;
            // Code is still being compiled, and what is made is kept for all later flights.
            meter.Doing = i < NewSeconds * FramesASecond ? "first seconds" : "later";
            // Odd legs run backwards: with 480 tiles between the ends, way 500 is 20 into the
            // second leg, so 480 - 20 = 460 and x is 476.
            Step(Left + (way / there % 2 == 0 ? way % there : there - way % there));
        }
        foreach (var (doing, k) in meter.Kinds)
            Console.WriteLine($"{doing}: longest frame {k.Worst.Own:0.0} ms "
                + $"(code compiled {k.Worst.Compiling:0.0}, memory collected {k.Worst.Collecting:0.0}), "
                + $"mean {k.Sum / k.Frames:0.00} ms, {k.Late} of {k.Frames} late");
        Console.WriteLine($"garbage a second: {garbage / seconds / 1024} KB");
    }

    /// <summary>All that stands around a section.</summary>
    private static byte[] Answer(int column)
    {
        var things = new List<FIELD_OBJECT_INFO>();
        for (int c = column - 1; c <= column + 1; c++)
            for (int r = Row / WorldMap.SectionHeight - 1; r <= Row / WorldMap.SectionHeight + 1; r++)
                for (int n = 0; n < ThingsInSection; n++)
                {
                    // Depends only on section and place, so the answers of neighbouring columns,
                    // which overlap, give the same object the same number.
                    ulong uid = (ulong)((r * WorldMap.SectionsAcross + c + 1) * ThingsInSection + n + 1000);
                    // Four places across and three down: n = 5 stands at 6, 14 within its section.
                    things.Add(new()
                    {
                        field_object_uid = uid, object_code = s_kinds[n], level = 1 + n % 5, state = 1,
                        location = new()
                        {
                            empire_code = 1, tile_x = c * WorldMap.SectionWidth + 2 + n % 4 * 4,
                            tile_y = r * WorldMap.SectionHeight + 4 + n / 4 * 10
                        },
                        occupy_dominion_info = s_kinds[n] == FieldObjectCode.Castle
                            ? new() { uid = uid, name = $"Lord {uid}", guild_uid = 6, guild_tag = "IRON", guild_emblem_code = "070501" } : null,
                    });
                }
        return Frames.Write(new GET_FIELD_RES { field_objects = things })!;
    }
}
