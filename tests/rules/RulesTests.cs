/*
 * Checks the arithmetic of PlayerRules, AbilityTotals and DesignTables on small tables written out
 * here, so the expected numbers can be worked out by hand. Player joins these shared tables with
 * the abilities of one case. The tables are static and serve many tests, so they may only be read,
 * and a changed row shifts results in several places.
 */
using System.Text;

namespace Tests.Rules;

[Collection(Garbage.Quiet)]
public class RulesTests
{
    /// <summary>
    /// Some rows are awkward on purpose: a unit code and a building level that occur twice, levels
    /// missing between 1 and 20, and two pieces of equipment that need each other.
    /// </summary>
    private static readonly DesignTables s_tables = Make(
        (TableNames.Item, """
            [{"code":1,"ability_1":160,"value_1":60,"cost":5},{"code":2,"ability_1":160,"value_1":3600,"cost":100},
             {"code":3,"ability_1":155,"value_1":1000,"cost":7},{"code":4,"ability_1":155,"value_1":100000,"cost":500}]
            """),
        (TableNames.Building, """
            [{"building_code":40100101,"level":1,"time":100,"reward_code_1":2,"reward_type_1":1,"reward_value_1":200},
             {"building_code":40100101,"level":20,"time":1,"name_code":"first"},
             {"building_code":40100101,"level":20,"time":3700,"need_code_1":10100001,"need_value_1":1500,"need_code_2":0,"need_value_2":9}]
            """),
        (TableNames.Unit, """
            [{"code":50100101,"time":10,"upkeep":"0.5","storage":10,"speed":60,"need_code_1":10100001,"need_value_1":50000,
              "heal_code_1":10100002,"heal_value_1":3,"healing time":1.5},
             {"code":50100101,"time":99},{"code":50100402,"time":30,"upkeep":2,"storage":40,"speed":20}]
            """),
        (TableNames.HeroEquipment, """
            [{"code":60100001,"hp":5},{"code":60100002,"requirement_1":60100001,"amount_1":3,"atk":7},
             {"code":60100003,"requirement_1":60100004,"amount_1":1},{"code":60100004,"requirement_1":60100003,"amount_1":1}]
            """),
        (TableNames.HeroesLevel, """[{"code":50200001,"level":1,"hp":101,"atk":20,"def":10,"hp_regen":3,"spd":70,"skill_1":9,"skill_level_1":1}]"""),
        (TableNames.HeroesList, """[{"code":50200001,"name_code":"hero"}]"""),
        (TableNames.HeroesRank, """
            [{"code":50200001,"rank":1,"equip_1":60100001,"equip_2":60100002,"hp_bonus":1.5,"atk_bonus":1,"def_bonus":1.1,"desc_code":"about"}]
            """),
        (TableNames.FieldMonster, """[{"code":400,"level":0,"equipment_1":60100001},{"code":401,"level":1,"equipment_1":60100001,"equipment_2":60100001}]"""),
        (TableNames.ChestData, """[{"code":60100001,"10101075":2,"10101076":0}]"""),
        (TableNames.Vip, """[{"ability":"type","233":1,"230":3},{"ability":"vip_1","233":300,"230":0},{"ability":"vip_2","233":600,"230":1}]"""),
        (TableNames.WallRepair, """[{"level":3,"time":1.5,"need_value_1":0.3,"need_value_3":2}]"""));

    private static DesignTables Make(params (string Name, string Json)[] tables)
    {
        var made = new DesignTables();
        foreach (var (name, json) in tables)
            made.Add(name, Encoding.UTF8.GetBytes(json));
        // Indexes come last, because lookups such as the sources of an item draw on several
        // tables.
        made.BuildIndexes();
        return made;
    }

    /// <summary>
    /// Without abilities the player has none at all, so the plain numbers of the tables apply.
    /// </summary>
    private static PlayerRules Player(TestAbilities? abilities = null) => new(s_tables, abilities ?? new TestAbilities());

