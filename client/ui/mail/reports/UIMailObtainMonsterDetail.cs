/*
 * Fills the mail report of an attack on a monster. SetMonsterData and SetItemAmount return the
 * component so that calls can be chained, and SetHeroesInfo creates a UIMailHeroListMember under
 * the same node for each hero. Full HP and strengths come from design rows, the damage from the
 * report's records, and a monster row that is not found counts as 0. Both classes turn amounts
 * into bar lengths through UIMailHeroListMember.Share.
 */
namespace Tavrin;

/// <summary>An attack on a monster: what it has left, what it dropped and how the heroes fared.</summary>
public sealed class UIMailObtainMonsterDetail : Component
{
    const float HpSeconds = 1.5f;

    [FromTemplate] UITexture _texMonsterIcon = null!;
    [FromTemplate]
    UILabel _lblMonsterName = null!, _lblMonsterAttack = null!, _lblMonsterDefense = null!, _lblHp = null!,
        _lblDeltaHp = null!, _lblPosition = null!;
    [FromTemplate] UITable _wrapItemTable = null!;
    [FromTemplate] Node _goItem = null!;
    [FromTemplate] UIProgressBar _sliderHp = null!;

    public UIMailObtainMonsterDetail SetMonsterData(FIELD_OBJECT_INFO monster, int delta_Hp)
    {
        var row = ScriptManager.GetFieldMonster(monster.object_code, monster.level);
        // monster.value is the HP taken off so far, not what is left: 1,000 full with a value of
        // 700 leaves 300. The floor of 0 covers damage beyond the full HP and a missing row.
        long full = row?.Long("hp") ?? 0, left = Math.Max(full - monster.value, 0);
        _lblMonsterName.Text = $"{Common.ConvertLevel(monster.level)} {Game.Text(row?.Text("name_code") ?? "")}";
        _lblMonsterAttack.Text = $"{Game.Text("833")}: {Common.ConvertCommaNumber(row?.Long("attack") ?? 0)}";
        _lblMonsterDefense.Text = $"{Game.Text("830")}: {Common.ConvertCommaNumber(row?.Long("defense") ?? 0)}";
        _texMonsterIcon.MainTexture = Common.GetMonsterTexture(monster.object_code);
        _lblHp.Text = Common.ConvertCommaNumber(left);
        // Shown as a loss whichever sign delta_Hp has; it is widened first because Math.Abs throws
        // on int.MinValue.
        _lblDeltaHp.Text = Common.OnParchment($"{Common.COLOR_RED}{Common.ConvertChange(-Math.Abs((long)delta_Hp))}{Common.COLOR_END}");
        // The HP before the blow is what is left minus delta_Hp, which is negative for a loss.
        // With 1,000 full, 300 left and a delta of -200, the bar falls from 0.5 to 0.3.
        float before = UIMailHeroListMember.Share(left - delta_Hp, full), after = UIMailHeroListMember.Share(left, full);
        Stage.Tweens.Run(Node, HpSeconds, t => _sliderHp.Value = before + (after - before) * t);
        if (monster.location != null) Common.LinklableLoaction(_lblPosition, monster.location);
        return this;
    }

    public UIMailObtainMonsterDetail SetItemAmount(List<ITEM_BRIEF_INFO>? items)
    {
        _goItem.Active = items is { Count: > 0 };
        _wrapItemTable.SetItems(items);
        return this;
    }

    /// <summary>
    /// Adds rows without removing earlier ones, so it is meant to be called once per report.
    /// </summary>
    public void SetHeroesInfo(List<MAIL_MONSTER_ATTACK_HERO_INFO> heroes, int total_damage)
    {
        foreach (var hero in heroes) Stage.Templates.Create<UIMailHeroListMember>("UIMailHeroListMember", Node)?.SetHeroStatus(hero, total_damage);
    }
}

