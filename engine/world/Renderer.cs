namespace Engine;

/// <summary>Something that moves on with game time after the tweens of a frame.</summary>
internal interface IAnimated
{
    void Animate(float seconds);
}

/// <summary>
/// Something a camera draws. Order: sorting layer, sorting order, render queue, z (farther first), place in the tree.
/// <see cref="Component.Enabled"/> is the renderer's own switch, apart from its object's.
/// </summary>
public abstract class Renderer : Component
{
    public const int StandardQueue = 3000;

    internal int TreeOrder { get; set; }
    /// <summary>Below a widget root.</summary>
    internal bool OnScreen { get; set; }
    /// <summary>Shown in the room that a window has around the screen, too.</summary>
    internal virtual bool ReachesBeyond => !OnScreen;
    internal int Layer { get; private set; } = SortingLayers.Number(SortingLayers.Standard);

    public string SortingLayer
    {
        get => SortingLayers.Name(Layer);
        set => Layer = SortingLayers.Number(value);
    }

    public int SortingOrder { get; set; }
    public int RenderQueue { get; set; } = StandardQueue;

    /// <summary>Around what is drawn, in the object's own space.</summary>
    public abstract Bounds LocalBounds { get; }

    /// <summary>The same without the empty edges that a picture may have.</summary>
    public virtual Bounds PaintedBounds => LocalBounds;

    /// <summary>Around what is drawn, in the world.</summary>
    public Bounds Bounds => LocalBounds.Transform(Node.World);

    /// <summary>Whether it draws something solid at a place of the world.</summary>
    public virtual bool Covers(Vector3 place) => false;

    /// <summary>Draws now. It must not change the tree.</summary>
    public abstract void Draw(Canvas canvas, Camera camera);

    /// <summary>Lifts everything below an object, hidden parts included.</summary>
    public static void RaiseOrder(Node tree, int by)
    {
        foreach (var r in tree.GetAllInChildren<Renderer>(true)) r.SortingOrder += by;
    }
}
