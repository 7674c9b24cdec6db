/*
 * Lets two players act at random against each other, kills the server in the midst of it and
 * checks that the world still adds up, twenty times over. Each round starts a Play loop for either
 * lord, moves the clock while they run, restarts the server and waits for both loops to end on
 * their broken connections. Only then do the players sign in again, and the totals are compared
 * with those taken before the war. Check looks for contradictions between the two castles and the
 * guilds, and the set of successful requests shows at the end that the war really took place.
 */
using Server;

namespace Tests.ServerSide;

/// <summary>Two lords who fight, help and catch each other without a pause while their server dies again and again.</summary>
public class WarKillTests
{
    private static readonly MARCH_TYPE[] s_marches = [MARCH_TYPE.MARCH_TYPE_ATTACK, MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, MARCH_TYPE.MARCH_TYPE_SPY];

    [Fact]
    public async Task Twenty_kills_in_the_middle_of_a_war_lose_no_soldier_no_hero_and_no_guild()
    {
        using var world = await Neighbourhood.Begin(500, 500);
        await world.Change(world.One, Equip);
        await world.Change(world.Other, Equip);
        // Taken after Equip, so that the raised castles are the measure for every later round.
        var before = await world.Count();
        // The fixed seed repeats the choices, but not how they interleave with the kill, which
        // depends on real time.
        var random = new Random(1);
        var done = new HashSet<string>();
        for (int kill = 0; kill < 20; kill++)
        {
            // Both loops run on unawaited until the kill, and each has a random source of its own,
            // since Random isn't made for use by several threads.
            Task[] lords = [Play(world, world.One, world.Other, random.Next(), done), Play(world, world.Other, world.One, random.Next(), done)];
            // Makes 10 to 59 steps, each a short real pause for the lords to act in and then a
            // leap of up to 3599 on the world's clock.
            for (int step = random.Next(10, 60); step > 0; step--)
            {
                await Task.Delay(1);
                world.Pass((ulong)random.Next(3600));
            }
            world.Town.KillAndRestart();
            // Must come before the count: Play looks up the town's server anew on each use, so a
            // lord not yet stopped could still capture a hero on the restarted one. A failure
            // other than a lost connection also comes out here.
            await Task.WhenAll(lords);
            await world.SignIn();
            Assert.Equal(before, await world.Count());
            await world.Town.Server.Do(turn => Check(turn.CastleOf(world.One.Session.uid), turn.CastleOf(world.Other.Session.uid), turn));
        }
        // A war in which nothing happens proves nothing.
        string[] expected = [.. s_marches.Select(static type => type.ToString()), nameof(CREATE_GUILD_REQ), nameof(JOIN_GUILD_REQ), nameof(LEAVE_GUILD_REQ),
            nameof(ENSLAVE_PRISONER_REQ), nameof(RELEASE_PRISONER_REQ)];
        // Each of the three marches and five requests must have succeeded at least once in all
        // rounds together. Both sides are sorted because a set has no order.
        Assert.Equal(expected.Order(), done.Order());
    }

    /// <summary>
    /// The VIP end lies far beyond reach: twenty rounds of at most 59 steps of 3599 add up to only
    /// 4,246,820.
    /// </summary>
    private static void Equip(Castle castle)
    {
        castle.Buildings.ForEach(one => one.level = 10);
        (castle.Dominion.vip_level, castle.Dominion.vip_end_datetime) = (10, ulong.MaxValue / 4);
    }

    /// <summary>
    /// Looks at both castles in turn as owner, with the other as captor, since captivity is
    /// recorded on either side and a half-kept change would leave them at odds.
    /// </summary>
    private static void Check(Castle one, Castle other, Turn turn)
    {
        foreach (var (owner, captor) in ((Castle, Castle)[])[(one, other), (other, one)])
        {
            Assert.Equal(captor.Captives.Select(captive => captive.Uid).Order(),
                owner.Heroes.SelectMany(hero => hero.prisoners ?? []).Select(captivity => captivity.prisoner_uid).Order());
            Assert.Equal(owner.Party.Order(), owner.Heroes.Where(hero => hero.state == (int)HERO_STATE.HERO_STATE_PARTY).Select(hero => hero.hero_uid).Order());
            if (Guilds.Of(owner, turn) is { } guild) Assert.Contains(owner.Uid, guild.Ranks.Keys);
            // Asks the database itself, where a lord without a guild must stand in no guild's
            // ranks and a member in exactly one. The uid is passed as text because the keys of a
            // JSON object are text.
            Assert.Equal(owner.Guild == null ? 0 : 1,
                turn.Database.Value<long>($"SELECT count(*) FROM guild, json_each(doc, '$.Ranks') WHERE key = {owner.Uid.ToString()}"));
        }
    }

