using System.Text;
using System.Text.RegularExpressions;
using Tavrin.Packet;

namespace Server;

/// <summary>What a guild may be called.</summary>
public static partial class GuildNames
{
    private const int ShortestName = 3, LongestName = 12, TagLength = 3;

    public static CHECK_VALID_GUILD_NAME_RES CheckName(CHECK_VALID_GUILD_NAME_REQ request, Turn turn)
    {
        RequireName(request.guild_name, turn);
        return new();
    }

    public static CHECK_VALID_GUILD_TAG_RES CheckTag(CHECK_VALID_GUILD_TAG_REQ request, Turn turn)
    {
        RequireTag(request.guild_tag, turn);
        return new();
    }

    internal static void RequireName(string name, Turn turn)
    {
        var letters = name.EnumerateRunes();
        turn.Require(letters.Count() is >= ShortestName and <= LongestName, ERRCODE.FAIL_GUILD_NAME_LENGTH);
        turn.Require(letters.All(Rune.IsLetterOrDigit), ERRCODE.FAIL_GUILD_NAME_INVALID_CHARACTER);
        turn.Require(turn.Database.Value<long>($"SELECT count(*) FROM guild WHERE doc ->> '$.Name' = {name} COLLATE NOCASE") == 0, ERRCODE.FAIL_DUPLICATED_GUILD_NAME);
    }

    internal static void RequireTag(string tag, Turn turn)
    {
        turn.Require(tag.Length == TagLength, ERRCODE.FAIL_GUILD_TAG_LENGTH);
        turn.Require(tag.All(char.IsAsciiLetterOrDigit), ERRCODE.FAIL_GUILD_TAG_INVALID_CHARACTER);
        turn.Require(turn.Database.Value<long>($"SELECT count(*) FROM guild WHERE doc ->> '$.Tag' = {tag} COLLATE NOCASE") == 0, ERRCODE.FAIL_DUPLICATED_GUILD_TAG);
    }

    /// <summary>Three layers of two digits each.</summary>
    internal static bool IsEmblem(string code) => Emblem().IsMatch(code);

    [GeneratedRegex(@"\A[0-9]{6}\z")]
    private static partial Regex Emblem();
}
