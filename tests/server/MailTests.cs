/*
 * Lets players write, read, save, claim and delete mails on a running test server and checks the
 * lists, the unread counts and the error codes they get. Mails come from a player's letter, from
 * the server as the welcome gift, and after battles as reports or a neighbour's letter. A
 * READ_MAIL_REQ is answered by a different type for each of these kinds, so a test asks for the
 * one it expects, while READ_MAIL_RES carries the refusal. Where requests would be a long way to
 * some state, the castle is set directly through Server.Do.
 */
using Server;
using static Tests.ServerSide.Neighbourhood;

namespace Tests.ServerSide;

public class MailTests
{
    [Fact]
    public async Task Pages_and_badges_stay_right_while_mails_come_and_go()
    {
        using var town = new TestServer();
        using var writer = await town.Enter("writer");
        // Signed in by hand, because the name to write to comes with the answer to Enter.
        using var reader = await Player.SignIn(town.Server, "reader");
        string name = (await reader.Enter()).dominion!.name;
        async Task Write(int from, int to)
        {
            for (int i = from; i <= to; i++)
                Assert.Equal(0, (await writer.Ask<COMPOSE_MAIL_RES>(new COMPOSE_MAIL_REQ { to_ids = [name], subject = $"{i}", content = "Hello" })).err);
        }
        async Task<List<MAIL_BRIEF_INFO>> Page(MAILBOX_TYPE box, ulong after = 0) =>
            (await reader.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ { mailbox_type = (int)box, last_mailbox_uid = after })).mails!;
        async Task<string> Badges() => string.Join(" ", (await reader.Enter()).num_mail!.num);

        // One line in the list, whatever a client sends.
        await writer.Ask<COMPOSE_MAIL_RES>(new COMPOSE_MAIL_REQ { to_ids = [name], subject = "War\r\nand\u2028peace\n", content = "One\nTwo" });
        var odd = Assert.Single(await Page(MAILBOX_TYPE.MAILBOX_TYPE_INBOX));
        Assert.Equal("War  and peace", odd.subject);
        // Deleted, so that the numbers below count from an empty inbox.
        await reader.Ask<DELETE_MAIL_RES>(new DELETE_MAIL_REQ { mailboxs = [odd.mailbox_uid] });

        await Write(1, 70);
        Assert.Equal("70 0 1 0", await Badges());
        var listed = await Page(MAILBOX_TYPE.MAILBOX_TYPE_INBOX);
        Assert.Equal("70", listed[0].subject);
        // One comes, one is saved and one goes before the next page is asked for.
        await Write(71, 71);
        // The list runs from the newest, so saved is mail 67, and gone is the last of the first
        // page.
        ulong saved = listed[3].mailbox_uid, gone = listed[^1].mailbox_uid;
        Assert.Equal(0, (await reader.Ask<SAVE_MAIL_RES>(new SAVE_MAIL_REQ { mailbox_uid = saved })).err);
        // The answer names what was really deleted, so the repeated and the unknown uid leave no
        // trace in it.
        Assert.Equal([gone], (await reader.Ask<DELETE_MAIL_RES>(new DELETE_MAIL_REQ { mailboxs = [gone, gone, 999_999] })).mailboxs!);
        while (await Page(MAILBOX_TYPE.MAILBOX_TYPE_INBOX, listed[^1].mailbox_uid) is { Count: > 0 } more) listed.AddRange(more);
        // The loop asks for what follows the last uid it has, and the first uid it passes belongs
        // to the deleted mail: paging must go on from a mail that no longer exists. Mail 71 is
        // newer than the first page and may not turn up, nor may any be missed or come twice.
        Assert.Equal(Enumerable.Range(1, 70).Reverse(), listed.Select(mail => int.Parse(mail.subject)));

