/*
 * Shows a worked resource site from two sources: the tile given to SetTileInfo, and the server's
 * answer, which brings a newer tile and the marches on it. OnStart listens for changes of this
 * site and calls AskForTile, which stores the answer in _tileInfo and _Marches and asks for a
 * refresh. OnRefresh derives the troops, load, speed and progress anew from those two fields. Once
 * the gathering period is over, ShowProgress closes the popups instead of drawing.
 */
namespace Tavrin;

/// <summary>A resource site that somebody works: who is there, how far they are, and the way to call the player's own troops home.</summary>
public sealed class Panel_Gathering : Panel_Field
{
    [FromTemplate] UIMarchTarget target = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UILabel _lblTotalTroops = null!, _lblTotalStorage = null!, _lblGatheringSpeed = null!, _lblGatheringTotal = null!;
    [FromTemplate] UILabel _lblTimeLeft = null!, _lblReturnTime = null!;
    [FromTemplate] UIProgressBar _sliderGathering = null!;
    [FromTemplate] Node _goReturn = null!;

    FIELD_OBJECT_INFO _tileInfo = new();
    List<MARCH_INFO> _Marches = [];

    /// <summary>
    /// Adds up the same troop_code across marches: 100 in one and 50 in another become a single
    /// entry of 150. The list is built anew at each read, so OnRefresh takes it once into a local.
    /// </summary>
    List<TROOP_INFO> Troops =>
        [.. _Marches.SelectMany(static m => m.troops ?? [])
            .GroupBy(static t => t.troop_code, (code, all) => new TROOP_INFO { troop_code = code, amount = all.Sum(static t => t.amount) })];

    /// <summary>To be called right after the screen is made.</summary>
    public void SetTileInfo(FIELD_OBJECT_INFO tileInfo, MARCH_TYPE marchType) => _tileInfo = tileInfo;

    protected override void OnStart()
    {
        base.OnStart();
        Listen<UPDATE_FIELD_OBJECT_NOTI>(m =>
        {
            // A message without a field object also stops here, since null differs from any uid.
            if (m.field_obejct?.field_object_uid != _tileInfo.field_object_uid) return;
            // An emptied site is gone, a little before the clock here says so.
            if (m.field_obejct.state == (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_WAIT_FOR_RESPAWN) PopUpManager.CloseAllPopUp();
            else AskForTile();
        });
        AskForTile();
    }

    void AskForTile() => Ask<GET_FIELD_OBJECT_RES>(new GET_FIELD_OBJECT_REQ { location = _tileInfo.location }, m =>
    {
        // An answer without a tile keeps the one already known, while the marches are replaced in
        // either case.
        if (m.field_object != null) _tileInfo = m.field_object;
        _Marches = m.occupied_marches ?? [];
        Stage.Refresh();
    }, wait: false);

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        var troops = Troops;
        UIMarchTroop.ShowList(_wrapTable, troops, static (row, t) =>
        {
            row.SetTroopData((int)t.amount, (int)t.amount, (int)t.troop_code, null);
            row.Select(false);
            row.HideSliderAmount(false);
        });
        _lblTotalTroops.Text = Common.ConvertCommaNumber(troops.Sum(static t => t.amount));
        _lblTotalStorage.Text = Common.ConvertCommaNumber(me.GetMarchLoad(_tileInfo.object_code, troops, false));
        _lblGatheringSpeed.Text = SpeedOf(me);
        // With no troops there is no speed to reckon with, so the time is given as 0.
        _lblReturnTime.Text = Common.ConvertSecToTimeString(troops.Count == 0 ? 0 : me.GetMarchTime(_tileInfo.location, me.GetTroopsSpeed(troops, false)));
        // Only the occupier gets the way to call troops home; a site without an occupier compares
        // null with the player's uid and hides it.
        _goReturn.Active = _tileInfo.occupy_dominion_info?.uid == me.mUID;
        ShowProgress(me.GetDBTimestamp());
    }

    /// <summary>
    /// The table's own speed comes first and the surplus is added only if positive: 100 in the
    /// table and 125 in effect read as 100 + 25. A site missing from the table counts as 0.
    /// </summary>
    string SpeedOf(DataManager me)
    {
        int own = ScriptManager.GetFieldObject(_tileInfo.object_code, _tileInfo.level)?.Int("gathering") ?? 0;
        float more = me.GetGatheringSpeed(_tileInfo.object_code, _tileInfo.level) - own;
        return Common.ConvertCommaNumber(own) + (more > 0 ? $" [2f7a2c]+ {Common.ConvertCommaNumber((double)more)}{Common.COLOR_END}" : "") + "/"
            + Game.Text("903").TrimStart();
    }

    void ShowProgress(ulong now)
    {
        // The clocks of player and server may be a second apart.
        long gone = (long)(now - _tileInfo.occupied_start_datetime), whole = (long)(_tileInfo.occupied_end_datetime - _tileInfo.occupied_start_datetime);
        // This also keeps a missing or reversed period from reaching the division below.
        if (whole <= 0 || gone >= whole)
        {
            PopUpManager.CloseAllPopUp();
            return;
        }
        // With start 1000, end 1600 and now 1150, 150 of 600 seconds are gone: progress is 0.25, a
        // max_value of 8000 shows 2000, and 450 seconds are left. A clock slightly before the
        // start gives a negative share, which is raised to 0.
        float progress = Math.Max((float)gone / whole, 0);
        target.Show(_tileInfo, (long)(progress * _tileInfo.max_value));
        _sliderGathering.Value = progress;
        _lblGatheringTotal.Text = $"{Common.ConvertCommaNumber((long)(progress * _tileInfo.max_value))}/{Common.ConvertCommaNumber(_tileInfo.max_value)}";
        _lblTimeLeft.Text = Common.ConvertSecToTimeString(whole - Math.Max(gone, 0));
    }

    public void OnClickReturn()
    {
        // Until the answer has come, or if it held no marches, there is no march_uid to send.
        if (_Marches.Count == 0) return;
        Send(new RECALL_MARCH_REQ { march_uid = _Marches[0].march_uid }, wait: false);
        PopUpManager.GoBack();
    }
}
