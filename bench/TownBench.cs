using BenchmarkDotNet.Attributes;
using Gallery;

namespace Bench;

/// <summary>
/// The home castle with every plot built, 30 people about and the HUD over it, seen whole. Drawing: below 3 ms a frame, without
/// filling pixels.
/// </summary>
[MemoryDiagnoser, ShortRunJob]
public class TownBench : PageBench
{
    internal override GamePage Page => new("town", "dominion", static r => r.Turn(new(960, 540), -12), static me => TownPages.Settle(me, 20, true));
}