/// <summary>One hero after an attack on a monster.</summary>
public sealed class UIMailHeroListMember : Component
{
    [FromTemplate] Node _goLevelup = null!;
    [FromTemplate] UISprite _sprRankFrame = null!, _sprRankBg = null!;
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate]
    UILabel _lblLevel = null!, _lblHp = null!, _lblDamage = null!, _lblXp = null!, _lblHpChange = null!, _lblXpChange = null!,
        _lblDamageChange = null!, _lblHeroHp = null!, _lblHeroAtt = null!, _lblHeroDef = null!;
    [FromTemplate] UIProgressBar _hpProgressBar = null!, _damageProgressBar = null!, _expPgrogressBar = null!;

    /// <summary>
    /// A whole of 0 or less gives 0 instead of a division by zero, and the clamp holds any
    /// overshoot: 650 of 500 gives 1.
    /// </summary>
    public static float Share(double part, double whole) => whole > 0 ? (float)Math.Clamp(part / whole, 0, 1) : 0;

    public void SetHeroStatus(MAIL_MONSTER_ATTACK_HERO_INFO hero, int total_damage)
    {
        var (before, after) = (hero.before ?? new(), hero.after ?? new());
        _goLevelup.Active = after.level != before.level;
        _sprRankFrame.SpriteName = Common.NewGetHeroRankSpriteFrameName(after.rank);
        _sprRankBg.SpriteName = Common.GetHeroRankSpriteBGName(after.rank);
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(before.hero_code);
        _lblLevel.Text = after.level.ToString();

        // A hero who has left since is shown as he was, without what he wore.
        var me = DataManager.instance!;
        me.GetHeroStat(me.GetHeroInfo(before.hero_uid) ?? new() { hero_code = before.hero_code, rank = after.rank, level = after.level }, out int maxHp,
            out int attack, out int defence, out _);
        (_lblHeroHp.Text, _lblHeroAtt.Text, _lblHeroDef.Text) = (Number(maxHp), Number(attack), Number(defence));
        int left = Math.Max(maxHp - hero.damage_taken, 0);
        Show(_hpProgressBar, _lblHp, _lblHpChange, left, maxHp, -hero.damage_taken);
        Show(_damageProgressBar, _lblDamage, _lblDamageChange, hero.damage, total_damage, hero.damage);
        var (have, need) = Experience(before.hero_code, after);
        // exp counts on across levels, so the change stays right over a level-up, while have and
        // need cover one level.
        Show(_expPgrogressBar, _lblXp, _lblXpChange, have, need, (long)after.exp - (long)before.exp);
        // The points begin anew there, which alone would look like a loss.
        if (_goLevelup.Active) _lblXp.Text = $"{Common.ConvertLevel(after.level)}: {_lblXp.Text}";
    }

    static void Show(UIProgressBar bar, UILabel label, UILabel change, long value, long most, long by)
    {
        bar.Value = Share(value, most);
        label.Text = $"{Number(value)}/{Number(most)}";
        change.Text = Common.ConvertChange(by);
    }

    static string Number(long value) => Common.ConvertCommaNumber(value);

    /// <summary>Within the level; at the last level of his rank the bar is full.</summary>
    static (long Have, long Need) Experience(int code, HERO_BRIEF_INFO hero)
    {
        long From(int level) => ScriptManager.GetHeroes(code, hero.rank, level)?.Long("xp") ?? 0;
        bool grows = hero.level < Common.GetHeroMaxLevel((HERO_RANK)hero.rank);
        // The xp column is the total at which a level starts. With 1,000 for level 5 and 1,500 for
        // level 6, a hero of level 5 with 1,200 exp has 200 of 500. At the last level there is no
        // next step, so the span of the level before it is taken and shown as complete.
        long start = From(grows ? hero.level : hero.level - 1), need = From(grows ? hero.level + 1 : hero.level) - start;
        // Math.Clamp throws when its upper bound is below the lower one, which a missing next row
        // would cause by making need negative; hence the inner Max.
        return (grows ? Math.Clamp((long)hero.exp - start, 0, Math.Max(need, 0)) : need, need);
    }
}
