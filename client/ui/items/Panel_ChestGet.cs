/*
 * Shows the items and equipment from a chest as one list, in a window that grows with the number
 * of lines.
 */
namespace Tavrin;

/// <summary>What an opened chest gave.</summary>
public sealed class Panel_ChestGet : Panel_Base
{
    const int HeightAround = 260, HeightOfLine = 100, MostInSight = 5;

    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UIWidget Window = null!;

    public void SetChest(List<ITEM_INFO> items, List<EQUIP_INFO> equips)
    {
        List<(int Code, int Amount)> lines =
            [.. items.Select(static i => (i.item_code, i.item_amount)), .. equips.Select(static e => ((int)e.equip_code, e.amount))];
        // Three lines give 260 + 300 = 560; from five lines on it stays at 760 and the rest has to
        // be scrolled to.
        Window.Height = HeightAround + HeightOfLine * Math.Min(lines.Count, MostInSight);
        _wrapTable.Show("UIChestGet", lines, static line => line.Code,
            static (UIChestGet row, (int Code, int Amount) line) => row.SetChest(line.Code, line.Amount));
    }

    protected override void OnStart()
    {
        base.OnStart();
        ShowClose(1000);
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_chest_open);
    }

    protected override void OnFrame()
    {
        // The key counts only while this is the topmost pop-up, so one press does not also close
        // it from under another.
        if (Stage.Pointer.Confirm && _goPopupCur == this) OnClose();
    }
}
