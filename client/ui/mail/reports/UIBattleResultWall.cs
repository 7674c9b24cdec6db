/*
 * Holds two parts of a battle report, the state of the walls and the boosts of the troops. Both
 * take the teams from the reader's point of view and write him into slot 0 and the enemy into slot
 * 1. The walls always stay in the report, while the boosts remove themselves when neither side has
 * any.
 */
namespace Tavrin;

/// <summary>How the walls stood it.</summary>
public sealed class UIBattleResultWall : Component, IMailBattleReport
{
    [FromTemplate] UILabel[] _lblDurability = null!;
    [FromTemplate] Node[] _goNoneWall = null!;

    public void SetReportData(MAIL_BATTLE_INFO info, int myTeamIndex)
    {
        Show(0, info.Mine(myTeamIndex));
        Show(1, info.Enemy(myTeamIndex));
    }

    void Show(int side, MAIL_BATTLE_TEAM_INFO team)
    {
        // No durability before the battle means no wall, so a wall that was razed to 0 still shows
        // its label.
        bool none = team.wall_durability_before == 0;
        (_goNoneWall[side].Active, _lblDurability[side].Node.Active) = (none, !none);
        // The change is after less before: from 5000 down to 4200 it is -800, written in red
        // behind the 4200 that are left.
        string change = Common.ConvertChange((long)(team.wall_durability_after - team.wall_durability_before));
        _lblDurability[side].Text = Common.OnParchment(
            $"{Game.Text("1121")}: {Common.ConvertCommaNumber((long)team.wall_durability_after)}{Common.COLOR_RED} {change}{Common.COLOR_END}");
    }
}

/// <summary>What made the troops of each side stronger.</summary>
public sealed class UIBattleResultBoost : Component, IMailBattleReport
{
    [FromTemplate] UITexture[] _texLord = null!;
    [FromTemplate] UILabel[] _lblLord = null!;
    [FromTemplate] Node _wrapTableMeBoost = null!, _wrapTableYouBoost = null!;

    public void SetReportData(MAIL_BATTLE_INFO info, int myTeamIndex)
    {
        var (mine, enemy) = (Of(info.Mine(myTeamIndex)), Of(info.Enemy(myTeamIndex)));
        // One side with boosts is enough to keep the part; the other table then just stays empty.
        if (mine.Count + enemy.Count == 0) Node.Destroy();
        Fill(_wrapTableMeBoost, mine);
        Fill(_wrapTableYouBoost, enemy);
        Name(0, info.Mine(myTeamIndex));
        Name(1, info.Enemy(myTeamIndex));
    }

    void Name(int side, MAIL_BATTLE_TEAM_INFO team)
    {
        // Without a lord in the first dominion, portrait and name stay as the template has them.
        if (team.Dominions().FirstOrDefault()?.dominion is not { } lord) return;
        (_texLord[side].MainTexture, _lblLord[side].Text) = (Common.GetHeroesTexture(lord.face_code), Common.GetDominionName(lord));
    }

    /// <summary>
    /// Only boosts above zero count, so a team whose values are all 0 is treated like one without
    /// boost_info.
    /// </summary>
    static List<ABILITY_INFO> Of(MAIL_BATTLE_TEAM_INFO team) => [.. (team.boost_info?.boosts ?? []).Where(static b => b.value > 0)];

    /// <summary>
    /// The name is looked up by the ability's code, but the value is formatted by the boost's own
    /// type.
    /// </summary>
    void Fill(Node table, List<ABILITY_INFO> boosts)
    {
        foreach (var boost in boosts)
            Stage.Templates.Create<UIBoostInfo>("UIBoostInfo", table)?.SetBoostInfo(
                Game.Text(ScriptManager.GetAbility(boost.ability_code)?.Text("name_code") ?? ""), ScriptManager.GetAbilityValueString(boost.type, boost.value));
    }
}

/// <summary>One ability and what it adds.</summary>
public sealed class UIBoostInfo : Component
{
    [FromTemplate] UILabel _lblName = null!, _lblValue = null!;

    public void SetBoostInfo(string name, string value) => (_lblName.Text, _lblValue.Text) = (name, value);
}