    [Fact]
    public void An_ability_combines_its_entries_in_a_fixed_order()
    {
        var all = new TestAbilities().With(AbilityType.Static, 9, 50).With(AbilityType.Percent, 9, 10).With(AbilityType.Plus, 9, 3);
        // The static 50 replaces the base of 7, 10 percent makes it 55, and 3 are added. The
        // overload for a list, below, gives the static value alone.
        Assert.Equal(58, all.Value(9, 7));
        Assert.Equal(50, all.Value([9], 7));
        Assert.Equal(1, all.With(AbilityType.Unlock, 9, 1).Value(9, 10));
        var several = new TestAbilities().With(AbilityType.Percent, 1, 10).With(AbilityType.Percent, 2, 20).With(AbilityType.Minus, 1, 5);
        // Percentages of several codes are added up before they are applied: 10 + 20 on 100 gives
        // 130, where one after the other would give 132. The entry of type Minus leaves no trace
        // in it.
        Assert.Equal(130, several.Value([1, 2], 100));
        Assert.Equal(20, several.ShownValue(2, out int type));
        Assert.Equal(AbilityType.Percent, type);
    }

    [Fact]
    public void Percentages_raise_what_all_buildings_together_make()
    {
        var totals = new AbilityTotals(s_tables);
        totals.Add(AbilityCode.FoodProduction, AbilityType.Percent, 10);
        totals.AddBuilding(BuildingCode.Castle, 1);
        totals.AddBuilding(BuildingCode.Castle, 1);
        totals.Add(AbilityCode.FoodProduction, AbilityType.Plus, 7);
        // Two castles make 200 each. The 10 percent, though entered before them, raise the 400 to
        // 440, and the 7 come on top untouched.
        Assert.Equal(447, totals.Value(AbilityCode.FoodProduction, 0));
        // The player, who gets the entries one by one, comes to the same.
        var told = totals.Entries.Aggregate(new TestAbilities(), (all, entry) => all.With(entry.Type, entry.Code, entry.Value));
        Assert.Equal(447, told.Value(AbilityCode.FoodProduction, 0));
    }

    /// <summary>
    /// A 3600 second item costs 100 and a 60 second item 5. So 3700 seconds take one large item,
    /// one small one for 60 of the remaining 100 seconds, and another for the last 40: 110. Nothing
    /// left to wait for costs nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(-5, 0)]
    [InlineData(1, 5)]
    [InlineData(60, 5)]
    [InlineData(3700, 110)]
    [InlineData(7200, 200)]
    public void Finishing_at_once_takes_whole_items_and_one_for_the_rest(int seconds, int gold) =>
        Assert.Equal(gold, Player().InstantFinishCost(seconds));

    [Fact]
    public void Missing_resources_cost_gold_in_64_bits()
    {
        var player = Player();
        Assert.Equal(0, player.InstantResourceCost(10100001, 500, new Wealth(500, 0, 0, 0, 0)));
        // The missing 1500 take one pack of 1000 and a second one for the rest, at 7 each.
        Assert.Equal(14, player.InstantResourceCost(10100001, 1500, default));
        // The code of a building is no resource and costs nothing, whereas a resource without any
        // item to buy it, as in the next check, cannot be paid for.
        Assert.Equal(0, player.InstantResourceCost(40100101, 1500, default));
        Assert.Equal(PlayerRules.Unaffordable, player.InstantResourceCost(10100002, 1, default));
        // 100,000 soldiers at 50,000 food need 5,000,000,000, which does not fit into 32 bits. The
        // training time is 10 * 100,000 seconds.
        Assert.Equal(player.InstantFinishCost(1_000_000) + 5_000_000_000 / 100_000 * 500, player.InstantTrainingCost(50100101, 100_000, default));
        // Level 25 falls back to the last row of level 20. Its 3700 seconds less 100 free ones
        // cost 100, and the 1500 food cost 14. The second need has code 0 and is passed over.
        Assert.Equal(100 + 14, Player(new TestAbilities().With(AbilityType.Plus, AbilityCode.FreeComplete, 100)).InstantBuildingCost(40100101, 25, default));
    }

