/*
 * Follows captured heroes through release, labour, being fetched back and going home unasked. Most
 * tests start from War.Begin, which signs in a captor and an owner and puts heroes straight into
 * the captor's cells; two others raise battles or send a real march to test the capture itself.
 * Each step is checked from both sides: notices and Enter for the owner, prisoner lists and counts
 * for the captor. The tests move the server's clock to just before or exactly onto a time limit,
 * so the three durations at the top have to agree with the server's own.
 */
using Server;

namespace Tests.ServerSide;

/// <summary>Heroes caught in battle: between the castle that holds them and the one they belong to.</summary>
public class CaptiveTests
{
    /// <summary>
    /// Differs from the hero the owner starts with, so one castle can have two distinct heroes.
    /// </summary>
    private const int OtherHero = Town.FirstHero + 1;
    /// <summary>
    /// Counted from the capture, a prisoner can be put to work after s_rest and fetched back by his
    /// lord after s_holding; s_labour is how long the work then lasts.
    /// </summary>
    private static readonly TimeSpan s_rest = TimeSpan.FromHours(4), s_holding = TimeSpan.FromHours(7), s_labour = TimeSpan.FromHours(5);

    [Fact]
    public async Task A_captured_hero_leaves_his_party_and_comes_back_when_he_is_set_free()
    {
        using var war = await War.Begin();
        ulong caught = (await war.Captor.WaitFor<UPDATE_PRISONER_NOTI>()).prisoner_uid;
        var told = (await war.Owner.WaitFor<UPDATE_HERO_NOTI>()).hero_info!;
        Assert.Equal(((int)HERO_STATE.HERO_STATE_PRISONER, caught, war.Captor.Session.uid),
            (told.state, told.prisoners![0].prisoner_uid, told.prisoners[0].from_dominion!.uid));
        Assert.Empty((await war.Owner.WaitFor<UPDATE_PARTY_NOTI>()).party!);
        // While he is held, the hero can't be put back into the party from which the capture took
        // him.
        Assert.Equal((int)ERRCODE.FAIL_PRISONER, (await war.Owner.Ask<SET_PARTY_ADD_RES>(new SET_PARTY_ADD_REQ { hero_uid = told.hero_uid })).err);

        war.Town.KillAndRestart();
        // Both connections belonged to the killed server. What is checked from here on was read
        // back by the new one, so the capture must have been stored.
        await war.SignIn();
        var owner = await war.Owner.Enter();
        Assert.Empty(owner.party!);
        Assert.Equal(Town.LordFace, owner.dominion!.face_code);
        Assert.Equal((1, 0), Counts(await war.Captor.Enter()));
        var prisoner = Assert.Single(await war.Prisoners());
        Assert.Equal((caught, war.Owner.Session.uid, Town.FirstHero), (prisoner.prisoner_uid, prisoner.dominion_brief!.uid, prisoner.prisoner!.hero_code));

        Assert.Equal(0, await war.Release(caught));
        // A released hero returns to the list and not to his party, so the owner has to add him
        // again by hand, as he does below.
        Assert.Equal((int)HERO_STATE.HERO_STATE_LIST, (await war.Owner.WaitFor<UPDATE_HERO_NOTI>()).hero_info!.state);
        Assert.Empty(await war.Prisoners());
        Assert.Equal(0, (await war.Owner.Ask<SET_PARTY_ADD_RES>(new SET_PARTY_ADD_REQ { hero_uid = told.hero_uid })).err);
        // The prisoner's uid is used up by the first release, so repeating the request finds
        // nobody.
        Assert.Equal((int)ERRCODE.FAIL_NO_PRISONER, await war.Release(caught));
    }