    /// <summary>
    /// Sends random requests until the connection breaks, which is the only regular way out.
    /// Refusals are expected and merely not noted; other exceptions reach the test through the
    /// awaited task.
    /// </summary>
    private static async Task Play(Neighbourhood world, Player self, Player enemy, int seed, HashSet<string> done)
    {
        var random = new Random(seed);
        try
        {
            while (true)
            {
                switch (random.Next(7))
                {
                    case 0:
                        var type = s_marches[random.Next(s_marches.Length)];
                        bool spies = type == MARCH_TYPE.MARCH_TYPE_SPY;
                        // A spy march goes with 0 for both numbers; the others take 1 to 49 for
                        // the first and 0 or 1 for the second.
                        Note(type.ToString(), await world.March(self, enemy, type, spies ? 0 : random.Next(1, 50), spies ? 0 : random.Next(2)));
                        break;
                    case 1:
                        foreach (var march in (await self.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!)
                            await self.Ask<RECALL_MARCH_RES>(new RECALL_MARCH_REQ { march_uid = march.march_uid });
                        break;
                    case 2:
                        // Names run from Band000 to Band899, and the last three characters serve
                        // as the second argument: Band007 gives 007.
                        string name = $"Band{random.Next(900):000}";
                        Note(nameof(CREATE_GUILD_REQ), (await self.Ask<CREATE_GUILD_RES>(Player.Founding(name, name[^3..]))).err);
                        break;
                    case 3:
                        foreach (var guild in (await self.Ask<GET_GUILD_LIST_RES>(new GET_GUILD_LIST_REQ())).guilds!)
                            Note(nameof(JOIN_GUILD_REQ), (await self.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild.guild_uid })).err);
                        break;
                    case 4:
                        Note(nameof(LEAVE_GUILD_REQ), (await self.Ask<LEAVE_GUILD_RES>(new LEAVE_GUILD_REQ())).err);
                        await self.Ask<DISMISS_GUILD_RES>(new DISMISS_GUILD_REQ());
                        break;
                    case 5:
                        // Captures directly in a turn, so that there are prisoners to enslave and
                        // release without depending on how battles end.
                        await world.Town.Server.Do(turn => Catch(turn.CastleOf(self.Session.uid), turn.CastleOf(enemy.Session.uid), turn));
                        break;
                    default:
                        foreach (var prisoner in (await self.Ask<GET_MY_PRISONER_LIST_RES>(new GET_MY_PRISONER_LIST_REQ())).prisoners!)
                        {
                            Note(nameof(ENSLAVE_PRISONER_REQ),
                                (await self.Ask<ENSLAVE_PRISONER_RES>(new ENSLAVE_PRISONER_REQ { prisoner_uid = prisoner.prisoner_uid })).err);
                            Note(nameof(RELEASE_PRISONER_REQ),
                                (await self.Ask<RELEASE_PRISONER_RES>(new RELEASE_PRISONER_REQ { prisoner_uid = prisoner.prisoner_uid })).err);
                        }
                        break;
                }
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or OperationCanceledException)
        {
            // The server has been killed.
        }

        // Both lords write to the same set from their own tasks, hence the lock.
        void Note(string request, int err)
        {
            if (err == 0)
                lock (done) done.Add(request);
        }
    }

    private static void Catch(Castle captor, Castle owner, Turn turn)
    {
        // The march condition doesn't depend on the hero looked at: while any of the owner's
        // marches has a hero along, nobody is caught. Without marches it holds, and the first hero
        // not yet a prisoner is taken.
        var hero = owner.Heroes.Find(one => one.state != (int)HERO_STATE.HERO_STATE_PRISONER
            && Marches.Of(owner.Uid, turn).TrueForAll(march => march.with_hero == 0));
        if (hero != null) Prisoners.Capture(captor, owner, hero, turn);
    }
}