    [Fact]
    public void Speed_divides_building_time_and_percentages_change_training_time()
    {
        var quick = Player(new TestAbilities()
            .With(AbilityType.Plus, AbilityCode.ConstructionSpeed, 1.25f)
            .With(AbilityType.Percent, AbilityCode.TrainingSpeed, -20)
            .With(AbilityType.Percent, AbilityCode.TrainingSpeedOf(1, 1), -30));
        Assert.Equal(100, Player().BuildingTime(40100101, 0));
        // Building time is divided by the speed, 100 / 1.25 = 80, and a building missing from the
        // table takes no time.
        Assert.Equal(80, quick.BuildingTime(40100101, 1));
        Assert.Equal(0, quick.BuildingTime(1, 1));
        // The general -20 and the -30 for this kind add up to half of 100 seconds. The other unit
        // gets only the general part: 300 becomes 240.
        Assert.Equal(50, quick.TrainingTime(50100101, 10));
        Assert.Equal(240, quick.TrainingTime(50100402, 10));
    }

    /// <param name="building">Also one that comes into the game later.</param>
    [Theory]
    [InlineData(BuildingCode.Wall, false)]
    [InlineData(BuildingCode.Market, true)]
    [InlineData(BuildingCode.Hospital + 1, true)]
    public void What_stands_on_a_free_plot_can_be_pulled_down(int building, bool may) =>
        Assert.Equal(may, Town.MayGo(building, 1, trains: false, heals: false));

    [Fact]
    public void Troops_eat_carry_and_march_by_their_kind()
    {
        Troop[] troops = [new(50100101, 100), new(50100402, 10)];
        var player = Player(new TestAbilities()
            .With(AbilityType.Percent, AbilityCode.InfantryUpkeep, -50)
            .With(AbilityType.Percent, AbilityCode.CarryLimit, 10)
            .With(AbilityType.Percent, AbilityCode.TroopsStorageWithHero, 10)
            .With(AbilityType.Plus, AbilityCode.UnlockOf(2, 4), 0.5f)
            .With(AbilityType.Unlock, AbilityCode.MonsterLevel2Unlock, 1));
        // The infantry's 100 * 0.5 is halved to 25, while the engines keep their 10 * 2.
        Assert.Equal(45, player.TotalUpkeep(troops));
        // The load is 100 * 10 and 10 * 40, raised by 10 percent. A hero adds another 10 percent
        // to the base, so the next line has 20.
        Assert.Equal(1100 + 440, player.Carry(troops, withHero: false));
        Assert.Equal(1200 + 480, player.Carry(troops, withHero: true));
        // The numbers fit a gold piece weighing 400: 1100 carry 2 and 440 carry 1.
        Assert.Equal(2 + 1, player.Load(FieldObjectCode.GoldMine, troops, withHero: false));
        // Soldiers are rounded up, since 1000 / 30 leaves a rest that somebody has to carry. For
        // gold it is 400,000 / 30.
        Assert.Equal((34, 13334), (Gathering.Soldiers(FieldObjectCode.FirstResource, 1000, 30), Gathering.Soldiers(FieldObjectCode.GoldMine, 1000, 30)));
        // The slowest kind sets the pace of the army, and an empty one has a speed of 1000.
        Assert.Equal(20, player.TroopsSpeed(troops, withHero: false));
        Assert.Equal(1000, player.TroopsSpeed([], withHero: false));
        Assert.True(player.IsTroopUnlocked(50100401));
        // Half an unlock is not enough, and the unit before it needed no ability.
        Assert.False(player.IsTroopUnlocked(50100402));
        Assert.False(player.IsTroopUnlocked(50100106));
        Assert.True(player.IsMonsterUnlocked(2));
        Assert.False(player.IsMonsterUnlocked(3));
        Assert.Equal(0, Player(new TestAbilities().With(AbilityType.Unlock, AbilityCode.NoUpkeep, 1)).TotalUpkeep(troops));
    }

