/*
 * Keeps the player's guild, the help requests, the wars and the counters in mNumGuildInfo.num in
 * step with the server. Learning of a guild sends requests, whose answers fill the lists whole;
 * later notices change single entries. Each change to a list is followed by a new count: slot 0
 * holds the help requests of others, slot 3 the wars. Slot 2, the gifts, has no list here and is
 * moved up and down instead. A guild_uid of 0 means that the player has no guild.
 */
namespace Tavrin;

// The guild, its help, wars and gifts.
public sealed partial class DataManager
{
    void ListenToGuild()
    {
        this.Listen<UPDATE_GUILD_NOTI>(OnUpdateGuildNoti);
        this.Listen<GET_MY_GUILD_RES>(OnGetMyGuildRes);
        this.Listen<UPDATE_GUILD_POINT_NOTI>(OnUpdateGuildPointNoti);
        this.Listen<UPDATE_HELP_NOTI>(OnUpdateHelpNoti);
        this.Listen<GET_MY_GUILD_HELP_LIST_RES>(OnGetMyGuildHelpListRes);
        this.Listen<HELP_RES>(OnHelpRes);
        this.Listen<HELP_ALL_RES>(OnHelpAllRes);
        this.Listen<UPDATE_MY_GUILD_NOTI>(OnUpdateMyGuildNoti);
        this.Listen<GET_GUILD_WAR_LIST_RES>(OnGetGuildWarListRes);
        this.Listen<UPDATE_GUILD_WAR_NOTI>(OnUpdateGuildWarNoti);
        this.Listen<UPDATE_GUILD_GIFT_NOTI>(OnUpdateGuildGiftNoti);
    }

    /// <summary>
    /// An answer without a guild record leaves all as it was; a record with guild_uid 0 is stored,
    /// but asks for no help list.
    /// </summary>
    void OnGetMyGuildRes(GET_MY_GUILD_RES m)
    {
        if (m.my_guild == null) return;
        mMyGuild = m.my_guild;
        if (mMyGuild.guild_uid != 0) Ask(new GET_MY_GUILD_HELP_LIST_REQ());
        AskForGuildNews(mMyGuild);
    }

    void AskForGuildNews(GUILD_INFO guild)
    {
        // Sent even for guild_uid 0, with whatever channel the record names; the requests below
        // need a real guild.
        Ask(new GET_CHAT_LOG_REQ { channel_uid = guild.chat_channel_uid });
        if (guild.guild_uid == 0) return;
        Ask(new GET_GUILD_WAR_LIST_REQ());
        // A guild brings quests of its own.
        Ask(new GET_MY_BONUS_LIST_REQ());
    }