    [Fact]
    public async Task A_labourer_adds_to_what_the_castle_makes_until_his_time_is_over()
    {
        // The first capture takes the owner's starting hero; the second finds no free one and
        // makes a new hero.
        using var war = await War.Begin(captured: 2);
        ulong[] caught = [.. (await war.Prisoners()).Select(one => one.prisoner_uid)];
        float before = Percent(await war.Captor.Enter());
        // Stops one second short of four hours, so the refusal and the success below pin the limit
        // to the second.
        war.Town.Server.Clock.Advance(s_rest - TimeSpan.FromSeconds(1));
        Assert.Equal((int)ERRCODE.FAIL_NOT_COMPLETED_YET, await war.Enslave(caught[0]));
        war.Town.Server.Clock.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal(0, await war.Enslave(caught[0]));
        Assert.Equal((int)ERRCODE.FAIL_WORKING, await war.Enslave(caught[0]));
        // The second captive has rested just as long, so the refusal comes from the single labour
        // place being taken and not from the time.
        Assert.Equal((int)ERRCODE.FAIL_EXCEED_LABOR_CAPACITY, await war.Enslave(caught[1]));
        Assert.Equal((int)ERRCODE.FAIL_NO_PRISONER, await war.Enslave(12345));

        var labourer = Assert.Single((await war.Captor.Ask<GET_MY_SLAVE_LIST_RES>(new GET_MY_SLAVE_LIST_REQ())).prisoners!);
        Assert.Equal((ulong)s_labour.TotalSeconds, labourer.labor_end_datetime - labourer.labor_start_datetime);
        // Production codes follow the order of resources, so adding Resource.Stone to the food
        // code gives the code for stone.
        Assert.Equal((AbilityCode.FoodProduction + Resource.Stone, AbilityType.Percent), (labourer.boost_code, labourer.boost_type));
        Assert.True(labourer.boost_value > 0);
        var captor = await war.Captor.Enter();
        // A labourer moves from one count to the other: two captives show as one prisoner and one
        // labourer, not as two and one.
        Assert.Equal((1, 1), Counts(captor));
        Assert.Equal(before + labourer.boost_value, Percent(captor));

        // The time ends while the server is down; the hero is home all the same.
        war.Town.Server.Kill();
        // The clock moves between Kill and StartAgain, so no server is running when the work ends
        // and the new one has to catch up.
        war.Town.Server.Clock.Advance(s_labour);
        war.Town.StartAgain();
        await war.SignIn();
        captor = await war.Captor.Enter();
        Assert.Equal((1, 0), Counts(captor));
        Assert.Equal(before, Percent(captor));
        // The labourer is home while the other is still held after nine hours, four of rest and
        // five of labour. Passing the seven hours frees nobody here unless the lord asks. Sorting
        // makes the comparison independent of the heroes' order.
        Assert.Equal([(int)HERO_STATE.HERO_STATE_LIST, (int)HERO_STATE.HERO_STATE_PRISONER],
            (await war.Owner.Enter()).heroes!.Select(hero => hero.state).Order());

        // Counts a missing entry as 0, since a castle without such a bonus may have no entry at
        // all.
        static float Percent(ENTER_DOMINION_RES state) =>
            state.abilities!.Find(one => one.ability_code == AbilityCode.FoodProduction + Resource.Stone && one.type == AbilityType.Percent)?.value ?? 0;
    }

    [Fact]
    public async Task A_lord_gets_his_hero_back_once_he_was_held_long_enough()
    {
        using var war = await War.Begin();
        ulong caught = (await war.Prisoners()).Single().prisoner_uid;
        Assert.Equal((int)ERRCODE.FAIL_NOT_COMPLETED_YET, await GetBack(war.Owner, caught));
        war.Town.Server.Clock.Advance(s_holding);
        // The captor holds this prisoner but is not his lord, so to this request there is no such
        // prisoner.
        Assert.Equal((int)ERRCODE.FAIL_NO_PRISONER, await GetBack(war.Captor, caught));
        Assert.Equal(0, await GetBack(war.Owner, caught));
        var told = await war.Captor.WaitFor<UPDATE_PRISONER_NOTI>();
        // The captor did nothing himself, so this notice is how he learns that the prisoner is
        // gone.
        Assert.Equal(((int)NOTI_TYPE.NOTI_TYPE_CANCEL, (int)PRISONER_STATE.PRISONER_STATE_RELEASED), (told.noti_type, told.prisoner_state));
        Assert.Empty(await war.Prisoners());

        // One who works is not given back before his work is done.
        await war.Capture();
        caught = (await war.Prisoners()).Single().prisoner_uid;
        // Work begins at 6:59 after the capture and would end at 11:59. At 7:00 the holding time
        // is over, yet the request is refused because the labour still runs.
        war.Town.Server.Clock.Advance(s_holding - TimeSpan.FromMinutes(1));
        Assert.Equal(0, await war.Enslave(caught));
        war.Town.Server.Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal((int)ERRCODE.FAIL_NOT_COMPLETED_YET, await GetBack(war.Owner, caught));
    }

