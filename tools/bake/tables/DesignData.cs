using Engine;
using Rules;

namespace Bake.Tables;

/// <summary>Writes every design table into the bundle the game reads them from.</summary>
public sealed class DesignData : IContent
{
    private const string Bundle = "textdata.bndl";

    public IEnumerable<string> Sources => ["tools/bake/tables", "content/tables", NeighbourLines.Texts, "rules"];

    public IEnumerable<Asset> Assets(string root) =>
        All(root).Select(table => new Asset(Bundle, AssetKind.Text, table.Name, table.Json))
            // Where the world server is; whoever gives the bundle out writes the port into it. No name, as that may lead to
            // an IPv6 address, which some machines close even to themselves.
            .Append(new(Bundle, AssetKind.Text, "server", () => "127.0.0.1:00000"u8.ToArray()))
            .Append(new(Bundle, AssetKind.Text, "abuse_text", () => File.ReadAllBytes(Path.Combine(root, "content/tables/abuse_text.txt"))));

    /// <summary>The tables that come with the game, by name, each made when it is asked for.</summary>
    public static IEnumerable<(string Name, Func<byte[]> Json)> All(string root) =>
    [
        .. ((Func<TableWriter>[])
        [
            Boosts.Table, Buildings.Table, Troops.Table, Items.Table, Researches.Table, Abilities.Table, Abilities.Categories,
            Heroes.Levels, Heroes.Ranks, Heroes.List, Skills.Table, Equipment.Table, Field.Objects, Field.Monsters,
            Offers.GuildStore, Offers.GuildGifts, Offers.SecondStore, Quests.Table, Achievements.Table, Vip.Table, Vip.Levels, Vip.Bonus,
            Chests.ChestData, Chests.ItemPackage, WallRepairs.Table, Errors.Table, Tutorial.Table, Events.Types, Events.Data,
            DailyQuests.Gifts, DailyQuests.Points,
        ]).Select(Named),
        (ServerTables.NeighbourGuild, () => NeighbourGuilds.Table(root).ToJson()),
        (ServerTables.NeighbourLine, () => NeighbourLines.Table(root).ToJson()),
        (TableNames.Position, () => File.ReadAllBytes(Path.Combine(root, "content/tables/Position.json"))),
    ];

    /// <summary>What only the server reads; it never leaves the machine it runs on.</summary>
    public static IEnumerable<(string Name, Func<byte[]> Json)> ForServer() =>
        ((Func<TableWriter>[])[Offers.GoldPackages, Events.Rewards, Offers.BonusQuests, Offers.DailyGifts, Offers.StatueGifts, Offers.GiftCodes]).Select(Named);

    private static (string, Func<byte[]>) Named(Func<TableWriter> make)
    {
        var table = make();
        return (table.Name, table.ToJson);
    }
}
