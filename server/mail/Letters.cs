/*
 * Checks a player's letter in full, stores a copy for each recipient through Mails.Write and then
 * raises Sent, from which Correspondence may pick a neighbour to write back.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What players write to each other.</summary>
public static class Letters
{
    private const int LongestSubject = 200, LongestContent = 8000;

    public sealed record Sent(Castle From, IReadOnlyList<Castle> To, string Subject) : IEvent;

    /// <summary>All get it or nobody does: a wrong name is mended before the letter leaves.</summary>
    public static COMPOSE_MAIL_RES Send(COMPOSE_MAIL_REQ request, Turn turn)
    {
        string[] names = [.. (request.to_ids ?? []).Distinct()];
        string subject = PlayerText.Line(request.subject, LongestSubject), content = PlayerText.Cut(request.content, LongestContent);
        turn.Require(names.Length is > 0 and <= LetterRules.MostRecipients && subject.Length > 0 && content.Length > 0, ERRCODE.FAIL_INVALID_PARAMETER);
        // ToList looks up all the names here, so an unknown one is refused before the first copy
        // is written.
        var recipients = names.Select(name => CastleSearch.Named(name, turn) ?? throw new RefusedException(ERRCODE.FAIL_NO_DOMINION_IN_MAIL)).ToList();
        turn.Require(!recipients.Exists(one => Friends.HasBlocked(one, turn.Uid)), ERRCODE.FAIL_BLOCKED);
        var from = turn.Castle.Card();
        // Each recipient gets a record of his own, since Mails.Write stamps a new uid into the one
        // it is given.
        recipients.ForEach(one => Mails.Write(one, new MAIL_NORMAL_INFO { from = from, subject = subject, content = content }, turn));
        turn.Raise(new Sent(turn.Castle, recipients, subject));
        return new() { new_mail_brief_info = new() { from = from, subject = subject, sent_datetime = turn.Now, mail_state = (int)MAIL_STATE.MAIL_STATE_READ } };
    }
}
