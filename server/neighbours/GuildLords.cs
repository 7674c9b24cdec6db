using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// What neighbouring lords do as members of a guild: they answer who wants to join or invites them, need help and give it,
/// write a line now and then, and share what they buy. They do so only while one of the guild's players is there to see it.
/// </summary>
public static class GuildLords
{
    private const int Minute = 60, LongestWork = 900;
    /// <summary>Lords who help with one task of a player.</summary>
    private const int MostHelpers = 4;

    public static void Hear(Recruiting.Applied applied, Turn turn)
    {
        if (turn.CastleOf(applied.Guild.Leader).IsNeighbour) turn.Schedule(Soon(20, 90, turn), new ApplicationRead(applied.Guild.Uid, applied.Castle.Uid));
    }

    public static void Answer(ApplicationRead read, Turn turn)
    {
        var castle = turn.CastleOf(read.Castle);
        // He reads it once: whoever cannot be taken in now may ask again.
        if (turn.Game.Guilds.Find(read.Guild) is { } guild && guild.Applicants.Remove(castle.Uid) && castle.Guild == null
            && guild.Ranks.Count < Guilds.MostMembers)
            Membership.Add(castle, guild, GuildRank.Lowest, turn);
    }

    public static void Hear(Recruiting.Invited invited, Turn turn)
    {
        if (invited.Castle.IsNeighbour) turn.Schedule(Soon(20, 120, turn), new InvitationRead(invited.Guild.Uid, invited.Castle.Uid));
    }

    /// <summary>A lord follows a leader who is not much weaker than he is.</summary>
    internal static bool WouldFollow(Castle lord, Guild guild, Turn turn)
    {
        const int Patience = 5;
        return turn.CardOf(guild.Leader).level + Patience >= lord.Card().level;
    }

    public static void Answer(InvitationRead read, Turn turn)
    {
        var lord = turn.CastleOf(read.Castle);
        if (!lord.GuildInvitations.Remove(read.Guild) || turn.Game.Guilds.Find(read.Guild) is not { } guild || lord.Guild != null) return;
        if (guild.Ranks.Count < Guilds.MostMembers && WouldFollow(lord, guild, turn)) Membership.Add(lord, guild, GuildRank.Lowest, turn);
    }

    public static void Hear(Membership.Joined joined, Turn turn)
    {
        if (joined.Castle.IsNeighbour || !Of(joined.Guild, turn).Any()) return;
        turn.Schedule(Soon(Minute, 3 * Minute, turn), new NewcomerGreeted(joined.Guild.Uid, joined.Castle.Uid));
        Begin(joined.Castle, turn);
    }

    public static void Greet(NewcomerGreeted greeted, Turn turn)
    {
        if (turn.Game.Guilds.Find(greeted.Guild) is { } guild && guild.Ranks.ContainsKey(greeted.Castle) && Of(guild, turn).FirstOrDefault() is { } lord)
            GuildBoard.Post(guild, lord, WordsOf(guild, turn).Text("welcome").Replace("{0}", turn.CardOf(greeted.Castle).name), turn);
    }

    public static void Hear(PlayerCame came, Turn turn) => Begin(turn.CastleOf(came.Uid), turn);

    /// <summary>A player's guild begins to stir, unless it does already.</summary>
    private static void Begin(Castle player, Turn turn)
    {
        if (Guilds.Of(player, turn) is { } guild && guild.NextStir <= turn.Now && Of(guild, turn).Any()) PlanStir(guild, 1, 4, turn);
    }

    private static void PlanStir(Guild guild, int soonest, int latest, Turn turn) =>
        turn.Schedule(guild.NextStir = Soon(soonest * Minute, latest * Minute, turn), new GuildStirs(guild.Uid));

    /// <summary>One of the lords does something.</summary>
    public static void Stir(GuildStirs stirs, Turn turn)
    {
        if (turn.Game.Guilds.Find(stirs.Guild) is not { } guild || guild.NextStir != turn.Now || !guild.Ranks.Keys.Any(turn.IsPlaying)) return;
        Castle[] lords = [.. Of(guild, turn)];
        if (lords.Length == 0) return;
        RaiseHelpers(guild, turn);
        var lord = AnyOf(lords, turn);
        // Most of it is work that others can help with.
        switch (turn.Random.Next(160))
        {
            case < 4: WriteSaying(guild, lord, turn); break;
            case < 7: GuildGifts.GiveAll(lord, GUILD_GIFT_TYPE.GUILD_GIFT_TYPE_PURCHASE, turn.Random.Next(10), turn); break;
            case < 10: GuildGifts.GiveAll(lord, GUILD_GIFT_TYPE.GUILD_GIFT_TYPE_MONSTER_HUNTING, 1 + lord.Card().level / 5, turn); break;
            case < 20: RallyingLords.Call(lord, guild, turn); break;
            default:
                if (Array.FindAll(lords, one => one.Tasks.Count == 0) is { Length: > 0 } free) Work(AnyOf(free, turn), turn);
                break;
        }
        PlanStir(guild, 1, 2, turn);
    }

