namespace Tavrin;

/// <summary>A castle from within: profile, battle, production and boosts. Of others only what they show, or what spies have seen.</summary>
public sealed partial class Panel_Castle : Panel_Base
{
    public enum TABTYPE { TAB_PROFILE, TAB_BATTLE, TAB_PRODUCTION, TAB_BOOST }

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] UITable _tblProfile = null!, _tblBattle = null!, _tblProduction = null!, _tblBoosts = null!;
    [FromTemplate] Node _goSetting = null!, _goRanking = null!;

    ulong _target_dominion_uid;
    bool _shouldFinish, _startWithSpying;

    bool IsMine => _target_dominion_uid == 0;

    /// <summary>Whose castle to show; to be called before the screen starts. 0 is the player's own.</summary>
    public void SetTileInfo(ulong target_dominion_uid) => _target_dominion_uid = target_dominion_uid;

    protected override void OnStart()
    {
        ListenToAnswers();
        _goSetting.Active = IsMine;
        _goRanking.Active = IsMine;
        if (!IsMine)
        {
            _startWithSpying = DataManager.instance!.GetSpyingInfo(_target_dominion_uid) != null;
            _tabs.Offer<TABTYPE>(tab => IsSeen(tab, _startWithSpying));
        }
        OnTab();
    }

    /// <summary>What others see of a castle, without and with spies in it.</summary>
    internal static bool IsSeen(TABTYPE tab, bool spying) => tab == TABTYPE.TAB_PROFILE || (spying && tab != TABTYPE.TAB_BOOST);

    void OnTab()
    {
        // Another castle may open over this one: each takes only what it has asked for.
        switch (RequestOf(_tabs.Chosen<TABTYPE>(), _target_dominion_uid))
        {
            case GET_MY_CASTLE_PROFILE_REQ own: Ask<GET_MY_CASTLE_PROFILE_RES>(own, m => OnProfileRes(m.profile)); break;
            case GET_CASTLE_PROFILE_REQ other: Ask<GET_CASTLE_PROFILE_RES>(other, m => OnProfileRes(m.profile)); break;
            case GET_MY_CASTLE_BATTLE_REQ own: Ask<GET_MY_CASTLE_BATTLE_RES>(own, m => OnBattleRes(m.battle)); break;
            case GET_CASTLE_BATTLE_REQ other: Ask<GET_CASTLE_BATTLE_RES>(other, m => OnBattleRes(m.battle)); break;
            case GET_MY_CASTLE_ECONOMY_REQ own: Ask<GET_MY_CASTLE_ECONOMY_RES>(own, m => OnEconomyRes(m.economy)); break;
            case GET_CASTLE_ECONOMY_REQ other: Ask<GET_CASTLE_ECONOMY_RES>(other, m => OnEconomyRes(m.economy)); break;
            default: ShowBoosts(); break;
        }
    }

    /// <summary>What asks for the content of a tab; the boosts are known without asking.</summary>
    internal static IProtocol? RequestOf(TABTYPE tab, ulong target_dominion_uid) => (tab, target_dominion_uid) switch
    {
        (TABTYPE.TAB_PROFILE, 0) => new GET_MY_CASTLE_PROFILE_REQ(),
        (TABTYPE.TAB_PROFILE, _) => new GET_CASTLE_PROFILE_REQ { target_dominion_uid = target_dominion_uid },
        (TABTYPE.TAB_BATTLE, 0) => new GET_MY_CASTLE_BATTLE_REQ(),
        (TABTYPE.TAB_BATTLE, _) => new GET_CASTLE_BATTLE_REQ { target_dominion_uid = target_dominion_uid },
        (TABTYPE.TAB_PRODUCTION, 0) => new GET_MY_CASTLE_ECONOMY_REQ(),
        (TABTYPE.TAB_PRODUCTION, _) => new GET_CASTLE_ECONOMY_REQ { target_dominion_uid = target_dominion_uid },
        _ => null,
    };

    /// <summary>The spies were found, or their time is over: what they saw closes.</summary>
    protected override void OnFixedStep()
    {
        if (_shouldFinish || IsMine || !_startWithSpying || DataManager.instance!.GetSpyingInfo(_target_dominion_uid) != null) return;
        _shouldFinish = true;
        // In the castle itself its bar says so.
        if (GameScenes.IsIn(GameScenes.OtherCastle) && DataManager.instance.mObserveDominionUID == _target_dominion_uid) return;
        ShowMessageNotice(Game.Text("1842"), Panel_MessageDialog.MessageType.OK, PopUpManager.CloseAllPopUp);
    }

    public void OnClickSetting() => PopUpManager.CreatePopUp("Panel_Setting", true, 1);
    public void OnClickRanking() => PopUpManager.CreatePopUp("Panel_Ranking", true, 1);
}
