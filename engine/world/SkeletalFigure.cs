/*
 * Moves a tree of bones by keyed tracks and draws textured parts fixed to those bones. The text is
 * parsed and its pictures found on the first read of File after a name is set, which also computes
 * a first pose. Play and Animate change the clip and its clock, then Pose turns both into one
 * matrix and alpha per bone. Draw, LocalBounds and Covers go through File first, then combine
 * those results with each part's own placement.
 */
namespace Engine;

/// <summary>Plays the clips of a jointed figure; <see cref="FigureFile"/> says how one is written.</summary>
public sealed class SkeletalFigure : Renderer, IAnimated
{
    private FigureFile? _file;
    /// <summary>
    /// Same indices as the file's parts; a part whose picture is missing keeps an empty entry.
    /// </summary>
    private PictureQuad[] _pictures = [];
    /// <summary>
    /// Place leads from the bone's space to the figure's; Alpha already includes the parents'.
    /// </summary>
    private (Matrix3x2 Place, float Alpha)[] _bones = [];
    private string _name = "", _clipName = "";
    private FigureFile.Clip? _clip;
    private float _time;
    /// <summary>
    /// Also set when nothing was found, so a missing figure is not sought again on every read.
    /// </summary>
    private bool _looked, _ended;

    /// <summary>Name of the text asset.</summary>
    [AssetName(AssetKind.Text)]
    public string FigureName
    {
        get => _name;
        set
        {
            _name = value;
            _looked = false;
        }
    }

    /// <summary>Where the text and its pictures are looked up; none searches all bundles.</summary>
    public string? Bundle { get; set; }

    /// <summary>The clip that plays; another name begins that one.</summary>
    public string Clip
    {
        get => _clipName;
        set { if (value != _clipName) Play(value); }
    }

    /// <summary>Choosing a clip leaves it as it is.</summary>
    public bool Loop { get; set; } = true;
    public float TimeScale { get; set; } = 1;
    public Colour Colour { get; set; } = Colour.White;
    public bool FlipX { get; set; }

    /// <summary>The end of a clip; a looping one completes on every round.</summary>
    public event Action<SkeletalFigure>? Completed;

    public bool HasClip(string name) => File?.Clips.ContainsKey(name) == true;

    /// <summary>Begins a clip anew; an unknown one leaves the figure at rest.</summary>
    public void Play(string clip)
    {
        _clipName = clip;
        _clip = null;
        _time = 0;
        _ended = false;
        // Without a node the pose waits for the first read of File, which uses the name stored
        // here.
        if (Node != null) Pose();
    }

    private FigureFile? File
    {
        get
        {
            if (_looked) return _file;
            // Must precede Pose, which reads File again and would otherwise recurse without end.
            _looked = true;
            _clip = null;
            _file = Stage.World.Figure(_name, Bundle);
            _bones = new (Matrix3x2, float)[_file?.Bones.Count ?? 0];
            _pictures = _file?.Parts.Select(p => Stage.Assets.Picture(p.Picture, Bundle) is { } picture ? PictureQuad.From(picture) : default).ToArray() ?? [];
            Pose();
            return _file;
        }
    }

    void IAnimated.Animate(float seconds)
    {
        if (File == null || _ended || Find() is not { } clip) return;
        _time += seconds * TimeScale;
        bool round = _time >= clip.Length;
        // Keeps the overshoot: at length 2, time 4.5 becomes 0.5, with one completion for both
        // rounds. A clip of no length stays at 0, as a remainder by zero is not a number.
        if (round && Loop) _time = clip.Length > 0 ? _time % clip.Length : 0;
        else if (round) (_time, _ended) = (clip.Length, true);
        Pose();
        // Comes last, so a handler sees the finished pose and may begin another clip.
        if (round) Completed?.Invoke(this);
    }

    private FigureFile.Clip? Find()
    {
        if (_clip == null) _file?.Clips.TryGetValue(_clipName, out _clip);
        return _clip;
    }

