/*
 * Holds the map's settings and derives from them the limits that the touch handling obeys. OnWake
 * measures the camera; ResetMapInfo then checks and stores the settings, raises zoom limits that
 * would show more than the map, and sets m_isValidate, without which OnFrame does nothing.
 * Reset_XY turns a zoom into half ranges for the position: m_maxX and m_maxY reach the map's edge,
 * the m_visible ones stay inside the margins. These ranges hold for one zoom, so a change of zoom
 * needs a new Reset_XY.
 */
namespace Tavrin;

/// <summary>
/// Pans and zooms a flat camera over a map of a given size: a thrown map glides on, and what is pulled past its comfortable range
/// springs back. Places are counted from the map's middle.
/// </summary>
public sealed partial class DragCam : Component
{
    public const float WIDTH_LOGIC_RESOLUTION = 1920, HEIGHT_LOGIC_RESOLUTION = 1080, DELAY_FOR_END_ZOOM = 0.2f;
    /// <summary>Square of the screen pixels a finger may tremble.</summary>
    public const float THRESHOLD_DRAG = 256;

    const float MostMaxPadding = 0.5f, MostMinPadding = 0.1f, MomentumBase = 1.4f;

    /// <summary>
    /// Set in OnWake, so the camera that woke last holds it.
    /// </summary>
    public static DragCam? sCurrent { get; private set; }

    public Vector2 m_mapCenter;
    /// <summary>
    /// The two paddings are the gaps between the hard zoom limits and the comfortable ones, to
    /// which the view springs back.
    /// </summary>
    public float m_widthMap, m_heightMap, m_maxZoomFactor, m_minZoomFactor, m_paddingMaxZF, m_paddingMinZF;
    /// <summary>
    /// With bKingdom, Reset_XY overwrites m_paddingScrollPixel from the zoom and takes the side
    /// margins from m_paddingScrollPixelX.
    /// </summary>
    public float m_paddingScrollPixel, m_paddingScrollPixelX = 250, m_sensibilityScrollMomentum0_1;
    public float ZOOMDELTAMAX = 0.1f, ZOOMDELTAMIN = 0.3f;
    /// <summary>The castle's margins, which grow with the zoom.</summary>
    public bool bKingdom;

    float m_widthCamera, m_heightCamera, m_logicRatio = 1, m_visibleMaxZoomFactor, m_visibleMinZoomFactor;
    float m_maxX, m_maxY, m_visibleMaxX, m_visibleMaxY, m_visibleMaxTopY, m_sensibilityScrollMomentum, m_ZoomDeltaMax, m_ZoomDeltaMin;
    bool m_isValidate;
    ZoomCamera zoomCamera = null!;
    Camera? interfaceCamera;
    int m_uiLayerMask;

    protected override void OnWake()
    {
        sCurrent = this;
        FindInterface();
        string bad = m_widthMap == 0 ? nameof(m_widthMap) : m_heightMap == 0 ? nameof(m_heightMap)
            : m_maxZoomFactor <= 0 ? nameof(m_maxZoomFactor) : m_minZoomFactor <= 0 ? nameof(m_minZoomFactor) : "";
        // One missing value replaces all six, including those that were set. A width of 0 would
        // otherwise end up as a divisor in ResetMapInfo.
        if (bad.Length > 0)
        {
            Log.Warning($"DragCam: {bad} is not set");
            (m_widthMap, m_heightMap, m_maxZoomFactor, m_minZoomFactor, m_paddingMaxZF, m_paddingMinZF) =
                (WIDTH_LOGIC_RESOLUTION, HEIGHT_LOGIC_RESOLUTION, 2, 0.6f, 0.5f, 0.05f);
        }
        // Comes before Reset, which needs zoomCamera and the camera's size.
        Initialize();
        Reset();
    }

    /// <summary>
    /// A second look, for a "Camera" node that was not yet there in OnWake; if none is found, the
    /// earlier result stays.
    /// </summary>
    protected override void OnStart() => FindInterface();

    void FindInterface()
    {
        if (Stage.Find("Camera") is not { } root) return;
        (interfaceCamera, m_uiLayerMask) = (root.GetInChildren<Camera>(), root.Layer);
    }

