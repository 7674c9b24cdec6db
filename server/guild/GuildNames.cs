/*
 * Checks names and tags for guilds against the naming rules and the guild table. The two request
 * methods let a player try a name or tag beforehand, through the same Require methods that
 * founding and renaming use. Those refuse with an error of their own for each failing, while
 * IsTaken only answers yes or no.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Whether a guild can have a name: it keeps the rules, and no other has it.</summary>
public static class GuildNames
{
    internal static bool IsLanguage(string code) => GuildNaming.Languages.Contains(code);

    public static CHECK_VALID_GUILD_NAME_RES CheckName(CHECK_VALID_GUILD_NAME_REQ request, Turn turn)
    {
        // A member's own guild is left out of the search, so its present name counts as free.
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
        turn.Require(GuildNaming.HasNameLength(name), ERRCODE.FAIL_GUILD_NAME_LENGTH);
        turn.Require(GuildNaming.HasNameLetters(name), ERRCODE.FAIL_GUILD_NAME_INVALID_CHARACTER);
        // Both sides are lowered, so "Wolves" is refused when another guild is called "WOLVES".
        // The database is asked last, once length and letters have passed.
        turn.Require(turn.Database.Value<long>($"SELECT count(*) FROM guild WHERE lower(doc ->> '$.Name') = lower({name}) AND uid <> {own?.Uid ?? 0}") == 0,
            ERRCODE.FAIL_DUPLICATED_GUILD_NAME);
    }

    internal static void RequireTag(string tag, Turn turn, Guild? own = null)
    {
        turn.Require(GuildNaming.HasTagLength(tag), ERRCODE.FAIL_GUILD_TAG_LENGTH);
        turn.Require(GuildNaming.HasTagLetters(tag), ERRCODE.FAIL_GUILD_TAG_INVALID_CHARACTER);
        turn.Require(turn.Database.Value<long>($"SELECT count(*) FROM guild WHERE lower(doc ->> '$.Tag') = lower({tag}) AND uid <> {own?.Uid ?? 0}") == 0,
            ERRCODE.FAIL_DUPLICATED_GUILD_TAG);
    }

    /// <summary>
    /// One clash is enough, in the name or in the tag, and no guild is left out.
    /// </summary>
    internal static bool IsTaken(string name, string tag, Turn turn) =>
        turn.Database.Value<long>($"SELECT count(*) FROM guild WHERE lower(doc ->> '$.Name') = lower({name}) OR lower(doc ->> '$.Tag') = lower({tag})") > 0;
}
