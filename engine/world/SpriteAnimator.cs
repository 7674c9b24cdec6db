namespace Engine;

/// <summary>Plays clips on the sprite of its object. The rate belongs to this animator, never to the shared clip.</summary>
public sealed class SpriteAnimator : Component, IAnimated
{
    private WorldSprite? _sprite;
    private string _defaultClip = "";
    private double _time;
    private int _frame;

    /// <summary>Where clips and their pictures are looked up; none searches all bundles.</summary>
    public string? Bundle { get; set; }

    /// <summary>Played at the start unless another clip was chosen before.</summary>
    public string DefaultClip
    {
        get => _defaultClip;
        set
        {
            _defaultClip = value;
            ShowFirst();
        }
    }

    public AtlasClip? Clip { get; private set; }
    public string ClipName => Clip?.Name ?? "";
    public bool Playing { get; private set; }
    public bool Paused { get; set; }
    /// <summary>Frames per second; each clip begins with its own.</summary>
    public float Rate { get; set; } = 15;

    /// <summary>The one handler of marked frames: animator, clip, frame.</summary>
    public Action<SpriteAnimator, AtlasClip, int>? OnMark { get; set; }
    /// <summary>A clip that does not loop has shown its last frame.</summary>
    public event Action<SpriteAnimator, AtlasClip>? Completed;

    public int Frame
    {
        get => _frame;
        set
        {
            if (Clip == null || Clip.Frames.Length == 0) return;
            _frame = Math.Clamp(value, 0, Clip.Frames.Length - 1);
            _time = _frame;
            Show(Clip, _frame);
        }
    }

    private WorldSprite? Sprite => _sprite ??= Node.Get<WorldSprite>();

    private AtlasClip? Find(string name) => name.Length == 0 ? null : Stage.Assets.Clip(name, Bundle);

    public bool HasClip(string name) => Find(name) != null;

    /// <summary>
    /// Goes on with the clip if it is the one playing, else begins it; without a name the chosen or default one. A missing clip
    /// changes nothing.
    /// </summary>
    public void Play(string? name = null)
    {
        if (Choose(name) is not { } clip) return;
        bool goesOn = Playing && clip == Clip;
        Begin(clip, goesOn ? _time : 0, !goesOn);
    }

    private AtlasClip? Choose(string? name)
    {
        var clip = name == null ? Clip ?? Find(_defaultClip) : Find(name);
        return clip is { Frames.Length: > 0 } ? clip : null;
    }

    private void Begin(AtlasClip clip, double time, bool fresh)
    {
        Clip = clip;
        Rate = clip.Rate;
        Playing = true;
        Paused = false;
        _time = time;
        if (fresh) Enter(0);
    }

    /// <summary>Stays on the frame now shown.</summary>
    public void Stop() => Playing = false;

    public void StopAndReset()
    {
        Stop();
        Frame = 0;
    }

    /// <summary>The default clip's first picture shows at once, so that a new effect never flashes another one.</summary>
    private void ShowFirst()
    {
        if (!Started && Clip == null && Find(_defaultClip) is { } first) Show(first, 0);
    }

    protected override void OnWake() => ShowFirst();

    protected override void OnStart()
    {
        if (Clip == null) Play(_defaultClip);
    }

    void IAnimated.Animate(float seconds)
    {
        if (!Playing || Paused || Clip is not { } clip) return;
        int count = clip.Frames.Length;
        _time += seconds * Rate;
        // A long frame of the game still passes every mark, but never more than one round of them.
        if (_time > _frame + count + 1) _time = _frame + count + 1;
        while (_time >= _frame + 1 && Playing && Clip == clip)
        {
            if (_frame + 1 < count)
            {
                Enter(_frame + 1);
                continue;
            }
            if (!clip.Loops)
            {
                Playing = false;
                Completed?.Invoke(this, clip);
                return;
            }
            _time -= count;
            Enter(0);
        }
    }

    private void Enter(int frame)
    {
        var clip = Clip!;
        _frame = frame;
        Show(clip, frame);
        if (Array.IndexOf(clip.Marks, frame) >= 0) OnMark?.Invoke(this, clip, frame);
    }

    private void Show(AtlasClip clip, int frame)
    {
        if (Sprite is not { } sprite || frame >= clip.Frames.Length) return;
        if (Bundle != null && sprite.Bundle != Bundle) sprite.Bundle = Bundle;
        sprite.PictureName = clip.Frames[frame];
    }

    /// <summary>An attach point of the frame now shown, from the sprite's place in its own space; the first is the muzzle.</summary>
    /// <returns>None when the frame has no such point.</returns>
    public Vector3? AttachPoint(int index = 0)
    {
        if (Clip is not { } clip || Sprite is not { } sprite || _frame >= clip.Points.Length || index >= clip.Points[_frame].Length) return null;
        var p = clip.Points[_frame][index] / (sprite.Picture?.Density ?? 100) * sprite.Scale;
        return new(sprite.FlipX ? -p.X : p.X, sprite.FlipY ? -p.Y : p.Y, 0);
    }
}
