namespace Tavrin;

/// <summary>Chooses the troops, and the hero party if wanted, of an attack, of a gathering, or of a rally that begins or is joined.</summary>
public sealed class Panel_March : Panel_Troops
{
    [FromTemplate] UIMarchParty _widgetHeroParty = null!;
    [FromTemplate] UILabel _lblMarchTotalStorage = null!;
    [FromTemplate] UILabel _lblTitle = null!;
    [FromTemplate] UISprite emblemLeft = null!, emblemRight = null!;
    [FromTemplate] UILabel _lblPower = null!;
    [FromTemplate] UILabel _lblGatherTime = null!;
    [FromTemplate] UILabel _lblRallyTime = null!, _lblRallyRoom = null!;
    [FromTemplate] Node _goPower = null!, _goGather = null!, _goRally = null!, _goRallyRoom = null!;

    int _rallyTimeType;
    ulong _joinRallyUID;
    bool _isRally, withHero;

    protected override bool _include_hero => withHero;

    bool Gathers => _MarchType == MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES;

    /// <summary>To be called right after the screen is made.</summary>
    /// <param name="tileInfo">The target. For a rally to join, the place of its leader: that is where the troops go first.</param>
    /// <param name="joinRallyUID">0 for none.</param>
    public void SetTileInfo(FIELD_OBJECT_INFO tileInfo, MARCH_TYPE marchType, int rallyTimeType, ulong joinRallyUID, bool isRally) =>
        (_tileInfo, _MarchType, _rallyTimeType, _joinRallyUID, _isRally) = (tileInfo, marchType, rallyTimeType, joinRallyUID, isRally);

    protected override void OnStart()
    {
        base.OnStart();
        withHero = DataManager.instance is { isHeroInDominion: true, mMyParty.Count: > 0 } && !Gathers;
        _lblTitle.Text = Game.Text(Gathers ? "1478" : _joinRallyUID != 0 ? "rally_join" : _isRally ? "1482" : "832");
        emblemLeft.SpriteName = emblemRight.SpriteName = Gathers ? "march_gathering" : _isRally ? "march_rally" : "march_attack";
        if (Gathers) (chooser.Scene, chooser.Wanted) = ("ground_work", SoldiersToEmpty);
        if (_joinRallyUID != 0) AskForRoom(static leader => leader.value);
        else if (_isRally)
        {
            chooser.Room = (long)DataManager.instance!.GetAbility(AbilityCode.RallyAttackSize, 0);
            // A rally that its leader fills alone calls nobody.
            chooser.Wanted = _ => chooser.Room / 2 - chooser.Choice.Total;
        }
    }

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        // Who comes home while the player chooses goes along only if he ticks it: he may not look there any more.
        withHero &= me is { isHeroInDominion: true, mMyParty.Count: > 0 };
        base.OnRefresh();
        long load = me.GetMarchLoad(_tileInfo.object_code, chooser.Choice.Troops, withHero);
        _lblMarchTotalStorage.Text = Common.ConvertCommaNumber(load);
        ShowPower();
        _goGather.Active = Gathers;
        if (Gathers) _lblGatherTime.Text = Common.ConvertSecToTimeString(me.GetGatheringTime(_tileInfo, Math.Min(load, UIMarchTarget.Left(_tileInfo))));
        _goRally.Active = _goRallyRoom.Active = _isRally && _joinRallyUID == 0;
        _lblRallyRoom.Text = Common.ConvertCommaNumber(Math.Max(chooser.Room - chooser.Choice.Total, 0));
        _lblRallyTime.Text = Common.ConvertSecToTimeString(March.RallyTimes[_rallyTimeType]);
        RefreshHeroParty();
    }

    /// <summary>All that is known of a castle is its power; part of that are men who would fight.</summary>
    void ShowPower()
    {
        _goPower.Active = !Gathers;
        long own = chooser.Choice.Troops.Sum(static t => (ScriptManager.GetUnit((int)t.troop_code)?.Long("power") ?? 0) * t.amount);
        // A rally's troops go to its leader first, and he is a friend.
        long other = _joinRallyUID == 0 && _tileInfo is { object_code: FieldObjectCode.Castle, occupy_dominion_info: { } lord } ? (long)lord.power : 0;
        string text = Common.ConvertCommaNumber(own);
        _lblPower.Text = own < other * March.LikelyGarrison(_tileInfo.level) ? Common.OnParchment(Common.COLOR_RED + text + Common.COLOR_END) : text;
    }

    public void RefreshHeroParty() => _widgetHeroParty.Show(withHero);

    /// <summary>How many more of a kind carry away what the site still holds and the others leave.</summary>
    long SoldiersToEmpty(int troopCode)
    {
        var me = DataManager.instance!;
        long rest = UIMarchTarget.Left(_tileInfo) - me.GetMarchLoad(_tileInfo.object_code, chooser.Choice.Troops, withHero);
        return me.GetSoldiersFor(_tileInfo.object_code, rest, troopCode, withHero);
    }

    public void OnClickHeroParty()
    {
        var me = DataManager.instance!;
        if (me is { isHeroInDominion: true, mMyParty.Count: > 0 }) withHero = !withHero;
        else ShowMessageNotice(Game.Text(me.isHeroInDominion ? "1632" : "1513"), Panel_MessageDialog.MessageType.OK);
    }

    public void OnClickMarch()
    {
        if (chooser.Choice.Total > 0) WithoutProtection(_MarchType, OnSendStartMarchReq);
    }

    void OnSendStartMarchReq()
    {
        var order = Order(chooser.Choice.Troops);
        if (order.troops!.Count == 0) return;
        if (!_isRally) Go<START_MARCH_RES>(order);
        else if (_joinRallyUID != 0)
            Go<JOIN_RALLY_RES>(new JOIN_RALLY_REQ { rally_uid = _joinRallyUID, troops = order.troops, include_hero = order.include_hero });
        else
            Go<START_RALLY_RES>(new START_RALLY_REQ
            {
                rally_time_type = _rallyTimeType, target = order.target, march_type = order.march_type,
                troops = order.troops, include_hero = order.include_hero
            });
    }
}
