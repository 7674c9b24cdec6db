namespace Tavrin;

/// <summary>Sets the flat camera of its object so that at factor 1 a world unit is a pixel of the native resolution.</summary>
public sealed class ZoomCamera : Component
{
    float zoomFactor = 1;
    Vector2 nativeResolution = new(Canvas.Width, Canvas.Height);

    /// <summary>2 shows everything twice as large.</summary>
    public float ZoomFactor { get => zoomFactor; set { zoomFactor = value; Apply(); } }
    public Vector2 NativeResolution { get => nativeResolution; set { nativeResolution = value; Apply(); } }

    protected override void OnWake() => Apply();

    void Apply() => Node.Get<Camera>()?.OrthographicSize = nativeResolution.Y / 2 / zoomFactor;
}
