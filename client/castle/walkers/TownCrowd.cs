namespace Tavrin.Waypoints;

/// <summary>
/// Keeps the walkers on its object from walking into each other: who catches up with somebody slower steps aside and passes him,
/// and who meets somebody lets him go first.
/// </summary>
public sealed class TownCrowd : Component
{
    const float Room = 0.42f, Patience = 3;
    /// <summary>How far aside one steps to pass, how fast, and how near one may come to a back.</summary>
    const float Berth = 0.26f, SideStep = 0.9f, Shoulder = 0.18f;

    sealed class Walker(PersonMover mover)
    {
        public readonly PersonMover Mover = mover;
        public bool Waits;
        /// <summary>Passes somebody; by now he has stepped aside by this share of the way.</summary>
        public bool Passes;
        public float Aside;
        /// <summary>When waiting ends, whoever stands there: nobody may wait for somebody who waits for him.</summary>
        public double Until;
        /// <summary>On the ground, which the view shows at half its depth.</summary>
        public Vector2 At, Way;
    }

    readonly List<Walker> walkers = [];

    protected override void OnStart()
    {
        foreach (var mover in Node.GetAllInChildren<PersonMover>()) walkers.Add(new(mover));
    }

    protected override void OnFixedStep()
    {
        foreach (var w in walkers)
        {
            var (at, way) = (w.Mover.Node.Position, w.Mover.Direction);
            (w.At, w.Way) = (new(at.X, at.Y * 2), Ease.Unit(new Vector2(way.X, way.Y * 2)));
        }
        foreach (var w in walkers) Pass(w);
        double now = Stage.Clock.Time;
        for (int i = 0; i < walkers.Count; i++)
        {
            var me = walkers[i];
            bool blocked = me.Mover.IsAbout && IsBlocked(i);
            if (!blocked) (me.Waits, me.Until) = (false, 0);
            else if (me.Until == 0) (me.Waits, me.Until) = (true, now + Patience);
            else if (now >= me.Until) me.Waits = false;
            if (me.Waits) me.Mover.Pause();
            else me.Mover.Resume();
        }
    }

    void Pass(Walker me)
    {
        me.Passes = me.Mover.IsAbout && HasSomebodyToPass(me);
        float before = me.Aside;
        me.Aside = Math.Clamp(me.Aside + (me.Passes ? 1 : -1) * SideStep * Clock.FixedStep, 0, 1);
        if (before == 0 && me.Aside == 0) return;
        var side = new Vector2(me.Way.Y, -me.Way.X) * (Berth * me.Aside);
        me.Mover.Aside = new(side.X, side.Y / 2, 0);
    }

    bool HasSomebodyToPass(Walker me)
    {
        // Once out he stays out until nobody who goes his way is beside him.
        foreach (var other in walkers)
            if (other != me && other.Mover.IsAbout && GoesWith(me, other) && Vector2.Distance(me.At, other.At) < Room * 1.3f
                && (me.Passes || (me.Mover.Speed > other.Mover.Speed && !other.Passes && IsBefore(me, other)))) return true;
        return false;
    }

    static bool GoesWith(Walker me, Walker other) => Vector2.Dot(me.Way, other.Way) > 0.7f;

    bool IsBlocked(int i)
    {
        var me = walkers[i];
        for (int j = 0; j < walkers.Count; j++)
        {
            var other = walkers[j];
            if (i == j || !other.Mover.IsAbout || !IsBefore(me, other)) continue;
            // There is room to pass a back that is not straight ahead.
            if (me.Passes && GoesWith(me, other) && MathF.Abs(Vector2.Dot(other.At - me.At, new(me.Way.Y, -me.Way.X))) > Shoulder) continue;
            // Of two who are in each other's way one goes on.
            if (i > j || !IsBefore(other, me)) return true;
        }
        return false;
    }

    static bool IsBefore(Walker me, Walker other)
    {
        var gap = other.At - me.At;
        float length = gap.Length();
        return length < Room && Vector2.Dot(gap, me.Way) > length * 0.5f;
    }
}