    void Initialize()
    {
        zoomCamera = Node.GetOrAdd<ZoomCamera>();
        zoomCamera.NativeResolution = new(WIDTH_LOGIC_RESOLUTION, HEIGHT_LOGIC_RESOLUTION);
        float aspect = Canvas.Width / Canvas.Height;
        // The size seen at zoom 1, never less than 1920 x 1080 and in the shape of the canvas:
        // 1024 x 768 gives 1920 x 1440, 2400 x 1080 stays as it is. m_logicRatio is then logic
        // units per canvas pixel, 1.875 in the first case.
        m_widthCamera = MathF.Max(WIDTH_LOGIC_RESOLUTION, HEIGHT_LOGIC_RESOLUTION * aspect);
        m_heightCamera = MathF.Max(HEIGHT_LOGIC_RESOLUTION, WIDTH_LOGIC_RESOLUTION / aspect);
        m_logicRatio = m_widthCamera / Canvas.Width;
    }

    /// <summary>
    /// Feeds the stored values back in, adjusted ones included: a smallest zoom once raised to fit
    /// a small map stays raised when the map grows.
    /// </summary>
    void Reset() => ResetMapInfo(m_mapCenter.X, m_mapCenter.Y, m_widthMap, m_heightMap, m_maxZoomFactor, m_minZoomFactor,
        m_paddingScrollPixel, m_paddingMaxZF, m_paddingMinZF, m_sensibilityScrollMomentum0_1);

    public void ResetMapInfo(float centreX, float centreY, float width, float height, float maxZoom, float minZoom,
        float edge, float maxPadding, float minPadding, float momentum)
    {
        // Only warns; the values are used as given.
        if (momentum is < 0 or > 1 || maxPadding is < 0 or > MostMaxPadding || minPadding is < 0 or > MostMinPadding)
            Log.Warning("Please Check parameters up properly.");
        if (maxZoom < minZoom)
        {
            Log.Warning("DragCam: the largest zoom lies below the smallest");
            maxZoom = minZoom;
        }
        m_mapCenter = new(centreX, centreY);
        (m_widthMap, m_heightMap, m_maxZoomFactor, m_minZoomFactor) = (width, height, maxZoom, minZoom);
        (m_paddingScrollPixel, m_paddingMaxZF, m_paddingMinZF, m_sensibilityScrollMomentum0_1) = (edge, maxPadding, minPadding, momentum);
        // The castle's margins follow the zoom, so they set it no bounds.
        float margins = bKingdom ? 0 : 2 * edge, fits = MathF.Max(m_widthCamera / (width - margins), m_heightCamera / (height - margins));
        // Below this zoom the view would be larger than the map inside its margins. A map and
        // camera both 1920 x 1080 without margins give 1, so a smallest zoom of 0.6 becomes 1, and
        // the largest is lifted too if it lies below.
        if (m_minZoomFactor < fits)
        {
            Log.Warning("DragCam: the smallest zoom would show more than the map");
            m_minZoomFactor = fits;
            m_maxZoomFactor = MathF.Max(m_maxZoomFactor, fits);
        }
        (m_visibleMaxZoomFactor, m_visibleMinZoomFactor) = (m_maxZoomFactor - maxPadding, m_minZoomFactor + minPadding);
        // More momentum gives a smaller factor and so a longer glide: 1 gives 1, 0.5 about 3.06.
        // At 0 or less, where the logarithm has no use, float.MaxValue marks "no glide", which
        // Move tests for.
        m_sensibilityScrollMomentum = momentum <= 0 ? float.MaxValue : 1 - MathF.Log(momentum, MomentumBase);
        (m_ZoomDeltaMax, m_ZoomDeltaMin) = (ZOOMDELTAMAX, ZOOMDELTAMIN);
        Reset_MinMaxXY();
        m_isValidate = true;
    }

