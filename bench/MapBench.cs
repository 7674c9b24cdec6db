using BenchmarkDotNet.Attributes;
using Gallery;
using Tavrin.Packet;

namespace Bench;

/// <summary>
/// The world map over lakes, woods and mountains with a hundred marches under way, seen from far above. Drawing: below 3 ms a
/// frame, without filling pixels, and no garbage.
/// </summary>
[MemoryDiagnoser, ShortRunJob]
public class MapBench : PageBench
{
    internal override GamePage Page => Busy;

    internal static GamePage Busy => new("map", "field", static r =>
    {
        FieldSample.Fill();
        r.Turn(new(960, 540), -12);
        r.Step(120);
        for (int i = 0; i < 100; i++)
            FieldSample.Send((ulong)i + 1, 100 + (ulong)(i % 6), 100 + (ulong)((i + 1 + i / 6 % 5) % 6), MARCH_TYPE.MARCH_TYPE_TRANSPORT,
                i % 90 / 100f, i % 2, 100_000);
    }, static me => FieldSample.Settle(me, 412, 138));
}
