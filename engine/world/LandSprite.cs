/*
 * Draws a ground picture as a grid of cells, each corner tinted by the light at its place in the
 * world. Draw calls Measure when the picture or position has changed; Measure stores the quad and
 * corner lights, which later draws reuse without asking Light again.
 */
namespace Engine;

/// <summary>A wide picture of the ground whose colours change softly from place to place, whatever picture lies next to it.</summary>
public sealed class LandSprite : PictureRenderer
{
    private const int Across = 6, Down = 3;

    /// <summary>
    /// One per grid corner, 7 × 4 = 28, row by row, so neighbouring cells share corners and no seam
    /// shows.
    /// </summary>
    private readonly Colour[] _light = new Colour[(Across + 1) * (Down + 1)];
    private PictureQuad _quad;
    private Vector3 _place = new(float.NaN);

    /// <summary>The light over a point of the world, by which the picture is dimmed.</summary>
    public Func<Vector2, Colour>? Light { get; set; }

    /// <summary>
    /// NaN equals nothing, so the next Draw measures again even where the object stands still.
    /// </summary>
    protected override void PictureChanged() => _place = new(float.NaN);

    public override Bounds LocalBounds =>
        Picture == null ? default : Bounds.Between(new(_quad.Edges.X, _quad.Edges.W, 0), new(_quad.Edges.Z, _quad.Edges.Y, 0));

    private void Measure(Picture picture)
    {
        _place = Node.Position;
        _quad = PictureQuad.From(picture);
        for (int i = 0; i < _light.Length; i++)
        {
            // With seven corners a row, i = 9 is column 2, row 1: part (2/6, 1/3).
            var part = new Vector2(i % (Across + 1) / (float)Across, i / (Across + 1) / (float)Down);
            _light[i] = Light?.Invoke(new Vector2(_place.X, _place.Y) + Within(_quad.Edges, part)) ?? Colour.White;
        }
    }

    private static Vector2 Within(in Vector4 edges, Vector2 part) => new(edges.X + (edges.Z - edges.X) * part.X, edges.Y + (edges.W - edges.Y) * part.Y);

    public override void Draw(Canvas canvas, Camera camera)
    {
        if (Picture is not { } picture) return;
        if (_place != Node.Position) Measure(picture);
        if (!camera.ToCanvas(Node.World, out var map)) return;
        var seen = canvas.Seen;
        Corner At(int x, int y)
        {
            var part = new Vector2(x / (float)Across, y / (float)Down);
            var (p, uv) = (Vector2.Transform(Within(_quad.Edges, part), map), Within(_quad.Uv, part));
            return new(p.X, p.Y, uv.X, uv.Y);
        }
        for (int y = 0; y < Down; y++)
            for (int x = 0; x < Across; x++)
            {
                Corner a = At(x, y), d = At(x + 1, y + 1);
                // Skips cells out of view, taking a as the corner with the smaller x and y.
                if (d.X <= seen.X || d.Y <= seen.Y || a.X >= seen.Right || a.Y >= seen.Top) continue;
                int i = y * (Across + 1) + x;
                // Lights go upper left, lower left, upper right, lower right: 9, 16, 10, 17 for x
                // = 2, y = 1.
                canvas.Quad(_quad.Texture, a, d, _light[i], _light[i + Across + 1], _light[i + 1], _light[i + Across + 2]);
            }
    }
}
