namespace Tavrin;

/// <summary>
/// The troops of a march under way, with the trail before and behind them. The server's clock says where they are; figures
/// are made when somebody first sees them.
/// </summary>
public sealed class MarchTroops : Component
{
    /// <summary>How far beyond the window, in screens, troops are still shown.</summary>
    const float Margin = 0.15f;
    /// <summary>Where troops stop: before a mine, before a monster, and before those who come out against them.</summary>
    const float Before = 0.9f, BeforeBeast = 1.3f, BeforeFoe = 3.8f;
    /// <summary>How far from its troops a march still lies over the map: those who come out against them stand behind one another too.</summary>
    const float Around = 3.3f;

    [FromTemplate] AniFoot trail = null!;
    [FromTemplate] Node group = null!, dust = null!, clash = null!;

    readonly List<MgrTroops> figures = [], guards = [];
    MarchInfomation march = null!;
    MARCH_INFO info = null!;
    MarchRoute route = null!;
    bool fights;
    float halt;
    /// <summary>When the troops have come to whom they fight; before that, never.</summary>
    double arrived = double.PositiveInfinity;

    /// <summary>How far the figures had come when they were last put down; nobody sees a smaller step than this.</summary>
    float shown = float.NaN;
    /// <summary>Around all of them, and whoever comes out against them.</summary>
    internal Rect Crowd { get; private set; }
    const float Least = 0.004f;

    /// <summary>The first of the troops; the camera can follow them.</summary>
    public Vector3 Place { get; private set; }

    /// <summary>Where its troops fight, while they are seen at it.</summary>
    Rect? Battle => clash.ActiveInTree ? new(clash.LocalPosition.X - 1.7f, clash.LocalPosition.Y - 1, 3.4f, 2.4f) : null;

    /// <summary>Somebody looks at its troops.</summary>
    internal bool IsShown => group.Active;

    /// <summary>Whether its troops walk or fight on a part of the map.</summary>
    internal bool IsOn(in Rect part) =>
        Battle is { } battle && battle.Overlaps(part) || IsAnyOn(figures, part) || IsAnyOn(guards, part);

    static bool IsAnyOn(List<MgrTroops> side, in Rect part)
    {
        foreach (var figure in side)
            if (figure.Node.Active && BodyAt(figure.Node.LocalPosition).Overlaps(part)) return true;
        return false;
    }

    static Rect BodyAt(Vector3 place) => new(place.X - 0.25f, place.Y, 0.5f, 0.7f);

    static double Now => DataManager.instance!.ServerTime;

    bool Hunts => info.march_type == (int)MARCH_TYPE.MARCH_TYPE_MONSTER;

    public void Go(MarchInfomation march)
    {
        this.march = march;
        info = march.marchInfo;
        route = new([default, default], info.start_offset, Now, info.end_datetime);
        // News of the outcome may overtake the troops.
        fights = march.State == MARCH_STATE.MARCH_STATE_TO_TARGET && info.march_type is (int)MARCH_TYPE.MARCH_TYPE_ATTACK or (int)MARCH_TYPE.MARCH_TYPE_MONSTER;
        group.Active = false;
    }

    /// <summary>Says where the way leads; the troops go on from as far as they have come.</summary>
    /// <param name="home">It ends at a gate, which is open to friends.</param>
    public void Lead(IReadOnlyList<Vector2> way, bool home, Colour colour)
    {
        route = route.Along(way);
        shown = float.NaN;
        halt = !fights ? home ? 0 : Before : Hunts ? BeforeBeast : BeforeFoe;
        trail.SetWay(way, route.Length, colour);
        Follow();
    }

    public bool Passes(Vector2 place) => route.Passes(place);

    protected override void OnFrame()
    {
        Follow();
        if (!double.IsFinite(arrived))
        {
            if (!route.IsOver(Now)) return;
            if (!fights || !GameFieldManager.Instance!.CanStrike(march))
            {
                march.Dispose();
                return;
            }
            arrived = Stage.Clock.Time;
        }
        Attack((float)(Stage.Clock.Time - arrived));
    }

    /// <summary>Goes from the map, and leaves in peace whom it fought.</summary>
    public void Leave()
    {
        if (double.IsFinite(arrived)) Target?.MonsterIdle();
        Node.DestroyNow();
    }

