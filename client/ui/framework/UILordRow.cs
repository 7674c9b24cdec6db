namespace Tavrin;

/// <summary>A player in a list: face, name and power. A touch on the face opens his castle.</summary>
public sealed class UILordRow : Component
{
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] UILabel _lblName = null!, _lblPower = null!;

    /// <param name="tag">With his guild's tag, which says nothing among its members.</param>
    public void Set(DOMINION_BRIEF_INFO lord, bool tag = true)
    {
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(lord.face_code);
        Common.LinkPortraitProfile(_texHeroIcon, lord, false);
        _lblName.Text = tag ? Common.GetDominionName(lord) : Tags.Escape(lord.name);
        _lblPower.Text = Common.ConvertCommaNumber(lord.power);
    }
}
