/*
 * Shows one of two wheels and turns it to a prize the server has picked. A click sends the
 * request; its answer starts a Spin, OnFrame moves the wheel along it, and Settle ends it and
 * calls Reveal, which puts in the new items and shows the prize. The flag picking covers the time
 * until the answer and spin the turning after it; while either holds, the buttons are off and no
 * new items are asked for on expiry.
 */
namespace Tavrin;

/// <summary>A lucky wheel of eight items. The server has drawn before the wheel turns, and the wheel stops on what was drawn.</summary>
public sealed class UIStatueWheel : Panel_Base
{
    const int Slots = 8, Turns = 10, AskAgain = 6;
    const float Degrees = 360, ShortestSpin = 4.5f, LongestSpin = 5.5f, BetweenTicks = 0.06f;

    [FromTemplate] Node _wheel = null!;
    [FromTemplate] UISprite _sprWheel = null!, _iconTicket = null!;
    [FromTemplate] UIInventory[] _child = null!;
    [FromTemplate] Node[] _selected = null!;
    [FromTemplate] UIExtendButton _btnEpicSelect = null!, _btnNormalSelect = null!, _btnSpin = null!;
    [FromTemplate] UILabel _lblEpicWheelAmount = null!, _lblNormalTicketAmount = null!, _lblRefreshTime = null!;

    List<ITEM_BRIEF_INFO> items = [];
    int _curWheelType;
    /// <summary>The slot below the pointer.</summary>
    int _wheelIndex;
    /// <summary>
    /// Both in server seconds; _refreshDateTime is 0 until an answer has brought one.
    /// </summary>
    ulong _refreshDateTime, _lastRequestTime;
    bool picking;
    int lastTick;
    double tickedAt;
    Spin? spin;

    /// <summary>
    /// From and Way are degrees, Begun is real time and Seconds the length; Done runs once, when
    /// the wheel has settled.
    /// </summary>
    sealed record Spin(float From, float Way, double Begun, float Seconds, Action Done);

    public bool _spinning => spin != null;

    protected override void OnStart() => GetWheel();

    void GetWheel()
    {
        int type = _curWheelType;
        _lastRequestTime = DataManager.instance!.GetDBTimestamp();
        Ask<GET_WHEEL_RES>(new GET_WHEEL_REQ { wheel_type = type }, answer =>
        {
            // The player may have changed wheels while waiting; an answer for the other one is
            // dropped.
            if (type == _curWheelType) SetNewItems(answer.items, answer.refresh_datetime);
        });
    }

    public void SetNewItems(List<ITEM_BRIEF_INFO>? items, ulong refresh_datetime) => (this.items, _refreshDateTime) = (items ?? [], refresh_datetime);

    protected override void OnRefresh()
    {
        var me = DataManager.instance!;
        bool epic = _curWheelType == (int)WHEEL_TYPE.WHEEL_TYPE_EPIC, free = !picking && !_spinning;
        _sprWheel.SpriteName = epic ? "wheel_epic" : "wheel_normal";
        _iconTicket.SpriteName = epic ? "ticket_epic" : "ticket_normal";
        (_selected[0].Active, _selected[1].Active) = (epic, !epic);
        _btnEpicSelect.isEnabled = _btnNormalSelect.isEnabled = free;
        _btnSpin.isEnabled = free && items.Count > 0;
        _lblNormalTicketAmount.Text = Common.ConvertCommaNumber((long)me.GetItemAmount(ItemCode.NormalWheelTicket));
        _lblEpicWheelAmount.Text = Common.ConvertCommaNumber((long)me.GetItemAmount(ItemCode.EpicWheelTicket));
        for (int i = 0; i < _child.Length; i++)
        {
            _child[i].Node.Active = i < items.Count;
            if (i < items.Count) _child[i].SetInventory(items[i].item_code, items[i].item_amount, null, 0);
        }
        ulong now = me.GetDBTimestamp();
        _lblRefreshTime.Text = Common.ConvertSecToTimeString3(now < _refreshDateTime ? (int)(_refreshDateTime - now) : 0);
        // Once the items have run out, asks at most every 6 seconds, so a late or failed answer
        // does not bring a request with each refresh.
        if (free && _refreshDateTime != 0 && now >= _refreshDateTime && now - _lastRequestTime >= AskAgain) GetWheel();
    }

