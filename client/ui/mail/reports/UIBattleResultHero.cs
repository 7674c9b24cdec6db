/*
 * Draws the opening and closing pictures of a battle report and the two lords between them. Each
 * part gets the same report and the reader's team index through SetReportData, and works on its
 * own. The reader's side always goes into slot 0, whether he attacked or defended.
 */
namespace Tavrin;

/// <summary>A painting of how it ended for the reader.</summary>
public sealed class UIBattleScene : Component, IMailBattleReport
{
    /// <summary>Where there is little to tell, all of it stands below the painting at once.</summary>
    const int HeightOfShortReport = 204;

    public void SetReportData(MAIL_BATTLE_INFO info, int myTeamIndex)
    {
        var picture = Node.Get<UISprite>()!;
        picture.SpriteName = info.Picture();
        // Has to follow the line above, as it replaces the usual picture. It applies only to an
        // attacker none of whose troops survived.
        if (info.IsEliminated(myTeamIndex)) (picture.SpriteName, picture.Height) = ("battle_eliminated", HeightOfShortReport);
    }
}

/// <summary>A painting of the evening after it.</summary>
public sealed class UIBattleEvening : Component, IMailBattleReport
{
    [FromTemplate] UISprite picture = null!;

    public void SetReportData(MAIL_BATTLE_INFO info, int myTeamIndex) => picture.SpriteName = info.IsWon() ? "tale_feast" : "tale_camp";
}

/// <summary>Who fought whom, and who won.</summary>
public sealed class UIBattleResultHero : Component, IMailBattleReport
{
    [FromTemplate] ReportLord[] _Users = null!;
    [FromTemplate] UILabel _lblWin = null!, _lblLose = null!;
    [FromTemplate] UISprite _sprArrow = null!;

    public void SetReportData(MAIL_BATTLE_INFO info, int myTeamIndex)
    {
        // The first label belongs to the reader and the second to the enemy, whatever their names
        // say: after a defeat _lblWin holds the red text 1123 and _lblLose the blue 1124.
        bool won = info.IsWon();
        (_lblWin.Text, _lblLose.Text) = (Outcome(won), Outcome(!won));
        // The reader keeps his slot when he defended, so the arrow is turned instead.
        _sprArrow.FlipHorizontally = myTeamIndex == 1;
        // The first dominion of a team stands for the side. A team without any gives null, which
        // hides that lord.
        _Users[0].Set(info.Mine(myTeamIndex).Dominions().FirstOrDefault());
        _Users[1].Set(info.Enemy(myTeamIndex).Dominions().FirstOrDefault());
    }

    static string Outcome(bool won) =>
        Common.OnParchment((won ? Common.COLOR_BLUE + Game.Text("1124") : Common.COLOR_RED + Game.Text("1123")) + Common.COLOR_END);
}

/// <summary>The lord who led a side.</summary>
public sealed class ReportLord : Component
{
    [FromTemplate] UILabel _lblUserName = null!, _lblUserPower = null!, _lblUserPos = null!;
    [FromTemplate] UITexture _texUserHeroIcon = null!;

    public void Set(MAIL_BATTLE_DOMINION_INFO? side) => Set(side?.dominion, side?.location);

    public void Set(DOMINION_BRIEF_INFO? lord, LOCATION_INFO? place)
    {
        // Set both ways, so a lord hidden by an earlier call comes back. A missing place leaves
        // the position label as it was.
        Node.Active = lord != null;
        if (lord == null) return;
        _lblUserName.Text = Common.GetDominionName(lord);
        _lblUserPower.Text = Common.ConvertCommaNumber(lord.power);
        if (place != null) Common.LinklableLoaction(_lblUserPos, place);
        _texUserHeroIcon.MainTexture = Common.GetHeroesTexture(lord.face_code);
        Common.LinkPortraitProfile(_texUserHeroIcon, lord, false);
    }
}
