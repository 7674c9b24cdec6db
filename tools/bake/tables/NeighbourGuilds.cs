using Rules;

namespace Bake.Tables;

/// <summary>
/// The guilds of the neighbouring castles, one for each language: who they are, what they tell of themselves, how they greet, and what
/// else their lords write on a board.
/// </summary>
internal static class NeighbourGuilds
{
    public static TableWriter Table(string root)
    {
        var table = new TableWriter(ServerTables.NeighbourGuild);
        var lines = Texts.Read(Path.Combine(root, "content/tables/neighbour_guilds.tsv"));
        foreach (string[] guild in lines.Skip(1))
        {
            var row = table.Add();
            foreach (var (column, text) in lines[0].Zip(guild)) row.Set(column, text);
        }
        return table;
    }
}
