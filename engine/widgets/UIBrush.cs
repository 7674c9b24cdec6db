namespace Engine;

/// <summary>What a widget paints with. Places are in the widget's own units, y up; transparency from above is counted in.</summary>
public sealed class UIBrush
{
    private readonly Canvas _canvas;
    private readonly TextPainter _text;
    private Matrix3x2 _map;
    private float _alpha;
    private bool _upright;

    internal UIBrush(Stage stage) => (_canvas, _text) = (stage.Canvas, stage.Text);

    /// <param name="map">From the widget's units to the canvas, whose y runs down.</param>
    internal void Begin(in Matrix3x2 map, float alpha)
    {
        (_map, _alpha) = (map, alpha);
        _upright = map.M12 == 0 && map.M21 == 0 && map.M11 > 0 && map.M22 < 0;
    }

    /// <summary>The rectangle's bounds on the canvas.</summary>
    internal static Rect OnCanvas(in Rect r, in Matrix3x2 map)
    {
        var c = Vector2.Transform(r.Centre, map);
        float w = MathF.Abs(r.Width * map.M11) + MathF.Abs(r.Height * map.M21), h = MathF.Abs(r.Width * map.M12) + MathF.Abs(r.Height * map.M22);
        return new(c.X - w / 2, c.Y - h / 2, w, h);
    }

    /// <summary>What is painted until the clip is taken off again shows only inside.</summary>
    public void PushClip(in Rect place) => _canvas.PushClip(OnCanvas(place, _map));
    public void PopClip() => _canvas.PopClip();

    public void Fill(in Rect place, Colour colour) => Quad(_canvas.White, new(0, 0, 1, 1), place, new Tint(colour));

    /// <summary>Stretches a picture over a place; a shadow that reaches past its body is drawn outside.</summary>
    public void Picture(Picture p, in Rect place, in Tint tint, bool flip = false)
    {
        if (p.Size.X <= 0 || p.Size.Y <= 0) return;
        float kx = place.Width / p.Size.X, ky = place.Height / p.Size.Y;
        float left = flip ? p.Size.X - p.Offset.X - p.Source.Width : p.Offset.X;
        // Far beyond its size the half pixels at its edge would show what lies beside it on the page.
        float inset = kx * p.Density > 400 || ky * p.Density > 400 ? 0.5f : 0;
        var source = new Rect(p.Source.X + inset, p.Source.Y + inset, p.Source.Width - 2 * inset, p.Source.Height - 2 * inset);
        Quad(p.Texture, source,
            new(place.X + left * kx, place.Top - (p.Offset.Y + p.Source.Height) * ky, p.Source.Width * kx, p.Source.Height * ky), tint, flip);
    }

    /// <summary>Fills a place with as much of a picture as fits in its proportions. For paintings, which have no empty edges.</summary>
    public void Cover(Picture p, in Rect place, Vector2 focus, in Tint tint, float zoom = 1)
    {
        float k = MathF.Max(place.Width / p.Source.Width, place.Height / p.Source.Height) * zoom, w = place.Width / k, h = place.Height / k;
        if (w > 0 && h > 0)
            Quad(p.Texture, new(p.Source.X + (p.Source.Width - w) * focus.X, p.Source.Y + (p.Source.Height - h) * focus.Y, w, h), place, tint);
    }

    /// <summary>Stretches only the middle of a picture; its borders keep their size, and shrink together when there is no room.</summary>
    public void Sliced(Picture p, in Rect place, in Tint tint, bool flip = false)
    {
        float unit = 100 / p.Density;
        var b = p.Border;
        float fit = MathF.Min(1, MathF.Min(place.Width / MathF.Max(0.01f, (b.Left + b.Right) * unit),
            place.Height / MathF.Max(0.01f, (b.Top + b.Bottom) * unit))) * unit;
        // Cuts through the picture's body, in its pixels, and where they land; the outer ones include the shadow.
        ReadOnlySpan<float> u = [p.Offset.X, b.Left, p.Size.X - b.Right, p.Offset.X + p.Source.Width];
        ReadOnlySpan<float> v = [p.Offset.Y, b.Top, p.Size.Y - b.Bottom, p.Offset.Y + p.Source.Height];
        ReadOnlySpan<float> x = [place.X + u[0] * fit, place.X + b.Left * fit, place.Right - b.Right * fit, place.Right + (u[3] - p.Size.X) * fit];
        ReadOnlySpan<float> y = [place.Top - v[0] * fit, place.Top - b.Top * fit, place.Y + b.Bottom * fit, place.Y - (v[3] - p.Size.Y) * fit];
        for (int row = 0; row < 3; row++)
        {
            for (int col = 0; col < 3; col++)
            {
                float w = x[col + 1] - x[col], h = y[row] - y[row + 1], sw = u[col + 1] - u[col], sh = v[row + 1] - v[row];
                if (w <= 0 || h <= 0 || sw <= 0 || sh <= 0) continue;
                var source = new Rect(p.Source.X + u[col] - p.Offset.X, p.Source.Y + v[row] - p.Offset.Y, sw, sh);
                float at = flip ? place.X + place.Right - x[col + 1] : x[col];
                Quad(p.Texture, source, new(at, y[row + 1], w, h), tint, flip);
            }
        }
    }

