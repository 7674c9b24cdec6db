/*
 * Follows heroes through skills, lessons, ranks, wounds and equipment on a running TestServer.
 * Each test prepares a castle inside Server.Do, lets the player send the request as a client
 * would, and then reads the answer, a notice or the castle itself. Heroes put in by hand get a
 * fixed uid, by which the requests name them; the hero from a chest has to be looked up first.
 */
namespace Tests.ServerSide;

/// <summary>What heroes bring with them, learn and keep.</summary>
public class HeroTests
{
    private const int LegendChest = 10101103, GreatLesson = 10101072;

    [Fact]
    public async Task Energy_that_a_skill_has_brought_back_stays_when_it_ends()
    {
        const int Cook = 50200004;
        const ulong Uid = 90;
        using var town = new TestServer();
        using var player = await town.Enter("a");
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            castle.Heroes.Add(new() { hero_uid = Uid, hero_code = Cook, dominion_uid = castle.Uid, level = 50, rank = 5 });
            // Starting from nothing, whatever is there at the end has been gained during the test.
            castle.Dominion.energy = 0;
        });
        Assert.Equal(0, (await player.Ask<USE_HERO_ACTIVE_SKILL_RES>(new USE_HERO_ACTIVE_SKILL_REQ { hero_uid = Uid })).err);
        await town.Pass(TimeSpan.FromHours(1));
        // An hour at one point per EnergyTime seconds brings 3600 / EnergyTime. More than double
        // that can only be there if the skill's share was kept.
        await town.Server.Do(turn => Assert.True(turn.CastleOf(player.Session.uid).Dominion.energy > 2 * 3600 / PlayerRules.EnergyTime));
    }

    [Fact]
    public async Task What_a_hero_learns_at_the_end_of_his_rank_counts_in_the_next()
    {
        using var town = new TestServer();
        using var player = await town.Enter("a");
        await town.Server.Do(turn =>
        {
            Server.Inventory.Give(turn.CastleOf(player.Session.uid), LegendChest, 1, turn);
            // Two lessons, though only one can be used: the second is there to be refused and must
            // still be owned afterwards.
            Server.Inventory.Give(turn.CastleOf(player.Session.uid), GreatLesson, 2, turn);
        });
        // A hero out of a chest is announced like any other gain.
        var gain = await player.Ask<GAIN_ITEMS_NOTI>(new USE_ITEM_REQ { item_code = LegendChest, item_amount = 1 });
        // The notice gives the hero's code as the item code but not his uid, so the uid is looked
        // up in the castle below.
        int legend = Assert.Single(gain.items!).item_code;
        await player.WaitFor<USE_ITEM_RES>();
        ulong uid = 0;
        await town.Server.Do(turn => uid = turn.CastleOf(player.Session.uid).Heroes.Find(h => h.hero_code == legend)!.hero_uid);
        var lesson = new USE_ITEM_REQ { item_code = GreatLesson, item_amount = 1, param_value = uid };
        Assert.Equal(0, (await player.Ask<USE_ITEM_RES>(lesson)).err);
        // The first lesson has brought him to the highest level of his rank. The second is
        // refused, and the count of 1 below shows that it was not used up.
        Assert.Equal((int)ERRCODE.FAIL_HERO_MAX_LEVEL, (await player.Ask<USE_ITEM_RES>(lesson)).err);
        await town.Server.Do(turn =>
        {
            Assert.Equal(1, Server.Inventory.Count(turn.CastleOf(player.Session.uid), GreatLesson));
            var hero = turn.CastleOf(player.Session.uid).Heroes.Find(h => h.hero_uid == uid)!;
            Assert.Equal(10, hero.level);
            // All places for equipment must be filled before he can rise.
            Array.Fill(hero.equips, 1);
        });
        var risen = (await player.Ask<HERO_RANK_UP_RES>(new HERO_RANK_UP_REQ { hero_uid = uid })).hero!;
        // No further lesson was given, yet he goes from level 10 straight to 20: what the first
        // one taught beyond level 10 was kept and counts in the new rank. The pieces are spent on
        // the rise.
        Assert.Equal((2, 20), (risen.rank, risen.level));
        Assert.All(risen.equips, piece => Assert.Equal(0, piece));
    }

    /// <summary>The pieces he gave up for his rank had made him stronger than he is now.</summary>
    [Fact]
    public async Task A_draught_helps_a_beaten_hero_as_much_after_he_has_risen()
    {
        const int Knight = 50200001, Draught = 10101073;
        const ulong Uid = 90;
        using var town = new TestServer();
        using var player = await town.Enter("a");
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            var hero = new HERO_INFO { hero_uid = Uid, hero_code = Knight, dominion_uid = castle.Uid, level = 1, rank = 1, equips = [1, 1, 1, 1, 1, 1] };
            castle.Heroes.Add(hero);
            // The wound is as large as his full health with all six pieces on, which leaves him
            // with none.
            castle.Wounds[Uid] = new(turn.RulesOf(castle).HeroStat(Knight, 1, 1, hero.equips).MaxHp, turn.Now);
            Server.Inventory.Give(castle, Draught, 1, turn);
        });
        Assert.Equal(0, (await player.Ask<HERO_RANK_UP_RES>(new HERO_RANK_UP_REQ { hero_uid = Uid })).err);
        var mended = await player.Ask<UPDATE_HERO_NOTI>(new USE_ITEM_REQ { item_code = Draught, item_amount = 1, param_value = Uid });
        // The wound must shrink with his health when the pieces go. If it stayed at 120 while the
        // new maximum were 100, a draught of 30 would leave him with 10 and not with 30.
        Assert.Equal(TestServer.Tables.Item(Draught)!.Int("value_1"), mended.hero_info!.hp);
    }

    [Fact]
    public async Task A_piece_put_together_counts_for_the_day()
    {
        using var town = new TestServer();
        using var player = await town.Enter("a");
        // A piece whose first requirement is 0 is not made from others, so the first row that has
        // one is taken.
        var piece = TestServer.Tables[TableNames.HeroEquipment].Rows.First(row => row.Int("requirement_1") != 0);
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            // Exactly what the table asks for is given, both parts and silver, so nothing has to
            // be assumed about other stock.
            for (int n = 1; n <= 2; n++) Server.Inventory.AddPiece(castle, piece.Int("requirement_", n), piece.Int("amount_", n));
            castle.Wealth.silver = piece.Long("combine_silver");
        });
        Assert.Equal(0, (await player.Ask<EQUIP_COMBINE_RES>(new EQUIP_COMBINE_REQ { equip_code = (uint)piece.Int("code") })).err);
        // Only a quest that has been moved on is in the list, hence the single entry.
        var done = Assert.Single((await player.Ask<GET_MY_DAILY_QUEST_LIST_RES>(new GET_MY_DAILY_QUEST_LIST_REQ())).daily_quests!);
        Assert.Equal((DailyQuest.FitEquipment, 1), (done.daily_quest_code, done.current));
    }
}
