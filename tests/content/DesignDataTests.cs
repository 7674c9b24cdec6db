/*
 * Checks the design tables against one another, against the texts and drawings, and against rules
 * of play such as the pace at which a town grows. The tables are turned into JSON once, in static
 * fields, and read back from those bytes, so the tests see what a reader of the JSON gets. Tests
 * that walk through many rows report to Need, which gathers faults in a list, and they have to end
 * by asserting that the list is empty. The others assert directly, some on totals, rules or a
 * simulation built from the same tables.
 */
using Bake.Tables;

namespace Tests.Content;

public class DesignDataTests(ITestOutputHelper output)
{
    /// <summary>
    /// Static fields are set in the order they are written, and each of the next three needs one
    /// above it.
    /// </summary>
    private static readonly string s_root = new Bake.Repository().Root;
    /// <summary>
    /// Two tables of the same name would throw here and fail the whole class.
    /// </summary>
    private static readonly Dictionary<string, byte[]> s_json = DesignData.All(s_root).Concat(DesignData.ForServer())
        .ToDictionary(table => table.Name, table => table.Json());
    private static readonly DesignTables s_tables = DesignTables.Load(name => s_json[name]);
    private static readonly Dictionary<string, DesignTable> s_server =
        ServerTables.All.ToDictionary(name => name, name => DesignTable.Read(s_json[name], new("code")));

    /// <summary>
    /// xUnit makes a new instance for each test, so the list starts empty and no test sees the
    /// faults of another.
    /// </summary>
    private readonly List<string> _faults = [];

    /// <summary>
    /// Notes a fault and goes on, so that one run shows all of them. Without an assertion on the
    /// list at its end, a test would pass whatever is noted here.
    /// </summary>
    private void Need(bool sound, string fault)
    {
        if (!sound)
            _faults.Add(fault);
    }

    /// <summary>
    /// The server's own tables are looked up first; any other name is left to the shared tables.
    /// </summary>
    private static IEnumerable<DesignRow> Rows(string table) => s_server.TryGetValue(table, out var own) ? own.Rows : s_tables[table].Rows;

    /// <summary>Values of numbered columns up to the first that is missing, zeros left out.</summary>
    private static IEnumerable<int> Numbered(DesignRow row, string prefix) =>
        Enumerable.Range(1, 30).TakeWhile(n => row.Has(prefix, n)).Select(n => row.Int(prefix, n)).Where(value => value != 0);

    private static bool IsGoods(int code) => s_tables.ItemOrEquipment(code) != null;

    [Fact]
    public void A_package_is_worth_what_its_contents_cost_in_the_item_store()
    {
        // Gold and contents have to add up exactly: 100 gold and two items that cost 50 each make
        // a value_num of 200. A code that is no item adds nothing to the sum. The package's code
        // stands on both sides only so that a failure names it.
        foreach (var package in Rows(ServerTables.GoldPackage).Where(row => row.Int("type") != 0))
            Assert.Equal((package.Text("code"), package.Int("value_num")), (package.Text("code"), package.Int("gold")
                + Enumerable.Range(1, 6).Sum(n => (s_tables.Item(package.Int("reward_", n))?.Int("cost") ?? 0) * package.Int("count_", n))));
    }

    [Fact]
    public void Every_row_has_the_columns_the_game_reads()
    {
        foreach (var (table, columns) in RequiredColumns.All)
        {
            Need(Rows(table).Any(), $"{table} is empty");
            foreach (var row in Rows(table))
            {
                // A column missing from many rows gives the same message each time, which Distinct
                // reduces to one.
                foreach (string column in columns)
                    Need(row.Has(column), $"{table}: a row without {column}");
            }
        }
        // A table added to TableNames without its required columns fails here, and so does a list
        // of columns for a table that is not there.
        Assert.Equal(TableNames.All.Select(table => table.Name).Order(), RequiredColumns.All.Keys.Order());
        Assert.Empty(_faults.Distinct());
    }