    void OnUpdateGuildNoti(UPDATE_GUILD_NOTI m)
    {
        if (m.guild is not { } guild) return;
        if ((NOTI_TYPE)m.noti_type is NOTI_TYPE.NOTI_TYPE_FINISH or NOTI_TYPE.NOTI_TYPE_CANCEL)
        {
            // Finish and cancel both end the membership, whatever guild the notice carries.
            LeaveGuild();
            if (Stage.FindFirst<Panel_Guild>() == null) TellGuild("1659");
            return;
        }
        // Must be read before mMyGuild is replaced: 0 here means that the player had no guild
        // until now.
        bool joined = mMyGuild.guild_uid == 0;
        mMyGuild = guild;
        if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_NEW) AskForGuildNews(guild);
        // News of a guild he is already in ends here; the message and the broadcast are for
        // joining.
        if (!joined) return;
        if (Stage.FindFirst<Panel_GuildWithout>() == null && Stage.FindFirst<Panel_GuildWithJoin>() == null) TellGuild("1660");
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.GuildMessage());
    }

    /// <summary>In passing: the guild's own screens say it in a dialog.</summary>
    static void TellGuild(string key) => Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_TOP, Game.Text(key), "");

    /// <summary>The player is out of his guild: nothing of it stays.</summary>
    public void LeaveGuild()
    {
        // Cleared in place, so the array keeps its length and the handlers can go on writing to
        // its slots.
        Array.Clear(mNumGuildInfo.num);
        mMyHelps.Clear();
        mGuildWar.Clear();
        // An empty record instead of null, because other handlers read guild_uid without a check.
        mMyGuild = new();
    }

    /// <summary>
    /// Finish leaves the guild without a message. An update replaces all counters with the
    /// server's, then sets slot 3 again from the local list. Other kinds are ignored.
    /// </summary>
    void OnUpdateMyGuildNoti(UPDATE_MY_GUILD_NOTI m)
    {
        if (m.dominion_uid != mUID) return;
        if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_FINISH) LeaveGuild();
        else if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_UPDATE && m.guild_info != null)
        {
            (mMyGuild, mNumGuildInfo.num) = (m.guild_info, m.num);
            // The wars are followed one by one.
            mNumGuildInfo.num[3] = mGuildWar.Count;
        }
    }

    void OnUpdateGuildPointNoti(UPDATE_GUILD_POINT_NOTI m)
    {
        if (mMyDominion != null) mMyDominion.guild_point = m.guild_point;
    }

    /// <summary>Counts the requests of other members: the player cannot help himself.</summary>
    void CountHelps() => mNumGuildInfo.num[0] = mMyHelps.Count(h => h.dominion_uid != mUID);

    /// <summary>
    /// An unknown uid changes nothing. The count is left to the caller, which must run CountHelps
    /// afterwards.
    /// </summary>
    void RemoveHelp(ulong uid)
    {
        int at = mMyHelps.FindIndex(h => h.help_uid == uid);
        if (at >= 0) mMyHelps.RemoveAt(at);
    }

    void OnGetMyGuildHelpListRes(GET_MY_GUILD_HELP_LIST_RES m)
    {
        if (m.helps == null) return;
        // The message's own list is taken over, not copied; later notices add to it and remove
        // from it.
        mMyHelps = m.helps;
        CountHelps();
    }

    void OnHelpRes(HELP_RES m)
    {
        if (m.help == null) return;
        // A request the player has answered leaves the list, and so the count of those still
        // waiting for him.
        RemoveHelp(m.help.help_uid);
        CountHelps();
    }

    void OnHelpAllRes(HELP_ALL_RES _)
    {
        // The player's own stay: he wants to hear who helps him.
        if (mMyHelps.RemoveAll(help => help.dominion_uid != mUID) > 0) TellGuild("helped_all");
        // Just the player's own requests are left now, so the count becomes 0.
        CountHelps();
    }

    void OnUpdateHelpNoti(UPDATE_HELP_NOTI m)
    {
        if (m.help is not { } help) return;
        switch ((NOTI_TYPE)m.noti_type)
        {
            case NOTI_TYPE.NOTI_TYPE_NEW:
                mMyHelps.Add(help);
                break;
            // The guard also finds the place in the list; an update for an unknown request matches
            // no case and changes nothing.
            case NOTI_TYPE.NOTI_TYPE_UPDATE when mMyHelps.FindIndex(h => h.help_uid == help.help_uid) is >= 0 and var at:
                // Someone helped the player himself: he is told who and with which task. Requests
                // of others are updated silently.
                if (mMyHelps[at].dominion_uid == mUID && help.task != null)
                    Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_TOP, Game.Text("1984", m.from_name, Common.GetTaskDetailString(help.task)), "");
                mMyHelps[at] = help;
                break;
            case NOTI_TYPE.NOTI_TYPE_FINISH or NOTI_TYPE.NOTI_TYPE_CANCEL:
                RemoveHelp(help.help_uid);
                break;
        }
        // Runs after every kind of notice, as a new, changed or removed entry may belong to
        // another member.
        CountHelps();
    }

    void OnGetGuildWarListRes(GET_GUILD_WAR_LIST_RES m)
    {
        // No list in the answer keeps the known wars and their count.
        if (m.guild_wars == null) return;
        mGuildWar = m.guild_wars;
        mNumGuildInfo.num[3] = mGuildWar.Count;
    }

    void OnUpdateGuildWarNoti(UPDATE_GUILD_WAR_NOTI m)
    {
        if (m.guild_war_info is not { } war) return;
        // Gives -1 for a war not yet known. One with rallies alone never equals one with marches
        // alone, even if the type is the same.
        int at = mGuildWar.FindIndex(w => IsSame(w, war));
        // New and update are handled alike: a known war is replaced, an unknown one added. Any
        // other kind removes it, if it is there.
        if ((NOTI_TYPE)m.noti_type is NOTI_TYPE.NOTI_TYPE_NEW or NOTI_TYPE.NOTI_TYPE_UPDATE)
        {
            if (at >= 0) mGuildWar[at] = war;
            else mGuildWar.Add(war);
        }
        else if (at >= 0) mGuildWar.RemoveAt(at);
        mNumGuildInfo.num[3] = mGuildWar.Count;
    }

    /// <summary>Wars have no number of their own: their first rally, or else their first march, tells them apart.</summary>
    static bool IsSame(GUILD_WAR_INFO a, GUILD_WAR_INFO b) => a.guild_war_type == b.guild_war_type && (a, b) switch
    {
        ({ start_rallies: [var x, ..] }, { start_rallies: [var y, ..] }) => x.rally_uid == y.rally_uid,
        ({ start_marches: [var x, ..] }, { start_marches: [var y, ..] }) => x.march_uid == y.march_uid,
        _ => false,
    };

    /// <summary>The server counts the gifts that can be opened when they are listed or deleted; between that, they come and are claimed one by one.</summary>
    void OnUpdateGuildGiftNoti(UPDATE_GUILD_GIFT_NOTI m)
    {
        // Without a gift record this is false, so such an update leaves the count alone.
        bool claimed = m.guild_gift_info?.state == (int)GUILD_GIFT_STATE.GUILD_GIFT_STATE_CLAIMED;
        int change = (NOTI_TYPE)m.noti_type switch
        {
            NOTI_TYPE.NOTI_TYPE_NEW => 1,
            NOTI_TYPE.NOTI_TYPE_UPDATE when claimed => -1,
            _ => 0,
        };
        // With 3 gifts, a new one makes 4 and a claim brings it back to 3. A claim at 0 stays at 0
        // and does not go negative.
        mNumGuildInfo.num[2] = Math.Max(mNumGuildInfo.num[2] + change, 0);
    }
}
