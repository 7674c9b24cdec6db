/*
 * Draws the summary of a guild in one card that two kinds of row share. UIGuildList adds a single
 * click and UIGuildRequest adds accepting and declining. Both pass the record on to the card and
 * keep only the callbacks, so the requests are left to whoever fills the rows.
 */
namespace Tavrin;

/// <summary>What is told of a guild in a list.</summary>
public sealed class UIGuildCard : Component
{
    [FromTemplate] UIGuildEmblem _emblem = null!;
    [FromTemplate] UILabel _lblGuildName = null!, _lblGuildPower = null!, _lblGuildMember = null!, _lblGuildNation = null!;
    [FromTemplate] UISprite _sprGuildNation = null!;

    public void SetGuildInfo(GUILD_BRIEF_INFO guild)
    {
        _emblem.Show(guild.emblem_code);
        _lblGuildName.Text = Tags.Escape(guild.name);
        _lblGuildPower.Text = Common.ConvertCommaNumber(guild.power);
        _lblGuildMember.Text = CountOf(guild.num_member, guild.max_member);
        _lblGuildNation.Text = Common.GetNation(guild.lang_code);
        // Takes the language as well, since a guild that chose no flag flies that of its language.
        _sprGuildNation.SpriteName = Common.GetFlag(guild.nation_code, guild.lang_code);
    }

    /// <summary>
    /// Colours the first number alone: 12 and 50 give "12/50" with only the 12 in yellow.
    /// </summary>
    internal static string CountOf(int num_member, int max_member) => $"{Common.COLOR_YELLOW}{num_member}{Common.COLOR_END}/{max_member}";
}

/// <summary>A guild that can be visited.</summary>
public sealed class UIGuildList : Component
{
    [FromTemplate] UIGuildCard _card = null!;

    Action? eventClick;

    public void SetGuildInfo(GUILD_BRIEF_INFO guild, Action eventClick)
    {
        _card.SetGuildInfo(guild);
        this.eventClick = eventClick;
    }

    public void OnClickGuild() => eventClick?.Invoke();
}

/// <summary>A guild that invites the player.</summary>
public sealed class UIGuildRequest : Component
{
    [FromTemplate] UIGuildCard _card = null!;

    /// <summary>
    /// Here eventClick stands for accepting.
    /// </summary>
    Action? eventClick, eventDecline;

    public void SetGuildInfo(GUILD_BRIEF_INFO guild, Action eventClick, Action eventDecline)
    {
        _card.SetGuildInfo(guild);
        (this.eventClick, this.eventDecline) = (eventClick, eventDecline);
    }

    public void OnClickAccept() => eventClick?.Invoke();
    public void OnClickDecline() => eventDecline?.Invoke();
}
