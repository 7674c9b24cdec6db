using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Letters of those whom nobody plays: the steward's welcome, and what neighbours have to say after a battle. They name texts
/// of the client, so that each player reads them in his own language.
/// </summary>
public static class Correspondence
{
    private const ulong WelcomeLasts = 30 * Days.Length;
    /// <summary>Seconds a messenger takes.</summary>
    private const ulong Way = 180;
    private const int FiveMinutes = 10101002, Food = 10101012, Wood = 10101017;

    public static void Welcome(PlayerCame came, Turn turn)
    {
        var castle = turn.CastleOf(came.Uid);
        if (castle.IsWelcomed) return;
        castle.IsWelcomed = true;
        Mails.Write(castle, new MAIL_EVENT_GIFT_INFO
        {
            mail_subject = "mail_welcome_title", mail_content = "mail_welcome", expire_datetime = turn.Now + WelcomeLasts,
            reward_items = Gains.Show([(FiveMinutes, 5), (Food, 2), (Wood, 2)]),
        }, turn);
    }

    /// <summary>Who has not read the last letter gets no other.</summary>
    public static void Answer(Battles.Over battle, Turn turn)
    {
        var (neighbour, player) = battle.Attacker.IsNeighbour ? (battle.Attacker, battle.Defender) : (battle.Defender, battle.Attacker);
        if (!neighbour.IsNeighbour || player.IsNeighbour || Mails.HasNew(player, MAILBOX_TYPE.MAILBOX_TYPE_INBOX, turn)) return;
        string about = (neighbour == battle.Attacker, battle.AttackerWon) switch
        {
            (true, true) => "mail_raid_won",
            (true, false) => "mail_raid_lost",
            (false, true) => "mail_raided",
            _ => "mail_raid_repelled",
        };
        turn.Schedule(turn.Now + Way, new LetterDue(neighbour.Uid, player.Uid, about));
    }

    public static void Arrive(LetterDue letter, Turn turn) => Mails.Write(turn.CastleOf(letter.To),
        new MAIL_NORMAL_INFO { from = turn.CardOf(letter.From), from_system = letter.Text, subject = letter.Text + "_title", content = letter.Text }, turn);
}

/// <summary>A neighbour's messenger reaches a player.</summary>
public sealed record LetterDue(ulong From, ulong To, string Text) : IEvent;
