/*
 * Compares the constants of the server's rules with the client's enums by reflection, so that a
 * number changed on one side alone is noticed.
 */
using System.Reflection;
using Rules;
using Tavrin;

namespace Tests.Rules;

public class CodeTests
{
    /// <summary>Client and server branch on the same numbers, under the names of either.</summary>
    [Theory]
    [InlineData(typeof(AbilityCode), typeof(Common.ABILITY_CODE))]
    [InlineData(typeof(AbilityType), typeof(Common.ABILITY_TYPE))]
    [InlineData(typeof(BuildingCode), typeof(Common.BUILDING_CODE))]
    [InlineData(typeof(ItemCode), typeof(Common.ITEM_CODE))]
    [InlineData(typeof(ItemClass), typeof(Common.ITEM_TYPE))]
    [InlineData(typeof(BoostCode), typeof(Common.BOOST_CODE))]
    public void Codes_of_the_rules_are_those_of_the_client(Type codes, Type members)
    {
        // Names are brought to one form first, and two members that become equal in it would make
        // ToDictionary throw.
        var byName = Enum.GetNames(members).ToDictionary(name => Plain(name, members.Name), name => Convert.ToInt32(Enum.Parse(members, name)));
        // Takes constants only, and leaves out MaxLevel, which is a limit and not a code.
        foreach (var field in codes.GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => field.IsLiteral && field.Name != nameof(BuildingCode.MaxLevel)))
        {
            int value = (int)field.GetRawConstantValue()!;
            // The client names only those buildings that it treats in a way of their own.
            if (codes == typeof(BuildingCode) && !byName.ContainsKey(Plain(field.Name, ""))) continue;
            // A name known to both must have the same number. If the name is unknown to the
            // client, its enum must at least contain the number.
            Assert.True(byName.TryGetValue(Plain(field.Name, ""), out int same) ? same == value : byName.ContainsValue(value), $"{codes.Name}.{field.Name} is {value}");
        }
    }

    /// <summary>
    /// Drops the enum's own name from the front, then underscores and case: with ITEM_TYPE as
    /// prefix, ITEM_TYPE_A_B becomes ab.
    /// </summary>
    private static string Plain(string name, string prefix) =>
        (name.StartsWith(prefix, StringComparison.Ordinal) ? name[prefix.Length..] : name).Replace("_", "").ToLowerInvariant();
}
