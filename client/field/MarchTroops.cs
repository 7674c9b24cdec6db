namespace Tavrin;

/// <summary>
/// The troops of a march under way, with the trail before and behind them. The server's clock says where they are; figures
/// are made when somebody first sees them.
/// </summary>
public sealed class MarchTroops : Component
{
    /// <summary>How far beyond the window, in screens, troops are still shown.</summary>
    const float Margin = 0.15f;

    [FromTemplate] AniFoot trail = null!;
    [FromTemplate] Node group = null!;

    readonly List<MgrTroops> figures = [];
    MarchInfomation march = null!;
    MARCH_INFO info = null!;
    MarchRoute route;
    bool fights;
    /// <summary>When the troops have come to whom they fight; before that, never.</summary>
    double arrived = double.PositiveInfinity;

    /// <summary>The middle of the troops; the camera can follow it.</summary>
    public Vector3 Place => group.Position;

    static double Now => DataManager.instance!.ServerTime;

    public void Go(MarchInfomation march)
    {
        this.march = march;
        info = march.marchInfo;
        route = new(default, default, info.start_offset, Now, info.end_datetime);
        // News of the outcome may overtake the troops.
        fights = march.State == MARCH_STATE.MARCH_STATE_TO_TARGET && info.march_type is (int)MARCH_TYPE.MARCH_TYPE_ATTACK or (int)MARCH_TYPE.MARCH_TYPE_MONSTER;
        group.Active = false;
    }

    /// <summary>Says where the way begins and ends; the troops go on from as far as they have come.</summary>
    public void Lead(Vector3 start, Vector3 end, Colour colour)
    {
        route = route with { Start = new(start.X, start.Y), End = new(end.X, end.Y) };
        trail.SetPosition(start, end, colour);
        Follow();
    }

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
        var p = route.At(Now);
        // Figures stand before everything else on the map, the lower ones before the higher.
        group.Position = new(p, p.Y / 1000);
        bool seen = IsSeen;
        if (seen && figures.Count == 0) Build();
        if (group.Active != seen) group.Active = seen;
        if (!seen) return;
        foreach (var figure in figures)
        {
            var place = figure.Node.LocalPosition;
            bool left = double.IsFinite(arrived) || route.HasLeft(p + new Vector2(place.X, place.Y));
            if (figure.Node.Active != left) figure.Node.Active = left;
        }
    }

    bool IsSeen
    {
        get
        {
            if (Stage.World.MainCamera?.WorldToViewport(group.Position) is not { } at) return false;
            var away = Vector2.Abs(new Vector2(at.X, at.Y) - new Vector2(0.5f));
            var most = Stage.Canvas.Reach / 2 + new Vector2(Margin);
            return away.X < most.X && away.Y < most.Y;
        }
    }

    void Build()
    {
        var (along, direction) = (route.Direction, MarchRoute.DirectionOf(route.Angle));
        foreach (var (job, place) in Formation.Of(info))
        {
            if (Stage.Templates.Create<MgrTroops>("Troop", group) is not { } figure) return;
            // Seen from above at an angle, what lies across the way looks half as wide when it runs up the screen.
            var at = along * place.X + new Vector2(-along.Y, along.X) * place.Y;
            figure.Node.LocalPosition = new(at, at.Y / 1000);
            figure.Move(direction, job);
            figures.Add(figure);
        }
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
        if (!group.Active || Target == null) return;
        var (target, way) = GameFieldManager.Instance!.StruckFrom(route.End, route.Angle, Target);
        foreach (var figure in figures) if (figure.Node.Active) figure.Attack(target, way, since);
    }
}
