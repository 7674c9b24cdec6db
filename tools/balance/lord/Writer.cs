/*
 * Marks the lord's mail as read, writes one letter to the other members of his guild, and speaks
 * on the continent's channel and the guild's.
 */
using Server;

namespace Balance;

/// <summary>Looks at his letters, writes one, and says a word wherever somebody could hear it.</summary>
internal sealed class Writer(World world)
{
    public void Greet()
    {
        world.Do(turn => turn.Database.Execute($"UPDATE mail SET is_new = 0 WHERE castle = {turn.Uid}"));
        // Without a guild the whole chain is null and the list empty, so no letter is sent.
        string[] names = world.See(turn => Guilds.Of(turn.Castle, turn)?.Ranks.Keys.Where(uid => uid != turn.Uid)
            .Select(uid => turn.CardOf(uid).name).ToArray()) ?? [];
        if (names.Length > 0) world.Try(turn => Letters.Send(new() { to_ids = [.. names], subject = "Greetings", content = "How are you?" }, turn));
        foreach (ulong channel in world.See(turn => new[] { Continent.Of(turn.Castle).ChatChannel, turn.Castle.Guild?.Uid ?? 0 }))
            world.Do(turn => Chat.Say(new() { channel_uid = channel, msg = "Anybody there?" }, turn));
    }
}
