using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Draws what the cameras see, in order. The order of the last frame is kept and only mended.</summary>
public sealed class WorldRenderer
{
    private readonly record struct Entry(ulong Major, ulong Minor, Renderer Renderer) : IComparable<Entry>
    {
        public int CompareTo(Entry o) => Major != o.Major ? Major.CompareTo(o.Major) : Minor.CompareTo(o.Minor);
    }

    private const string MainTag = "MainCamera";

    private readonly Stage _stage;
    private readonly List<Entry> _entries = [];
    private readonly List<Renderer> _found = [];
    private readonly List<Camera> _cameras = [];
    private readonly List<Collider> _colliders = [];
    private Camera? _screen, _main;
    private int _firstOnScreen;
    private bool _changed = true;

    internal WorldRenderer(Stage stage)
    {
        _stage = stage;
        Touches = new WorldTouches(stage);
    }

    /// <summary>Which touchable sprite is under which finger.</summary>
    public WorldTouches Touches { get; }

    /// <summary>Shown cameras, the one that draws first in front.</summary>
    public IReadOnlyList<Camera> Cameras
    {
        get
        {
            Refresh();
            return _cameras;
        }
    }

    /// <summary>Colliders that are switched on.</summary>
    public IReadOnlyList<Collider> Colliders
    {
        get
        {
            Refresh();
            return _colliders;
        }
    }

    /// <summary>The shown camera on an object tagged "MainCamera", else the first one.</summary>
    public Camera? MainCamera
    {
        get
        {
            // Many ask in every frame, also while others change the tree: it is not gathered anew for each of them.
            if (_main is { Running: true, Node.Tag: MainTag }) return _main;
            Refresh();
            return _main = _cameras.Find(static c => c.Node.Tag == MainTag) ?? (_cameras.Count > 0 ? _cameras[0] : null);
        }
    }

    /// <summary>The last drawn camera that shows a render layer.</summary>
    public Camera? CameraFor(int layer)
    {
        Camera? last = null;
        Refresh();
        foreach (var c in _cameras) if (c.Draws(layer)) last = c;
        return last;
    }

    private readonly Dictionary<(string, string?), FigureFile?> _figures = [];

    /// <summary>A figure's text, read once; a missing or damaged one gives none and one log line.</summary>
    internal FigureFile? Figure(string name, string? bundle)
    {
        if (name.Length == 0) return null;
        if (_figures.TryGetValue((name, bundle), out var known)) return known;
        if (_stage.Assets.Data(AssetKind.Text, name, bundle) is not { } data)
        {
            Log.Once($"there is no figure called \"{name}\"");
            return null;
        }
        try { known = FigureFile.Parse(System.Text.Encoding.UTF8.GetString(data.Span)); }
        catch (FormatException e) { Log.Once($"the figure \"{name}\" is damaged: {e.Message}"); }
        return _figures[(name, bundle)] = known;
    }

    /// <summary>The tree holds other things than before, or in another order.</summary>
    internal void DrawnChanged() => _changed = true;

    internal void Draw(Canvas canvas)
    {
        Refresh();
        Sort();
        foreach (var camera in _cameras) camera.Prepare();
        foreach (var camera in _cameras)
        {
            // The camera of the widgets draws nothing of the world, which comes first.
            foreach (ref readonly var e in CollectionsMarshal.AsSpan(_entries)[(camera.OnScreen ? _firstOnScreen : 0)..])
            {
                if (SeenThrough(e.Renderer, camera) is not { } eye) continue;
                if (canvas.Beyond != e.Renderer.ReachesBeyond) canvas.Beyond = !canvas.Beyond;
                try { e.Renderer.Draw(canvas, eye); }
                catch (Exception ex) { _stage.Report(e.Renderer, ex); }
            }
        }
    }

    /// <summary>
    /// Which camera's view places an object while this camera draws; none when it does not draw it. What lies below a widget
    /// root is drawn once, by the root's own camera or above the world of a later one that shows its layer, and always placed by the
    /// root's.
    /// </summary>
    private Camera? SeenThrough(Renderer r, Camera camera)
    {
        int layer = r.Node.Layer;
        if (!r.OnScreen) return camera.OnScreen || !camera.Draws(layer) ? null : camera;
        var last = _screen;
        foreach (var c in _cameras) if (c.Draws(layer) && c.Depth > _screen?.Depth) last = c;
        return last == camera ? _screen : null;
    }

    /// <summary>The camera that places an object on the screen: for widgets their root's, whatever their layer.</summary>
    public Camera? EyeOf(Node n)
    {
        Refresh();
        return n.GetInParents<UIRoot>() != null ? _screen : CameraFor(n.Layer);
    }

    /// <summary>From an object's own units to the canvas, through the camera that draws the object.</summary>
    private bool MapOf(Node n, out Matrix3x2 map)
    {
        map = default;
        if (EyeOf(n) is not { } eye) return false;
        eye.Prepare();
        return eye.ToCanvas(n.World, out map);
    }