    [Fact]
    public void Every_code_leads_to_a_row()
    {
        (string Table, string Prefix)[] goods =
        [
            (TableNames.Quest, "reward_code_"), (TableNames.DailyQuestGift, "reward_"), (TableNames.FieldMonster, "item_"),
            (TableNames.FieldMonster, "equipment_"),
            (TableNames.HeroEquipment, "requirement_"), (TableNames.HeroesRank, "equip_"), (TableNames.BoostData, ""), (ServerTables.GoldPackage, "reward_"),
            (ServerTables.EventReward, "reward_"), (ServerTables.BonusQuest, "reward_"), (TableNames.Unit, "need_code_"), (TableNames.Unit, "heal_code_"),
            (TableNames.Research, "need_code_"),
        ];
        // Numbered leaves out zeros, so an empty slot is no fault here, and it stops at the first
        // column that is missing.
        foreach (var (table, prefix) in goods)
        {
            foreach (int code in Rows(table).SelectMany(row => Numbered(row, prefix)))
                Need(IsGoods(code), $"{table}: no item {code}");
        }
        (string Table, string Column)[] single =
            [(TableNames.GuildStore, "code"), (TableNames.Achievement, "reward_code"), (TableNames.ChestData, "code"), (TableNames.ItemPackage, "code"),
                (ServerTables.DailyGift, "item"), (ServerTables.StatueGift, "item")];
        // Here a zero is not left out: the one column of each row has to name an item or a piece
        // of equipment.
        foreach (var (table, column) in single)
        {
            foreach (var row in Rows(table))
                Need(IsGoods(row.Int(column)), $"{table}: no item {row.Int(column)}");
        }
        // In these two tables the containers are columns, not rows: after the first column, each
        // column's name is the code of the item that is opened. That item must have type 3 for a
        // chest or 4 for a package, and something must be inside.
        foreach (string table in (string[])[TableNames.ChestData, TableNames.ItemPackage])
        {
            foreach (string column in Rows(table).First().ColumnNames.Skip(1))
                Need(s_tables.Item(int.Parse(column))?.Int("item_type") == (table == TableNames.ChestData ? 3 : 4) && s_tables.Contents(table, column).Any(),
                    $"{table}: {column} is no container");
        }
        // The same link from the other side: an item of type 3 needs a column among the chests,
        // one of a higher type a column among the packages.
        foreach (var row in Rows(TableNames.Item).Where(row => row.Int("item_type") >= 3))
            Need(Rows(row.Int("item_type") == 3 ? TableNames.ChestData : TableNames.ItemPackage).First().Has(row.Text("code")),
                $"{row.Text("code")} holds nothing");

        (string Table, string Prefix)[] abilities =
            [(TableNames.Building, "reward_code_"), (TableNames.Research, "ability_"), (TableNames.HeroesSkill, "ability_"), (TableNames.Item, "ability_")];
        // An ability counts as found only if its category has a row too.
        foreach (int code in abilities.SelectMany(source => Rows(source.Table).SelectMany(row => Numbered(row, source.Prefix)))
            .Concat(s_tables.VipAbilities(1).Select(gift => gift.Ability)).Distinct())
            Need(s_tables.Ability(code) is { } row && s_tables[TableNames.AbilityCategory].Find(row.Int("category")) != null, $"no ability {code}");

        foreach (var row in Rows(TableNames.HeroesLevel))
        {
            // The level is compared as well, so a lookup that answered with a row of another level
            // would not pass.
            foreach (int skill in Numbered(row, "skill_"))
                Need(s_tables.HeroSkill(skill, 30)?.Int("level") == 30, $"no skill {skill}");
            Need(s_tables.Hero(row.Int("code"), 5, 1) != null, $"hero {row.Text("code")} is incomplete");
            // The xp of a row must lead back to the level of that row. If levels 7 and 8 both
            // asked for 500, the lookup could give only one of them, and the other would be
            // reported.
            Need(s_tables.HeroLevelAt(row.Int("code"), 5, row.Int("xp")) == row.Int("level"), $"hero {row.Text("code")} skips level {row.Int("level")}");
        }
        // The same way back from points to level, for VIP.
        foreach (var row in Rows(TableNames.VipLevel))
            Need(s_tables.VipLevelAt(row.Int("vip_point")) == row.Int("vip_level"), $"VIP level {row.Int("vip_level")} is never reached");
        foreach (var row in Rows(TableNames.Quest).Concat(Rows(TableNames.Achievement)))
        {
            int about = row.Int("object");
            // For buildings and research, object is the code and value the level, and a row must
            // exist for that pair. Other kinds are not checked.
            Need(row.Int("type") switch
            {
                QuestKind.Building => s_tables[TableNames.Building].Find(about, row.Int("value")) != null,
                QuestKind.Research => s_tables[TableNames.Research].Find(about, row.Int("value")) != null,
                _ => true,
            }, $"quest {row.Text("code")} is about nothing");
            // Zero marks the start of a chain. Achievements are held to this too, and their
            // predecessor is looked up among the quests.
            Need(row.Int("previous") == 0 || s_tables.Quest(row.Int("previous")) != null, $"quest {row.Text("code")} follows nothing");
        }
        // Only a step of type 99 may end the tutorial.
        foreach (var row in Rows(TableNames.Tutorial))
            Need(row.Int("next") == 0 ? row.Int("type") == 99 : s_tables.Tutorial(row.Int("next")) != null, $"tutorial step {row.Text("code")} leads nowhere");
        Assert.Empty(_faults.Distinct());
    }

