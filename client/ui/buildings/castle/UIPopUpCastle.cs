using static Tavrin.Panel_Castle;

namespace Tavrin;

/// <summary>A castle in three boxes of plain values: who lives there, the army and the economy.</summary>
public sealed class UIPopUpCastle : Component
{
    readonly Node[] mBoxContent = new Node[Enum.GetValues<TABTYPE>().Length];
    int mTabIndex;
    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] UITexture _texBuilding = null!;
    ulong _target_dominion_uid;
    bool profileShown;
    // Kept, as the tree below is gone when the pop-up is destroyed.
    UIInput message = null!;

    /// <summary>How a castle looks whose level nobody tells.</summary>
    const int UsualLevel = 12;

    bool IsMine => _target_dominion_uid == 0;

    /// <summary>Whose castle to show; to be called before the pop-up starts. 0 is the player's own.</summary>
    public void SetTileInfo(ulong target_dominion_uid) => _target_dominion_uid = target_dominion_uid;

    protected override void OnWake()
    {
        string[] names = ["boxProfile", "boxBattle", "boxEconomy", "boxProfile"];
        for (int i = 0; i < names.Length; i++) mBoxContent[i] = Common.FindTransform(Node, names[i])!;
        message = Common.FindTransform(mBoxContent[0], "boxMessage", "boxMessage")!.Get<UIInput>()!;
    }

    protected override void OnStart()
    {
        this.Listen<GET_MY_CASTLE_PROFILE_RES>(m => OnProfileRes(m.profile));
        this.Listen<GET_CASTLE_PROFILE_RES>(m => OnProfileRes(m.profile));
        this.Listen<GET_MY_CASTLE_BATTLE_RES>(m => OnBattleRes(m.battle));
        this.Listen<GET_CASTLE_BATTLE_RES>(m => OnBattleRes(m.battle));
        this.Listen<GET_MY_CASTLE_ECONOMY_RES>(m => OnEconomyRes(m.economy));
        this.Listen<GET_CASTLE_ECONOMY_RES>(m => OnEconomyRes(m.economy));
        _texBuilding.MainTexture =
            Common.GetBuildingPortrait(BuildingCode.Castle, IsMine ? DataManager.instance!.GetBuildingLevel(BuildingCode.Castle) : UsualLevel);
        RequestContent(0);
        bool spying = DataManager.instance!.GetSpyingInfo(_target_dominion_uid) != null;
        if (!IsMine) _tabs.Offer<TABTYPE>(tab => IsSeen(tab, spying));
    }

    void OnTab()
    {
        SaveMessage();
        RequestContent((int)_tabs.Chosen<TABTYPE>());
    }

    public void RequestContent(int box)
    {
        mTabIndex = box;
        if (RequestOf((TABTYPE)box, _target_dominion_uid) is { } request) Network.instance?.Send(request);
    }

    public void ShowBox(int box)
    {
        // The one that is shown stays: somebody may be writing there.
        foreach (var one in mBoxContent) one.Active = one == mBoxContent[box];
    }

    /// <summary>An input that was never filled would wipe the message the server keeps.</summary>
    void SaveMessage()
    {
        if (profileShown && mTabIndex == 0 && IsMine && !Stage.Quitting) UICastleProfile.SaveMessage(message);
    }

    void Fill(int box, params ReadOnlySpan<(string Cell, string Value)> cells)
    {
        ShowBox(box);
        foreach (var (cell, value) in cells) Common.FindTransform(mBoxContent[box], cell)?.Get<BoxCastleProfileItem>()?.SetValue(value);
    }

    void OnProfileRes(DOMINION_PROFILE_INFO? profile)
    {
        if (profile == null) return;
        var who = profile.dominion_info ?? new();
        var where = profile.location ?? new();
        Fill(0, ("boxDominion", Common.GetDominionName(who)), ("boxContinent", Common.ConvertContinentName(profile.continent_name, where.empire_code)),
            ("boxLocation", Common.ConvertLocation(where)), ("boxPower", Common.ConvertCommaNumber(who.power)),
            ("boxVIP", Common.ConvertCommaNumber((long)profile.vip_level)),
            ("boxRatio", Common.ConvertRatio(profile.win, profile.win + profile.lose)), ("boxWin", Common.ConvertCommaNumber((long)profile.win)),
            ("boxLose", Common.ConvertCommaNumber((long)profile.lose)), ("boxKill", Common.ConvertCommaNumber(profile.kill)),
            ("boxDeath", Common.ConvertCommaNumber(profile.death)));
        // News of the profile leave alone what its lord is writing.
        if (!profileShown) UICastleProfile.ShowMessage(message, profile.message, IsMine);
        profileShown = true;
    }

    void OnBattleRes(DOMINION_BATTLE_INFO? battle)
    {
        if (battle == null) return;
        Fill(1, ("box0", Common.ConvertCommaNumber(battle.total_troops)), ("box1", Common.ConvertCommaNumber((long)battle.march_limit)),
            ("box2", Common.ConvertCommaNumber(battle.march_size)), ("box3", Common.ConvertUpkeep(battle.upkeeps)),
            ("box4", Common.ConvertCommaNumber(battle.rally_attack_size)), ("box5", Common.ConvertCommaNumber(battle.support_troops_capacity)));
    }

    void OnEconomyRes(DOMINION_ECONOMY_INFO? economy)
    {
        if (economy == null) return;
        Fill(2, ("box2", Common.ConvertUpkeep(economy.upkeep)));
        // The upkeep stands between what belongs to food and the rest.
        for (int i = 0; i < economy.products.Length; i++)
        {
            int cell = i == 0 ? 0 : 2 * i + 1;
            Fill(2, ($"box{cell}", Common.ConvertUpkeep(economy.products[i])), ($"box{cell + 1}", Common.ConvertCommaNumber(economy.capacity[i])));
        }
    }

    public void OnClose() => Node.DestroyNow();

    protected override void OnDestroy()
    {
        SaveMessage();
        PopUpManager.Left(Node);
    }
}
