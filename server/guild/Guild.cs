using System.Text.Json.Serialization;
using Rules;

namespace Server;

/// <summary>One guild, kept as one document.</summary>
public sealed class Guild
{
    /// <summary>Names the guild's chat channel too.</summary>
    public ulong Uid { get; set; }
    public string Name { get; set; } = "";
    public string Tag { get; set; } = "";
    public string Emblem { get; set; } = "";
    public string Language { get; set; } = "";
    /// <summary>The flag it flies; that of its language while this is empty.</summary>
    public string Nation { get; set; } = "";
    public string Description { get; set; } = "";
    public int JoinType { get; set; }
    /// <summary>The members with their <see cref="GuildRank"/>.</summary>
    public Dictionary<ulong, int> Ranks { get; set; } = [];
    /// <summary>Castles that ask to be taken in; some may have found another guild since.</summary>
    public HashSet<ulong> Applicants { get; set; } = [];
    /// <summary>What has happened, the newest first.</summary>
    public List<GuildDeed> History { get; set; } = [];
    /// <summary>When the neighbours in it do something next.</summary>
    public ulong NextStir { get; set; }

    [JsonIgnore]
    public ulong Leader => Ranks.First(member => member.Value == GuildRank.Leader).Key;

    [JsonIgnore]
    public string Flag => Nation.Length > 0 ? Nation : Language;

    [JsonIgnore]
    public GuildBadge Badge => new(Uid, Name, Tag, Emblem);
}

/// <summary>What a castle's card tells of its guild.</summary>
public sealed record GuildBadge(ulong Uid, string Name, string Tag, string Emblem);

/// <summary>One line of a guild's history.</summary>
/// <param name="Type">A <see cref="Tavrin.Packet.GUILD_HISTORY_TYPE"/>.</param>
public sealed record GuildDeed(int Type, ulong Castle, ulong Time);
