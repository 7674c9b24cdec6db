using System.Globalization;

namespace Tavrin;

/// <summary>Durations and dates as the player reads them. Negative durations count as 0.</summary>
public sealed partial class Common
{
    const long Minute = 60, Hour = 3600, Day = 86400;

    /// <summary>Hours, minutes and seconds, with the days in front from the first day on.</summary>
    public static string ConvertSecToTimeString(long second)
    {
        long t = Math.Max(second, 0);
        string clock = $"{t / Hour % 24:00}:{t / Minute % 60:00}:{t % 60:00}";
        return t < Day ? clock : $"{t / Day:00}{Game.Text("clock_days")} {clock}";
    }

    public static string ConvertSecToTimeString(ulong second) => ConvertSecToTimeString((long)Math.Min(second, long.MaxValue));

    /// <summary>Minutes and seconds; the minutes may pass 60.</summary>
    public static string ConvertSecToTimeString2(long second) => $"{Math.Max(second, 0) / Minute:00}:{Math.Max(second, 0) % 60:00}";

    /// <summary>Hours, minutes and seconds; the hours may pass 24.</summary>
    public static string ConvertSecToTimeString3(long second)
    {
        long t = Math.Max(second, 0);
        return $"{t / Hour:00}:{t / Minute % 60:00}:{t % 60:00}";
    }

    /// <summary>The moment, in universal time.</summary>
    public static string ConverTimeString(ulong second) =>
        DateTimeOffset.UnixEpoch.AddSeconds(Math.Min(second, 253402300799)).ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>How long ago something was, in its largest unit.</summary>
    public static string ConvertSecToTimeStringBoard(ulong second) =>
        second < Minute ? Game.Text("just_now") : Game.Text("901", ConvertSecToTimeStringLast((long)Math.Min(second, long.MaxValue)));

    /// <summary>What remains, in its largest unit, at least a minute.</summary>
    public static string ConvertSecToTimeStringLast(long second) => second switch
    {
        >= Day => second / Day + Game.Text("904"),
        >= Hour => second / Hour + Game.Text("903"),
        _ => Math.Max(second / Minute, 1) + Game.Text("902"),
    };
}