    /// <summary>One that nobody has written within a week, if there is one left.</summary>
    private static void WriteSaying(Guild guild, Castle lord, Turn turn)
    {
        const int Sayings = 6;
        var words = WordsOf(guild, turn);
        string[] unsaid = [.. Enumerable.Range(1, Sayings).Select(n => words.Text("post_", n)).Except(GuildBoard.Since(turn.Now - Voices.Week, guild, turn))];
        if (unsaid.Length > 0) GuildBoard.Post(guild, lord, unsaid[turn.Random.Next(unsaid.Length)], turn);
    }

    /// <summary>A neighbour who leads a guild promotes players for a good day's work, as far as the rank next to his own.</summary>
    private static void RaiseHelpers(Guild guild, Turn turn)
    {
        const int GoodDay = 100, Promoted = (int)GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_CHANGE_RANK_UP;
        if (!turn.Game.Castles.Look(guild.Leader)!.IsNeighbour) return;
        foreach (ulong uid in guild.Ranks.Keys.Where(turn.IsPlaying).ToList())
        {
            if (guild.Ranks[uid] >= GuildRank.Officer || DailyQuests.Today(turn.CastleOf(uid), turn).GuildPoints < GoodDay) continue;
            if (guild.History.Exists(deed => deed.Type == Promoted && deed.Castle == uid && deed.Time / Days.Length == Days.Today(turn))) continue;
            guild.Ranks[uid]++;
            GuildHistory.Note(guild, GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_CHANGE_RANK_UP, uid, turn);
            Guilds.TellMembers(guild, turn);
        }
    }

    /// <summary>He builds what lags behind his castle; in a finished town there are still recruits to train.</summary>
    private static void Work(Castle lord, Turn turn)
    {
        if (lord.Buildings.Find(one => one.level < lord.Card().level) is { } building)
        {
            int level = (int)building.level + 1;
            building.state = (uint)BUILDING_STATE.BUILDING_STATE_PROGRESS;
            Start(TASK_TYPE.TASK_TYPE_BUILD, building.position_code, building.building_code, $"{level}",
                turn.RulesOf(lord).BuildingTime((int)building.building_code, level));
        }
        else if (lord.Troops.Count > 0)
        {
            // A few at a time: he is not to outgrow his castle.
            var kind = lord.Troops[turn.Random.Next(lord.Troops.Count)];
            Start(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS, kind.troop_code, Math.Max(1, kind.amount / 200), "", turn.Random.Next(LongestWork));
        }

        void Start(TASK_TYPE type, long slot, long value, string about, int seconds) => Tasks.Start(lord,
            new() { task_type = (int)type, task_slot = (int)slot, task_value = (int)value, task_param = about, resources = new() },
            Math.Clamp(seconds, 5 * Minute, LongestWork), turn);
    }

    public static void Hear(Tasks.Started started, Turn turn)
    {
        if (!started.Castle.IsNeighbour && GuildHelp.IsHelpable(started.Task) && Guilds.Of(started.Castle, turn) is { } guild && Of(guild, turn).Any())
            PlanHelp(started.Castle.Uid, started.Task.task_uid, turn);
    }

    private static void PlanHelp(ulong owner, ulong task, Turn turn) => turn.Schedule(Soon(15, 3 * Minute, turn), new LordHelps(owner, task));

    public static void Help(LordHelps helps, Turn turn)
    {
        var owner = turn.CastleOf(helps.Owner);
        if (owner.Tasks.Find(one => one.task_uid == helps.Task) is not { } task || Guilds.Of(owner, turn) is not { } guild) return;
        Castle[] helpers = [.. Of(guild, turn).Where(lord => !GuildHelp.HasHelped(lord.Uid, owner, task))];
        int helped = Of(guild, turn).Count() - helpers.Length;
        if (helpers.Length == 0 || helped >= MostHelpers) return;
        GuildHelp.Help(AnyOf(helpers, turn), owner.Uid, task, turn);
        if (owner.Tasks.Contains(task)) PlanHelp(owner.Uid, task.task_uid, turn);
    }

    /// <summary>To be looked at only.</summary>
    internal static IEnumerable<Castle> Of(Guild guild, Turn turn) =>
        guild.Ranks.Keys.Select(uid => turn.Game.Castles.Look(uid)!).Where(castle => castle.IsNeighbour);

    private static Castle AnyOf(Castle[] lords, Turn turn) => turn.CastleOf(lords[turn.Random.Next(lords.Length)].Uid);

    private static DesignRow WordsOf(Guild guild, Turn turn) => turn.Tables[ServerTables.NeighbourGuild].Find(guild.Language)!;

    private static ulong Soon(int soonest, int latest, Turn turn) => turn.Now + (ulong)turn.Random.Next(soonest, latest);
}

/// <summary>The leader of that guild gets round to who asks to join.</summary>
public sealed record ApplicationRead(ulong Guild, ulong Castle) : IEvent;

/// <summary>A lord gets round to an invitation.</summary>
public sealed record InvitationRead(ulong Guild, ulong Castle) : IEvent;

public sealed record NewcomerGreeted(ulong Guild, ulong Castle) : IEvent;

/// <summary>It is time for one of that guild's lords to do something.</summary>
public sealed record GuildStirs(ulong Guild) : IEvent;

/// <summary>A guild mate looks after that task.</summary>
public sealed record LordHelps(ulong Owner, ulong Task) : IEvent;
