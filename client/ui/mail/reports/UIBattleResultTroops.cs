/*
 * Tells the losses of both sides in two parts, one short and one by fate of the soldiers. Both add
 * up the troops of all dominions in a team, with slot 0 for the reader and 1 for the enemy.
 * UIBattleResultTroops also keeps the teams, so that a click can open Panel_MailTroopsDetail with
 * the single entries.
 */
namespace Tavrin;

/// <summary>Soldiers and power that each side lost. Who sees none of his men again does not hear of the enemy's losses.</summary>
public sealed class UIBattleResultTroopsPower : Component, IMailBattleReport
{
    [FromTemplate] Node[] _goTroops = null!;
    [FromTemplate] UILabel[] _lblTroopsLost = null!;
    [FromTemplate] UILabel[] _lblPowerLost = null!;
    [FromTemplate] UILabel _lblNobody = null!;

    public void SetReportData(MAIL_BATTLE_INFO info, int myTeamIndex)
    {
        Show(0, info.Mine(myTeamIndex));
        Show(1, info.Enemy(myTeamIndex));
        // Both slots are filled before this; for an eliminated attacker the enemy's is hidden and
        // _lblNobody stands in for it.
        _goTroops[1].Active = !info.IsEliminated(myTeamIndex);
        _lblNobody.Node.Active = !_goTroops[1].Active;
    }

    void Show(int side, MAIL_BATTLE_TEAM_INFO team)
    {
        // Lost means total less survivors, so the wounded count too: 100 men with 30 wounded and
        // 50 survivors are 50 lost, though only 20 died. The cast makes the sum long, as an int
        // sum throws when it overflows.
        _lblTroopsLost[side].Text = Loss("1131", team.Troops().Sum(static t => (long)t.Lost()));
        // Each entry is weighed by its unit's power: 50 lost at power 3 add 150. A unit without a
        // known power adds nothing.
        _lblPowerLost[side].Text = Loss("4", team.Troops().Sum(static t => t.Lost() * (ScriptManager.GetUnit(t.troop_code)?.Long("power") ?? 0)));
    }

    static string Loss(string key, long lost) =>
        Common.OnParchment($"{Game.Text(key)}: {Common.COLOR_RED}{Common.ConvertCommaNumber(lost)}{Common.COLOR_END}");
}

/// <summary>What became of the soldiers of each side.</summary>
public sealed class UIBattleResultTroops : Component, IMailBattleReport
{
    [FromTemplate] UILabel[] _lblTroopsAmount = null!;
    [FromTemplate] UILabel[] _lblWoundedAmount = null!;
    [FromTemplate] UILabel[] _lblDeathAmount = null!;
    [FromTemplate] UILabel[] _lblSurvivedAmount = null!;

    /// <summary>
    /// Kept for the clicks, which come after SetReportData has returned. Empty teams at the start
    /// let an early click open an empty list.
    /// </summary>
    MAIL_BATTLE_TEAM_INFO me = new(), enemy = new();
    string picture = "";

    public void SetReportData(MAIL_BATTLE_INFO info, int myTeamIndex)
    {
        (me, enemy, picture) = (info.Mine(myTeamIndex), info.Enemy(myTeamIndex), info.Picture());
        Show(0, me);
        Show(1, enemy);
    }

    void Show(int side, MAIL_BATTLE_TEAM_INFO team)
    {
        _lblTroopsAmount[side].Text = Sum(team, static t => t.total);
        _lblWoundedAmount[side].Text = Sum(team, static t => t.wounded);
        _lblDeathAmount[side].Text = Sum(team, static t => t.Dead());
        _lblSurvivedAmount[side].Text = Sum(team, static t => t.survived);
    }

    static string Sum(MAIL_BATTLE_TEAM_INFO team, Func<MAIL_TROOPS_INFO, long> part) => Common.ConvertCommaNumber(team.Troops().Sum(part));

    public void OnClickMeTroopsInfo() => Open(me);
    public void OnClickEnemyTroopsInfo() => Open(enemy);

    /// <summary>
    /// Passes on a new list with the entries of every dominion one after another, so the same kind
    /// sent by two allies stays two lines. The picture is the same for either side.
    /// </summary>
    void Open(MAIL_BATTLE_TEAM_INFO team) =>
        Stage.Templates.Create<Panel_MailTroopsDetail>("Panel_MailTroopsDetail", SceneBase.FindInstantPanel())
            ?.SetTroopsDetail([.. team.Troops()], picture);
}
