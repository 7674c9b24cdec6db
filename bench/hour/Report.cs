/*
 * Prints what a run has gathered to the console, one section after another. Frame times come from
 * the meter, memory samples from the list, counted lines from the log, and waits, refusals and
 * failures from the player. Print only sorts, cuts and averages them, so it belongs after the run,
 * when they no longer change.
 */
namespace Bench;

/// <summary>The hour on one page.</summary>
internal static class Report
{
    /// <summary>
    /// Bounds both the table of frame kinds and the logged lines.
    /// </summary>
    private const int MostLines = 25;

    public static void Print(FrameMeter meter, List<MemoryLook> memory, Player player, LogBook log)
    {
        Console.WriteLine($"\n{meter.Frames} frames\n\nminute  managed MB  native MB  textures  components  listeners");
        foreach (var m in memory) Console.WriteLine($"{m.Minute,6}{m.Managed,12:0.0}{m.Native,11:0}{m.Textures,10}{m.Components,12}{m.Listeners,11}");

        Console.WriteLine("\nmilliseconds of our own: worst (code compiled, memory collected, pictures sent), mean; "
            + $"frames above {FrameMeter.LongFrame:0} and {FrameMeter.LateFrame:0}; the driver in the worst");
        // Sorted by the single worst frame, so a kind that was slow once stands above one that is
        // a little slow all the time.
        foreach (var (name, k) in meter.Kinds.OrderByDescending(static k => k.Value.Worst.Own).Take(MostLines))
            Console.WriteLine($"{k.Worst.Own,7:0.0} ({k.Worst.Compiling,5:0.0}, {k.Worst.Collecting,5:0.0}, {k.Worst.Uploading,5:0.0}) "
                + $"{k.Sum / k.Frames,6:0.00} {k.Long,5} {k.Late,5} {k.Worst.Drawing,7:0.0}  {name}");
        // Sums over all kinds, also those cut from the table, so it can exceed the column above.
        Console.WriteLine($"frames above {FrameMeter.LongFrame:0}: {meter.Kinds.Values.Sum(static k => k.Long)}");

        // Each way needs at least one time, since the index, Max and Average all throw on an empty
        // list.
        foreach (var (way, times) in player.Ways) Console.WriteLine($"milliseconds, {way}: first {times[0]:0}, most {times.Max():0}, mean {times.Average():0}");
        var resting = player.RestingBytes;
        // Guards ElementAt and Average against an empty list. The first number is the median, the
        // upper one for an even count: of four values it is the third smallest.
        if (resting.Count > 0)
            Console.WriteLine("\nbytes allocated in a frame in which nothing happens: "
                + $"{resting.Order().ElementAt(resting.Count / 2)}, on average {resting.Average():0}");

        Console.WriteLine("\nlogged");
        foreach (var (line, times) in log.Lines.Take(MostLines)) Console.WriteLine($"{times,7} {(line.Length > 150 ? line[..150] + "…" : line)}");
        Console.WriteLine($"\nno way was found to these, which were opened directly: {string.Join(' ', player.NeverSeen)}");
        if (player.Told.Count > 0) Console.WriteLine("\nthe player was told");
        foreach (var (what, times) in player.Told) Console.WriteLine($"{times,7} {what}");
        if (player.Puzzles.Count > 0) Console.WriteLine("\nrefused, and he could not read why or foresee it");
        foreach (string what in player.Puzzles) Console.WriteLine($"        {what}");
        if (player.Missed.Count > 0) Console.WriteLine("\nthe player could not");
        foreach (var (what, times) in player.Missed) Console.WriteLine($"{times,7} {what}");
    }
}
