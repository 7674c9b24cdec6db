/*
 * Compares the pictures that the artists in the Registry draw with the names that the rest of the
 * game will ask for. One test builds bundle and picture names from the rows of the design tables
 * and from the constants of Speaker, and expects none to be left once the drawn ones are taken
 * out. The other parses the figures that monster and effect artists write and looks up their
 * parts. Both rest on s_drawn, which is filled once for the class.
 */
using Bake;
using Bake.Tables;

namespace Tests.Content;

public class PictureTests
{
    /// <summary>
    /// Bundle and name count together: a picture of the right name in another bundle does not
    /// satisfy a row.
    /// </summary>
    private static readonly HashSet<(string Bundle, string Name)> s_drawn = [.. Registry.Artists.SelectMany(a => a.Drawings()).Select(d => (d.Bundle, d.Name))];

    /// <summary>The names a screen builds from the codes of the design tables.</summary>
    [Fact]
    public void Every_row_that_shows_a_picture_has_one()
    {
        var wanted = new List<(string Bundle, string Name)>();
        // Adds the names for each row of one table to wanted. Single makes a missing or doubled
        // table fail here instead of passing with no rows.
        void Rows(string table, Func<System.Text.Json.JsonElement, IEnumerable<(string, string)>> names)
        {
            var json = DesignData.All(new Repository().Root).Single(t => t.Name == table).Json();
            foreach (var row in System.Text.Json.JsonDocument.Parse(json).RootElement.EnumerateArray()) wanted.AddRange(names(row));
        }
        // Whole division keeps the leading digits: 50212345 / 100000 is 502, so such an item is
        // let off, while 50312345 gives 503 and needs its icon.
        Rows(TableNames.Item, r => (int)r.GetProperty("code").GetDouble() is var code && code / 100000 == 502 ? [] : [("itemic.bndl", $"icon_{code}")]);
        Rows(TableNames.HeroEquipment, r => [("itemic.bndl", $"icon_{r.GetProperty("code")}")]);
        Rows(TableNames.HeroesList, r => [("heroesic.bndl", $"icon_{r.GetProperty("code")}"), ("bigheroesic.bndl", $"big_icon_{r.GetProperty("code")}"),
            ("herocutin.bndl", $"cutin_{r.GetProperty("code")}")]);
        Rows(TableNames.HeroesSkill, r => [("research.bndl", $"Icon_{r.GetProperty("code")}")]);
        Rows(TableNames.Research, r => [("research.bndl", r.GetProperty("asset").GetString()!)]);
        Rows(TableNames.Unit, r => [("troopicon.bndl", $"icon_{r.GetProperty("code")}"), ("troopicon.bndl", $"icon_{r.GetProperty("code")}_sm")]);
        Rows(TableNames.BoostData, r => [("boostic.bndl", $"boost_{r.GetProperty("code")}")]);
        // Those about a building show the building.
        Rows(TableNames.Achievement, r => r.GetProperty("type").GetDouble() == QuestKind.Building ? [] : [("questic.bndl", $"Icon_{r.GetProperty("asset")}")]);
        Rows(TableNames.DailyQuestPoint, r => [("questic.bndl", $"daily_{r.GetProperty("type")}")]);
        Rows(TableNames.FieldMonster, r => [("fieldobjects.bndl", $"tex_mo_{FieldObjectCode.LookOf((int)r.GetProperty("code").GetDouble())}")]);
        wanted.AddRange(typeof(Tavrin.Speaker).GetFields().Where(f => f.IsLiteral).Select(f => ("resources", $"speaker_{f.GetRawConstantValue()}")));
        // What remains is exactly what nobody draws, so a failure lists the missing pictures by
        // bundle and name.
        wanted.RemoveAll(s_drawn.Contains);
        Assert.Empty(wanted.Distinct());
    }

    /// <summary>Jointed figures are written by code; a misspelt part would only show as a hole.</summary>
    [Fact]
    public void Figures_parse_and_find_their_parts()
    {
        // Parsing is itself part of the test, as a malformed figure throws here. ToDictionary also
        // throws when two figures share a name.
        var figures = Registry.Contents.Where(c => c is MonsterArtist or EffectArtist).SelectMany(c => c.Assets(""))
            .ToDictionary(a => a.Name, a => FigureFile.Parse(System.Text.Encoding.UTF8.GetString(a.Make())));
        var names = s_drawn.Select(d => d.Name).ToHashSet();
        Assert.All(figures.SelectMany(f => f.Value.PictureNames), p => Assert.Contains(p, names));
        Assert.All(figures.Where(f => f.Key.StartsWith("monster_")), f => Assert.Equal(["idle", "hit", "die"], f.Value.ClipNames));
    }
}
