namespace Tavrin;

/// <summary>The last lines of the continent's or the guild's chat; a swipe changes between them.</summary>
public sealed partial class UIMenuBar
{
    const float Swipe = 150, Tremble = 16;

    [FromTemplate] UITextList _textList = null!;
    [FromTemplate] UILabel _lblSilence = null!;
    [FromTemplate] Node chatLines = null!, _sprContinentChat = null!, _sprGuildChat = null!;

    ulong channel_uid;
    /// <summary>The player's guild when the channel was chosen; 0 for none.</summary>
    ulong guildBefore;
    /// <summary>The last one that is shown.</summary>
    CHAT_INFO? newest;
    Vector2? pressedAt;

    static GUILD_INFO? Guild => DataManager.instance?.mMyGuild is { guild_uid: not 0 } guild ? guild : null;
    bool ShowsGuild => Guild?.chat_channel_uid == channel_uid;

    void ChatInit()
    {
        Show(Guild != null);
        var touches = UIEvents.Of(_textList.Node);
        touches.Press += (_, down) =>
        {
            if (down) pressedAt = Stage.UI.PointIn(Node);
        };
        touches.DragEnd += _ => EndSwipe();
        touches.Click += _ =>
        {
            // A finger may tremble, as on the rows of a list.
            if (pressedAt is { } from && Stage.UI.PointIn(Node) is { } to && Vector2.Distance(from, to) < Tremble) OnClickChat();
        };
    }

    void EndSwipe()
    {
        if (Guild == null || pressedAt is not { } from || Stage.UI.PointIn(Node) is not { } to || MathF.Abs(to.X - from.X) <= Swipe) return;
        pressedAt = null;
        Show(!ShowsGuild);
    }

    void Show(bool guild)
    {
        guildBefore = Guild?.guild_uid ?? 0;
        channel_uid = (guild ? Guild?.chat_channel_uid : DataManager.instance?.mContinentChannelUID) ?? 0;
        (_sprGuildChat.Active, _sprContinentChat.Active) = (guild, !guild);
        _textList.Clear();
        newest = null;
        RefreshChat();
    }

    /// <summary>Adds what has been said since, or begins anew where that can't be told.</summary>
    void RefreshChat()
    {
        var lines = DataManager.instance?.GetChatList(channel_uid) ?? [];
        int come = newest == null ? lines.Count : lines.IndexOf(newest);
        if (come < 0)
        {
            _textList.Clear();
            come = lines.Count;
        }
        while (come > 0) Append(lines[--come]);
        newest = lines.FirstOrDefault();
        ShowLines();
    }

    void Append(CHAT_INFO line)
    {
        string from = line.from_dominion == null ? "" : Common.GetDominionName(line.from_dominion);
        _textList.Append($"{Common.COLOR_YELLOW}{from}:{Common.COLOR_END} {Tags.Escape(line.msg.Trim('\n'))}");
    }

    /// <summary>Who has nobody to talk to yet sees more of the town instead. With a guild there are two channels to swipe between.</summary>
    void ShowLines()
    {
        bool silent = _textList.Count == 0;
        chatLines.Active = !silent || Guild != null;
        _lblSilence.Node.Active = silent;
    }
}
