/*
 * Splits a shipment among the resources and sends it as a march without troops. The amounts array
 * holds the whole choice, and the one picker edits the entry at the selected index. A change in
 * the picker is stored there and asks for a refresh, in which OnRefresh cuts the amounts to stock
 * and limit before it draws them. SetLocation has to come first, because both the march time and
 * the order read its tile.
 */
namespace Tavrin;

/// <summary>Sends resources to the castle of a guild mate; a part of them is lost on the way.</summary>
public sealed class Panel_Transport : Panel_Field
{
    [FromTemplate] UIMarchTarget target = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UIAmountInput picker = null!;
    [FromTemplate] UILabel _lblTotal = null!, _lblTax = null!, _lblArrives = null!, _lblMarchTime = null!;
    [FromTemplate] UIExtendButton _btnTransport = null!;

    readonly long[] amounts = new long[Resource.Count];
    FIELD_OBJECT_INFO _tileInfo = new();
    int selected;

    long _totalAmount => amounts.Sum();
    static long Limit => (long)DataManager.instance!.GetAbility(AbilityCode.TransportLimit, 0);

    /// <summary>The castle that gets it; to be called right after the screen is made.</summary>
    public void SetLocation(FIELD_OBJECT_INFO castle) => _tileInfo = castle;

    protected override void OnStart()
    {
        base.OnStart();
        picker.Changed = () =>
        {
            amounts[selected] = picker.Amount;
            Stage.Refresh();
        };
    }

    protected override void OnRefresh()
    {
        base.OnRefresh();
        if (DataManager.instance is not { } me) return;
        target.Show(_tileInfo);
        long limit = Limit;
        // Comes before the limit is applied, so that an amount above the present stock doesn't use
        // up room.
        for (int i = 0; i < amounts.Length; i++) amounts[i] = Math.Clamp(amounts[i], 0, me.GetResource(i));
        // What is being chosen gives way to what has been.
        amounts[selected] = Math.Clamp(limit - _totalAmount + amounts[selected], 0, amounts[selected]);
        _wrapTable.Show("UITransportItem", Enumerable.Range(0, Resource.Count).ToArray(), static i => i, (UITransportItem row, int i) =>
            row.SetTransportItem(ItemCode.Food + i, amounts[i], me.GetResource(i), limit, i == selected, () => selected = i));
        // Ignores what the other resources take, so the picker may ask for too much: with a limit
        // of 1000, 700 in the others and 500 picked, the refresh leaves 300, and the check below
        // puts that back into the picker.
        long most = Math.Min(me.GetResource(selected), limit);
        if ((picker.Amount, picker.Max) != (amounts[selected], most)) picker.Set(amounts[selected], most, 0);
        picker.Unlocked = most > 0;
        long total = _totalAmount;
        int tax = me.GetTransportTax();
        _lblTotal.Text = $"{Common.ConvertCommaNumber(total)}/{Common.ConvertCommaNumber(limit)}";
        _lblTax.Text = $"{tax}%";
        // Rounds down for each resource, not once for the sum: at 10% tax, two amounts of 5 arrive
        // as 4 + 4 = 8, not 9.
        _lblArrives.Text = Common.ConvertCommaNumber(amounts.Sum(a => a * (100 - tax) / 100));
        _lblMarchTime.Text = Common.ConvertSecToTimeString(total > 0 ? me.GetMarchTime(_tileInfo.location, March.TransportSpeed) : 0);
        _lblMarchTime.Node.Parent!.Active = _btnTransport.isEnabled = total > 0;
    }

    public void OnSendStartMarchReq()
    {
        // The index order here has to match the rows, where index i stands for ItemCode.Food + i.
        var wealth = new WEALTH_INFO { food = amounts[0], wood = amounts[1], stone = amounts[2], iron = amounts[3], silver = amounts[4] };
        Ask<START_MARCH_RES>(new START_MARCH_REQ
        {
            target = _tileInfo.location, march_type = (int)MARCH_TYPE.MARCH_TYPE_TRANSPORT, troops = [],
            wealth = [wealth]
        }, _ => OnClose());
    }
}
