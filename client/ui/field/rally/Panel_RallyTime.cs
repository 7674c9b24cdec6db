namespace Tavrin;

/// <summary>How long a new rally waits for the others, before its leader chooses his troops.</summary>
public sealed class Panel_RallyTime : Panel_Field
{
    [FromTemplate] UIToggle[] _toggles = null!;
    [FromTemplate] UILabel _lbl5Min = null!, _lbl30Min = null!, _lbl1Hour = null!, _lbl2Hours = null!;
    [FromTemplate] UIMarchTarget target = null!;

    Node? _target;

    public FIELD_OBJECT_INFO TileInfo { get; private set; } = new();
    public MARCH_TYPE MarchType { get; private set; }

    /// <summary>To be called right after the screen is made.</summary>
    public void SetRally(FIELD_OBJECT_INFO tileInfo, MARCH_TYPE marchType, Node? target) => (TileInfo, MarchType, _target) = (tileInfo, marchType, target);

    protected override void OnStart()
    {
        base.OnStart();
        _lbl5Min.Text = "5" + Game.Text("902");
        _lbl30Min.Text = "30" + Game.Text("902");
        _lbl1Hour.Text = "1" + Game.Text("903");
        _lbl2Hours.Text = "2" + Game.Text("903");
    }

    protected override void OnRefresh() => target.Show(TileInfo);

    public void OnClickMarch()
    {
        // One of them is always on.
        int time = Math.Max(Array.FindIndex(_toggles, static t => t.Value), 0);
        PopUpManager.instance?.DestroyBlind();
        PopUpManager.CreatePopUp<Panel_March>("Panel_March", true, 1, _target)?.SetTileInfo(TileInfo, MarchType, time, 0, true);
    }
}