    [Fact]
    public async Task A_neighbour_lets_a_hero_go_by_himself_and_he_takes_his_place_again()
    {
        // Begins without captives because the captor has to be marked as a neighbour before he
        // catches anyone.
        using var war = await War.Begin(captured: 0);
        await war.Town.Server.Do(turn => turn.CastleOf(war.Captor.Session.uid).IsNeighbour = true);
        await war.Capture();
        Assert.Equal((int)HERO_STATE.HERO_STATE_PRISONER, (await war.Owner.WaitFor<UPDATE_HERO_NOTI>()).hero_info!.state);
        Assert.Empty((await war.Owner.WaitFor<UPDATE_PARTY_NOTI>()).party!);
        war.Town.Server.Clock.Advance(s_holding);
        // Nobody sends a request: the passing of the time alone frees him and, unlike a release by
        // a player, puts him back into the party.
        Assert.Single((await war.Owner.WaitFor<UPDATE_PARTY_NOTI>()).party!);
        Assert.Equal((int)HERO_STATE.HERO_STATE_PARTY, (await war.Owner.Enter()).heroes!.Single().state);
    }

    [Fact]
    public async Task Only_heroes_who_fought_and_lost_are_caught_and_only_while_there_is_a_cell()
    {
        using var war = await War.Begin(captured: 0);
        // The first fight has no hero with the attackers and the second is won by them, so neither
        // may yield a prisoner even in 300 battles.
        await Fight(heroes: 0, attackerWins: false);
        await Fight(heroes: 1, attackerWins: true);
        Assert.Empty(await war.Prisoners());
        await Fight(heroes: 1, attackerWins: false);
        Assert.Single(await war.Prisoners());
        // Gives the owner a second hero in his party. Without him the last fight would catch
        // nobody simply for want of a free hero, and would prove nothing about the cells.
        await war.Town.Server.Do(turn =>
        {
            var owner = turn.CastleOf(war.Owner.Session.uid);
            owner.Heroes.Add(new() { hero_uid = turn.NewUid(), hero_code = OtherHero, level = 1, rank = 1, state = (int)HERO_STATE.HERO_STATE_PARTY });
            owner.Party.Add(owner.Heroes[^1].hero_uid);
        });
        await Fight(heroes: 1, attackerWins: false);
        Assert.Single(await war.Prisoners());

        // The owner attacks the captor, often enough for any chance.
        Task Fight(int heroes, bool attackerWins) => war.Town.Server.Do(turn =>
        {
            // Raises the events directly, without marches or losses, so each battle differs from a
            // real one in everything but the winner and the number of heroes.
            for (int battle = 0; battle < 300; battle++)
                turn.Raise(new Battles.Over(turn.CastleOf(war.Owner.Session.uid), turn.CastleOf(war.Captor.Session.uid), attackerWins,
                    new() { with_hero = heroes }));
        });
    }