    [Fact]
    public void Nothing_needs_itself()
    {
        // Maps each thing to what it needs first. Buildings and research are keyed as code|level,
        // equipment by its code alone.
        var needs = new Dictionary<string, List<string>>();
        foreach (var row in Rows(TableNames.Building))
        {
            string key = $"{row.Int("building_code")}|{row.Int("level")}";
            // Needs of class 401 are buildings, with the level in need_value_; other needs, such
            // as resources, cannot form a circle and are left out.
            needs[key] = [.. from n in Enumerable.Range(1, 8) where ItemCode.ClassOf(row.Int("need_code_", n)) == 401
                select $"{row.Int("need_code_", n)}|{row.Long("need_value_", n)}"];
            // Each level stands on the one below, so a circle that runs through a lower level of
            // the same building is found as well.
            if (row.Int("level") > 1)
                needs[key].Add($"{row.Int("building_code")}|{row.Int("level") - 1}");
        }
        foreach (var row in Rows(TableNames.Research))
        {
            string key = $"{row.Int("code")}|{row.Int("level")}";
            needs[key] = [$"{row.Int("building_1")}|{row.Int("buildinglevel_1")}"];
            for (int n = 1; n <= 4; n++)
            {
                // Zero means that the slot is empty.
                if (row.Int("pre_", n) is not (> 0 and int before))
                    continue;
                needs[key].Add($"{before}|{row.Int($"pre_{n}_level")}");
                // The tree joins a research to what it needs only across one column.
                Need(s_tables.Research(before, 1)?.Int("locr") == row.Int("locr") - 1, $"{key} does not stand next to {before}");
            }
        }
        // Follow finds only keys of this map, so a requirement has to be a piece of hero equipment
        // itself.
        foreach (var row in Rows(TableNames.HeroEquipment))
            needs[row.Text("code")] = [.. Numbered(row, "requirement_").Select(code => $"{code}")];

        // Keys already proven free of circles, so that shared needs are not followed again from
        // each start.
        var sound = new HashSet<string>();
        foreach (string key in needs.Keys)
            Need(Follow(key, []), $"{key} needs itself");
        // No two researches may share a cell. The cell is the code's thousands with locr and locc,
        // so 2001 and 2014 would clash at the same place, but 2001 and 3001 would not.
        Assert.Equal(Rows(TableNames.Research).Count(row => row.Int("level") == 1),
            Rows(TableNames.Research).Select(row => (row.Int("code") / 1000, row.Int("locr"), row.Int("locc"))).Distinct().Count());
        Assert.Empty(_faults);

        // Walks down the needs depth first. The set above holds the keys on the way from the start
        // to here, and meeting one of them again is a circle.
        bool Follow(string key, HashSet<string> above)
        {
            if (sound.Contains(key))
                return true;
            if (!above.Add(key))
                return false;
            if (!needs.TryGetValue(key, out var list))
            {
                _faults.Add($"{above.First()} needs {key}, which does not exist");
                return true;
            }
            bool good = list.All(need => Follow(need, above));
            // Taken off the way again, because two needs may share a third without a circle: if A
            // needs B and C, and both need D, D is met twice but never below itself.
            above.Remove(key);
            return good && sound.Add(key);
        }
    }

    [Fact]
    public void Every_text_key_has_a_text_and_every_text_a_use()
    {
        // The first line is a header, then come key and text parted by a tab. A key listed twice
        // throws.
        string[] lines = File.ReadAllLines(Path.Combine(s_root, "content/text/tables.tsv"));
        var texts = lines.Skip(1).Select(line => line.Split('\t')).ToDictionary(cells => cells[0], cells => cells[1]);
        var used = new HashSet<string>();
        foreach (string table in s_json.Keys)
        {
            foreach (var row in Rows(table))
            {
                used.UnionWith(row.ColumnNames.Where(column => column.EndsWith("name_code") || column == "desc_code").Select(column => row.Text(column)));
                // Monsters keep text keys in desc_1 to desc_3, which the rule for column names
                // above does not catch.
                if (table == TableNames.FieldMonster)
                    used.UnionWith(Enumerable.Range(1, 3).Select(n => row.Text("desc_", n)));
                // Only in steps of these two types is param_1 collected as a text key.
                if (table == TableNames.Tutorial && row.Int("type") is 1 or 8)
                    used.Add(row.Text("param_1"));
            }
        }
        // Keys of digits belong to the interface and are listed there.
        used.RemoveWhere(key => key.All(char.IsDigit));
        // Equality works both ways: a key without a text fails, and so does a text that no table
        // uses.
        Assert.Equal(used.Order(), texts.Keys.Order());
        Assert.DoesNotContain(texts, text => string.IsNullOrWhiteSpace(text.Value));
    }

