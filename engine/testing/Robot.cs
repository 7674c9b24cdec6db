using System.Diagnostics;

namespace Engine;

/// <summary>
/// A player made of code. It steps the stage frame by frame and touches, drags and types on the same way as a finger; what
/// a finger could not reach, it cannot either.
/// </summary>
public sealed class Robot(Stage stage, GameWindow? window = null)
{
    private const int LockedFrames = 250;

    private const float Frame = 1 / 60f;
    private readonly TouchFeed _finger = new();

    public Stage Stage => stage;

    /// <summary>Runs before each frame; a game with a real server gives that some time here.</summary>
    public Action? BeforeFrame { get; set; }

    /// <summary>Runs after each frame, such as to draw it.</summary>
    public Action? AfterFrame { get; set; }

    /// <summary>Real time that every wait is given at least, for what a server answers.</summary>
    public TimeSpan Patience { get; set; }

    public void Step(int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            BeforeFrame?.Invoke();
            _finger.Apply(stage.Pointer);
            stage.Step(Frame);
            AfterFrame?.Invoke();
        }
    }

    /// <summary>Steps until something holds; after so many frames that is a failure.</summary>
    public void WaitFor(string what, Func<bool> holds, int frames = 600) => WaitFor(() => what, holds, frames);

    private void WaitFor(Func<string> what, Func<bool> holds, int frames)
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; !holds(); i++)
        {
            if (i >= frames)
            {
                if (Stopwatch.GetElapsedTime(start) >= Patience) throw new TimeoutException($"after {i} frames still waiting for {what()}");
                Thread.Sleep(10);
            }
            Step();
        }
    }

    /// <summary>Waits until an object of that name is shown. A path "Panel_Bank/btnClose" looks inside the first one.</summary>
    public Node WaitFor(string name, int frames = 600)
    {
        Node? found = null;
        WaitFor(name, () => (found = Find(name)) != null, frames);
        return found!;
    }

    public Node? Find(string path)
    {
        if (stage.Find(path) is { } whole) return whole;
        int slash = path.IndexOf('/');
        if (slash < 0 || stage.Find(path[..slash]) is not { } top) return null;
        string name = path[(slash + 1)..];
        return (top.Find(name) ?? top.FindDeep(name)) is { ActiveInTree: true } n ? n : null;
    }

    /// <summary>Touches a widget or a world object in its middle, once it is shown and nothing covers it.</summary>
    public void Tap(string name, int frames = 600) => Tap(Reach(name, frames));

    public void Tap(Node what, int frames = 600) => Tap(Reach(what.Name, () => what.ActiveInTree ? what : null, frames));

    public void Tap(Vector2 screen)
    {
        _finger.Press(0, screen);
        _finger.Release(0, screen);
        Step(2);
    }

    /// <summary>A finger would reach it now.</summary>
    public bool CanTap(Node what) => what.ActiveInTree && what.GetInChildren<UIButton>() is not { isEnabled: false } && IsReachable(what, out _, out _);

    /// <summary>Puts a finger on it and leaves it there.</summary>
    public void Hold(string name, int finger = 0)
    {
        _finger.Press(finger, Reach(name, 600));
        Step();
    }

    /// <summary>Moves the mouse over it without touching.</summary>
    public void Hover(string name)
    {
        stage.Pointer.Position = Reach(name, 600);
        Step();
    }

    /// <param name="way">Screen points, y up.</param>
    public void Drag(string name, Vector2 way, int frames = 12) => Drag(Reach(name, 600), way, frames);

    public void Drag(Vector2 from, Vector2 way, int frames = 12)
    {
        _finger.Press(0, from);
        Step();
        for (int i = 1; i <= frames; i++)
        {
            _finger.Move(0, from + way * i / frames);
            Step();
        }
        _finger.Release(0, from + way);
        Step(2);
    }

    /// <summary>Taps an input and writes into it.</summary>
    public void Type(string name, string text)
    {
        Tap(name);
        if (stage.Keyboard.Entry == null) throw new InvalidOperationException($"{name} takes no text");
        Type(text);
    }

    public void Type(string text)
    {
        stage.Keyboard.Type(text);
        Step();
    }

    public void Press(EditKey key)
    {
        stage.Keyboard.Press(key);
        Step();
    }

    public void Turn(Vector2 at, float wheel)
    {
        stage.Pointer.Position = at;
        _finger.Turn(wheel);
        Step();
    }

    public void Back()
    {
        _finger.Back();
        Step();
    }

    /// <summary>Presses the enter key where no text is written.</summary>
    public void Confirm()
    {
        _finger.Confirm();
        Step();
    }

    /// <summary>Writes what the player sees now to a PNG file. Without a window there is nothing to see.</summary>
    public void TakePicture(string path) => window?.Capture(stage, path);

    private Vector2 Reach(string name, int frames) => Reach(name, () => Find(name), frames);

    private Vector2 Reach(string name, Func<Node?> find, int frames)
    {
        Vector2 at = default, before = new(float.NaN);
        string why = "it to be shown";
        int off = 0;
        bool Stands()
        {
            if (find() is not { } n || !IsReachable(n, out at, out why)) return false;
            // A player waits for a button that is locked until an answer comes, but not for ever.
            if (n.GetInChildren<UIButton>() is { isEnabled: false } && off++ < LockedFrames) return false;
            // What still grows or slides in would not be under the finger any more when it lifts.
            bool stands = at == before;
            (before, why) = (at, "it to stand still");
            return stands;
        }
        WaitFor(() => $"{name}: {why}", Stands, frames);
        return at;
    }

    private bool IsReachable(Node n, out Vector2 at, out string why)
    {
        at = default;
        why = "a camera that shows it";
        if (stage.World.EyeOf(n) is not { } camera) return false;
        var p = camera.WorldToScreen(Middle(n));
        at = new(p.X, p.Y);
        why = $"it to be on the screen (it is at {at.X:0}, {at.Y:0})";
        if (p.Z < 0 || !stage.Canvas.Window.Contains(at)) return false;
        var hit = stage.World.HitWidget(new(at.X, Canvas.Height - at.Y))?.Node ?? stage.World.Touches.SpriteAt(at)?.Node;
        why = hit == null ? "it to take touches" : $"{hit} to uncover it";
        if (hit == null || !(hit.IsBelow(n) || n.IsBelow(hit))) return false;
        why = "the last click there to be over";
        return stage.Pointer.Takes(hit, at, stage.Clock.RealTime);
    }

    private static Vector3 Middle(Node n)
    {
        if (n.GetInChildren<UITouchArea>() is { } area) return area.Node.ToWorld(new(area.Box.Centre, 0));
        if (n.Get<UIRect>() is { } r) return n.ToWorld(new(r.LocalRect.Centre, 0));
        return n.GetInChildren<Collider>() is { } c ? c.Node.ToWorld(c.Centre) : n.Position;
    }
}