    [Fact]
    public async Task Who_has_lost_his_only_hero_on_a_march_hears_that_others_can_set_out()
    {
        using var world = await Neighbourhood.Begin(soldiers: 100, others: 150);
        // Nobody gets past so many jailers.
        await world.Change(world.Other, castle => castle.Buildings.AddRange(
            Enumerable.Repeat(new BUILDING_INFO { building_code = BuildingCode.Prison, level = BuildingCode.MaxLevel }, 10)));
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, soldiers: 100, heroes: 1));
        var march = (await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!.Single();
        var beaten = await world.Follow(world.One, march);
        // The march turns home without its hero, so he was caught in the battle itself and not on
        // arrival.
        Assert.Equal(((int)MARCH_STATE.MARCH_STATE_RETURN, 0), (beaten.march_state, beaten.with_hero));
        Assert.Equal(1, (await world.One.WaitFor<UPDATE_HERO_PARTY_NOTI>()).hero_in_dominion);
    }

    /// <summary>
    /// Takes the player as a parameter because the tests also ask as the captor, who must be turned
    /// down.
    /// </summary>
    private static async Task<int> GetBack(Player player, ulong uid) =>
        (await player.Ask<GET_BACK_PRISONER_RES>(new GET_BACK_PRISONER_REQ { prisoner_uid = uid })).err;

    private static (int Prisoners, int Labourers) Counts(ENTER_DOMINION_RES state) => (state.num_prisoners, state.num_slaves);

    /// <summary>Two players, one of whom holds a hero of the other.</summary>
    private sealed class War : IDisposable
    {
        public TestServer Town { get; } = new();
        /// <summary>
        /// Empty until SignIn has run, so a War should come from Begin and not from the constructor
        /// alone.
        /// </summary>
        public Player Captor { get; private set; } = null!;
        public Player Owner { get; private set; } = null!;

        public static async Task<War> Begin(int captured = 1)
        {
            var war = new War();
            await war.SignIn();
            // Both players enter before any capture, because Capture looks up both castles by the
            // uids of their sessions.
            await war.Captor.Enter();
            await war.Owner.Enter();
            for (int hero = 0; hero < captured; hero++) await war.Capture();
            return war;
        }

        public async Task SignIn()
        {
            // There is nobody to dispose of on the first call. On later ones the connections to
            // the stopped server are closed, and the same two names lead back to the same castles.
            Captor?.Dispose();
            Owner?.Dispose();
            Captor = await Player.SignIn(Town.Server, "captor");
            Owner = await Player.SignIn(Town.Server, "owner");
        }

        /// <summary>The first hero who is free; a new one when there is none.</summary>
        public Task Capture() => Town.Server.Do(turn =>
        {
            var owner = turn.CastleOf(Owner.Session.uid);
            // Skips heroes already held, so repeated calls catch different ones; a hero who came
            // home can be caught again.
            var hero = owner.Heroes.Find(one => one.state != (int)HERO_STATE.HERO_STATE_PRISONER);
            if (hero == null) owner.Heroes.Add(hero = new() { hero_uid = turn.NewUid(), hero_code = OtherHero, level = 1, rank = 1 });
            // Calls the server's capture itself, so neither a battle nor chance decides whether
            // the hero is caught.
            Server.Prisoners.Capture(turn.CastleOf(Captor.Session.uid), owner, hero, turn);
        });

        public async Task<List<PRISONER_INFO>> Prisoners() =>
            (await Captor.Ask<GET_MY_PRISONER_LIST_RES>(new GET_MY_PRISONER_LIST_REQ())).prisoners!;

        public async Task<int> Enslave(ulong uid) => (await Captor.Ask<ENSLAVE_PRISONER_RES>(new ENSLAVE_PRISONER_REQ { prisoner_uid = uid })).err;
        public async Task<int> Release(ulong uid) => (await Captor.Ask<RELEASE_PRISONER_RES>(new RELEASE_PRISONER_REQ { prisoner_uid = uid })).err;

        public void Dispose()
        {
            // Players go before the town, so that their connections close while the server is
            // still there.
            Captor.Dispose();
            Owner.Dispose();
            Town.Dispose();
        }
    }
}