    [Fact]
    public void Every_row_has_its_picture()
    {
        // Bundle and name must match exactly, upper and lower case included, so icon_ and Icon_
        // below are different pictures.
        var pictures = Bake.Registry.Artists.SelectMany(artist => artist.Drawings()).Select(drawing => (drawing.Bundle, drawing.Name)).ToHashSet();
        void Picture(string bundle, string name) => Need(pictures.Contains((bundle, name)), $"{bundle} has no {name}");

        foreach (var row in Rows(TableNames.Item).Concat(Rows(TableNames.HeroEquipment)))
            Picture("itemic.bndl", $"icon_{row.Text("code")}");
        foreach (var row in Rows(TableNames.Unit))
            Picture("troopicon.bndl", $"icon_{row.Text("code")}");
        foreach (var row in Rows(TableNames.Research))
            Picture("research.bndl", row.Text("asset"));
        foreach (var row in Rows(TableNames.HeroesSkill))
            Picture("research.bndl", $"Icon_{row.Text("code")}");
        foreach (var row in Rows(TableNames.BoostData))
            Picture("boostic.bndl", $"boost_{row.Text("code")}");
        foreach (var row in Rows(TableNames.DailyQuestPoint))
            Picture("questic.bndl", $"daily_{row.Text("type")}");
        // Those about a building show the building.
        foreach (var row in Rows(TableNames.Achievement).Where(row => row.Int("type") != QuestKind.Building))
            Picture("questic.bndl", $"Icon_{row.Text("asset")}");
        foreach (var row in Rows(TableNames.HeroesList))
            Picture("heroesic.bndl", $"icon_{row.Text("code")}");
        Assert.Empty(_faults.Distinct().Order());
    }

    [Fact]
    public void Research_raises_what_buildings_give()
    {
        int raised = 0;
        // Only the last level of a research is tried, and only if its first ability works by
        // percent.
        foreach (var row in Rows(TableNames.Research)
            .Where(row => row.Int("level") == row.Int("maxlevel") && row.Int("type_1") is AbilityType.Percent or AbilityType.MinusPercent))
        {
            // Fresh totals for each research, so that none profits from the one before.
            var town = new AbilityTotals(s_tables);
            foreach (var building in Rows(TableNames.Building).Where(building => building.Int("level") == 10))
                town.AddBuilding(building.Int("code"), 10);
            int ability = row.Int("ability_1");
            float before = town.Value(ability, 0);
            // Where no building gives the ability there is nothing to raise, so the research is
            // passed over.
            if (before == 0)
                continue;
            town.AddResearch(row.Int("code"), row.Int("level"));
            Need(town.Value(ability, 0) != before, $"{row.Int("code")} leaves ability {ability} at {before}");
            raised++;
        }
        Assert.Empty(_faults);
        // Keeps the test from passing because nearly every research was passed over.
        Assert.True(raised > 10);
    }

    /// <summary>With all research, every boost, and every hero using his skill at the same moment.</summary>
    [Fact]
    public void Nothing_is_ever_done_at_once_or_for_free()
    {
        var castle = new AbilityTotals(s_tables);
        foreach (var research in Rows(TableNames.Research).Where(row => row.Int("level") == row.Int("maxlevel")))
            castle.AddResearch(research.Int("code"), research.Int("level"));
        foreach (var boost in Rows(TableNames.BoostData)) castle.AddBoostItem(boost.Int(1));
        // Each skill is added once, at its highest level.
        foreach (var skill in Rows(TableNames.HeroesSkill).GroupBy(row => row.Int("code")))
            castle.AddSkill(skill.Key, skill.Max(row => row.Int("level")));
        castle.AddVip(VipRules.MaxLevel);
        // At -80 percent, 100 seconds still leave 20; at -100 nothing would be left.
        Assert.All(castle.Entries.Where(one => one.Type == AbilityType.Percent), one => Assert.True(one.Value >= -80, $"ability {one.Code}: {one.Value} %"));
    }

