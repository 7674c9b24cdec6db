namespace Tavrin;

/// <summary>The last lines of the continent's or the guild's chat; a swipe changes between them.</summary>
public sealed partial class UIMenuBar
{
    const float Swipe = 150;

    [FromTemplate] UITextList _textList = null!;
    [FromTemplate] UILabel _lblSilence = null!;
    [FromTemplate] Node chatLines = null!, _sprContinentChat = null!, _sprGuildChat = null!;

    ulong channel_uid;
    /// <summary>The player's guild when the channel was chosen; 0 for none.</summary>
    ulong guildBefore;
    float? pressedAt;
    bool dragged;

    static GUILD_INFO? Guild => DataManager.instance?.mMyGuild is { guild_uid: not 0 } guild ? guild : null;
    bool ShowsGuild => Guild?.chat_channel_uid == channel_uid;

    void ChatInit()
    {
        Show(Guild != null);
        var touches = UIEvents.Of(_textList.Node);
        touches.Press += (_, down) =>
        {
            if (down) (pressedAt, dragged) = (Stage.UI.PointIn(Node)?.X, false);
        };
        touches.DragStart += _ => dragged = true;
        touches.DragEnd += _ => EndSwipe();
        touches.Click += _ =>
        {
            if (!dragged) OnClickChat();
        };
    }

    void EndSwipe()
    {
        if (Guild == null || pressedAt is not { } from || Stage.UI.PointIn(Node) is not { } to || MathF.Abs(to.X - from) <= Swipe) return;
        pressedAt = null;
        Show(!ShowsGuild);
    }

    void Show(bool guild)
    {
        guildBefore = Guild?.guild_uid ?? 0;
        channel_uid = (guild ? Guild?.chat_channel_uid : DataManager.instance?.mContinentChannelUID) ?? 0;
        (_sprGuildChat.Active, _sprContinentChat.Active) = (guild, !guild);
        RefreshChat();
    }

    void RefreshChat()
    {
        _textList.Clear();
        foreach (var line in (DataManager.instance?.GetChatList(channel_uid) ?? []).AsEnumerable().Reverse()) Append(line);
        ShowLines();
    }

    void Append(CHAT_INFO line)
    {
        string from = line.from_dominion == null ? "" : Common.GetDominionName(line.from_dominion);
        _textList.Append($"{Common.COLOR_YELLOW}{from}:{Common.COLOR_END} {Tags.Escape(line.msg.Trim('\n'))}");
        ShowLines();
    }

    /// <summary>Who has nobody to talk to yet sees more of the town instead. With a guild there are two channels to swipe between.</summary>
    void ShowLines()
    {
        bool silent = _textList.Count == 0;
        chatLines.Active = !silent || Guild != null;
        _lblSilence.Node.Active = silent;
    }

    void OnChatNoti(CHAT_NOTI said)
    {
        // The player's state has it already, in his own language.
        if (said.chat_info != null && said.channel_uid == channel_uid) Append(DataManager.instance!.GetChatList(channel_uid)[0]);
    }
}
