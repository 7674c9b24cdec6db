namespace Tavrin;

/// <summary>A fight of the guild as its screens tell of it: a rally of its own, or an attack on one of its members.</summary>
sealed class GuildWar(GUILD_WAR_INFO info)
{
    public enum MARKER { None, InstantGo, Join, Ing }

    public bool IsRally => info.guild_war_type == (int)GUILD_WAR_TYPE.GUILD_WAR_TYPE_RALLY;
    public RALLY_INFO? Rally => info.start_rallies?.FirstOrDefault();
    /// <summary>The enemy's, when he comes alone.</summary>
    public MARCH_INFO? March => Rally == null ? info.start_marches?.FirstOrDefault() : null;
    /// <summary>Wars have no number of their own.</summary>
    public (int, ulong) Key => (info.guild_war_type, Rally?.rally_uid ?? March?.march_uid ?? 0);

    public DOMINION_BRIEF_INFO Leader => Rally?.start_dominion_info ?? March?.start_dominion_info ?? new();
    public DOMINION_BRIEF_INFO Enemy => Rally?.target_dominion_info ?? March?.target_dominion_info ?? new();
    public LOCATION_INFO LeaderPlace => Rally?.start_loc ?? March?.start_loc ?? new();
    public LOCATION_INFO EnemyPlace => Rally?.target_loc ?? March?.target_loc ?? new();

    static bool IsMine(DOMINION_BRIEF_INFO? who) => who?.uid == DataManager.instance!.mUID;

    public bool IsLed => IsRally && IsMine(Leader);
    bool Marches => Rally?.rally_state == (int)RALLY_STATE.RALLY_STATE_MARCH || March != null;

    /// <summary>The leader can still call it off.</summary>
    public bool CanCancel => IsLed && !Marches;

    /// <summary>The player's troops are in it already, or his own castle is what it is about.</summary>
    public bool TakesPart => IsAtHome || Members.Any(static m => IsMine(m.Lord));

    /// <summary>The enemy marches on the player himself.</summary>
    public bool IsAtHome => !IsRally && IsMine(info.defense_dominion_info);

    /// <summary>Where help is wanted. Nobody marches to another continent.</summary>
    public LOCATION_INFO Place => IsRally ? LeaderPlace : EnemyPlace;
    public bool IsAbroad => Place.empire_code != DataManager.instance!.mMylocation?.empire_code;

    public MARKER Marker =>
        IsRally && Marches ? TakesPart ? MARKER.None : MARKER.Ing : IsLed ? MARKER.InstantGo : TakesPart || IsAbroad ? MARKER.Ing : MARKER.Join;

    /// <summary>Who marches with the rally, its leader first, or who stands by the attacked member.</summary>
    public IEnumerable<(DOMINION_BRIEF_INFO Lord, List<TROOP_INFO> Troops, MARCH_INFO? Coming)> Members => IsRally
        ? Rally?.marches?.Select(static m => (m.start_dominion_info ?? new(), m.troops ?? [],
            m.march_state == (int)MARCH_STATE.MARCH_STATE_TO_RALLY ? m : null)) ?? []
        : info.station_troops?.Select(static s => (s.from_dominion_info ?? new(), s.troops ?? [], (MARCH_INFO?)null)) ?? [];

    public long Troops => Members.Where(static m => m.Coming == null).Sum(static m => m.Troops.Sum(static t => t.amount));

    /// <summary>The text for what is going on, the seconds it still takes, and how full its bar is.</summary>
    public (string State, ulong Left, float Part) Time
    {
        get
        {
            if (Rally is { } rally) return Marches ? ("1751", Left(rally.end_datetime), Gone(rally.last_update_datetime, rally.end_datetime))
                : ("1331", Left(rally.march_datetime), 1 - Gone(rally.last_update_datetime, rally.march_datetime));
            return ("1751", Left(March?.end_datetime ?? 0), Gone(March?.last_update_datetime ?? 0, March?.end_datetime ?? 0));
        }
    }

    internal static ulong Left(ulong end) => DataManager.instance!.GetDBTimestamp() is var now && end > now ? end - now : 0;

    internal static float Gone(ulong start, ulong end) => end > start ? Math.Clamp((float)DataManager.instance!.SecondsSince(start) / (end - start), 0, 1) : 1;
}
