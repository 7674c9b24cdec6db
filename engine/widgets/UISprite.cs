namespace Engine;

/// <summary>Which way a picture fills up.</summary>
public enum UIFill { None, Horizontal, Vertical }

/// <summary>A picture found by name. Pictures with borders keep their edges when stretched.</summary>
public class UISprite : UIWidget
{
    private string? _name, _atlas, _groundName;
    private Picture? _picture, _ground;
    private bool _looked;

    /// <summary>The picture's exact name; an unknown or empty one draws nothing.</summary>
    [AssetName(AssetKind.Image)]
    public string? SpriteName
    {
        get => _name;
        set
        {
            if (_name == value) return;
            _name = value;
            _looked = false;
        }
    }

    /// <summary>The bundle to look in; none looks in all.</summary>
    public string? Atlas
    {
        get => _atlas;
        set
        {
            if (_atlas == value) return;
            _atlas = value;
            _looked = false;
        }
    }

    public Picture? Picture
    {
        get
        {
            if (!_looked)
            {
                _looked = true;
                _picture = Stage.Assets.Picture(_name, _atlas);
            }
            return _picture;
        }
    }

    /// <summary>The exact name of a picture that lies below this one, repeated at its own size: boards in a frame whose middle is open.</summary>
    [AssetName(AssetKind.Image)]
    public string? Ground
    {
        get => _groundName;
        set => (_groundName, _ground) = (value, null);
    }

    /// <summary>How far the ground stays below the frame's edge, so that its corners do not look out.</summary>
    public float GroundInset { get; set; }

    public UIFill Fill { get; set; }
    /// <summary>The part shown, 0 to 1, when a fill is chosen.</summary>
    public float FillAmount { get; set; } = 1;
    /// <summary>Fills from the right or from the top.</summary>
    public bool FillInverted { get; set; }
    public bool FlipHorizontally { get; set; }
    /// <summary>Keeps the picture's proportions inside the widget.</summary>
    public bool KeepsProportions { get; set; }
    /// <summary>Keeps the proportions too, but fills the whole widget: what sticks out of it is cut off.</summary>
    public bool Covers { get; set; }
    /// <summary>Which part stays when something is cut off: 0 is the left or upper end of the picture, 1 the right or lower one.</summary>
    public Vector2 Focus { get; set; } = new(0.5f);
    /// <summary>Above 1 a small place shows a detail instead of the whole.</summary>
    public float Zoom { get; set; } = 1;

    public bool isGray { get; private set; }
    public bool isBright { get; private set; }

    /// <summary>Lighter under the mouse, darker when pressed.</summary>
    internal float Light = 1;

    public void GrayScale(bool gray)
    {
        isGray = gray;
        Panel?.Redraw();
    }

    public void Bright(bool bright)
    {
        isBright = bright;
        Panel?.Redraw();
    }

    protected internal override void Paint(UIBrush brush)
    {
        if (Colour.A <= 0 || Picture is not { } p) return;
        var r = LocalRect;
        if (Fill != UIFill.None)
        {
            float part = Math.Clamp(FillAmount, 0, 1), w = Fill == UIFill.Horizontal ? r.Width * part : r.Width,
                h = Fill == UIFill.Vertical ? r.Height * part : r.Height;
            if (part <= 0) return;
            r = new(FillInverted ? r.Right - w : r.X, FillInverted ? r.Top - h : r.Y, w, h);
        }
        var tint = new Tint(Colour, isGray ? 1 : 0, isBright && !isGray ? 3 : Light);
        if (_groundName != null && (_ground ??= Stage.Assets.Picture(_groundName, _atlas)) is { } ground)
            brush.Tiled(ground, new(r.X + GroundInset, r.Y + GroundInset, r.Width - 2 * GroundInset, r.Height - 2 * GroundInset), tint);
        if (Covers) brush.Cover(p, r, Focus, tint, Zoom);
        else if (p.Border.IsEmpty) brush.Picture(p, KeepsProportions ? Fitted(r, p.Size) : r, tint, FlipHorizontally);
        else brush.Sliced(p, r, tint, FlipHorizontally);
    }

    /// <summary>The largest place of these proportions in the middle of another.</summary>
    internal static Rect Fitted(in Rect r, Vector2 size)
    {
        float k = MathF.Min(r.Width / size.X, r.Height / size.Y), w = size.X * k, h = size.Y * k;
        return new(r.Centre.X - w / 2, r.Centre.Y - h / 2, w, h);
    }
}
