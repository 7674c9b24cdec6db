namespace Tavrin.Waypoints;

/// <summary>Keeps the walkers on its object from walking into each other: who has somebody close before him lets him go first.</summary>
public sealed class TownCrowd : Component
{
    const float Room = 0.42f, Patience = 3;

    sealed class Walker(PersonMover mover)
    {
        public readonly PersonMover Mover = mover;
        public bool Waits;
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
            (w.At, w.Way) = (new(at.X, at.Y * 2), Vector2.Normalize(new Vector2(way.X, way.Y * 2)));
        }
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

    bool IsBlocked(int i)
    {
        var me = walkers[i];
        for (int j = 0; j < walkers.Count; j++)
        {
            var other = walkers[j];
            if (i == j || !other.Mover.IsAbout || !IsBefore(me, other)) continue;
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