        // Reading, marking, saving and deleting each take a new mail off the count, once.
        var opened = await reader.Ask<READ_MAIL_NORMAL_RES>(new READ_MAIL_REQ { mailbox_uid = listed[0].mailbox_uid });
        Assert.Equal(("70", "Hello"), (opened.mail_info!.subject, opened.mail_info.content));
        await reader.Ask<READ_MAIL_NORMAL_RES>(new READ_MAIL_REQ { mailbox_uid = listed[0].mailbox_uid });
        var marked = await reader.Ask<MARK_AS_READ_MAIL_RES>(new MARK_AS_READ_MAIL_REQ { mailboxs = [listed[0].mailbox_uid, listed[1].mailbox_uid] });
        // The first of the two was read before, so just the second counts as newly marked.
        Assert.Equal([listed[1].mailbox_uid], marked.mailboxs!);
        // 71 letters less 70 (read), 69 (marked), 67 (saved) and the deleted one make 67; reading
        // 70 a second time takes nothing off.
        Assert.Equal("67 0 1 0", await Badges());
        Assert.Equal(0, (await reader.Ask<UNSAVE_MAIL_RES>(new UNSAVE_MAIL_REQ { mailbox_uid = saved })).err);
        Assert.Empty(await Page(MAILBOX_TYPE.MAILBOX_TYPE_SAVED));
        // The mail that was saved comes back to its old place by age, not to the top.
        Assert.Equal(["71", "70", "69", "68", "67"], (await Page(MAILBOX_TYPE.MAILBOX_TYPE_INBOX)).Take(5).Select(mail => mail.subject));

