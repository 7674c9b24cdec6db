/*
 * Shows a row of hero portraits for each side, and removes itself when neither side has any. The
 * base class does all the work in SetReportData and Fill; UIBattleResultPrisoner only changes
 * which list is read and how the portraits are marked.
 */
namespace Tavrin;

/// <summary>The heroes who fought on each side.</summary>
public class UIBattleResultHeroParty : Component, IMailBattleReport
{
    const int Overlap = 10;

    [FromTemplate] UITable _wrapUser1Table = null!, _wrapUser2Table = null!;

    protected virtual bool Captured => false;
    protected virtual List<HERO_BRIEF_INFO> Of(MAIL_BATTLE_TEAM_INFO team) => team.heroes ?? [];

    public void SetReportData(MAIL_BATTLE_INFO info, int myTeamIndex)
    {
        var (mine, enemy) = (Of(info.Mine(myTeamIndex)), Of(info.Enemy(myTeamIndex)));
        // The calls below still run after this, but find two empty lists and create no portraits.
        if (mine.Count + enemy.Count == 0) Node.Destroy();
        Fill(_wrapUser1Table, mine);
        Fill(_wrapUser2Table, enemy);
    }

    void Fill(UITable table, List<HERO_BRIEF_INFO> heroes)
    {
        // The number falls from hero to hero: three heroes get 30, 20 and 10.
        for (int i = 0; i < heroes.Count; i++)
            Stage.Templates.Create<UIHeroesPortrait>("UIHeroesPortrait", table.Node)
                ?.SetHeroesPortrait(heroes[i].hero_code, (heroes.Count - i) * Overlap, Captured);
        table.RepositionNow = true;
    }
}

/// <summary>The heroes whom each side lost to the other's prison.</summary>
public sealed class UIBattleResultPrisoner : UIBattleResultHeroParty
{
    protected override bool Captured => true;
    protected override List<HERO_BRIEF_INFO> Of(MAIL_BATTLE_TEAM_INFO team) => team.prisoners ?? [];
}
