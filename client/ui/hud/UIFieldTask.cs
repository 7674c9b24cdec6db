/*
 * Shows one march of the player as a row and offers what its state allows: speeding up, calling
 * back, starting a rally early or finding it on the map. SetTaskdata stores the newest record, and
 * OnRefresh derives buttons, icon, text and bar from it, except that a fight still playing on the
 * map goes before the record's state. The clicks send requests or steer the map without touching
 * the record, so the row changes only with the next one.
 */
using Rules;

namespace Tavrin;

/// <summary>A march of the player's in the side bar of the map: what it does, how long it takes, and what can be done about it.</summary>
public sealed class UIFieldTask : UI_Base, ITask
{
    [FromTemplate] UILabel _lblTime = null!, _lblLocation = null!;
    [FromTemplate] UISprite _sprWorkState = null!;
    [FromTemplate] UIProgressBar _barTask = null!;
    [FromTemplate] Node _goBtnSpeedUp = null!, _goBtnCallBack = null!, _goBtnInstantGo = null!, _goIconWithHero = null!;

    MARCH_INFO march = new();
    Panel_AccelItemUse? panelAccel;

    static GameFieldManager? Map => GameFieldManager.Instance;

    public ulong GetTaskUID() => march.march_uid;
    MARCH_STATE State => (MARCH_STATE)march.march_state;
    MARCH_TYPE Type => (MARCH_TYPE)march.march_type;

    /// <summary>What the speed-up list of this march stands beside.</summary>
    public Node GetBtnSpeedUP() => _barTask.Node;

    /// <summary>
    /// On the way to its target a march can be hastened only outside a rally: with rally_uid 7 the
    /// button is off there, but on for the way to the rally and for the return.
    /// </summary>
    bool CanHasten => State is MARCH_STATE.MARCH_STATE_RETURN or MARCH_STATE.MARCH_STATE_TO_RALLY
        || State == MARCH_STATE.MARCH_STATE_TO_TARGET && march.rally_uid == 0;

    protected override void OnStart()
    {
        this.Listen<RECALL_MARCH_RES>(EndWait, EndWait);
        this.Listen<RECALL_MARCH_IN_FIELD_OBJECT_RES>(EndWait, EndWait);
    }

    /// <summary>
    /// The list hangs under the UI root and not under this row, so it would outlive the row if it
    /// were not closed here.
    /// </summary>
    protected override void OnDestroy() => AccelCheck();

    public void SetTaskdata(MARCH_INFO march)
    {
        // Every news of a march brings a new record.
        if (march == this.march) return;
        // Compared before the new record is stored, so that another march or a new state closes
        // the list opened for the old one. The CanHasten check has to follow the assignment,
        // because it reads the stored record.
        if ((march.march_uid, march.march_state) != (this.march.march_uid, this.march.march_state)) AccelCheck();
        this.march = march;
        if (!CanHasten) AccelCheck();
        Map?.CancelAutoCameraMoveTroops(true);
        Stage.Refresh();
    }

    protected override void OnRefresh()
    {
        _goBtnSpeedUp.Active = CanHasten;
        _goBtnCallBack.Active = State == MARCH_STATE.MARCH_STATE_WORK;
        // Who has joined owns his march too, but it follows the leader's.
        _goBtnInstantGo.Active = State == MARCH_STATE.MARCH_STATE_IN_RALLY && march.start_dominion_info?.uid == DataManager.instance?.mUID
            && march.target_march_uid == 0;
        _goIconWithHero.Active = march.with_hero == 1;
        // While a fight plays, the icon comes from the errand alone, so a march whose record
        // already says it returns does not show march_return yet. With a quarter of AttackSeconds
        // left the bar stands at 0.75.
        if (Map?.FightLeft(march.march_uid) is > 0 and var left)
        {
            // Their way home begins in the picture when the last blow has fallen.
            (_sprWorkState.SpriteName, _lblLocation.Text) = (IconOf(Type), Game.Text("march_fights"));
            (_lblTime.Text, _barTask.Value) = (Common.ConvertSecToTimeString3((long)MathF.Ceiling(left)), 1 - left / GameFieldManager.AttackSeconds);
            return;
        }
        _sprWorkState.SpriteName = IconOf(march);
        _lblLocation.Text = Describe();
        if (State == MARCH_STATE.MARCH_STATE_WORK && Type == MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS)
        {
            (_lblTime.Text, _barTask.Value) = (Game.Text("1573"), 1);
            return;
        }
        ulong now = DataManager.instance!.GetDBTimestamp();
        // The divisor is at least 1, so equal start and end times do not divide by zero.
        _barTask.Value = PlayerRules.Elapsed(march.start_datetime, now) / Math.Max(1f, PlayerRules.Elapsed(march.start_datetime, march.end_datetime));
        // Both times become signed before the subtraction: end 100 and now 105 give -5, where
        // unsigned numbers would wrap to a huge value.
        _lblTime.Text = Common.ConvertSecToTimeString3((long)march.end_datetime - (long)now);
    }