        // Nobody gets at the mails of others.
        Assert.Equal((int)ERRCODE.FAIL_NO_MAIL, (await writer.Ask<READ_MAIL_RES>(new READ_MAIL_REQ { mailbox_uid = saved })).err);
        // This player wrote the mail himself, yet it lies in the reader's mailbox; having sent it
        // gives no access.
        Assert.Equal((int)ERRCODE.FAIL_NO_MAIL, (await writer.Ask<SAVE_MAIL_RES>(new SAVE_MAIL_REQ { mailbox_uid = saved })).err);
        Assert.Empty((await writer.Ask<DELETE_MAIL_RES>(new DELETE_MAIL_REQ { mailboxs = [saved] })).mailboxs!);
    }

    [Fact]
    public async Task The_welcome_gift_is_taken_once_and_not_thrown_away()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "one");
        // Amounts are summed, so it does not matter whether the gift adds to a pile or makes a new
        // one.
        int before = (await player.Enter()).items!.Sum(item => item.item_amount);
        async Task<MAIL_BRIEF_INFO> Letter() =>
            Assert.Single((await player.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ { mailbox_type = (int)MAILBOX_TYPE.MAILBOX_TYPE_SYSTEM })).mails!);
        ulong uid = (await Letter()).mailbox_uid;
        // While the gift is untaken, the mail is kept and missing from the answer; once claimed,
        // the same request works below.
        Assert.Empty((await player.Ask<DELETE_MAIL_RES>(new DELETE_MAIL_REQ { mailboxs = [uid] })).mailboxs!);
        var gift = (await player.Ask<READ_MAIL_EVENT_GIFT_RES>(new READ_MAIL_REQ { mailbox_uid = uid })).mail_info!;
        // A uid other than 0 marks a gift that still waits; after the claim it reads 0.
        Assert.NotEqual(0ul, gift.system_gift_uid);
        Assert.Equal(0, (await player.Ask<CLAIM_SYSTEM_GIFT_RES>(new CLAIM_SYSTEM_GIFT_REQ { mailbox_uid = uid })).err);
        Assert.Equal((int)ERRCODE.FAIL_NO_SYSTEM_GIFT, (await player.Ask<CLAIM_SYSTEM_GIFT_RES>(new CLAIM_SYSTEM_GIFT_REQ { mailbox_uid = uid })).err);
        Assert.Equal(before + gift.reward_items!.Sum(item => item.item_amount), (await player.Enter()).items!.Sum(item => item.item_amount));
        Assert.Equal(0ul, (await player.Ask<READ_MAIL_EVENT_GIFT_RES>(new READ_MAIL_REQ { mailbox_uid = uid })).mail_info!.system_gift_uid);
        Assert.Equal([uid], (await player.Ask<DELETE_MAIL_RES>(new DELETE_MAIL_REQ { mailboxs = [uid] })).mailboxs!);

        // Another player comes too late for his.
        using var late = await town.Enter("late");
        ulong other =
            (await late.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ { mailbox_type = (int)MAILBOX_TYPE.MAILBOX_TYPE_SYSTEM })).mails![0].mailbox_uid;
        // 31 days on the server's clock are past the gift's time. A lapsed gift no longer keeps
        // its mail from being deleted.
        town.Server.Clock.Advance(TimeSpan.FromDays(31));
        Assert.Equal((int)ERRCODE.FAIL_NO_SYSTEM_GIFT, (await late.Ask<CLAIM_SYSTEM_GIFT_RES>(new CLAIM_SYSTEM_GIFT_REQ { mailbox_uid = other })).err);
        Assert.Equal([other], (await late.Ask<DELETE_MAIL_RES>(new DELETE_MAIL_REQ { mailboxs = [other] })).mailboxs!);
    }

    [Fact]
    public async Task A_letter_reaches_all_or_nobody()
    {
        using var town = new TestServer();
        using var one = await town.Enter("one");
        using var other = await Player.SignIn(town.Server, "other");
        string name = (await other.Enter()).dominion!.name;
        async Task<int> Write(params List<string> names) =>
            (await one.Ask<COMPOSE_MAIL_RES>(new COMPOSE_MAIL_REQ { to_ids = names, subject = "Plans", content = "At dawn" })).err;
        async Task<int> Count() => (await other.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ())).mails!.Count;
        // One unknown name spoils the whole letter: the count of 0 below shows that the known
        // player got nothing either.
        Assert.Equal((int)ERRCODE.FAIL_NO_DOMINION_IN_MAIL, await Write(name, "Nobody"));
        Assert.Equal((int)ERRCODE.FAIL_INVALID_PARAMETER, await Write());
        Assert.Equal(0, await Count());
        Assert.Equal(0, await Write(name, name));
        Assert.Equal(1, await Count());
        // The block is kept on the castle of the one who blocks, under the uid of the writer.
        await town.Server.Do(turn =>
            turn.CastleOf(other.Session.uid).Relations[one.Session.uid] = new() { State = DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_BLOCKED });
        Assert.Equal((int)ERRCODE.FAIL_BLOCKED, await Write(name));
    }

    [Theory]
    [InlineData(200, 20, BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_ATTACK_WIN, BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_DEFENSE_LOSE)]
    [InlineData(100, 200, BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_ATTACK_LOSE, BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_DEFENSE_WIN)]
    public async Task Both_sides_read_what_a_battle_has_really_cost(int attackers, int defenders, BATTLE_RESULT_TYPE ofAttacker, BATTLE_RESULT_TYPE ofDefender)
    {
        using var world = await Begin(attackers, defenders);
        // The whole army marches, so that the castle's totals can be compared with the report
        // without soldiers who stayed at home.
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, attackers, heroes: 1));
        var way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        world.Pass(way.end_datetime - world.Town.Server.Clock.Now);
        // The report is as safe as the losses.
        world.Town.KillAndRestart();
        // The sessions ended with the server, so both sign in anew before they can ask.
        await world.SignIn();
        // Side 0 is the attacker and side 1 the defender, whoever reads; result_type is what is
        // told from the reader's view.
        foreach (var (player, side, result) in ((Player, int, BATTLE_RESULT_TYPE)[])[(world.One, 0, ofAttacker), (world.Other, 1, ofDefender)])
        {
            Assert.Equal(1, (await player.Enter()).num_mail!.num[(int)MAILBOX_TYPE.MAILBOX_TYPE_REPORTS]);
            var brief =
                Assert.Single((await player.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ { mailbox_type = (int)MAILBOX_TYPE.MAILBOX_TYPE_REPORTS })).mails!);
            var report = (await player.Ask<READ_MAIL_BATTLE_RES>(new READ_MAIL_REQ { mailbox_uid = brief.mailbox_uid })).mail_info!;
            Assert.Equal(((int)result, (int)result), (brief.result_type, report.result_type));
            var troops = Assert.Single(Assert.Single(report.teams[side]!.dominions!).troops!);
            var own = report.teams[side]!;
            await world.Change(player, castle =>
            {
                Assert.Equal(side == 0 ? attackers : defenders, troops.total);
                // Troops counts soldiers under way too, as the attacker's are still marching home.
                // Whoever is neither here nor among the wounded must be in SoldiersLost.
                Assert.Equal(castle.Troops.Sum(one => one.amount), troops.survived);
                Assert.Equal(castle.Wounded.Sum(one => one.amount), troops.wounded);
                Assert.Equal(castle.SoldiersLost, troops.total - troops.survived - troops.wounded);
                if (side == 1) Assert.Equal(castle.WallDamage, own.wall_durability_before - own.wall_durability_after, 0.01f);
                Assert.Equal(castle.Heroes.Where(hero => hero.state == (int)HERO_STATE.HERO_STATE_PRISONER).Select(hero => hero.hero_uid),
                    own.prisoners!.Select(hero => hero.hero_uid));
            });
            long wood = report.teams[0]!.dominions![0].resources!.wood;
            Assert.Equal(-wood, report.teams[1]!.dominions![0].resources!.wood);
            // The defender began with 3000 wood and loses it at once. The attacker's share is
            // still on the march, so his wealth is not compared.
            if (side == 1) await world.Change(player, castle => Assert.Equal(3000 - wood, castle.Wealth.wood));
        }
    }

    [Fact]
    public async Task Who_helped_to_defend_reads_of_his_own_losses_too()
    {
        using var world = await Begin(200, 60);
        await world.Town.Server.Do(turn =>
        {
            foreach (var player in (Player[])[world.One, world.Other]) turn.CastleOf(player.Session.uid).Guild = new(77, "Oak", "OAK", "010101");
        });
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, 100));
        // Long enough for the support to arrive before the raider sets out; otherwise the castle
        // would fight without it.
        world.Pass(3600);
        using var raider = await world.Town.Enter("raider");
        await world.Change(raider, castle => castle.Arm(300));
        Assert.Equal(0, await world.March(raider, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 150));
        world.Pass(3600);
        var reports = new List<MAIL_BATTLE_INFO>();
        foreach (var player in (Player[])[world.One, world.Other])
        {
            var mails = (await player.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ { mailbox_type = (int)MAILBOX_TYPE.MAILBOX_TYPE_REPORTS })).mails!;
            reports.Add((await player.Ask<READ_MAIL_BATTLE_RES>(new READ_MAIL_REQ { mailbox_uid = Assert.Single(mails).mailbox_uid })).mail_info!);
        }
        var sides = reports.ConvertAll(report => report.teams[1]!.dominions!);
        // The host stands first and the guest second in both reports, so the places 0 and 1 below
        // fit either.
        Assert.All(sides, side => Assert.Equal([world.Other.Session.uid, world.One.Session.uid], side.Select(one => one.dominion!.uid)));
        foreach (var (player, place, all) in ((Player, int, int)[])[(world.Other, 0, 60), (world.One, 1, 200)])
        {
            var troops = Assert.Single(sides[0][place].troops!);
            // One has 200 and sent 100: if 30 of them fall out, his castle counts 170, and 200 -
            // 170 equals the report's 100 - 70. Those who stayed at home cancel out.
            await world.Change(player, castle => Assert.Equal((all - castle.Troops.Sum(one => one.amount), castle.Wounded.Sum(one => one.amount)),
                (troops.total - troops.survived, troops.wounded)));
        }
    }

    [Fact]
    public async Task A_neighbour_writes_after_a_battle_but_not_to_who_lets_his_letters_lie()
    {
        using var town = new TestServer();
        using var player = await town.Enter("one");
        using var lord = await town.Enter("lord");
        async Task<List<MAIL_BRIEF_INFO>> Fight(bool won, long plunder = 100)
        {
            // Raises the end of a battle directly, with no march or fight, so that outcome and
            // plunder can be chosen freely.
            await town.Server.Do(turn =>
            {
                var neighbour = turn.CastleOf(lord.Session.uid);
                neighbour.IsNeighbour = true;
                turn.Raise(new Battles.Over(neighbour, turn.CastleOf(player.Session.uid), won,
                    new() { start_dominion_info = neighbour.Card(), resources = new() { food = plunder } }));
            });
            town.Server.Clock.Advance(TimeSpan.FromMinutes(10));
            return (await player.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ())).mails!;
        }
        // Nor does he thank for what he could not take.
        Assert.Empty(await Fight(true, plunder: 0));
        var letter = Assert.Single(await Fight(true));
        Assert.StartsWith("mail_raid_won", letter.from_system);
        // Still a single letter: while the first lies unread, the lost raid brings no second.
        Assert.Single(await Fight(false));
        await player.Ask<READ_MAIL_NORMAL_RES>(new READ_MAIL_REQ { mailbox_uid = letter.mailbox_uid });
        // With the first one read, a new letter comes, and the newest stands at index 0.
        Assert.StartsWith("mail_raid_lost", (await Fight(false))[0].from_system);
    }
}
