/*
 * Tries a limit once more often than it is granted and compares the whole list of answers: as many
 * zeros as granted, then the refusal. A guild, a deposit, a fully equipped hero and a running task
 * are set up whatever the case, and the text of the case chooses which request the loop sends.
 */
namespace Tests.ServerSide;

/// <summary>What is granted so many times and no more.</summary>
public class LimitTests
{
    /// <param name="granted">How often, before it is refused.</param>
    [Theory]
    [InlineData("a matured deposit", 1, ERRCODE.FAIL_NO_DEPOSIT)]
    [InlineData("a rank for all pieces of equipment", 1, ERRCODE.FAIL_NEED_EQUIP_FOR_RANK_UP)]
    [InlineData("help with a task", 10, ERRCODE.FAIL_NO_HELP)]
    [InlineData("a place in a guild, beside its founder", 49, ERRCODE.FAIL_EXCEED_GUILD_MEMBER)]
    public async Task Limits_hold(string what, int granted, ERRCODE refusal)
    {
        using var town = new TestServer();
        using var owner = await town.Enter("owner");
        ulong guild = await owner.FoundGuild(), hero = 0, task = 0;
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(owner.Session.uid);
            castle.Deposit = 700;
            Array.Fill(castle.Heroes[0].equips, 1);
            hero = castle.Heroes[0].hero_uid;
            castle.Tasks.Add(new()
            {
                task_uid = task = turn.NewUid(), task_type = (int)TASK_TYPE.TASK_TYPE_RESEARCH, task_total_time = 20000,
                task_finish_time = turn.Now + 20000, resources = new()
            });
        });
        var answers = new List<int>();
        // Runs granted + 1 times: for help with a task that makes ten zeros and an eleventh
        // answer, FAIL_NO_HELP.
        for (int time = 0; time <= granted; time++)
        {
            // Help and a place in the guild are asked for by a new player each time. He stays a
            // member after he is disposed, or the guild would not fill up.
            using var other = await Player.SignIn(town.Server, $"other-{time}");
            answers.Add(what switch
            {
                "a matured deposit" => (await owner.Ask<WITHDRAW_RES>(new WITHDRAW_REQ())).err,
                "a rank for all pieces of equipment" => await RankUp(),
                "help with a task" => await Help(other),
                _ => await Join(other),
            });
        }
        Assert.Equal([.. Enumerable.Repeat(0, granted), (int)refusal], answers);

        async Task<int> Join(Player other) => (await other.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild })).err;

        async Task<int> Help(Player other)
        {
            // The helper joins first. Eleven helpers and the founder stay well below the 50
            // places, so the guild's own limit does not get in the way.
            Assert.Equal(0, await Join(other));
            return (await other.Ask<HELP_RES>(new HELP_REQ { task_uid = task })).err;
        }

        // The next rank asks for all pieces anew; one is missing.
        async Task<int> RankUp()
        {
            int err = (await owner.Ask<HERO_RANK_UP_RES>(new HERO_RANK_UP_REQ { hero_uid = hero })).err;
            await town.Server.Do(turn => Array.Fill(turn.CastleOf(owner.Session.uid).Heroes[0].equips, 1, 0, 5));
            return err;
        }
    }
}
