namespace Tavrin;

/// <summary>The face of a hero of whom no more is known than who he is, as reports show him.</summary>
public sealed class UIHeroesPortrait : Component
{
    [FromTemplate] UISprite _sprFrame = null!, _sprBg = null!;
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] UISprite _wrapTableLine = null!;

    Action? eventSelect;

    public int HeroCode { get; private set; }

    /// <param name="depth">Faces that overlap lie over each other by this.</param>
    /// <param name="capture">He was taken in the battle.</param>
    public void SetHeroesPortrait(int heroCode, int depth, bool capture)
    {
        HeroCode = heroCode;
        _sprFrame.Depth = _texHeroIcon.Depth = depth;
        (_sprBg.Depth, _wrapTableLine.Depth) = (depth - 1, depth + 1);
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(heroCode);
        _wrapTableLine.Node.Active = capture;
    }

    public void SetEvent(Action? eventSelect) => this.eventSelect = eventSelect;
    public void OnClickSelect() => eventSelect?.Invoke();
}
