/*
 * Builds a read-only view of one march out of up to three sections, each created under the same
 * table only if it has something to show. SetTroopsInfo picks the data and adds heroes, troops and
 * boosts in that order; the section components below turn their lists into rows. The troops come
 * from the march itself, while heroes and boosts are read from the player's present data.
 */
namespace Tavrin;

/// <summary>What a march of the player's carries: heroes, troops, and what makes its troops stronger.</summary>
public sealed class Panel_TroopsInfo : Panel_Base
{
    /// <summary>
    /// TroopBoosts is handed to GetAbilities, while IsPercent is compared with the "type" in an
    /// ability's jsonAbility, which is not the AbilityType asked for. An ability without
    /// jsonAbility drops out, as null doesn't equal 2.
    /// </summary>
    const int TroopBoosts = 3, IsPercent = 2;

    [FromTemplate] UITable _wrapTable = null!;

    /// <summary>To be called right after the screen is made.</summary>
    public void SetTroopsInfo(MARCH_INFO marchInfo)
    {
        var me = DataManager.instance!;
        if (marchInfo.with_hero == 1) Add<UITroopsHeroes>("UITroopsHeroes")?.SetTroopsHeroes(me.mMyParty);
        if (marchInfo.troops is { Count: > 0 } troops) Add<UITotalTroops>("UITotalTroops")?.SetTroops(troops);
        // Only strength is told in percent; the rest is for barracks and hospital.
        List<Game_ABILITY_INFO> boosts = [.. new[] { AbilityType.Plus, AbilityType.Percent }.SelectMany(type => me.GetAbilities(type, TroopBoosts))
            .Where(static a => a.jsonAbility?.Int("type") == IsPercent).OrderBy(static a => a.order)];
        if (boosts.Count > 0) Add<UITroopsBoost>("UITroopsBoost")?.SetTroopsBoost(boosts);
        // Set after the last section is added, so that the new layout takes in all of them.
        _wrapTable.RepositionNow = true;
    }

    /// <summary>
    /// May give null, which is why the callers fill a section through "?.".
    /// </summary>
    T? Add<T>(string row) where T : class => Stage.Templates.Create<T>(row, _wrapTable.Node);

    protected override void OnStart()
    {
        base.OnStart();
        ShowClose(1000);
    }
}

/// <summary>The heroes of a march.</summary>
public sealed class UITroopsHeroes : Component
{
    [FromTemplate] UITable _wrapTable = null!;

    public void SetTroopsHeroes(List<HERO_INFO> heroes) =>
        _wrapTable.Show("UIHeroesInfo", heroes, static h => h.hero_uid, static (UIHeroesInfo card, HERO_INFO h) => card.SetHeroesInfo(h));
}

/// <summary>The troops of a march by kind.</summary>
public sealed class UITotalTroops : Component
{
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UILabel _lblTotal = null!;

    public void SetTroops(List<TROOP_INFO> troops)
    {
        _lblTotal.Text = Common.ConvertCommaNumber(troops.Sum(static t => t.amount));
        // Amount and maximum are the same, as nothing is chosen here. Hiding the bar has to follow
        // SetTroopData, which turns it on again and writes "n / n" into the label.
        UIMarchTroop.ShowList(_wrapTable, troops, static (card, t) =>
        {
            card.SetTroopData((int)t.amount, (int)t.amount, (int)t.troop_code, null);
            card.HideSliderAmount(false);
        });
    }
}

/// <summary>What makes the player's troops stronger.</summary>
public sealed class UITroopsBoost : Component
{
    [FromTemplate] UITable _wrapTable = null!;

    /// <summary>
    /// The key needs both parts: the list joins Plus and Percent abilities, so one code could occur
    /// under either type.
    /// </summary>
    public void SetTroopsBoost(List<Game_ABILITY_INFO> boosts) =>
        _wrapTable.Show("UITroopsBoostLabel", boosts, static a => (a.type, a.ability_code),
            static (UITroopsBoostLabel line, Game_ABILITY_INFO a) => line.SetTroopsBoost(a.ability_code, a.type, a.value));
}

public sealed class UITroopsBoostLabel : Component
{
    [FromTemplate] UILabel _lblKey = null!, _lblValue = null!;

    public void SetTroopsBoost(int code, int type, float value)
    {
        _lblKey.Text = Game.Text(ScriptManager.GetAbility(code)?.Text("name_code") ?? "");
        _lblValue.Text = ScriptManager.GetAbilityVipDesc(code, type, value);
    }
}
