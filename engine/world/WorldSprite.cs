/*
 * Draws a picture in the world and tells how much room it fills and whether it covers a point.
 * Measure turns picture, area, shift, scale and flips into one cached quad, which Draw and
 * PaintedBounds share. The setters that feed the quad and PictureChanged clear _measured, so the
 * next reader measures again. Colour, Grey and Bright go into the tint at drawing time and leave
 * the quad alone. LocalBounds and Covers work straight from the fields and need no measuring.
 */
namespace Engine;

/// <summary>A picture in the world.</summary>
public sealed class WorldSprite : PictureRenderer
{
    private PictureQuad _quad;
    private Vector2 _scale = Vector2.One, _area, _shift;
    private bool _flipX, _flipY, _measured;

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

    protected override void PictureChanged() => _measured = false;

    public override Bounds LocalBounds
    {
        get
        {
            if (Picture is not { } p) return default;
            // An area is centred on the object, so the picture's origin and the flips make no
            // difference here.
            if (_area != default) return new(default, new(_area * Vector2.Abs(_scale), 0));
            var size = p.Size / p.Density * _scale;
            // Origin counts downwards in the picture while world y runs up, hence the opposite
            // sign for Y below. A 200 by 100 picture at density 100 with origin (0, 0) gives (1,
            // 0.5), and the centre becomes (1, -0.5).
            var middle = (p.Size / 2 - p.Origin) / p.Density * _scale;
            return new(new(_flipX ? -middle.X : middle.X, _flipY ? middle.Y : -middle.Y, 0), new(Vector2.Abs(size), 0));
        }
    }

    public override Bounds PaintedBounds
    {
        get
        {
            if (Picture == null) return default;
            if (!_measured) Measure();
            var e = _quad.Edges;
            // A flip or negative scale swaps opposite edges, so the size is made positive; the
            // middle comes out the same either way.
            return new(new((e.X + e.Z) / 2, (e.Y + e.W) / 2, 0), Vector3.Abs(new(e.Z - e.X, e.Y - e.W, 0)));
        }
    }

    public override bool Covers(Vector3 place)
    {
        var own = Node.ToLocal(place);
        // Undoes flip and scale to ask the picture in its unscaled units. A scale of zero on both
        // axes covers nothing and is turned away before the division.
        return _scale != default && Picture?.Covers(new Vector2(_flipX ? -own.X : own.X, _flipY ? -own.Y : own.Y) / _scale) == true;
    }

    private void Measure()
    {
        // Set even when there is no picture; PictureChanged clears it again.
        _measured = true;
        if (Picture is not { } p) return;
        _quad = PictureQuad.From(p);
        if (_area != default)
        {
            _quad = _quad with { Edges = new(-_area.X / 2, _area.Y / 2, _area.X / 2, -_area.Y / 2) };
            // How often the picture fits into the area: an area of 4 by 2 with a 200 by 100
            // picture at density 100 gives 2 by 2. Without Repeats the Uv stay as they were and
            // the picture stretches.
            var times = _area * p.Density / p.Size;
            if (p.Repeats) _quad = _quad with { Uv = new(_shift, _shift.X + times.X, _shift.Y + times.Y) };
        }
        float x = _flipX ? -_scale.X : _scale.X, y = _flipY ? -_scale.Y : _scale.Y;
        // Edges are left, top, right, bottom, so x and y alternate. A negative factor mirrors the
        // quad about the object.
        _quad = _quad with { Edges = _quad.Edges * new Vector4(x, y, x, y) };
    }

    public override void Draw(Canvas canvas, Camera camera)
    {
        if (Picture == null || Colour.A <= 0) return;
        if (!_measured) Measure();
        if (camera.ToCanvas(Node.World, out var map)) _quad.Draw(canvas, map, new Tint(Colour, Grey, Bright));
    }
}
