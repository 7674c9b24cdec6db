namespace Tavrin;

// What marches and spies have come to is told at once, not only by a number at the mailbox.
public sealed partial class DataManager
{
    /// <summary>Older reports are no news.</summary>
    const ulong ReportIsNews = 20;

    ulong newestReport;

    void OnReports(GET_MY_MAILBOX_RES m)
    {
        if (m is not { mailbox_type: (int)MAILBOX_TYPE.MAILBOX_TYPE_REPORTS, mails: [var newest, ..] mails }) return;
        foreach (var report in mails.Where(r => r.mailbox_uid > newestReport && r.mail_state != (int)MAIL_STATE.MAIL_STATE_READ
            && r.sent_datetime + ReportIsNews > GetDBTimestamp()).Reverse())
            TellReport(report);
        newestReport = Math.Max(newestReport, newest.mailbox_uid);
    }

    /// <summary>Loot speaks for a slain monster, and the watch tower for the castle's own defence.</summary>
    void TellReport(MAIL_BRIEF_INFO report)
    {
        const int Won = 0, Lost = 1, NotSlain = 0;
        var type = (MAIL_TYPE)report.mail_type;
        bool isNews = type switch
        {
            MAIL_TYPE.MAIL_TYPE_BATTLE => report.result_type is Won or Lost,
            MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK => report.result_type == NotSlain,
            MAIL_TYPE.MAIL_TYPE_SPY or MAIL_TYPE.MAIL_TYPE_SPY_DETECTED => true,
            _ => false,
        };
        if (!isNews) return;
        bool good = type == MAIL_TYPE.MAIL_TYPE_SPY_DETECTED || (type != MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK && report.result_type == Won);
        string whom = report.from is { uid: not 0 } lord ? Common.GetDominionName(lord) : report.location is { } place ? Common.ConvertLocation(place) : "";
        mAttackNews.Enqueue((Common.OnDark(Common.GetSubject(report.result_type, report.subject, type)), whom,
            good ? GameSoundManager.GameSound.snd_rankup : GameSoundManager.GameSound.snd_warning));
    }
}
