namespace Tavrin;

/// <summary>A part of a battle report.</summary>
public interface IMailBattleReport
{
    /// <param name="myTeamIndex">Which of the two sides is the reader's: 0 attacked, 1 defended.</param>
    void SetReportData(MAIL_BATTLE_INFO info, int myTeamIndex);
}

/// <summary>A battle report, part below part. A part that has nothing to tell takes itself away.</summary>
public sealed class UIMailBattle : Component
{
    public void SetMailBattle(MAIL_BATTLE_INFO info)
    {
        int myTeamIndex = info.teams[0].Dominions().Any(static d => d.dominion?.uid == DataManager.instance!.mUID) ? 0 : 1;
        string[] parts = info.IsEliminated(myTeamIndex)
            ? ["UIBattleScene", "UIBattleResultHero", "UIBattleResultTroopsPower", "UIBattleEliminated"]
            : ["UIBattleScene", "UIObtainResource", "UIBattleResultHero", "UIBattleResultTroopsPower", "UIBattleResultTroops", "UIBattleResultHeroParty",
                "UIBattleResultPrisoner", "UIBattleResultWall", "UIBattleResultBoost", "UIBattleEvening"];
        foreach (string part in parts) Stage.Templates.Create(part, Node)?.Get<IMailBattleReport>()?.SetReportData(info, myTeamIndex);
    }
}

static class BattleSides
{
    /// <summary>By the reader.</summary>
    public static bool IsWon(this MAIL_BATTLE_INFO info) =>
        (BATTLE_RESULT_TYPE)info.result_type is BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_ATTACK_WIN or BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_DEFENSE_WIN;
    /// <summary>Nobody is left to tell what happened.</summary>
    public static bool IsEliminated(this MAIL_BATTLE_INFO info, int myTeamIndex) =>
        myTeamIndex == 0 && !info.Mine(0).Troops().Any(static t => t.survived > 0);
    /// <summary>How it ended for the reader, whose own castle it may have been.</summary>
    public static string Picture(this MAIL_BATTLE_INFO info) =>
        info.IsWon() ? "battle_won" : info.result_type == (int)BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_DEFENSE_LOSE ? "report_raided" : "battle_lost";
    public static MAIL_BATTLE_TEAM_INFO Mine(this MAIL_BATTLE_INFO info, int myTeamIndex) => info.teams[myTeamIndex] ?? new();
    public static MAIL_BATTLE_TEAM_INFO Enemy(this MAIL_BATTLE_INFO info, int myTeamIndex) => info.teams[1 - myTeamIndex] ?? new();
    public static IEnumerable<MAIL_BATTLE_DOMINION_INFO> Dominions(this MAIL_BATTLE_TEAM_INFO? team) => team?.dominions ?? [];
    public static IEnumerable<MAIL_TROOPS_INFO> Troops(this MAIL_BATTLE_TEAM_INFO? team) => team.Dominions().SelectMany(static d => d.troops ?? []);
    public static int Lost(this MAIL_TROOPS_INFO troops) => troops.total - troops.survived;
    public static int Dead(this MAIL_TROOPS_INFO troops) => troops.total - troops.wounded - troops.survived;
}
