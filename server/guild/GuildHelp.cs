/*
 * Lets guild members shorten one another's tasks. Open yields the guild's helpable tasks that
 * still have room for help; the request methods filter it, and Help applies one help to one task.
 * Who has helped is kept in the owner's Helpers under the task's uid, entered by Help and dropped
 * by Close when the task finishes or is cancelled. The Hear methods turn task and membership
 * events into news for the guild, which Tell finds through the castle.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// The members of a guild help one another with their work. Every task is open to help from its start, so nobody has to
/// ask; each member can help once, which takes some time off it.
/// </summary>
public static class GuildHelp
{
    private const int MostHelps = 10;
    /// <summary>In seconds. A hundredth of a long task is more.</summary>
    private const ulong LeastHelp = 60;

    public sealed record Helped(Castle Helper, Castle Owner) : IEvent;

    /// <summary>
    /// The asker's own tasks stay in this list, as only those he has helped with are left out;
    /// ForOthers drops both.
    /// </summary>
    public static GET_MY_GUILD_HELP_LIST_RES List(GET_MY_GUILD_HELP_LIST_REQ request, Turn turn) =>
        new()
        {
            helps = [.. Open(Guilds.OfAsker(turn), turn).Where(one => !HasHelped(turn.Uid, one.Owner, one.Task))
            .Select(one => Show(one.Owner, one.Task))]
        };

    public static HELP_RES One(HELP_REQ request, Turn turn)
    {
        // Without a match the pair is default and both parts are null, so testing the task is
        // enough. A task with all its helps is no longer in Open and is refused the same way.
        var (owner, task) = Open(Guilds.OfAsker(turn), turn).FirstOrDefault(one => one.Task.task_uid == request.task_uid && one.Owner.Uid != turn.Uid);
        turn.Require(task != null, ERRCODE.FAIL_NO_HELP);
        turn.Require(!HasHelped(turn.Uid, owner, task!), ERRCODE.FAIL_ALREADY_HELPED);
        return new() { help = Help(turn.Castle, owner.Uid, task!, turn) };
    }

    public static HELP_ALL_RES All(HELP_ALL_REQ request, Turn turn)
    {
        // The list is made before the first help, because Hurry may end a task and take it out of
        // the Tasks being walked.
        foreach (var (owner, task) in ForOthers(turn.Castle, Guilds.OfAsker(turn), turn).ToList())
            Help(turn.Castle, owner.Uid, task, turn);
        return new();
    }

    /// <summary>The guild knows of the task already; only one that nobody can help with is refused.</summary>
    public static ADD_GUILD_HELP_RES Ask(ADD_GUILD_HELP_REQ request, Turn turn)
    {
        Guilds.OfAsker(turn);
        turn.Require(IsHelpable(Tasks.Find(turn.Castle, request.task_uid)), ERRCODE.FAIL_INVALID_PARAMETER);
        return new();
    }

    public static void Hear(Tasks.Started started, Turn turn) => Tell(started.Castle, started.Task, NOTI_TYPE.NOTI_TYPE_NEW, turn);
    public static void Hear(Tasks.Finished finished, Turn turn) => Close(finished.Castle, finished.Task, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
    public static void Hear(Tasks.Cancelled cancelled, Turn turn) => Close(cancelled.Castle, cancelled.Task, NOTI_TYPE.NOTI_TYPE_CANCEL, turn);

    /// <summary>The new member hears what the others work on, and they hear of his work.</summary>
    public static void Hear(Membership.Joined joined, Turn turn)
    {
        foreach (var (owner, task) in ForOthers(joined.Castle, joined.Guild, turn))
            turn.Push(joined.Castle.Uid, News(owner, task, NOTI_TYPE.NOTI_TYPE_NEW, owner));
        foreach (var task in joined.Castle.Tasks) Tell(joined.Castle, task, NOTI_TYPE.NOTI_TYPE_NEW, turn);
    }

    /// <summary>
    /// Membership raises this before it clears castle.Guild; afterwards Tell would find no guild
    /// and send nothing.
    /// </summary>
    public static void Hear(Membership.Leaving leaving, Turn turn)
    {
        foreach (var (owner, task) in ForOthers(leaving.Castle, leaving.Guild, turn))
            turn.Push(leaving.Castle.Uid, News(owner, task, NOTI_TYPE.NOTI_TYPE_CANCEL, owner));
        foreach (var task in leaving.Castle.Tasks) Tell(leaving.Castle, task, NOTI_TYPE.NOTI_TYPE_CANCEL, turn);
    }

    /// <summary>How many tasks of others a member can help with.</summary>
    internal static int Waiting(Castle castle, Guild guild, Turn turn) => ForOthers(castle, guild, turn).Count();

    /// <summary>
    /// Checks neither the limit nor a second help by the same member; One and All rule these out
    /// beforehand through Open and HasHelped.
    /// </summary>
    internal static HELP_INFO Help(Castle helper, ulong ownerUid, TASK_INFO task, Turn turn)
    {
        var owner = turn.CastleOf(ownerUid);
        if (!owner.Helpers.TryGetValue(task.task_uid, out var helpers)) owner.Helpers.Add(task.task_uid, helpers = []);
        helpers.Add(helper.Uid);
        // Made once the helper is entered, so num_help counts him, and before Hurry, since Close
        // drops that entry if the task ends.
        var help = Show(owner, task);
        // A task of 7200 seconds loses 72; one of 3600 would lose 36 and loses 60 instead.
        Tasks.Hurry(owner, task, Math.Max(LeastHelp, task.task_total_time / 100), turn);
        if (owner.Tasks.Contains(task))
        {
            Tell(owner, task, NOTI_TYPE.NOTI_TYPE_UPDATE, turn, helper);
            // The tenth help ends the request while the task itself runs on. Helpers keeps its
            // entry, so Open goes on leaving the task out.
            if (helpers.Count == MostHelps) Tell(owner, task, NOTI_TYPE.NOTI_TYPE_FINISH, turn, helper);
        }
        DailyQuests.Count(helper, DailyQuest.HelpGuild, 1, turn);
        GuildPoints.Earn(helper, GuildPoints.ForHelp, turn);
        turn.Raise(new Helped(helper, owner));
        return help;
    }

    /// <summary>
    /// The news goes first, as Show counts the helpers from the entry removed next. A task nobody
    /// helped has no entry, and Remove then does nothing.
    /// </summary>
    private static void Close(Castle owner, TASK_INFO task, NOTI_TYPE how, Turn turn)
    {
        Tell(owner, task, how, turn);
        owner.Helpers.Remove(task.task_uid);
    }

    private static IEnumerable<(Castle Owner, TASK_INFO Task)> Open(Guild guild, Turn turn) =>
        from uid in guild.Ranks.Keys
        let owner = turn.Game.Castles.Look(uid)!
        from task in owner.Tasks
        where IsHelpable(task) && Helps(owner, task) < MostHelps
        select (owner, task);

    private static IEnumerable<(Castle Owner, TASK_INFO Task)> ForOthers(Castle helper, Guild guild, Turn turn) =>
        Open(guild, turn).Where(one => one.Owner != helper && !HasHelped(helper.Uid, one.Owner, one.Task));

    /// <summary>
    /// Exactly 60 seconds is too short, since the least help would use it all up; 61 will do.
    /// </summary>
    internal static bool IsHelpable(TASK_INFO task) => !task.Is(TASK_TYPE.TASK_TYPE_DEPOSIT) && task.task_total_time > LeastHelp;

    private static int Helps(Castle owner, TASK_INFO task) => owner.Helpers.GetValueOrDefault(task.task_uid)?.Count ?? 0;

    internal static bool HasHelped(ulong helper, Castle owner, TASK_INFO task) => owner.Helpers.GetValueOrDefault(task.task_uid)?.Contains(helper) == true;

    /// <summary>
    /// Without a helper the owner is named as the sender.
    /// </summary>
    private static void Tell(Castle owner, TASK_INFO task, NOTI_TYPE change, Turn turn, Castle? helper = null)
    {
        if (!IsHelpable(task) || Guilds.Of(owner, turn) is not { } guild) return;
        turn.Push(guild.Ranks.Keys, News(owner, task, change, helper ?? owner));
    }

    private static UPDATE_HELP_NOTI News(Castle owner, TASK_INFO task, NOTI_TYPE change, Castle from) =>
        new() { noti_type = (int)change, help = Show(owner, task), from_uid = from.Uid, from_name = from.Dominion.name };

    /// <summary>There is one request a task, so the task's uid serves for it.</summary>
    private static HELP_INFO Show(Castle owner, TASK_INFO task) => new()
    {
        help_uid = task.task_uid, guild_uid = owner.Guild!.Uid, dominion_uid = owner.Uid, task = task, num_help = Helps(owner, task), max_help = MostHelps,
    };
}
