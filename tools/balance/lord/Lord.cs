namespace Balance;

/// <param name="First">Minutes of his first evening.</param>
/// <param name="Sessions">When he plays in a day: the hour, and for how many minutes.</param>
internal sealed record Habit(string Name, int First, params (double Hour, int Minutes)[] Sessions);

/// <summary>A sensible player: takes what is offered, raises what the next castle asks for, and leaves the longest work for the time away.</summary>
internal sealed class Lord
{
    private const int Hour = 3600;
    private readonly World _world;
    private readonly Diary _diary;
    private readonly Habit _habit;
    private readonly Hand _hand;
    private readonly Collector _collector;
    private readonly Builder _builder;
    private readonly Steward _steward;
    private readonly Marshal _marshal;
    private readonly Patron _patron;
    private readonly Member _member;
    private readonly Writer _writer;

    public Lord(World world, Diary diary, Habit habit)
    {
        (_world, _diary, _habit) = (world, diary, habit);
        _hand = new(world, diary);
        _collector = new(world, diary, _hand);
        _builder = new(world, diary, _hand);
        _steward = new(world, diary, _hand);
        _marshal = new(world, diary, _hand);
        _patron = new(world, diary, _hand);
        _member = new(world, diary, _hand, _marshal);
        _writer = new(world);
    }

    public void Live(int days)
    {
        for (int day = 0; day < days; day++)
        {
            var sessions = day == 0 ? [(0, _habit.First), .. _habit.Sessions.Where(one => one.Hour * 60 > _habit.First + 60)] : _habit.Sessions;
            for (int n = 0; n < sessions.Length; n++)
            {
                var (hour, minutes) = sessions[n];
                Sleep(_world.Start + (ulong)((day * 24 + hour) * Hour));
                double next = n + 1 < sessions.Length ? sessions[n + 1].Hour : 24 + _habit.Sessions[0].Hour;
                Play(minutes, absence: (next - hour) * Hour - minutes * 60);
            }
            Sleep(_world.Start + (ulong)((day + 1) * 24 * Hour - 60));
            _diary.EndDay(day + 1);
        }
    }

    private void Sleep(ulong until)
    {
        while (_world.Now < until)
        {
            double step = Math.Min(until - _world.Now, Hour);
            _diary.Pass(step);
            _world.Wait(step);
        }
    }

    private void Play(int minutes, double absence)
    {
        _world.Come();
        _writer.Greet();
        _hand.NextMinute();
        if (_world.Day > 0.3) _collector.Shop();
        for (int minute = 0; minute < minutes; minute++)
        {
            int before;
            do
            {
                before = _hand.Acts;
                Act(minute >= minutes - 2 ? absence : 0);
            }
            while (_hand.IsFree && _hand.Acts > before);
            _diary.Pass(60);
            _world.Wait(60);
            _diary.Minute(_hand.NextMinute());
        }
        _world.Go();
    }

    /// <param name="absence">Seconds he will be away, once he is about to leave.</param>
    private void Act(double absence)
    {
        bool isLeaving = absence > 0;
        _marshal.Watch();
        // Who is about to leave sends his men out first.
        if (isLeaving) _marshal.Gather(isLeaving);
        _collector.Take(isLeaving);
        _builder.Build(absence);
        _steward.Study();
        _steward.Train();
        _patron.Groom();
        _marshal.Hunt();
        _member.Serve();
        if (isLeaving) return;
        _marshal.Fight();
        _marshal.Gather(isLeaving);
    }
}
