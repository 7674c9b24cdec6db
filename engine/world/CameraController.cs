namespace Engine;

/// <summary>Pans and zooms the camera of its object with fingers, mouse and wheel, and glides it to a target.</summary>
public sealed class CameraController : Component
{
    /// <summary>Off: it neither takes touches nor moves the camera by itself.</summary>
    public bool PanAndZoom { get; set; } = true;
    public bool DragPanning { get; set; } = true;
    /// <summary>The camera moves while the pointer is at a screen edge.</summary>
    public bool EdgePanning { get; set; }
    /// <summary>Called on every frame it moves at an edge.</summary>
    public Action? OnEdgeMove { get; set; }

    /// <summary>Seconds the camera lags behind its target, along x and y.</summary>
    public Vector2 Smoothness { get; set; } = new(0.15f, 0.15f);

    /// <summary>What the view may not leave, when switched on.</summary>
    public Rect Boundaries { get; set; }
    public bool BoundariesOn { get; set; }
    /// <summary>What the middle of the view may not leave.</summary>
    public Rect? Limits { get; set; }
    /// <summary>Drags begin only inside this part of the world.</summary>
    public Rect? DragArea { get; set; }

    /// <summary>Nearest and farthest: half the height shown, or for a perspective camera its distance from z = 0.</summary>
    public Vector2 ZoomRange { get; set; } = new(2.5f, 11);

    /// <summary>Where the camera glides to; x and y count.</summary>
    public Vector3 Target { get; set; }

    /// <summary>The player moves the camera; true until the end of the frame the last finger leaves.</summary>
    public bool Dragged { get; private set; }

    /// <summary>Stops every glide where the camera stands.</summary>
    public void ResetMovement() => Target = Node.Position;
}
