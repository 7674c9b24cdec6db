namespace Engine;

/// <summary>Calls its handlers when clicked; can show another picture in each state.</summary>
public class UIButton : UIButtonColor
{
    private string? _normal;

    public UIHandlers Click { get; } = new();

    /// <summary>For what is no button to the player, such as the ground beside a window: its clicks make no sound.</summary>
    public bool Quiet { get; set; }

    /// <summary>A double click counts once; see <see cref="Pointer.DoubleClickSeconds"/>.</summary>
    public bool Once { get; set; }

    /// <summary>None leaves the sprite's picture alone.</summary>
    [AssetName(AssetKind.Image)]
    public string? NormalSprite
    {
        get => _normal ?? (Target as UISprite)?.SpriteName;
        set
        {
            _normal = value;
            if (isEnabled && (Target ?? Node.Get<UIWidget>()) is UISprite s) s.SpriteName = value;
        }
    }

    [AssetName(AssetKind.Image)]
    public string? HoverSprite { get; set; }
    [AssetName(AssetKind.Image)]
    public string? PressedSprite { get; set; }
    [AssetName(AssetKind.Image)]
    public string? DisabledSprite { get; set; }

    protected override void OnInit()
    {
        base.OnInit();
        _normal ??= (Target as UISprite)?.SpriteName;
    }

    protected override void SetState(State state, bool atOnce)
    {
        base.SetState(state, atOnce);
        if (HoverSprite == null && PressedSprite == null && DisabledSprite == null) return;
        if (Target is UISprite { Destroyed: false } s) s.SpriteName = PictureOf(state) ?? _normal;
    }

    private string? PictureOf(State state) =>
        state switch { State.Hover => HoverSprite, State.Pressed => PressedSprite, State.Disabled => DisabledSprite, _ => null };

    private protected override bool HasPicture(State state) => PictureOf(state) != null;

    protected internal override void OnClick()
    {
        var ui = Stage.UI;
        if (ui.CurrentButton != null || !isEnabled) return;
        ui.CurrentButton = this;
        if (!Quiet) ui.AnnounceClick();
        try { Click.Run(Node); }
        finally { ui.CurrentButton = null; }
    }
}
