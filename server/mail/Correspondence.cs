using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Letters of those whom nobody plays: the steward's welcome, what neighbours have to say after a battle, and their answers to
/// players' letters. They name texts of the client, so that each player reads them in his own language.
/// </summary>
public static class Correspondence
{
    private const ulong WelcomeLasts = 30 * Days.Length;
    /// <summary>Seconds a messenger takes.</summary>
    private const ulong Way = 180;
    /// <summary>Before another letter is answered.</summary>
    private const ulong AnswersRest = 3600;
    private const int MostADay = 4, MostUnread = 2;
    internal const string Invited = "mail_invited";
    private const string Raided = "mail_raided", AnswerWithPlace = "mail_answer_place";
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

    public static void Answer(Battles.Over battle, Turn turn)
    {
        var (neighbour, player) = battle.Attacker.IsNeighbour ? (battle.Attacker, battle.Defender) : (battle.Defender, battle.Attacker);
        if (!neighbour.IsNeighbour || player.IsNeighbour) return;
        // All that lay there was protected: nobody has sacks to thank for, or to miss.
        if (battle is { AttackerWon: true, March.resources: { food: 0, wood: 0, stone: 0, iron: 0, silver: 0 } }) return;
        string about = (neighbour == battle.Attacker, battle.AttackerWon) switch
        {
            (true, true) => "mail_raid_won",
            (true, false) => "mail_raid_lost",
            (false, true) => Raided,
            _ => "mail_raid_repelled",
        };
        turn.Schedule(turn.Now + Way, new LetterDue(neighbour.Uid, player.Uid, about));
    }

    /// <summary>One of those who got a player's letter writes back: whoever has something against him, else a friend.</summary>
    public static void Answer(Letters.Sent sent, Turn turn)
    {
        Castle[] lords = [.. sent.To.Where(one => one.IsNeighbour)];
        if (lords.Length == 0 || sent.From.IsNeighbour) return;
        turn.Random.Shuffle(lords);
        bool IsAngry(Castle lord) => Grudges.Holds(lord, sent.From.Uid, turn);
        var friends = Friends.Of(sent.From).ToHashSet();
        var lord = lords.OrderByDescending(IsAngry).ThenByDescending(one => friends.Contains(one.Uid)).First();
        string about = IsAngry(lord) ? "mail_answer_no" : turn.Random.Next(3) == 0 ? AnswerWithPlace : "mail_answer";
        turn.Schedule(turn.Now + (ulong)turn.Random.Next(2 * (int)Way, 6 * (int)Way), new LetterDue(lord.Uid, sent.From.Uid, about, sent.Subject));
    }

    /// <summary>Who has not read the last letter gets no other, unless he waits for an answer; nor does who got enough of them today.</summary>
    public static void Arrive(LetterDue letter, Turn turn)
    {
        var (lord, player) = (turn.CastleOf(letter.From), turn.CastleOf(letter.To));
        // He may have answered before the messenger came.
        if (letter.Text == Invited && !player.GuildInvitations.Contains(lord.Guild?.Uid ?? 0)) return;
        string? place = letter.Text == AnswerWithPlace ? GoodPlaces.Find(player, turn) : null;
        string about = letter.Text == AnswerWithPlace && place == null ? "mail_answer" : letter.Text;
        bool isWelcome = Mails.CountNew(player, MAILBOX_TYPE.MAILBOX_TYPE_INBOX, turn) <= (letter.Subject == null ? 0 : MostUnread)
            && Voices.Count("mail_", player.Uid, turn.Now - Days.Length, turn) < MostADay
            && (letter.Subject == null || Voices.Count("mail_answer", player.Uid, turn.Now - AnswersRest, turn) == 0);
        if (isWelcome && Voices.Find(about, lord, [player.Uid], turn) is { } line)
        {
            string name = player.Dominion.name;
            Mails.Write(player, new MAIL_NORMAL_INFO
            {
                from = lord.Card(), from_system = line, content = KeyedText.Of(line, name, place ?? lord.Guild?.Name ?? ""),
                subject = letter.Subject == null ? KeyedText.Of(line + "_title", name) : KeyedText.Of("mail_answer_title", letter.Subject),
            }, turn);
        }
        // If he won't read it, others will.
        else if (about == Raided) Chatter.SayToAll("say_beaten", lord, turn, player.Dominion.name);
    }
}

/// <summary>A neighbour's messenger reaches a player.</summary>
/// <param name="Text">What it is about; the lord finds the words.</param>
/// <param name="Subject">That of the letter it answers.</param>
public sealed record LetterDue(ulong From, ulong To, string Text, string? Subject = null) : IEvent;
