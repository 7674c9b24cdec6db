namespace Engine;

/// <summary>Text in the world. Knows the tags &lt;#rrggbb&gt;…&lt;/color&gt; and &lt;size=90%&gt;…&lt;/size&gt;.</summary>
public sealed class WorldText : Renderer
{
    public string Text { get; set; } = "";
    /// <summary>Height of a line's letters in world units.</summary>
    public float Size { get; set; } = 0.3f;
    public Colour Colour { get; set; } = Colour.White;

    public override Bounds LocalBounds => default;
    public override void Draw(Canvas canvas, Camera camera) { }
}