    public void OnClickNormalWheel() => Choose(WHEEL_TYPE.WHEEL_TYPE_NORMAL);
    public void OnClickEpicWheel() => Choose(WHEEL_TYPE.WHEEL_TYPE_EPIC);

    void Choose(WHEEL_TYPE type)
    {
        _curWheelType = (int)type;
        GetWheel();
    }

    public void OnClickSpinWheel()
    {
        if (picking || _spinning) return;
        picking = true;
        // A failed request clears picking too, or the buttons would stay off.
        Ask<PICK_FROM_WHEEL_RES>(new PICK_FROM_WHEEL_REQ { wheel_type = _curWheelType }, answer =>
        {
            picking = false;
            StartSpinWheel(answer.wheel_idx, () => Reveal(answer));
        }, _ => picking = false, wait: false);
    }

    void Reveal(PICK_FROM_WHEEL_RES won)
    {
        // Only now, after the stop: earlier, the prizes would change on the turning wheel.
        SetNewItems(won.new_items, won.refresh_datetime);
        var dialog = Stage.Templates.Create<Panel_MessageDialog>("Panel_MessageDialog", GetInstantPanel());
        dialog?.SetClaim(Game.Text("936"), won.picked_item_info!.item_code, won.picked_item_info.item_amount);
    }

    public void StartSpinWheel(int wheelIndex, Action eventSpinEnd)
    {
        if (_spinning) return;
        // Slots still to go, always forward: from 6 to 1 it is (1 - 6 + 8) % 8 = 3.
        int steps = (wheelIndex - _wheelIndex + Slots) % Slots;
        float seconds = ShortestSpin + (LongestSpin - ShortestSpin) * Stage.Random.NextSingle();
        // From slot 6 to 1: starts at 270 degrees and goes 3 * 45 + 3600 = 3735, to 4005, which is
        // 45 after whole turns and so slot 1.
        spin = new(_wheelIndex * Degrees / Slots, steps * Degrees / Slots + Turns * Degrees, Stage.Clock.RealTime, seconds, eventSpinEnd);
        // Already the target, since From has been taken; the next spin starts here.
        _wheelIndex = wheelIndex;
    }

    protected override void OnFrame()
    {
        if (spin is not { } now) return;
        // The share of the time gone by, not of the way; Slowing turns it into the latter, so half
        // the time covers 0.875 of the way.
        float passed = (float)(Stage.Clock.RealTime - now.Begun) / now.Seconds;
        if (passed >= 1) Settle();
        else Turn(now.From + now.Way * Slowing(passed));
    }

    /// <summary>A short swing to begin with, then slower and slower.</summary>
    static float Slowing(float t) => 1 - MathF.Pow(1 - t, 3);

    /// <summary>The prizes hang upright like the cabins of a big wheel.</summary>
    void Stand(float angle)
    {
        // The prizes turn back by the same angle as the wheel, which cancels its turn for them.
        _wheel.LocalAngles = new(0, 0, -angle);
        foreach (var prize in _child) prize.Node.LocalAngles = new(0, 0, angle);
    }

    void Turn(float angle)
    {
        Stand(angle);
        // A tick for every slot that passes the pointer, as far as an ear can tell them apart.
        int passing = (int)(angle * Slots / Degrees);
        // A slot is 45 degrees, so angle 100 gives 2. A tick held back leaves lastTick as it was
        // and can still sound on a later frame.
        if (passing == lastTick || Stage.Clock.RealTime - tickedAt < BetweenTicks) return;
        (lastTick, tickedAt) = (passing, Stage.Clock.RealTime);
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_wheel);
    }

    void Settle()
    {
        if (spin is not { } ended) return;
        // Cleared before Done runs, so that Done finds the wheel free and a second Settle does
        // nothing.
        spin = null;
        Stand((ended.From + ended.Way) % Degrees);
        ended.Done();
    }

    /// <summary>Whoever looks away has won all the same.</summary>
    protected override void OnDisable()
    {
        // Ends a running spin at once, and Done still shows the prize; without a spin Settle
        // returns.
        if (!Stage.Quitting) Settle();
    }
}