    /// <summary>The sign of what a march does now.</summary>
    public static string IconOf(MARCH_INFO march) => (MARCH_STATE)march.march_state switch
    {
        MARCH_STATE.MARCH_STATE_RETURN => "march_return",
        MARCH_STATE.MARCH_STATE_TO_RALLY or MARCH_STATE.MARCH_STATE_IN_RALLY => "march_rally",
        MARCH_STATE.MARCH_STATE_WORK when march.march_type == (int)MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS => "march_station",
        _ => IconOf((MARCH_TYPE)march.march_type),
    };

    static string IconOf(MARCH_TYPE errand) => errand switch
    {
        MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES => "march_gathering",
        MARCH_TYPE.MARCH_TYPE_MONSTER => "march_monster",
        MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS => "march_support",
        MARCH_TYPE.MARCH_TYPE_TRANSPORT => "march_transport",
        MARCH_TYPE.MARCH_TYPE_SPY => "march_spy",
        _ => "march_attack",
    };

    /// <summary>
    /// At work only spying and gathering have a text of their own; other work falls through to the
    /// target's place, as does the way there, and to an empty text when target_loc is null.
    /// </summary>
    string Describe() => State switch
    {
        MARCH_STATE.MARCH_STATE_RETURN => Game.Text("1171"),
        MARCH_STATE.MARCH_STATE_TO_RALLY => Game.Text("1580"),
        MARCH_STATE.MARCH_STATE_IN_RALLY => Game.Text("1331"),
        MARCH_STATE.MARCH_STATE_WORK when Type == MARCH_TYPE.MARCH_TYPE_SPY => Game.Text("1172"),
        MARCH_STATE.MARCH_STATE_WORK when Type == MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES => Game.Text("1169"),
        _ => march.target_loc is { } to ? $"C:{to.empire_code} {Common.ConvertLocation(to.tile_x, to.tile_y)}" : "",
    };

    /// <summary>Closes the row's list of what speeds it up.</summary>
    public void AccelCheck()
    {
        panelAccel.OrNone()?.Node.Destroy();
        panelAccel = null;
    }

    public void OnClickSpeedup()
    {
        // Closing the earlier list first keeps a row from having two open after repeated clicks.
        AccelCheck();
        panelAccel = Stage.Templates.Create<Panel_AccelItemUse>("Panel_AccelItemUse", Stage.UI.Root!.Node);
        panelAccel?.SetItemstore(march.march_uid, AbilityCode.MarchSpeedUp, GetBtnSpeedUP());
        panelAccel?.AccelPos = Panel_AccelItemUse.ACCELPOS.ACCELPOS_LEFT;
    }

    public void OnClickCallBack()
    {
        // Supporting troops are called back by their own march_uid, others by the field object
        // they work at. EndWait listens for the answers to both requests.
        IProtocol request = Type == MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS
            ? new RECALL_MARCH_REQ { march_uid = march.march_uid }
            : new RECALL_MARCH_IN_FIELD_OBJECT_REQ { field_object_uid = march.target_field_object_uid };
        Network.instance?.Send(request);
        ShowWaitMessage(true, _goBtnCallBack);
    }

    void EndWait(IProtocol answer) => ShowWaitMessage(false, _goBtnCallBack);

    /// <summary>
    /// The rally_uid is read when the callback runs, so it comes from the record the row holds by
    /// then.
    /// </summary>
    public void OnClickInstantRellyGo() =>
        DataManager.instance!.OfferInstantRally(() => Network.instance?.Send(new INSTANT_RALLY_START_REQ { rally_uid = march.rally_uid }));

    /// <summary>Shows the march on the map: its troops under way, else where they are.</summary>
    public void OnClickDirect()
    {
        if (Map is not { } map) return;
        if (State is MARCH_STATE.MARCH_STATE_TO_TARGET or MARCH_STATE.MARCH_STATE_RETURN or MARCH_STATE.MARCH_STATE_TO_RALLY)
            map.AutoCameraMoveTroops(march, Node);
        else if (State == MARCH_STATE.MARCH_STATE_IN_RALLY) map.VisitTile(march.start_loc!, 0);
        else map.VisitTile(march.target_loc!, march.target_field_object_uid);
    }
}
