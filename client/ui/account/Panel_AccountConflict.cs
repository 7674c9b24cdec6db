/*
 * Shows two castles side by side and waits for a choice. Its creator calls SetData to fill both
 * sides. OnClickOld ends the screen at once, while OnClickCurrent asks for the bind again with
 * true and leaves the screen open until a BIND_ACCOUNT_RES arrives.
 */
namespace Tavrin;

/// <summary>The account chosen for this castle belongs to another one: the player decides which of the two keeps it.</summary>
public sealed class Panel_AccountConflict : Panel_Base
{
    [FromTemplate] UITexture[] _texFace = null!;
    /// <summary>
    /// Index 0 is the castle that already has the account, 1 the player's own, so the template must
    /// supply two of each.
    /// </summary>
    [FromTemplate] UILabel[] _lblName = null!, _lblLevel = null!, _lblPower = null!;

    ACCOUNT_TYPE _authType;

    protected override void OnStart()
    {
        base.OnStart();
        Listen<BIND_ACCOUNT_RES>(_ => Node.Destroy(), OnRefused);
        Show(true, false, true, null);
    }

    public void SetData(ACCOUNT_TYPE authType, DOMINION_BRIEF_INFO oldDominionInfo)
    {
        _authType = authType;
        SetDominion(0, oldDominionInfo.face_code, oldDominionInfo.name, oldDominionInfo.level, oldDominionInfo.power);
        // Without a castle task the level counts as 1; without an own castle side 1 is not filled.
        if (DataManager.instance is { mMyDominion: { } mine } me)
            SetDominion(1, mine.face_code, mine.name, (int)(me.GetBuildingTask(BuildingCode.Castle)?.level ?? 1), mine.power);
    }

    void SetDominion(int side, int face, string name, int level, ulong power)
    {
        _texFace[side].MainTexture = Common.GetHeroesTexture(face);
        (_lblName[side].Text, _lblLevel[side].Text, _lblPower[side].Text) = (name, Common.ConvertLevel(level), Common.ConvertCommaNumber(power));
    }

    void OnRefused(BIND_ACCOUNT_RES answer)
    {
        if (answer.err == (int)ERRCODE.FAIL_INVALID_PARAMETER) ShowMessageNotice(Game.Text("account_kept"), Panel_MessageDialog.MessageType.OK);
        Node.Destroy();
    }

    void OnClickOld()
    {
        if (_authType == ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE) GPGManager.instance?.SignOut();
        Node.Destroy();
    }

    void OnClickCurrent()
    {
        if (_authType == ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE) GPGManager.instance?.Bind(true);
        else FacebookAccount.Bind(true);
    }
}
