using Tavrin.Packet;

namespace Server;

/// <summary>
/// What a player hears who has no guild. The client asks for all
/// of it when it signs in. Each answer moves to a file of its own with the part of the game it belongs to.
/// </summary>
public static class Alone
{
    public static GET_MY_GUILD_RES Guild(GET_MY_GUILD_REQ request, Turn turn) => new() { my_guild = new(), guild_members = [] };
    public static GET_MY_GUILD_HELP_LIST_RES Helps(GET_MY_GUILD_HELP_LIST_REQ request, Turn turn) => new() { helps = [] };
    public static GET_GUILD_WAR_LIST_RES Wars(GET_GUILD_WAR_LIST_REQ request, Turn turn) => new() { guild_wars = [] };

    public static GET_GUILD_RES OtherGuild(GET_GUILD_REQ request, Turn turn) => throw new RefusedException(ERRCODE.FAIL_NO_GUILD);
    public static HELP_ALL_RES HelpAll(HELP_ALL_REQ request, Turn turn) => throw new RefusedException(ERRCODE.FAIL_NO_GUILD);
}
