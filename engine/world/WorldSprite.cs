namespace Engine;

/// <summary>A picture in the world, named and looked up in a bundle, or given as it is.</summary>
public sealed class WorldSprite : Renderer
{
    private string _name = "";
    private string? _bundle;
    private Picture? _picture;
    private bool _given, _looked;
    private PictureQuad _quad;
    private Vector2 _scale = Vector2.One, _area, _shift;
    private bool _flipX, _flipY, _measured;

    /// <summary>Exact name of the picture; an unknown or empty one draws nothing.</summary>
    [AssetName(AssetKind.Image)]
    public string PictureName
    {
        get => _name;
        set
        {
            if (_name == value && !_given) return;
            _name = value;
            _given = false;
            Rebuild();
        }
    }

    /// <summary>Where the name is looked up; none searches all bundles.</summary>
    public string? Bundle
    {
        get => _bundle;
        set { _bundle = value; Rebuild(); }
    }

    /// <summary>The picture itself; set it for pictures that have no name, such as downloaded ones.</summary>
    public Picture? Picture
    {
        get
        {
            if (!_given && !_looked)
            {
                _looked = true;
                _picture = Stage.Assets.Picture(_name, _bundle);
                if (_picture == null && _name.Length > 0) Log.Once($"there is no picture called \"{_name}\"");
            }
            return _picture;
        }
        set
        {
            _given = true;
            _name = value?.Name ?? "";
            _picture = value;
            _measured = false;
        }
    }

    public Colour Colour { get; set; } = Colour.White;
    /// <summary>0 as painted, 1 without colour.</summary>
    public float Grey { get; set; }
    /// <summary>1 as painted, 0 black, up to 4.</summary>
    public float Bright { get; set; } = 1;

    /// <summary>The sprite's own scale, beside its object's.</summary>
    public Vector2 Scale { get => _scale; set { _scale = value; _measured = false; } }
    public bool FlipX { get => _flipX; set { _flipX = value; _measured = false; } }
    public bool FlipY { get => _flipY; set { _flipY = value; _measured = false; } }

    /// <summary>World units to fill, centred on the object: a repeating picture repeats, others stretch. Zero keeps the picture's size.</summary>
    public Vector2 Area { get => _area; set { _area = value; _measured = false; } }
    /// <summary>Moves a repeating picture inside its area, in parts of the picture.</summary>
    public Vector2 Shift { get => _shift; set { _shift = value; _measured = false; } }

    /// <summary>Looks the picture up again, after bundles were opened or exchanged.</summary>
    public void Rebuild()
    {
        _looked = false;
        _measured = false;
    }

    public override Bounds LocalBounds
    {
        get
        {
            if (Picture is not { } p) return default;
            if (_area != default) return new(default, new(_area * Vector2.Abs(_scale), 0));
            var size = p.Size / p.Density * _scale;
            var middle = (p.Size / 2 - p.Origin) / p.Density * _scale;
            return new(new(_flipX ? -middle.X : middle.X, _flipY ? middle.Y : -middle.Y, 0), new(Vector2.Abs(size), 0));
        }
    }

    private void Measure()
    {
        if (_measured) return;
        _measured = true;
        _quad = default;
        if (Picture is not { } p) return;
        _quad = PictureQuad.From(p);
        if (_area != default)
        {
            _quad = _quad with { Edges = new(-_area.X / 2, _area.Y / 2, _area.X / 2, -_area.Y / 2) };
            var times = _area * p.Density / p.Size;
            if (p.Repeats) _quad = _quad with { Uv = new(_shift, _shift.X + times.X, _shift.Y + times.Y) };
        }
        float x = _flipX ? -_scale.X : _scale.X, y = _flipY ? -_scale.Y : _scale.Y;
        _quad = _quad with { Edges = _quad.Edges * new Vector4(x, y, x, y) };
    }

    public override void Draw(Canvas canvas, Camera camera)
    {
        if (!_measured) Measure();
        if (_quad.Texture == null || Colour.A <= 0) return;
        if (camera.ToCanvas(Node.World, out var map)) _quad.Draw(canvas, map, new Tint(Colour, Grey, Bright));
    }
}
