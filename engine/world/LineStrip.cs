namespace Engine;

/// <summary>A line through points of its object's space, with a picture that repeats along it and can be scrolled. Without a picture it is plain.</summary>
public sealed class LineStrip : PictureRenderer
{
    /// <summary>Pieces a line is cut into so that its colour can change along it.</summary>
    private const int ColourSteps = 16;
    private readonly List<Vector3> _points = [];

    /// <summary>World units.</summary>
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

    private static Vector2 Flat(Vector3 p) => new(p.X, p.Y);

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
        if (_points.Count < 2 || !camera.ToCanvas(Node.World, out var map)) return;
        float length = 0;
        for (int i = 1; i < _points.Count; i++) length += Vector2.Distance(Flat(_points[i - 1]), Flat(_points[i]));
        if (length <= 0) return;

        float done = 0;
        var side = Across(0);
        for (int i = 1; i < _points.Count; i++)
        {
            Vector2 from = Flat(_points[i - 1]), to = Flat(_points[i]), next = Across(i);
            float part = Vector2.Distance(from, to) / length;
            int steps = StartColour == EndColour ? 1 : Math.Max(1, (int)MathF.Ceiling(part * ColourSteps));
            for (int k = 0; k < steps; k++)
            {
                float a = (float)k / steps, b = (k + 1f) / steps;
                Piece(canvas, map, Vector2.Lerp(from, to, a), Vector2.Lerp(side, next, a), done + part * a,
                    Vector2.Lerp(from, to, b), Vector2.Lerp(side, next, b), done + part * b);
            }
            done += part;
            side = next;
        }
    }

    private void Piece(Canvas canvas, in Matrix3x2 map, Vector2 from, Vector2 fromSide, float fromPart, Vector2 to, Vector2 toSide, float toPart)
    {
        Vector2 a = Vector2.Transform(from + fromSide, map), b = Vector2.Transform(from - fromSide, map);
        Vector2 c = Vector2.Transform(to + toSide, map), d = Vector2.Transform(to - toSide, map);
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        var seen = canvas.Seen;
        if (max.X <= seen.X || max.Y <= seen.Y || min.X >= seen.Right || min.Y >= seen.Top) return;
        // The offset runs on for hours; only its fraction matters, and small numbers stay exact.
        float u = TextureOffset.X - MathF.Floor(TextureOffset.X), v = TextureOffset.Y - MathF.Floor(TextureOffset.Y);
        float u0 = u + fromPart * TextureScale.X, u1 = u + toPart * TextureScale.X, v1 = v + TextureScale.Y;
        var tint = new Tint(Colour.Lerp(StartColour, EndColour, (fromPart + toPart) / 2));
        canvas.Quad(Picture?.Texture ?? canvas.White, new(a.X, a.Y, u0, v), new(b.X, b.Y, u0, v1), new(c.X, c.Y, u1, v), new(d.X, d.Y, u1, v1), tint);
    }
}