    /// <summary>Repeats a picture at its own size from the upper left.</summary>
    public void Tiled(Picture p, in Rect place, in Tint tint)
    {
        float unit = 100 / p.Density, w = p.Source.Width * unit, h = p.Source.Height * unit;
        if (w < 1 || h < 1) return;
        for (float top = place.Top; top > place.Y; top -= h)
        {
            for (float x = place.X; x < place.Right; x += w)
            {
                float tw = MathF.Min(w, place.Right - x), th = MathF.Min(h, top - place.Y);
                Quad(p.Texture, p.Source with { Width = tw / unit, Height = th / unit }, new(x, top - th, tw, th), tint);
            }
        }
    }

    /// <summary>The part of a picture inside the largest ellipse, as a fan of narrow quads.</summary>
    public void Round(Picture p, in Rect place, in Tint tint)
    {
        const int parts = 24;
        var faded = tint with { Colour = tint.Colour.Fade(_alpha) };
        for (int i = 0; i < parts; i++)
        {
            float top = MathF.Cos(MathF.PI * i / parts), low = MathF.Cos(MathF.PI * (i + 1) / parts);
            float wide = MathF.Sin(MathF.PI * i / parts), below = MathF.Sin(MathF.PI * (i + 1) / parts);
            _canvas.Quad(p.Texture, At(p, place, -wide, top), At(p, place, -below, low), At(p, place, wide, top), At(p, place, below, low), faded);
        }
    }

    /// <summary>A corner of the ellipse's fan; x and y from -1 to 1, y up.</summary>
    private Corner At(Picture p, in Rect place, float x, float y)
    {
        var c = place.Centre + new Vector2(x * place.Width, y * place.Height) / 2;
        var on = Vector2.Transform(c, _map);
        float px = (x + 1) / 2 * p.Size.X - p.Offset.X, py = (1 - y) / 2 * p.Size.Y - p.Offset.Y;
        return new(on.X, on.Y,
            (p.Source.X + Math.Clamp(px, 0, p.Source.Width)) / p.Texture.Width, (p.Source.Y + Math.Clamp(py, 0, p.Source.Height)) / p.Texture.Height);
    }

    /// <param name="corner">Upper left of the text.</param>
    public void Text(TextLayout text, Vector2 corner, in Tint tint) =>
        _text.Draw(text, new Matrix3x2(1, 0, 0, -1, corner.X, corner.Y) * _map, tint with { Colour = tint.Colour.Fade(_alpha) });

    private void Quad(Texture texture, in Rect source, in Rect place, in Tint tint, bool flip = false)
    {
        var faded = tint with { Colour = tint.Colour.Fade(_alpha) };
        if (_upright && !flip)
        {
            _canvas.Quad(texture, source, new(_map.M31 + place.X * _map.M11, _map.M32 + place.Top * _map.M22, place.Width * _map.M11, -place.Height * _map.M22),
                faded);
            return;
        }
        float u0 = source.X / texture.Width, u1 = source.Right / texture.Width, v0 = source.Y / texture.Height, v1 = source.Top / texture.Height;
        if (flip) (u0, u1) = (u1, u0);
        Vector2 a = Vector2.Transform(new(place.X, place.Top), _map), b = Vector2.Transform(new(place.X, place.Y), _map);
        Vector2 c = Vector2.Transform(new(place.Right, place.Top), _map), d = Vector2.Transform(new(place.Right, place.Y), _map);
        _canvas.Quad(texture, new(a.X, a.Y, u0, v0), new(b.X, b.Y, u0, v1), new(c.X, c.Y, u1, v0), new(d.X, d.Y, u1, v1), faded);
    }
}
