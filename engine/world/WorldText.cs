namespace Engine;

/// <summary>
/// Text in the world, 100 letter units to a world unit. Knows the tags &lt;#rrggbb&gt;…&lt;/color&gt; and
/// &lt;size=90%&gt;…&lt;/size&gt;; every other bracket is plain text.
/// </summary>
public sealed class WorldText : Renderer
{
    private const float Density = 100;
    private TextLayout? _layout;

    public string Text { get; set; } = "";
    /// <summary>Height of the letters in letter units.</summary>
    public float Size { get; set; } = 24;
    public Colour Colour { get; set; } = Colour.White;
    public Lettering Lettering { get; set; }
    public TextAlign Align { get; set; } = TextAlign.Centre;
    public TextEffect Effect { get; set; }
    public Colour EffectColour { get; set; } = Colour.Black;
    public Vector2 EffectDistance { get; set; } = Vector2.One;
    /// <summary>The point of the text that stands on the object: (0, 0) is its lower left, (1, 1) its upper right corner.</summary>
    public Vector2 Anchor { get; set; } = new(0.5f, 0.5f);

    /// <summary>World units; right as soon as the text is set.</summary>
    public float Width => Layout.Width / Density;
    public float Height => Layout.Height / Density;

    private TextLayout Layout
    {
        get
        {
            _layout ??= new TextLayout(Stage.Text.Fonts) { AngleTags = true };
            _layout.Set(Text, new TextStyle
            {
                Size = Size, Colour = Colour, Lettering = Lettering, Align = Align,
                Effect = Effect, EffectColour = EffectColour, EffectDistance = EffectDistance,
            });
            return _layout;
        }
    }

    public override Bounds LocalBounds
    {
        get
        {
            var size = new Vector2(Width, Height);
            return new(new((new Vector2(0.5f) - Anchor) * size, 0), new(size, 0));
        }
    }

    public override void Draw(Canvas canvas, Camera camera)
    {
        if (Text.Length == 0 || !camera.ToCanvas(Node.World, out var map)) return;
        var box = LocalBounds;
        // The text's own y runs down from its upper left corner.
        var place = new Matrix3x2(1 / Density, 0, 0, -1 / Density, box.Min.X, box.Max.Y) * map;
        Stage.Text.Draw(Layout, place, Tint.Plain);
    }
}
