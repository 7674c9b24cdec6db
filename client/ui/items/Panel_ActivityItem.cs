/*
 * Lists each row of the boost table with its state, and opens the items for one when its button is
 * clicked. OnRefresh hands OpenItems to each row; the row keeps it with its boost code and calls
 * it from OnClickUse with its own button, so that the new pop-up can be placed beside that button.
 */
namespace Tavrin;

/// <summary>All boosts of the castle: which work and how long, and a button to start each.</summary>
public sealed class Panel_ActivityItem : Panel_Base
{
    [FromTemplate] UITable _wrapTable = null!;

    protected override void OnRefresh() =>
        _wrapTable.Show("UIActivityItem", ScriptManager.GetBoostData().Rows, static row => row.Int("code"),
            (UIActivityItem row, DesignRow boost) => row.SetActivityItem(boost, OpenItems));

    void OpenItems(int boostCode, UIWidget button)
    {
        if (Stage.Templates.Create<Panel_ActivityItemUse>("Panel_ActivityItemUse", GetInstantPanel()) is not { } items) return;
        items.SetInfo(boostCode);
        // The height goes along so that the pop-up keeps clear of the button and not just of its
        // middle.
        items.SetPosition(button.Node.Position, button.Height);
    }
}

/// <summary>One boost: what started it and how long it still works.</summary>
public sealed class UIActivityItem : Component
{
    [FromTemplate] BoxQuestIcon _boxIcon = null!;
    [FromTemplate] UILabel _lblName = null!, _lblItemName = null!, _lblTime = null!, _lblUse = null!;
    [FromTemplate] UIProgressBar _progressBar = null!;
    [FromTemplate] UIWidget _btnUse = null!;
    [FromTemplate] Node _goActivity = null!, _goInActivity = null!;

    int _boostCode;
    Action<int, UIWidget>? eventClick;

    public void SetActivityItem(DesignRow boost, Action<int, UIWidget> eventClick)
    {
        (_boostCode, this.eventClick) = (boost.Int("code"), eventClick);
        _lblName.Text = Game.Text(boost.Text("name_code"));
        var buff = DataManager.instance!.GetBoostBuff(_boostCode);
        _boxIcon.SetActivityItemIcon(_boostCode, buff != null);
        (_goActivity.Active, _goInActivity.Active) = (buff != null, buff == null);
        _lblUse.Text = Game.Text(buff != null ? "boost_extend" : "1095");
        if (buff == null) return;
        // The arithmetic is unsigned: an end already past must give 0 here, as subtracting would
        // wrap round to a huge number.
        ulong now = DataManager.instance.GetDBTimestamp(), left = buff.end_datetime > now ? buff.end_datetime - now : 0,
            whole = buff.end_datetime - buff.start_datetime;
        _lblItemName.Text = Common.GetItemName(buff.buff_item_code) ?? "";
        _lblTime.Text = Common.ConvertSecToTimeString(left);
        // The share still to run, so the bar shrinks: 900 of 3600 seconds left gives 0.25. Equal
        // start and end show a full bar instead of dividing by zero.
        _progressBar.Value = whole == 0 ? 1 : (float)left / whole;
    }

    public void OnClickUse() => eventClick?.Invoke(_boostCode, _btnUse);
}
