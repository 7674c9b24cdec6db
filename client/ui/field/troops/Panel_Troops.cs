namespace Tavrin;

/// <summary>A screen that sends troops to a place: what is there, who goes, and how long they march.</summary>
public abstract class Panel_Troops : Panel_Field
{
    [FromTemplate] protected UITroopChooser chooser = null!;
    [FromTemplate] UIMarchTarget target = null!;
    [FromTemplate] UILabel _lblMarchTime = null!;
    [FromTemplate] UIExtendButton _btnMarch = null!;

    protected FIELD_OBJECT_INFO _tileInfo = new();
    protected MARCH_TYPE _MarchType;

    protected virtual bool _include_hero => false;

    protected override void OnStart()
    {
        base.OnStart();
        // Troops at home are told of as they come and go; this is for a client that has missed something.
        Ask<GET_TROOPS_INFO_RES>(new GET_TROOPS_INFO_REQ(), static m => DataManager.instance?.SetTroopsInDominion(m.troops ?? []), wait: false);
    }

    protected override void OnRefresh()
    {
        base.OnRefresh();
        if (DataManager.instance is not { } me) return;
        chooser.Refresh();
        target.Show(_tileInfo);
        var troops = chooser.Choice.Troops;
        _lblMarchTime.Text =
            Common.ConvertSecToTimeString(troops.Count == 0 ? 0 : me.GetMarchTime(_tileInfo.location, me.GetTroopsSpeed(troops, _include_hero)));
        // Nobody needs no time.
        _lblMarchTime.Node.Parent!.Active = _btnMarch.isEnabled = troops.Count > 0;
    }

    /// <summary>Asks for what only the server knows of the target: how many troops find room there.</summary>
    protected void AskForRoom(Func<FIELD_OBJECT_INFO, long> room) =>
        Ask<GET_FIELD_OBJECT_RES>(new GET_FIELD_OBJECT_REQ { location = _tileInfo.location }, m => chooser.Room = room(m.field_object!), wait: false);

    protected START_MARCH_REQ Order(List<TROOP_INFO> troops) =>
        new() { target = _tileInfo.location, march_type = (int)_MarchType, troops = troops, wealth = [], include_hero = _include_hero ? 1 : 0 };

    /// <summary>Sends the order; when it is given, all screens close and the map shows the march.</summary>
    protected void Go<T>(IProtocol order) where T : IProtocol, IKeyed, new() => Ask<T>(order, _ => CloseAll());
}