    void Follow()
    {
        float gone = route.Gone(Now, halt);
        Place = new(route.At(gone).Place, 0);
        bool seen = IsSeen;
        if (seen && figures.Count == 0) Build();
        if (group.Active != seen) group.Active = seen;
        if (!seen || MathF.Abs(gone - shown) < Least) return;
        shown = gone;
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var figure in figures)
        {
            if (figure.bAttack) continue;
            // Each follows the way itself, so that the column bends with it.
            float own = gone - figure.Rank.X;
            var (place, direction) = route.At(MathF.Max(0, own));
            var stands = place + Aside(direction, figure.Rank.Y);
            (low, high) = (Vector2.Min(low, stands), Vector2.Max(high, stands));
            figure.Stand(stands);
            figure.Move(MarchRoute.DirectionOf(direction));
            // Troops come into sight one by one as they leave.
            if (figure.Node.Active != own >= 0) figure.Node.Active = own >= 0;
        }
        if (low.X <= high.X) Crowd = new(low.X - Around, low.Y - Around, high.X - low.X + 2 * Around, high.Y - low.Y + 2 * Around);
        dust.LocalPosition = MgrTroops.Depth(route.At(gone - figures[^1].Rank.X).Place);
    }

    /// <summary>On along a way, on the ground.</summary>
    static Vector2 Ahead(Vector2 way, float far) => MarchWay.FromGround(Ease.Unit(MarchWay.ToGround(way)) * far);

    /// <summary>To the left of a way, on the ground.</summary>
    static Vector2 Aside(Vector2 way, float far)
    {
        var along = Ease.Unit(MarchWay.ToGround(way));
        return MarchWay.FromGround(new Vector2(-along.Y, along.X) * far);
    }

    bool IsSeen
    {
        get
        {
            if (Stage.World.MainCamera?.WorldToViewport(Place) is not { } at) return false;
            var away = Vector2.Abs(new Vector2(at.X, at.Y) - new Vector2(0.5f));
            var most = Stage.Canvas.Reach / 2 + new Vector2(Margin);
            return away.X < most.X && away.Y < most.Y;
        }
    }

    void Build()
    {
        foreach (var (job, rank) in Formation.Of(info)) Enlist(figures, job, rank);
        // Spies do not want to be seen.
        if (figures.Count > 0 && info.march_type != (int)MARCH_TYPE.MARCH_TYPE_SPY) figures[0].Carry(GameFieldManager.SideOf(info));
    }

    void Enlist(List<MgrTroops> side, MgrTroops.JOB job, Vector2 rank)
    {
        if (Stage.Templates.Create<MgrTroops>("Troop", group) is not { } figure) return;
        figure.Join(job, rank);
        side.Add(figure);
    }

    FieldKingdomObject? Target => GameFieldManager.Instance?.GetFieldObject(info.target_field_object_uid);

    /// <summary>Everybody in sight strikes, also those who come into sight later; the monster is the one that stands there now.</summary>
    void Attack(float since)
    {
        // Once it is known what came of it, the map ends the fight.
        if (since > GameFieldManager.AttackSeconds && march.Delay == null)
        {
            march.Dispose();
            return;
        }
        if (since >= MgrTroops.Run) Target?.MonsterHit();
        if (!group.Active || Target == null || GameFieldManager.Instance!.IsAstray(march)) return;
        if (!Hunts && guards.Count == 0) CallGuards();
        var (end, way) = route.At(route.Length);
        Vector2 front = end - way * halt, foe = Hunts ? end : front + Ahead(way, Formation.Gap);
        foreach (var figure in figures)
        {
            // On a short way the last of them have not left yet.
            if (!figure.Node.Active) figure.Node.Active = true;
            Strike(figure, front, way, foe, since);
        }
        foreach (var guard in guards) Strike(guard, foe, -way, front, since);
        if (since < MgrTroops.Run || clash.Active) return;
        // A monster stands free of the dust.
        clash.LocalPosition = MgrTroops.Depth(Hunts ? front : (front + foe) / 2);
        (clash.Active, dust.Active) = (true, false);
    }

    /// <summary>Each from his place in the line at whoever stands across from him.</summary>
    static void Strike(MgrTroops figure, Vector2 front, Vector2 way, Vector2 foe, float since)
    {
        var place = Formation.InBattle(figure.eJob, figure.Rank);
        figure.Attack(front + Ahead(way, -place.X) + Aside(way, place.Y), foe + Aside(way, place.Y), since);
    }

    /// <summary>Who is attacked comes out and stands against them.</summary>
    void CallGuards()
    {
        foreach (var (job, rank) in Formation.Guards) Enlist(guards, job, rank);
        foreach (var guard in guards) guard.Stand(route.At(route.Length).Place);
        if (guards.Count > 0) guards[0].Carry(GameFieldManager.SideAgainst(info));
    }
}
