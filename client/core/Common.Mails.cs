/*
 * Chooses the subject line of a mail from its type and result, and recolours finished texts for
 * other grounds. GetSubject wraps its fixed texts in the shared colour tags, and OnParchment and
 * OnDark work by finding those same tags in the text.
 */
namespace Tavrin;

/// <summary>Subjects of mails and reports.</summary>
public sealed partial class Common
{
    /// <summary>
    /// Arms are tried from the top. The one for battle and spy mails stands below their known
    /// results, so an unknown result gives an empty subject instead of falling to the last arm,
    /// which shows the mail's own subject, escaped.
    /// </summary>
    public static string GetSubject(int result_type, string mailSubjcet, MAIL_TYPE type) => (type, result_type) switch
    {
        (MAIL_TYPE.MAIL_TYPE_BATTLE, 0) => Coloured(COLOR_BLUE, "1796"),
        (MAIL_TYPE.MAIL_TYPE_BATTLE, 1) => Coloured(COLOR_RED, "1797"),
        (MAIL_TYPE.MAIL_TYPE_BATTLE, 2) => Coloured(COLOR_BLUE, "1798"),
        (MAIL_TYPE.MAIL_TYPE_BATTLE, 3) => Coloured(COLOR_RED, "1799"),
        (MAIL_TYPE.MAIL_TYPE_GATHERING, _) => Game.Text("818"),
        (MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK, 0) => Coloured(COLOR_RED, "1806"),
        (MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK, _) => Coloured(COLOR_BLUE, "1805"),
        (MAIL_TYPE.MAIL_TYPE_SPY, 0) => Coloured(COLOR_BLUE, "1125"),
        (MAIL_TYPE.MAIL_TYPE_SPY, 1) => Coloured(COLOR_RED, "1126"),
        (MAIL_TYPE.MAIL_TYPE_SPY, 2) => Coloured(COLOR_RED, "1575"),
        (MAIL_TYPE.MAIL_TYPE_SPY_DETECTED, _) => Coloured(COLOR_BLUE, "1127"),
        (MAIL_TYPE.MAIL_TYPE_EVENT_POINT_REWARD, _) => Game.Text("1661"),
        (MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD, _) => Game.Text("1948"),
        (MAIL_TYPE.MAIL_TYPE_BATTLE or MAIL_TYPE.MAIL_TYPE_SPY, _) => "",
        _ => Tags.Escape(mailSubjcet),
    };

    /// <summary>The usual colours of good and bad are made for dark grounds; on parchment they need darker ones.</summary>
    public static string OnParchment(string text)
    {
        const string Gain = "[2f7a2c]", Lack = "[b5261e]";
        // Blue and green both become the one colour for gain. End tags are left alone, so the
        // pairs stay whole.
        return text.Replace(COLOR_BLUE, Gain, StringComparison.Ordinal).Replace(COLOR_GREEN, Gain, StringComparison.Ordinal)
            .Replace(COLOR_RED, Lack, StringComparison.Ordinal);
    }

    /// <summary>The usual red is too dark to be read there.</summary>
    public static string OnDark(string text) => text.Replace(COLOR_RED, UICostRow.LackingOnDark, StringComparison.Ordinal);

    /// <summary>
    /// The end tag keeps the colour from running on into text joined behind it.
    /// </summary>
    static string Coloured(string tag, string key) => tag + Game.Text(key) + COLOR_END;
}