    /// <summary>At the last level of a rank, in all that it offers, and then bare in the next.</summary>
    [Fact]
    public void No_hero_is_weaker_after_his_rise()
    {
        // The totals are empty, so only the hero's own values are compared.
        var rules = new PlayerRules(s_tables, new AbilityTotals(s_tables));
        foreach (var hero in Rows(TableNames.HeroesList))
        {
            // Stops at 4, because each rank is compared with the next and 5 is the last.
            for (int rank = 1; rank < 5; rank++)
            {
                int level = PlayerRules.HeroMaxLevel(rank);
                HeroStats before = rules.HeroStat(hero.Int("code"), rank, level, [1, 1, 1, 1, 1, 1]),
                    after = rules.HeroStat(hero.Int("code"), rank + 1, level, []);
                // Each value is compared by itself, so more attack does not make up for less
                // defense.
                Need(after.MaxHp >= before.MaxHp && after.Attack >= before.Attack && after.Defense >= before.Defense,
                    $"{hero.Text("code")} rank {rank}: {before} {after}");
            }
        }
        Assert.Empty(_faults);
    }

    [Fact]
    public void Every_level_of_a_building_brings_something()
    {
        var rows = Rows(TableNames.Building).ToLookup(row => row.Int("code"));
        // Joins all ten rewards of a level into one string, so two levels are equal only if every
        // code and value agrees.
        string Gains(DesignRow row) => string.Join(' ', Enumerable.Range(1, 10).Select(n => $"{row.Int("reward_code_", n)}:{row.Real("reward_value_", n)}"));
        // Compares all levels of a building, not just neighbours.
        Assert.All(rows, building => Assert.Distinct(building.Select(Gains)));
    }

    /// <summary>Few lords raise the hall of guild as fast as the castle.</summary>
    [Fact]
    public void A_rally_holds_more_than_one_march()
    {
        // Counts what one building gives alone, with no research or other building.
        double Given(int building, int level, int ability)
        {
            var town = new AbilityTotals(s_tables);
            town.AddBuilding(building, level);
            return town.Value(ability, 0);
        }
        // The hall is taken six levels behind the castle, but never below 1: castle 10 goes with
        // hall 4, castle 3 with hall 1.
        Assert.All(Enumerable.Range(1, BuildingCode.MaxLevel), castle => Assert.True(
            Given(BuildingCode.HallOfGuild, Math.Max(1, castle - 6), AbilityCode.RallyAttackSize) > 1.5 * Given(BuildingCode.Castle,
                castle, AbilityCode.MarchSize)));
    }

    /// <summary>Where all is built and found out, every day has two quests that nobody can do.</summary>
    [Fact]
    public void A_finished_town_still_earns_every_gift_of_the_day()
    {
        // The points still to be had without building or research must reach the dearest gift.
        int most = Rows(TableNames.DailyQuestPoint).Where(row => row.Int("type") is not (DailyQuest.Build or DailyQuest.Research))
            .Sum(row => row.Int("point"));
        Assert.InRange(Rows(TableNames.DailyQuestGift).Max(row => row.Int("point")), 1, most);
    }

    [Fact]
    public void A_town_grows_from_minutes_to_hours_to_days()
    {
        var town = new GrowthSimulation(s_tables);
        town.Run();
        foreach (var (level, time) in town.Castle)
            output.WriteLine($"castle {level,2} after {TimeSpan.FromSeconds(time):d\\.hh\\:mm}");

        const double Hour = 3600, Day = 24 * Hour;
        // The bounds are in seconds of simulated time: 0.3 of an hour is 18 minutes. A castle
        // level missing from the simulation would throw here.
        Assert.InRange(town.Castle[5], 0.3 * Hour, Hour);
        Assert.InRange(town.Castle[8], 3 * Hour, Day);
        Assert.InRange(town.Castle[11], 1.5 * Day, 5 * Day);
        Assert.InRange(town.Castle[14], 7 * Day, 16 * Day);
        Assert.InRange(town.Castle[20], 50 * Day, 120 * Day);
        // A new player hardly ever waits for the builder; later in the hour there are troops and monsters meanwhile.
        Assert.All(town.Work.Where(work => work.At < Hour / 2), work => Assert.InRange(work.Wait, 0, 360));
        // Wait covers the whole piece of work, gathering resources included, so the limits are 6
        // minutes in the first half hour and 20 in the first hour.
        Assert.All(town.Work.Where(work => work.At < Hour), work => Assert.InRange(work.Wait, 0, 1200));
    }
}
