using System.Text.Json.Serialization;
using Tavrin.Packet;

namespace Server;

/// <summary>One guild with everything that belongs to it, kept as one document.</summary>
public sealed class Guild
{
    /// <summary>Count, power and leader are filled in when somebody asks.</summary>
    public GUILD_INFO Info { get; set; } = new();
    /// <summary>The members' ranks, 1 to 5; the only 5 is the leader.</summary>
    public Dictionary<ulong, int> Ranks { get; set; } = [];

    [JsonIgnore]
    public ulong Uid => Info.guild_uid;
}

public sealed record GuildBadge(ulong Uid, string Name, string Tag, string Emblem);
