namespace Engine;

/// <summary>A line through points of its object's space, with a picture that repeats along it and can be scrolled. Without a picture it is plain.</summary>
public sealed class LineStrip : PictureRenderer
{
    /// <summary>Pieces a line is cut into so that its colour can change along it.</summary>
    private const int ColourSteps = 16;
    private readonly List<Vector3> _points = [];

    /// <summary>The line's two edges at a point, and how much of it lies before.</summary>
    private readonly record struct Rib(Vector2 Left, Vector2 Right, float Part)
    {
        public static Rib Lerp(in Rib a, in Rib b, float t) =>
            new(Vector2.Lerp(a.Left, b.Left, t), Vector2.Lerp(a.Right, b.Right, t), Ease.Lerp(a.Part, b.Part, t));

        public Rib On(in Matrix3x2 map) => new(Vector2.Transform(Left, map), Vector2.Transform(Right, map), Part);
    }

    // Worked out once, as a line is drawn far more often than it changes.
    private readonly List<Rib> _ribs = [];
    private float _width = 0.2f;

    /// <summary>World units.</summary>
    public float Width
    {
        get => _width;
        set
        {
            _width = value;
            _ribs.Clear();
        }
    }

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
        _ribs.Clear();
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

    private static Vector2 Flat(Vector3 p) => new(p.X, p.Y);

    private void Measure()
    {
        float length = 0, done = 0;
        for (int i = 1; i < _points.Count; i++) length += Vector2.Distance(Flat(_points[i - 1]), Flat(_points[i]));
        if (length <= 0) return;
        for (int i = 0; i < _points.Count; i++)
        {
            Vector2 here = Flat(_points[i]), across = Across(i);
            if (i > 0) done += Vector2.Distance(Flat(_points[i - 1]), here) / length;
            _ribs.Add(new(here + across, here - across, done));
        }
    }

    /// <summary>Half the width across the line at a point, leaning so that two pieces meet without a gap.</summary>
    private Vector2 Across(int i)
    {
        var here = Flat(_points[i]);
        var before = i > 0 ? Ease.Unit(here - Flat(_points[i - 1])) : default;
        var after = i < _points.Count - 1 ? Ease.Unit(Flat(_points[i + 1]) - here) : default;
        var way = Ease.Unit(before + after);
        var piece = before == default ? after : before;
        float lean = MathF.Max(0.3f, Vector2.Dot(way, piece));
        return new Vector2(-way.Y, way.X) * (Width / 2 / lean);
    }

    public override void Draw(Canvas canvas, Camera camera)
    {
        if (_ribs.Count == 0) Measure();
        if (_ribs.Count == 0 || !camera.ToCanvas(Node.World, out var map)) return;
        var texture = Picture?.Texture ?? canvas.White;
        bool changes = StartColour != EndColour;
        var seen = canvas.Seen;
        var from = _ribs[0].On(map);
        for (int i = 1; i < _ribs.Count; i++)
        {
            Rib start = from, end = _ribs[i].On(map);
            int steps = changes ? Math.Max(1, (int)MathF.Ceiling((end.Part - start.Part) * ColourSteps)) : 1;
            for (int k = 1; k <= steps; k++)
            {
                var to = k == steps ? end : Rib.Lerp(start, end, (float)k / steps);
                Piece(canvas, texture, seen, from, to);
                from = to;
            }
        }
    }

    private void Piece(Canvas canvas, Texture texture, in Rect seen, in Rib from, in Rib to)
    {
        Vector2 a = from.Left, b = from.Right, c = to.Left, d = to.Right;
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        if (max.X <= seen.X || max.Y <= seen.Y || min.X >= seen.Right || min.Y >= seen.Top) return;
        // The offset runs on for hours; only its fraction matters, and small numbers stay exact.
        float u = TextureOffset.X - MathF.Floor(TextureOffset.X), v = TextureOffset.Y - MathF.Floor(TextureOffset.Y);
        float u0 = u + from.Part * TextureScale.X, u1 = u + to.Part * TextureScale.X, v1 = v + TextureScale.Y;
        var tint = new Tint(Colour.Lerp(StartColour, EndColour, (from.Part + to.Part) / 2));
        canvas.Quad(texture, new(a.X, a.Y, u0, v), new(b.X, b.Y, u0, v1), new(c.X, c.Y, u1, v), new(d.X, d.Y, u1, v1), tint);
    }
}
