namespace Engine;

/// <summary>Which way a picture fills up.</summary>
public enum UIFill { None, Horizontal, Vertical, Radial }

/// <summary>A picture found by name. Pictures with borders keep their edges when stretched.</summary>
public partial class UISprite : UIWidget
{
    private string? _name, _atlas;
    private Picture? _picture;
    private bool _looked;

    /// <summary>The picture's exact name; an unknown or empty one draws nothing.</summary>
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

    public UIFill Fill { get; set; }
    /// <summary>The part shown, 0 to 1, when a fill is chosen.</summary>
    public float FillAmount { get; set; } = 1;
    /// <summary>Fills from the right, from the top or against the clock.</summary>
    public bool FillInverted { get; set; }
    public bool FlipHorizontally { get; set; }
    /// <summary>Repeats the picture at its own size instead of stretching it.</summary>
    public bool Tiled { get; set; }
    /// <summary>Keeps the picture's proportions inside the widget.</summary>
    public bool KeepsProportions { get; set; }

    public bool isGray { get; private set; }
    public bool isBright { get; private set; }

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

    public override void SizeToContent()
    {
        if (Picture is { } p) SetSize((int)MathF.Round(p.Size.X * 100 / p.Density), (int)MathF.Round(p.Size.Y * 100 / p.Density));
    }
}
