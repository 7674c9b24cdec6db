/*
 * Compares the ability codes that the design tables give with the names that the source code of
 * the rules and the server mentions. Promised gathers the codes from buildings, research, heroes'
 * skills, items, VIP levels and the ability table itself, and NameOf turns a code into the name of
 * its block. A code whose name is not mentioned fails the test and is listed with its table.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Bake.Tables;

namespace Tests.Content;

/// <summary>What players are promised is built: every ability that a table gives is read by the rules or the server.</summary>
public class AbilityTests
{
    private const string Tier = "a tier of troops";

    private static readonly string s_root = new Bake.Repository().Root;

    // A name stands for its block of codes, one for each resource or kind of troops.
    private static readonly (int Code, string Name)[] s_names =
        [.. typeof(AbilityCode).GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => field.IsLiteral)
            .Select(field => ((int)field.GetRawConstantValue()!, field.Name)).Order()];

    /// <summary>
    /// The names are sorted by code, so the last one not above the code owns it: with names at 10
    /// and 14, code 12 belongs to the name at 10. Codes from 74 to 154 share one word instead.
    /// </summary>
    private static string NameOf(int code) => code is >= 74 and < 155 ? Tier : s_names.Last(name => name.Code <= code).Name;

    private static IEnumerable<(int Ability, string Table)> Promised()
    {
        var json = DesignData.All(s_root).Concat(DesignData.ForServer()).ToDictionary(table => table.Name, table => table.Json());
        var tables = DesignTables.Load(name => json[name]);
        (string Table, string Column)[] columns = [(TableNames.Building, "reward_code_"), (TableNames.Research, "ability_"),
            (TableNames.HeroesSkill, "ability_"), (TableNames.Item, "ability_")];
        // Numbered columns count from 1 and end at the first that a row lacks.
        foreach (var (table, column) in columns)
            foreach (var row in tables[table].Rows)
                for (int n = 1; row.Has(column, n); n++) yield return (row.Int(column, n), table);
        foreach (var gift in tables.VipAbilities(VipRules.MaxLevel)) yield return (gift.Ability, TableNames.Vip);
        foreach (var row in tables[TableNames.Ability].Rows) yield return (row.Int("code"), TableNames.Ability);
    }

    [Fact]
    public void Every_promised_ability_is_read_somewhere()
    {
        string code = string.Concat(from folder in (string[])["rules", "server"]
                                    from file in Directory.EnumerateFiles(Path.Combine(s_root, folder), "*.cs", SearchOption.AllDirectories)
                                    where Path.GetFileName(file) != "AbilityCode.cs"
                                    select File.ReadAllText(file));
        var read = Regex.Matches(code, @"AbilityCode\.(\w+)").Select(match => match.Groups[1].Value).ToHashSet();
        // Tiers have no single name to look for, so a mention of UnlockOf stands for their whole
        // block.
        if (read.Contains(nameof(AbilityCode.UnlockOf))) read.Add(Tier);
        string[] empty = [.. Promised().Where(one => one.Ability > 0 && !read.Contains(NameOf(one.Ability)))
            .Select(one => $"{one.Table}: {one.Ability} {NameOf(one.Ability)}").Distinct()];
        Assert.Empty(empty);
    }
}
