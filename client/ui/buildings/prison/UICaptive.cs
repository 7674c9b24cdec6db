namespace Tavrin;

/// <summary>What the rows of prison and labour camp have in common: who is held, and from where.</summary>
public abstract class UICaptive : Component
{
    [FromTemplate] protected BoxHero _boxHero = null!;
    [FromTemplate]
    protected UILabel _lblHeroName = null!, _lblLevel = null!, _lblRank = null!, _lblDominionName = null!,
        _lblBoostDesc = null!, _lblEnslaveTime = null!;
    [FromTemplate] protected UIProgressBar _barEnslave = null!;
    [FromTemplate] Node _goHave = null!, _goEmpty = null!;

    /// <summary>A free place takes a narrow row.</summary>
    const int FreeHeight = 100;
    int height;

    Action? _eventProfile;

    protected void ShowPlace(bool taken)
    {
        (_goHave.Active, _goEmpty.Active) = (taken, !taken);
        if (Node.Get<UIWidget>() is not { } row) return;
        if (height == 0) height = row.Height;
        row.Height = taken ? height : FreeHeight;
    }

    protected void ShowCaptive(PRISONER_INFO info, Action profile)
    {
        _eventProfile = profile;
        var hero = info.prisoner ?? new();
        _boxHero.SetInfo(hero, null);
        _lblHeroName.Text = Common.GetRankColor((HERO_RANK)hero.rank)
            + Game.Text(ScriptManager.GetHeroes(hero.hero_code, 1, 1)?.Text("name_code") ?? "") + Common.COLOR_END;
        _lblLevel.Text = Common.ConvertLevel(hero.level);
        _lblRank.Text = Common.GetRankName((HERO_RANK)hero.rank);
        _lblDominionName.Text = Common.GetDominionName(info.dominion_brief ?? new());
        _lblBoostDesc.Text = ScriptManager.GetAbilityDesc(info.boost_code, info.boost_type, info.boost_value);
    }

    /// <summary>Counts down from a beginning to an end.</summary>
    protected void ShowTime(ulong start, ulong end)
    {
        ulong now = DataManager.instance!.GetDBTimestamp(), left = end > now ? end - now : 0;
        _lblEnslaveTime.Text = Common.ConvertSecToTimeString(left);
        _barEnslave.Value = end > start ? (float)left / (end - start) : 1;
    }

    /// <summary>How many places are taken, red when none is left; returns how many there are.</summary>
    internal static int ShowPlaces(UILabel label, int taken, int capacity)
    {
        int places = (int)DataManager.instance!.GetAbility(capacity, 0);
        label.Text = Common.OnParchment(taken < places ? $"{taken}/{places}" : $"{Common.COLOR_RED}{taken}/{places}{Common.COLOR_END}");
        return places;
    }

    public void OnClickProfile() => _eventProfile?.Invoke();

    /// <summary>Leads to the castle a captive comes from.</summary>
    internal static void ShowHome(PRISONER_INFO info) =>
        PopUpManager.CreatePopUp<Panel_Castle>("Panel_Castle", true, 2)?.SetTileInfo(info.dominion_brief?.uid ?? 0);
}
