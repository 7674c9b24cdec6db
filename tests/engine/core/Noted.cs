/*
 * Records the hooks a component receives, in order, and lets a test run its own action inside some
 * of them. The note is written before the action, so it stands even if the action destroys the
 * node or throws.
 */
namespace Tests.Core;

/// <summary>Writes down the hooks it gets.</summary>
public class Noted : Component
{
    public List<string> Notes { get; set; } = [];
    public string Id { get; set; } = "";
    public Action? Waking, Starting, Stepping, Framing, Dying;

    private void Note(string hook) => Notes.Add(Id + hook);

    protected override void OnWake() { Note("wake"); Waking?.Invoke(); }
    protected override void OnEnable() => Note("enable");
    protected override void OnStart() { Note("start"); Starting?.Invoke(); }
    protected override void OnFixedStep() { Note("step"); Stepping?.Invoke(); }
    protected override void OnFrame() { Note("frame"); Framing?.Invoke(); }
    protected override void OnLateFrame() => Note("late");
    protected override void OnDisable() => Note("disable");
    protected override void OnDestroy() { Note("destroy"); Dying?.Invoke(); }

    /// <summary>
    /// Id and Notes are set before the node gets the component, so hooks of several components can
    /// share one list from the first on.
    /// </summary>
    public static Noted On(Node node, string id, List<string> notes) => (Noted)node.Add(new Noted { Id = id, Notes = notes });
}
