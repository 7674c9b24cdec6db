using System.Text;
using Tavrin.Packet;

namespace Server;

/// <summary>What a guild may be called.</summary>
public static class GuildNames
{
    private const int ShortestName = 3, LongestName = 12, TagLength = 3;
    /// <summary>What a name may hold beside letters and digits.</summary>
    private const string Marks = "!#%&*+-_.";
    private static readonly string[] s_languages = ["ko", "en", "ja", "es", "sc", "tc", "fr", "de", "ru"];

    internal static bool IsLanguage(string code) => s_languages.Contains(code);

    public static CHECK_VALID_GUILD_NAME_RES CheckName(CHECK_VALID_GUILD_NAME_REQ request, Turn turn)
    {
        RequireName(request.guild_name, turn, Guilds.Of(turn.Castle, turn));
        return new();
    }

    public static CHECK_VALID_GUILD_TAG_RES CheckTag(CHECK_VALID_GUILD_TAG_REQ request, Turn turn)
    {
        RequireTag(request.guild_tag, turn, Guilds.Of(turn.Castle, turn));
        return new();
    }

    /// <param name="own">A guild that may keep its name, or write it another way.</param>
    internal static void RequireName(string name, Turn turn, Guild? own = null)
    {
        var letters = name.EnumerateRunes();
        turn.Require(letters.Count() is >= ShortestName and <= LongestName, ERRCODE.FAIL_GUILD_NAME_LENGTH);
        turn.Require(letters.All(letter => Rune.IsLetterOrDigit(letter) || Marks.Contains((char)letter.Value)), ERRCODE.FAIL_GUILD_NAME_INVALID_CHARACTER);
        turn.Require(turn.Database.Value<long>($"SELECT count(*) FROM guild WHERE doc ->> '$.Name' = {name} COLLATE NOCASE AND uid <> {own?.Uid ?? 0}") == 0, ERRCODE.FAIL_DUPLICATED_GUILD_NAME);
    }

    internal static void RequireTag(string tag, Turn turn, Guild? own = null)
    {
        var letters = tag.EnumerateRunes();
        turn.Require(letters.Count() == TagLength, ERRCODE.FAIL_GUILD_TAG_LENGTH);
        turn.Require(letters.All(Rune.IsLetterOrDigit), ERRCODE.FAIL_GUILD_TAG_INVALID_CHARACTER);
        turn.Require(turn.Database.Value<long>($"SELECT count(*) FROM guild WHERE doc ->> '$.Tag' = {tag} COLLATE NOCASE AND uid <> {own?.Uid ?? 0}") == 0, ERRCODE.FAIL_DUPLICATED_GUILD_TAG);
    }

    internal static bool IsTaken(string name, string tag, Turn turn) =>
        turn.Database.Value<long>($"SELECT count(*) FROM guild WHERE doc ->> '$.Name' = {name} COLLATE NOCASE OR doc ->> '$.Tag' = {tag} COLLATE NOCASE") > 0;
}