    /// <summary>
    /// Like the setters below, it stores one value and derives everything again; OnWake must have
    /// run, as that needs zoomCamera.
    /// </summary>
    public void ResetMapWidth(float width) { m_widthMap = width; Reset(); }
    public void ResetMapHeight(float height) { m_heightMap = height; Reset(); }
    public void ResetMaxZF(float zoom) { m_maxZoomFactor = zoom; Reset(); }
    public void ResetMinZF(float zoom) { m_minZoomFactor = zoom; Reset(); }
    public void ResetPaddingScrollPix(float pixels) { m_paddingScrollPixel = pixels; Reset(); }
    public void ResetPaddingMaxZF(float padding) { m_paddingMaxZF = padding; Reset(); }
    public void ResetPaddingMinZF(float padding) { m_paddingMinZF = padding; Reset(); }
    public void ResetSensibility(float momentum) { m_sensibilityScrollMomentum0_1 = momentum; Reset(); }

    public void Reset_MinMaxXY()
    {
        Reset_XY(GetZoomFactor());
        var p = GetLogicPos();
        // Clamps to the map's edge, not to the comfortable range, so the view may still rest in
        // the margin.
        SetLogicPos(Keep(p.X, -m_maxX, m_maxX), Keep(p.Y, -m_maxY, m_maxY), p.Z);
    }

    /// <summary>How far the view may move at a zoom: at all, and comfortably.</summary>
    public void Reset_XY(float zoom)
    {
        // The part of the map in view shrinks as the zoom grows. For a map 4000 wide, a camera of
        // 1920, zoom 1 and a margin of 100, m_maxX is 1040 and m_visibleMaxX 940.
        float width = m_widthCamera / zoom, height = m_heightCamera / zoom;
        (m_maxX, m_maxY) = ((m_widthMap - width) / 2, (m_heightMap - height) / 2);
        if (!bKingdom)
        {
            m_visibleMaxX = MathF.Round((m_widthMap - 2 * m_paddingScrollPixel - width) / 2);
            m_visibleMaxY = m_visibleMaxTopY = MathF.Round((m_heightMap - 2 * m_paddingScrollPixel - height) / 2);
            return;
        }
        // c runs from 0 at zoom 0.45 to 1 at 1.15, and the lower margin with it from 400 to 800.
        // screen is 1 on a 16:9 canvas and grows on narrower ones, 1.33 at 4:3.
        float c = (GetZoomFactor() - 0.45f) / 0.7f, screen = WIDTH_LOGIC_RESOLUTION / HEIGHT_LOGIC_RESOLUTION / (Canvas.Width / Canvas.Height);
        m_paddingScrollPixel = 400 * c + 400;
        m_visibleMaxX = MathF.Round((m_widthMap - 2 * m_paddingScrollPixelX - width) / 2);
        m_visibleMaxY = MathF.Round((m_heightMap - 2 * m_paddingScrollPixel - height) / 2);
        // The top has a margin of its own: at zoom 1.15 on 16:9 it is 450 against 800 below, so
        // the view reaches 350 further up than down.
        m_visibleMaxTopY = MathF.Round((m_heightMap - 2 * (200 * c + 250) * screen - height) / 2);
    }

    /// <summary>A range turned inside out, as on a map smaller than the view, holds its middle.</summary>
    static float Keep(float at, float least, float most) => least > most ? (least + most) / 2 : Math.Clamp(at, least, most);

    public float GetZoomFactor() => zoomCamera.ZoomFactor;
    /// <summary>
    /// Neither clamps nor updates the ranges; ZoomAbout does both around it.
    /// </summary>
    public void SetZoomFactor(float zoom) => zoomCamera.ZoomFactor = zoom;
    public Vector3 GetLogicPos() => Node.Position - new Vector3(m_mapCenter, 0);
    public void SetLogicPos(float x, float y, float z) => Node.Position = new Vector3(x, y, z) + new Vector3(m_mapCenter, 0);
    public void SetLogicPos2(float x, float y, float z) => SetLogicPos(x, y, z);
    /// <summary>
    /// Takes world coordinates, unlike SetLogicPos, which counts from m_mapCenter. Neither applies
    /// the limits.
    /// </summary>
    public void SetCameraPos(float x, float y) => Node.Position = Node.Position with { X = x, Y = y };
}
