namespace Tests;

/// <summary>A stage without a window that a test steps and touches. An exception in game code fails the test at the next step.</summary>
public sealed class TestStage
{
    public const float Tick = 0.02f;
    private readonly Dictionary<int, Vector2> _fingers = [];
    private readonly List<Exception> _failures = [];

    public TestStage(Canvas? canvas = null)
    {
        Stage = new Stage(canvas, new DateTime(2026, 5, 1));
        Stage.Failed += _failures.Add;
    }

    public Stage Stage { get; }
    public bool ExpectsFailures { get; init; }
    public IReadOnlyList<Exception> Failures => _failures;

    public void Step(int frames = 1, float seconds = Tick)
    {
        for (; frames > 0; frames--) Stage.Step(seconds);
        if (!ExpectsFailures && _failures.Count > 0) throw new InvalidOperationException("game code failed", _failures[0]);
    }

    public void Press(float x, float y, int finger = 0) => Touch(finger, new(x, y), TouchPhase.Began);
    public void Move(float x, float y, int finger = 0) => Touch(finger, new(x, y), TouchPhase.Moved);
    public void Release(int finger = 0) => Touch(finger, _fingers[finger], TouchPhase.Ended);

    public void Tap(float x, float y)
    {
        Press(x, y);
        Release();
    }

    /// <summary>One frame in which one finger does something and the others rest.</summary>
    private void Touch(int finger, Vector2 at, TouchPhase phase)
    {
        var before = _fingers.TryGetValue(finger, out var old) ? old : at;
        _fingers[finger] = at;
        Stage.Pointer.Position = at;
        Stage.Pointer.Set(_fingers.Select(f => f.Key == finger
            ? new Touch(finger, at, at - before, phase) : new Touch(f.Key, f.Value, default, TouchPhase.Stationary)).ToArray());
        if (phase == TouchPhase.Ended) _fingers.Remove(finger);
        Step();
    }
}