    /// <summary>A point of the canvas in an object's own units.</summary>
    internal Vector2? ToLocal(Node n, Vector2 point) =>
        MapOf(n, out var map) && Matrix3x2.Invert(map, out var inverse) ? Vector2.Transform(point, inverse) : null;

    /// <summary>Where a rectangle of an object's own units lies on the canvas; empty when it is not seen.</summary>
    internal Rect ToCanvas(Node n, in Rect r) => MapOf(n, out var map) ? UIBrush.OnCanvas(r, map) : default;

    /// <summary>The touch area under a point of the canvas that is drawn last; none when a world object is drawn over it.</summary>
    internal UITouchArea? HitWidget(Vector2 point)
    {
        Refresh();
        Sort();
        foreach (var camera in _cameras) camera.Prepare();
        for (int c = _cameras.Count - 1; c >= 0; c--)
        {
            for (int i = _entries.Count - 1; i >= 0; i--)
                if (_entries[i].Renderer is UISheet sheet && SeenThrough(sheet, _cameras[c]) is { } eye && sheet.Panel.Hit(point, eye) is { } hit) return hit;
            if (_cameras[c].Depth > _screen?.Depth && Touches.SpriteAt(new(point.X, Canvas.Height - point.Y), _cameras[c]) != null) return null;
        }
        return null;
    }

    private void Refresh()
    {
        if (_changed)
        {
            _changed = false;
            _found.Clear();
            _cameras.Clear();
            _colliders.Clear();
            _entries.Clear();
            _screen = null;
            foreach (var root in _stage.Roots) Collect(root, false);
            for (int i = 0; i < _found.Count; i++)
            {
                _found[i].TreeOrder = i;
                _entries.Add(new(0, 0, _found[i]));
            }
        }
        for (int i = 1; i < _cameras.Count; i++)
            for (int k = i; k > 0 && _cameras[k - 1].Depth > _cameras[k].Depth; k--)
                (_cameras[k - 1], _cameras[k]) = (_cameras[k], _cameras[k - 1]);
    }

    private void Collect(Node n, bool onScreen)
    {
        if (!n.Active) return;
        onScreen = onScreen || n.Get<UIRoot>() != null;
        foreach (var c in n.ComponentList)
        {
            if (!c.Running) continue;
            if (c is Renderer r)
            {
                r.OnScreen = onScreen;
                _found.Add(r);
            }
            else if (c is Camera camera)
            {
                camera.OnScreen = onScreen;
                if (onScreen) _screen ??= camera;
                _cameras.Add(camera);
            }
            else if (c is Collider collider) _colliders.Add(collider);
        }
        foreach (var child in n.ChildList) Collect(child, onScreen);
    }

    /// <summary>The nearest collider of one render layer that the ray meets, and where.</summary>
    public (Collider Collider, Vector3 Point)? RayCast(in Ray ray, int layer)
    {
        (Collider, Vector3)? nearest = null;
        float least = float.PositiveInfinity;
        foreach (var c in Colliders)
        {
            if (c.Node.Layer != layer || c.Hit(ray) is not { } point) continue;
            float way = Vector3.DistanceSquared(ray.Origin, point);
            if (way >= least) continue;
            least = way;
            nearest = (c, point);
        }
        return nearest;
    }

    /// <summary>Compares the first renderer on or below each of two objects by the order they are drawn in.</summary>
    public bool IsInFront(Node a, Node b) =>
        a.GetInChildren<Renderer>() is { } ra && (b.GetInChildren<Renderer>() is not { } rb || Place(ra).CompareTo(Place(rb)) > 0);

    private static Entry Place(Renderer r) => new(
        (r.OnScreen ? 1ul << 63 : 0) | (ulong)r.Layer << 56 | (ulong)(uint)(r.SortingOrder ^ int.MinValue) << 24 | (uint)Math.Clamp(r.RenderQueue, 0, 0xFFFFFF),
        (ulong)~Rising(r.Node.World.M43) << 32 | (uint)r.TreeOrder, r);

    private void Sort()
    {
        _stage.UI.OrderPanels();
        bool ordered = true;
        var entries = CollectionsMarshal.AsSpan(_entries);
        for (int i = 0; i < entries.Length; i++)
        {
            entries[i] = Place(entries[i].Renderer);
            if (i > 0 && entries[i].CompareTo(entries[i - 1]) < 0) ordered = false;
        }
        if (!ordered) entries.Sort();
        _firstOnScreen = entries.Length;
        while (_firstOnScreen > 0 && entries[_firstOnScreen - 1].Renderer.OnScreen) _firstOnScreen--;
    }

    /// <summary>A float's bits as a number that grows with it.</summary>
    private static uint Rising(float f)
    {
        uint bits = BitConverter.SingleToUInt32Bits(f + 0f);
        return (bits & 0x80000000) != 0 ? ~bits : bits | 0x80000000;
    }
}
