namespace Engine;

/// <summary>Small pictures thrown out and fading away. Pairs are ranges: each particle takes a value between them.</summary>
public sealed class ParticleSystem : PictureRenderer, IAnimated
{
    private struct Particle
    {
        public Vector2 Place, Speed;
        public float Age, Life, Size, Angle, Spin;
    }

    private Particle[] _particles = [];
    private int _count;
    private float _time, _owed;
    private bool _begun;
    /// <summary>Seconds between those that follow a particle.</summary>
    private const float TrailGap = 0.035f;
    /// <summary>Seconds it gives out particles, over and over while it loops.</summary>
    public float Duration { get; set; } = 1;
    public bool Loops { get; set; } = true;
    /// <summary>Particles per second.</summary>
    public float Rate { get; set; } = 10;
    /// <summary>Particles at once at the beginning of each round.</summary>
    public int Burst { get; set; }
    public Vector2 Life { get; set; } = new(1, 1);
    /// <summary>World units per second.</summary>
    public Vector2 Speed { get; set; } = new(1, 1);
    /// <summary>Degrees, anticlockwise from the right.</summary>
    public float Direction { get; set; } = 90;
    /// <summary>Degrees to both sides of the direction.</summary>
    public float Spread { get; set; } = 20;
    /// <summary>Half width and half height of where they begin.</summary>
    public Vector2 Source { get; set; }
    /// <summary>Upward change of speed per second; negative falls.</summary>
    public float Gravity { get; set; }
    /// <summary>World units along the picture's longer side.</summary>
    public Vector2 Size { get; set; } = new(0.3f, 0.3f);
    /// <summary>Size at the end of life, as a part of the first.</summary>
    public float Growth { get; set; } = 1;
    /// <summary>Degrees per second.</summary>
    public Vector2 Spin { get; set; }
    /// <summary>Colour and alpha of every particle, also of those on their way.</summary>
    public Colour StartColour { get; set; } = Colour.White;
    /// <summary>What the start colour is multiplied by at the end of life.</summary>
    public Colour EndColour { get; set; } = Colour.Clear;
    /// <summary>The part of its life in which a particle appears.</summary>
    public float FadeIn { get; set; }
    /// <summary>Above 1 it glows.</summary>
    public float Bright { get; set; } = 1;
    /// <summary>How many smaller ones follow each on its way, like the tail of a rocket's spark. It is then white-hot itself.</summary>
    public int Trail { get; set; }
    /// <summary>Enlarges everything about the object.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Particles are flying or still to come.</summary>
    public bool Living => _count > 0 || !_begun || Loops || _time < Duration;
    public int Count => _count;

    /// <summary>Enlarges a whole effect: every system below an object and the gaps between them.</summary>
    public static void ScaleTree(Node tree, float by)
    {
        foreach (var system in tree.GetAllInChildren<ParticleSystem>(true))
        {
            system.Scale *= by;
            if (system.Node != tree) system.Node.LocalPosition *= by;
        }
    }

    public static void SetStartColour(Node tree, Colour colour)
    {
        foreach (var system in tree.GetAllInChildren<ParticleSystem>(true)) system.StartColour = colour;
    }

    public override Bounds LocalBounds
    {
        get
        {
            if (_count == 0) return default;
            Vector2 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (ref readonly var p in _particles.AsSpan(0, _count))
            {
                var half = new Vector2(p.Size / 2);
                (min, max) = (Vector2.Min(min, p.Place - half), Vector2.Max(max, p.Place + half));
            }
            return Bounds.Between(new(min * Scale, 0), new(max * Scale, 0));
        }
    }

    void IAnimated.Animate(float seconds)
    {
        int kept = 0;
        for (int i = 0; i < _count; i++)
        {
            var p = _particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life) continue;
            p.Speed.Y += Gravity * seconds;
            p.Place += p.Speed * seconds;
            p.Angle += p.Spin * seconds;
            _particles[kept++] = p;
        }
        _count = kept;
        GiveOut(seconds);
    }

    private void GiveOut(float seconds)
    {
        if (_begun && !Loops && _time >= Duration) return;
        int fresh = _begun ? 0 : Burst;
        _begun = true;
        _time += seconds;
        if (Loops && _time >= Duration)
        {
            _time = Duration > 0 ? _time % Duration : 0;
            fresh += Burst;
        }
        _owed += Rate * seconds;
        fresh += (int)_owed;
        _owed -= (int)_owed;
        for (; fresh > 0; fresh--) Add();
    }

    private void Add()
    {
        var random = Stage.Random;
        float Between(Vector2 range) => random.Between(range.X, range.Y);
        float way = (Direction + Spread * random.Between(-1, 1)) * MathF.PI / 180;
        if (_count == _particles.Length) Array.Resize(ref _particles, Math.Max(16, _count * 2));
        _particles[_count++] = new()
        {
            Place = Source * new Vector2(random.Between(-1, 1), random.Between(-1, 1)),
            Speed = new Vector2(MathF.Cos(way), MathF.Sin(way)) * Between(Speed),
            Life = Between(Life),
            Size = Between(Size),
            Spin = Between(Spin) * MathF.PI / 180,
            Angle = Spin == default ? 0 : random.NextSingle() * MathF.Tau,
        };
    }

    public override void Draw(Canvas canvas, Camera camera)
    {
        if (_count == 0 || StartColour.A <= 0 || !camera.ToCanvas(Node.World, out var map)) return;
        if (Picture is not { } picture) return;
        // One unit along the longer side; the particle's size does the rest.
        var quad = PictureQuad.From(picture);
        quad = quad with { Edges = quad.Edges * picture.Density / MathF.Max(picture.Size.X, picture.Size.Y) };
        foreach (ref readonly var p in _particles.AsSpan(0, _count))
        {
            float t = p.Age / p.Life, size = p.Size * (1 + (Growth - 1) * t) * Scale;
            var colour = StartColour * Colour.Lerp(Colour.White, EndColour, t);
            if (t < FadeIn) colour = colour.Fade(t / FadeIn);
            var (sin, cos) = p.Angle == 0 ? (0, 1) : MathF.SinCos(p.Angle);
            for (int behind = Trail; behind >= 0; behind--)
            {
                // Where it was some moments ago.
                float since = Math.Min(behind * TrailGap, p.Age), own = size * (1 - 0.7f * behind / (Trail + 1));
                var place = (p.Place - p.Speed * since + new Vector2(0, Gravity * since * since / 2)) * Scale;
                var shade = behind > 0 ? colour.Fade(1 - behind / (Trail + 1f)) : Trail > 0 ? Colour.Lerp(colour, Colour.White.Fade(colour.A), 0.6f) : colour;
                quad.Draw(canvas, new Matrix3x2(cos * own, sin * own, -sin * own, cos * own, place.X, place.Y) * map, new Tint(shade, 0, Bright));
            }
        }
    }
}

/// <summary>Destroys its object when no particle system on it or below it lives any more.</summary>
public sealed class ParticleAutoDestroy : Component, IAnimated
{
    private ParticleSystem[] _systems = [];

    protected override void OnStart() => _systems = [.. Node.GetAllInChildren<ParticleSystem>(true)];

    void IAnimated.Animate(float seconds)
    {
        foreach (var s in _systems) if (!s.Destroyed && s.Living) return;
        Node.Destroy();
    }
}