    /// <summary>
    /// The cap is 1000. Stock runs down with upkeep but not below 0, and production stops at the
    /// cap. What already lies above the cap is kept, yet still shrinks when more is eaten than
    /// made: 5000 + 100 - 300 = 4800.
    /// </summary>
    [Theory]
    [InlineData(1000, 100, 300, 3600, 800)]
    [InlineData(1000, 100, 300, 6 * 3600, 0)]
    [InlineData(990, 100, 0, 1800, 1000)]
    [InlineData(5000, 100, 0, 3600, 5000)]
    [InlineData(5000, 100, 300, 3600, 4800)]
    [InlineData(-5, 100, 0, 0, 0)]
    public void Stock_follows_production_up_to_the_cap(long origin, int production, int upkeep, int seconds, long expected)
    {
        var player = Player(new TestAbilities().With(AbilityType.Plus, 2, production).With(AbilityType.Plus, 7, 1000));
        Assert.Equal(expected, player.Project(new Wealth(origin, 0, 0, 0, 0), upkeep, 50, 50 + (ulong)seconds).Food);
        // The time asked for lies before the start, so nothing is made or eaten, and only a
        // negative stock is lifted to 0.
        Assert.Equal(Math.Max(origin, 0), player.Project(new Wealth(origin, 0, 0, 0, 0), upkeep, 50, 10).Food);
    }

    [Fact]
    public void Energy_comes_back_in_whole_points()
    {
        // Of the 3000 seconds, 2400 give two points at 1200 each. The start moves to 2500, so the
        // remaining 600 count towards the next point.
        Assert.Equal((7, 2500UL), Player().Energy(5, 10, 100, 3100));
        Assert.Equal((10, 100UL), Player().Energy(10, 10, 100, 3100));
        Assert.Equal((5, 100UL), Player().Energy(5, 10, 100, 90));
        // At -100 percent nothing comes back, and the result must stay unchanged with no division
        // by zero.
        Assert.Equal((5, 100UL), Player(new TestAbilities().With(AbilityType.Percent, AbilityCode.EnergyRegen, -100)).Energy(5, 10, 100, 9000));
    }

    [Fact]
    public void A_hero_is_joined_from_level_rank_and_worn_pieces()
    {
        var player = Player(new TestAbilities().With(AbilityType.Percent, AbilityCode.HeroAttack, 10));
        // Health is 101 * 1.5 = 151.5, plus 5 from the worn piece, cut to 156. Were the piece
        // multiplied as well, it would be 159. Rank 0 gets the same bonus here as rank 1 below.
        Assert.Equal(new HeroStats(156, 29, 11, 3), player.HeroStat(50200001, 1, 0, [1, 2, 0, 0, 0, 0]));
        Assert.Equal(new HeroStats(151, 22, 11, 3), player.HeroStat(50200001, 1, 1, [0, 0, 0, 0, 0, 0]));
        // There is no row for level 2, which gives empty stats and no exception.
        Assert.Equal(default, player.HeroStat(50200001, 2, 1, []));
        Assert.Equal(1, s_tables.RequiredHeroLevel(50200001, 9, 1));
    }

    [Fact]
    public void Equipment_combines_from_parts_and_never_from_itself()
    {
        var player = Player();
        // One piece takes three parts, so two need six and five are too few.
        Assert.True(player.CanCombine(60100002, 2, code => code == 60100001 ? 6 : 0));
        Assert.False(player.CanCombine(60100002, 2, code => code == 60100001 ? 5 : 0));
        // These two pieces need each other, so the search for parts must end with no and not go
        // round for ever.
        Assert.False(player.CanCombine(60100003, 1, _ => 0));
        // A code without a recipe counts only if the piece is already owned.
        Assert.True(player.CanCombine(1, 1, _ => 1));
        Assert.False(player.CanCombine(1, 1, _ => 0));
    }

