/*
 * Offers the items named in one boost's row, asks first when that boost is already running, and
 * closes after the first successful use.
 */
namespace Tavrin;

/// <summary>The items that start one boost.</summary>
public sealed class Panel_ActivityItemUse : Panel_OneItemUse
{
    const int MostItems = 4;

    int _boostCode;

    public override bool StandsAlone => true;

    public void SetInfo(int boostCode)
    {
        _boostCode = boostCode;
        var boost = ScriptManager.GetBoostData(boostCode);
        // Columns 1 to 4 hold item codes and 0 marks an unused one: 5, 0, 7, 0 gives the list 5, 7
        // with 5 selected.
        List<int> items = [.. Enumerable.Range(1, MostItems).Select(n => boost?.Int(n) ?? 0).Where(static code => code > 0)];
        SetItems(Game.Text(boost?.Text("name_code") ?? ""), items, items.FirstOrDefault());
    }

    protected override void Confirm(Action use)
    {
        if (DataManager.instance!.GetBoostBuff(_boostCode) == null) use();
        else ShowMessageNotice(Game.Text("1584"), Panel_MessageDialog.MessageType.YESNO, () => use());
    }

    protected override void OnUsed() => OnClose();
}
