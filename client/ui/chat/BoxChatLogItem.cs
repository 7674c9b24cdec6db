/*
 * Fills one chat line, using one of two sets of widgets. SetChatInfo compares the writer with the
 * player, shows the matching set and hides the other, then writes face, name, age and text into
 * it. The clicks pass the stored line on to the panel's callback or to the translations.
 */
namespace Tavrin;

/// <summary>One line of a chat. One's own stand to the right, those of others can be translated.</summary>
public sealed class BoxChatLogItem : Component
{
    /// <summary>
    /// The values are the indexes into the widget arrays, so 1 - type is the other side.
    /// </summary>
    public enum CHAT_TYPE { ME, OTHER }

    [FromTemplate] Node[] _boxMain = null!;
    [FromTemplate] UILabel[] _lblName = null!;
    [FromTemplate] UILabel[] _lblTime = null!;
    [FromTemplate] UILabel[] _lblContent = null!;
    [FromTemplate] UITexture[] _texHeroIcon = null!;
    [FromTemplate] Node _goTranslate = null!;

    CHAT_INFO _chatInfo = new();
    Translations? translations;
    Action<CHAT_INFO>? _eventClick;

    public void SetChatInfo(CHAT_INFO line, Translations translations, Action<CHAT_INFO> eventClick)
    {
        (_chatInfo, this.translations, _eventClick) = (line, translations, eventClick);
        var from = line.from_dominion ?? new();
        int type = (int)(from.uid == DataManager.instance!.mUID ? CHAT_TYPE.ME : CHAT_TYPE.OTHER);
        (_boxMain[type].Active, _boxMain[1 - type].Active) = (true, false);
        _texHeroIcon[type].MainTexture = Common.GetHeroesTexture(from.face_code);
        _lblName[type].Text = Common.GetDominionName(from);
        ulong now = DataManager.instance.GetDBTimestamp();
        // The times are unsigned, so a line stamped later than now would wrap to a huge age: 100 -
        // 103 has to become 0.
        _lblTime[type].Text = Common.ConvertSecToTimeStringBoard(now >= line.time ? now - line.time : 0);
        // Own lines skip the translation, and a line with none shown falls back to its message.
        // Escaping comes last so that it covers both.
        _lblContent[type].Text = Tags.Escape((type == (int)CHAT_TYPE.OTHER ? translations.Shown(line) : null) ?? line.msg);
        _goTranslate.Active = Translations.IsOffered;
    }

    public void OnClick() => _eventClick?.Invoke(_chatInfo);
    /// <summary>
    /// Only switches the state for this line; the row's text is written by SetChatInfo alone.
    /// </summary>
    public void OnClickTranslate() => translations?.Switch(_chatInfo);
}