    [Fact]
    public void Repair_and_healing_round_whole_selections()
    {
        // 1.5 * 3 = 4.5 is rounded up to 5. The cost, 0.3 * 3, becomes 1, where rounding for each
        // point would have given 3.
        Assert.Equal(5, Player().WallRepairTime(3, 3));
        Assert.Equal(1, Player().WallRepairCost(3, 3, Resource.Food));
        Assert.Equal(0, Player().WallRepairCost(9, 3, Resource.Food));
        // The same 4.5 comes to 4 for healing, unlike the wall.
        Assert.Equal(4, Player().HealingTime([new Troop(50100101, 3)]));
        Assert.Equal(9, Player().HealingCost([new Troop(50100101, 3)], Resource.Wood));
    }

    [Fact]
    public void Tables_keep_the_first_row_of_a_code_and_the_last_of_a_level()
    {
        Assert.Equal(10, s_tables.Unit(50100101)!.Int("time"));
        // Level 21 is beyond the table, so the highest level answers, and of its two rows the
        // later one.
        Assert.Equal(3700, s_tables.Building(40100101, 21)!.Int("time"));
        Assert.Equal("40100101|1", s_tables[TableNames.Building].Keys[0]);
        Assert.Null(s_tables.Building(40100102, 1));
        // A monster with a row for level 0 is found by it at other levels too.
        Assert.Equal(0, s_tables.FieldMonster(400, 3)!.Int("level"));
        var sources = s_tables.SourcesOf(60100001)!;
        // The chest with an amount of 0 is no source. The monster that carries the piece in two
        // slots is listed twice, and the one of level 0 not at all.
        Assert.Equal(10101075, Assert.Single(sources.Chests));
        Assert.Equal([401, 401], sources.Monsters.Select(row => row.Int("code")));
        // The first VIP level with a value other than 0 counts, and an ability missing from the
        // table needs level 0.
        Assert.Equal(2, s_tables.RequiredVipLevel(AbilityCode.MonsterAutoSearch));
        Assert.Equal(0, s_tables.RequiredVipLevel(AbilityCode.RecallMarch));
    }

    [Fact]
    public void Cells_of_another_kind_read_as_neutral_values()
    {
        var row = DesignTable.Read("""[{"code":"7","text":"12","real":2.9,"big":5000000000,"word":"x","none":null}]"""u8, new("code")).Rows[0];
        // Int reads digits in a text, but a fraction, a number too large for 32 bits, a word and a
        // missing column give 0. Long, in contrast, cuts 2.9 to 2 and gives 0 for the text.
        Assert.Equal([12, 0, 0, 0, 0], new[] { row.Int("text"), row.Int("real"), row.Int("big"), row.Int("word"), row.Int("absent") });
        Assert.Equal([0L, 2L, 5000000000L], [row.Long("text"), row.Long("real"), row.Long("big")]);
        Assert.Equal(["2.9", "5000000000", ""], [row.Text("real"), row.Text("big"), row.Text("none")]);
        Assert.False(row.Has("none"));
        // The table must be an array at the top, and anything else is refused when it is read.
        Assert.Throws<System.Text.Json.JsonException>(() => DesignTable.Read("{}"u8, new("code")));
    }

    [Fact]
    public void A_lookup_allocates_nothing()
    {
        var player = Player();
        // What is set up with the first call does not count.
        Look();
        // A hundred rounds make even a small allocation in each of them show.
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 100; i++) Look();
        }));

        void Look()
        {
            // The column's name and number are passed apart, because joining them into a string
            // would itself allocate.
            _ = s_tables.Building(40100101, 20)!.Int("need_code_", 1) + s_tables.Hero(50200001, 1, 1)!.Int("equip_", 1);
            _ = player.Project(default, 0, 0, 10).Food + player.InstantFinishCost(3700);
        }
    }
}
