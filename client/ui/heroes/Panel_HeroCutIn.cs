namespace Tavrin;

/// <summary>A hero in full: he greets the player who has just won him, and can be looked at in the gallery.</summary>
public sealed class Panel_HeroCutIn : Panel_Base
{
    [FromTemplate] UITexture _texHero = null!;
    [FromTemplate] UILabel _lblName = null!, _lblDesc = null!;
    [FromTemplate] UITween _goCutIn = null!;
    [FromTemplate] SKILLINFO[] _skills = null!;
    [FromTemplate] Node _goNew = null!;

    Action? _eventClose;

    /// <summary>A hero the player has just won.</summary>
    public void SetData(int hero_code, Action? eventClose)
    {
        Set(hero_code, eventClose);
        _goNew.Active = true;
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_new_hero);
    }

    /// <summary>Any hero, whether the player has him or not.</summary>
    public void SetDataGallery(int hero_code, Action? eventClose)
    {
        Set(hero_code, eventClose);
        _goNew.Active = false;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, true, false, null);
    }

    protected override void OnFrame()
    {
        if (Stage.Pointer.Confirm && _goPopupCur == this) OnClickClose();
    }

    void Set(int hero_code, Action? eventClose)
    {
        _eventClose = eventClose;
        _texHero.StartRoutine(coShowHero(hero_code));
        if (ScriptManager.GetHeroes(hero_code, 1, 1) is not { } row) return;
        (_lblName.Text, _lblDesc.Text) = (row.Text("name"), row.Text("desc"));
        for (int i = 0; i < _skills.Length; i++) _skills[i].SetData(row.Int("skill_", i + 1));
        _goCutIn.PlayForward();
    }

    IEnumerator<Wait> coShowHero(int hero_code)
    {
        while (!Common.IsHeroCutInReady(hero_code)) yield return Wait.Frame;
        _texHero.MainTexture = Common.GetHeroCutInTexture(hero_code);
    }

    public void OnClickClose() => OnClose();

    /// <summary>However the player leaves, the next one is there.</summary>
    public override void OnClose()
    {
        var next = _eventClose;
        _eventClose = null;
        base.OnClose();
        next?.Invoke();
    }
}
