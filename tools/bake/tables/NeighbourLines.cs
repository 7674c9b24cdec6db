using System.Text.RegularExpressions;
using Rules;

namespace Bake.Tables;

/// <summary>
/// What neighbouring lords write and say, as the server knows it: the texts themselves stay with the client. A key is MATTER,
/// which any lord may say, or MATTER_TEMPER_NUMBER.
/// </summary>
internal static partial class NeighbourLines
{
    public const string Texts = "content/text/neighbours.tsv";

    public static TableWriter Table(string root)
    {
        var table = new TableWriter(ServerTables.NeighbourLine);
        foreach (string[] cells in Bake.Texts.Read(Path.Combine(root, Texts)).Skip(1).Where(cells => !cells[0].EndsWith("_title", StringComparison.Ordinal)))
        {
            var parts = Key().Match(cells[0]);
            table.Add().Set("code", cells[0]).Set("matter", parts.Groups[1].Value).Set("temper", parts.Groups[2].Value);
        }
        return table;
    }

    [GeneratedRegex("^(.+?)(?:_(gruff|merry|courtly)(?:_[0-9]+)?)?$")]
    private static partial Regex Key();
}
