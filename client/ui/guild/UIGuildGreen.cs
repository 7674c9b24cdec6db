namespace Tavrin;

/// <summary>A guild's emblem, name and language over a painting of its members.</summary>
public sealed class UIGuildGreen : Component
{
    [FromTemplate] UIGuildEmblem _emblem = null!;
    [FromTemplate] UILabel _lblGuildName = null!, _lblLang = null!;
    [FromTemplate] UISprite _sprGuildNation = null!;

    public void Show(GUILD_INFO guild)
    {
        _emblem.Show(guild.emblem_code);
        _lblGuildName.Text = Tags.Escape($"[{guild.tag}] {guild.name}");
        (_sprGuildNation.SpriteName, _lblLang.Text) = (Common.GetFlag(guild.nation_code, guild.lang_code), Common.GetNation(guild.lang_code));
    }
}
