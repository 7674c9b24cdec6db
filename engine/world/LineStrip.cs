namespace Engine;

/// <summary>A line through points of its object's space, with a picture that repeats along it and can be scrolled.</summary>
public sealed class LineStrip : Renderer
{
    private const int ColourSteps = 12;
    private readonly List<Vector3> _points = [];

    public string PictureName { get; set; } = "";
    public string? Bundle { get; set; }
    /// <summary>Width in world units.</summary>
    public float Width { get; set; } = 0.2f;
    public Colour StartColour { get; set; } = Colour.White;
    public Colour EndColour { get; set; } = Colour.White;
    /// <summary>How often the picture repeats along the whole line, and across it.</summary>
    public Vector2 TextureScale { get; set; } = Vector2.One;
    /// <summary>In pictures. A falling x moves the prints towards the end of the line.</summary>
    public Vector2 TextureOffset { get; set; }

    public IReadOnlyList<Vector3> Points => _points;

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        _points.Clear();
        _points.AddRange(points);
    }

    public override Bounds LocalBounds
    {
        get
        {
            if (_points.Count == 0) return default;
            Vector3 min = _points[0], max = min, half = new(Width / 2, Width / 2, 0);
            foreach (var p in _points) (min, max) = (Vector3.Min(min, p), Vector3.Max(max, p));
            return Bounds.Between(min - half, max + half);
        }
    }

    public override void Draw(Canvas canvas, Camera camera)
    {
    }
}