    /// <summary>
    /// Starts each bone from its rest values: moves and angles add to them, scales and alpha
    /// multiply. Bones are computed in file order, so a parent must precede its children, or they
    /// would use its previous matrix.
    /// </summary>
    private void Pose()
    {
        if (File is not { } file) return;
        var tracks = Find()?.Tracks;
        for (int i = 0; i < _bones.Length; i++)
        {
            var bone = file.Bones[i];
            Vector2 place = bone.Place, scale = bone.Scale;
            float angle = bone.Angle, alpha = 1;
            if (tracks != null)
                foreach (var t in tracks)
                {
                    if (t.Bone != i) continue;
                    float v = At(t);
                    switch (t.What)
                    {
                        case FigureFile.Change.X: place.X += v; break;
                        case FigureFile.Change.Y: place.Y += v; break;
                        case FigureFile.Change.Angle: angle += v; break;
                        case FigureFile.Change.Scale: scale *= v; break;
                        case FigureFile.Change.ScaleX: scale.X *= v; break;
                        case FigureFile.Change.ScaleY: scale.Y *= v; break;
                        case FigureFile.Change.Alpha: alpha *= v; break;
                    }
                }
            var m = FigureFile.Placed(place, angle, scale);
            _bones[i] = bone.Parent < 0 ? (m, alpha) : (m * _bones[bone.Parent].Place, alpha * _bones[bone.Parent].Alpha);
        }
    }

    /// <summary>
    /// Needs at least one key, in rising time. Before the first and after the last key their values
    /// hold. Between keys at 1 and 3, time 1.5 gives the easing 0.25. The next key is strictly
    /// later than now, so the divisor is never zero.
    /// </summary>
    private float At(FigureFile.Track track)
    {
        var keys = track.Keys;
        int next = 0;
        while (next < keys.Length && keys[next].Time <= _time) next++;
        if (next == 0) return keys[0].Value;
        if (next == keys.Length) return keys[^1].Value;
        var (a, b) = (keys[next - 1], keys[next]);
        return a.Value + (b.Value - a.Value) * track.Ease((_time - a.Time) / (b.Time - a.Time));
    }

    public override Bounds LocalBounds
    {
        get
        {
            Bounds all = default;
            if (File is not { } file) return all;
            for (int i = 0; i < _pictures.Length; i++)
            {
                if (_pictures[i].Texture == null) continue;
                var e = _pictures[i].Edges;
                var part = file.Parts[i];
                var m = new Matrix4x4(part.Place * _bones[part.Bone].Place);
                all = all.With(Bounds.Between(new(e.X, e.W, 0), new(e.Z, e.Y, 0)).Transform(m));
            }
            // Mirroring about x = 0 moves only the centre; the size stays.
            return FlipX ? all with { Centre = all.Centre with { X = -all.Centre.X } } : all;
        }
    }

    public override bool Covers(Vector3 place)
    {
        // The point is taken back into each part's space, undoing the flip first. A part scaled to
        // nothing has no inverse and covers nothing.
        var own = Node.ToLocal(place);
        return File?.Parts.Any(part => _bones[part.Bone].Alpha > 0 && Matrix3x2.Invert(part.Place * _bones[part.Bone].Place, out var toPart)
            && Stage.Assets.Picture(part.Picture, Bundle)?.Covers(Vector2.Transform(new(FlipX ? -own.X : own.X, own.Y), toPart)) == true) == true;
    }

    /// <summary>
    /// Holds below a widget root too, unlike the base rule.
    /// </summary>
    internal override bool ReachesBeyond => true;

    public override void Draw(Canvas canvas, Camera camera)
    {
        if (File is not { } file || !camera.ToCanvas(Node.World, out var map)) return;
        // Multiplied in front, so the mirroring happens in the figure's own space.
        if (FlipX) map = Matrix3x2.CreateScale(-1, 1) * map;
        for (int i = 0; i < _pictures.Length; i++)
        {
            var part = file.Parts[i];
            var (place, alpha) = _bones[part.Bone];
            if (_pictures[i].Texture != null && alpha > 0) _pictures[i].Draw(canvas, part.Place * place * map, new Tint(Colour.Fade(alpha)));
        }
    }
}
