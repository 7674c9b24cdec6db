/*
 * Formats amounts, ratios and map places as text. The ConvertCommaNumber overloads group digits in
 * threes and serve the other methods, while ConvertResource shortens large amounts with the units
 * table. Numbers are mostly written in the invariant culture, so their separators do not change
 * with the device's language.
 */
using System.Globalization;
using System.Text;

namespace Tavrin;

/// <summary>Amounts and places as the player reads them.</summary>
public sealed partial class Common
{
    /// <summary>
    /// Must run from the largest unit down, since ConvertResource stops at the first one that fits.
    /// </summary>
    static readonly (long From, char Unit)[] units =
        [(1_000_000_000_000_000_000, 'E'), (1_000_000_000_000_000, 'P'), (1_000_000_000_000, 'T'), (1_000_000_000, 'B'), (1_000_000, 'M'), (1000, 'K')];

    public static string ConvertCommaNumber(long value) => value.ToString("#,0", CultureInfo.InvariantCulture);
    public static string ConvertCommaNumber(ulong value) => value.ToString("#,0", CultureInfo.InvariantCulture);
    /// <summary>
    /// Takes digits with an optional leading sign; an empty text, blanks or commas make Parse
    /// throw.
    /// </summary>
    public static string ConvertCommaNumber(string value) =>
        ConvertCommaNumber(long.Parse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture));
    /// <summary>
    /// Keeps one decimal at most and rounds halves away from zero: 2.25 becomes 2.3, and 1234 shows
    /// as 1,234 without a decimal. A value beyond the range of decimal throws.
    /// </summary>
    public static string ConvertCommaNumber(double value) =>
        Math.Round((decimal)value, 1, MidpointRounding.AwayFromZero).ToString("#,0.#", CultureInfo.InvariantCulture);

    /// <summary>A large amount in short: 15600 is 15.6K. The decimal is cut, never rounded up.</summary>
    public static string ConvertResource(long res)
    {
        foreach (var (from, unit) in units)
        {
            if (res < from) continue;
            // Dividing by a tenth of the unit leaves the first decimal as the last digit: 15600 /
            // 100 is 156, so 6. For 1,020,000 it is 0 and the text is just 1M.
            long digit = res / (from / 10) % 10;
            return digit == 0 ? $"{res / from}{unit}" : $"{res / from}.{digit}{unit}";
        }
        // Reached by amounts below 1000, and by negative ones of whatever size, which are written
        // in full.
        return res.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// From 1000 on, the result is all that the builder holds, with the amount at its end; below
    /// that the builder is left untouched.
    /// </summary>
    public static string ConvertResource(StringBuilder builder, long res) =>
        res < 1000 ? ConvertResource(res) : builder.Append(ConvertResource(res)).ToString();

    public static string ConvertLevel(long level) => Lv + level.ToString(CultureInfo.InvariantCulture);
    /// <summary>How many of a thing there are.</summary>
    public static string ConvertTimes(long amount) => "x " + ConvertCommaNumber(amount);
    /// <summary>What something gained or lost.</summary>
    public static string ConvertChange(long by) => (by < 0 ? "" : "+") + ConvertCommaNumber(by);

    /// <summary>
    /// Cuts to one decimal: 2 of 3 gives 666.6, floored to 666, so 66.6%. A zero whole gives 0%
    /// instead of a division by zero.
    /// </summary>
    public static string ConvertRatio(float a, float b) =>
        b == 0 ? "0%" : (Math.Floor(a * 1000 / b) / 10).ToString(CultureInfo.InvariantCulture) + "%";

    public static string ConvertUpkeep(float upkeep) => ConvertCommaNumber((double)upkeep) + " / 1" + Game.Text("278");

    public static string ConvertLocation(LOCATION_INFO location) => ContinentOf(location) + ConvertLocation(location.tile_x, location.tile_y);
    public static string ConvertLocation(int x, int y) => $"X:{x} Y:{y}";

    /// <summary>The number of a continent that is not the player's own; his own goes without saying.</summary>
    static string ContinentOf(LOCATION_INFO location) =>
        location.empire_code != 0 && DataManager.instance?.mMylocation is { } home && home.empire_code != location.empire_code
            ? $"C:{location.empire_code} " : "";

    public static string ConvertContinentName(string continent_name, int empire_code) => $"{continent_name} #{empire_code}";

    public static string TMSizeStart(int persent) => $"<size={persent}%>";
    public static string TMSizeEnd() => "</size>";
}
