namespace Tavrin;

/// <summary>On a field to write in: what was begun there waits until it is sent, wherever the player goes meanwhile.</summary>
public sealed class KeepsDraft : Component
{
    static Dictionary<(string, ulong), string> Drafts => DataManager.instance!.mDrafts;

    UIInput Input => Node.Get<UIInput>()!;

    /// <summary>The channel or guild it is for. Each has a draft of its own.</summary>
    public ulong To
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Input.Value = Drafts.GetValueOrDefault((Node.Name, value), "");
        }
    }

    protected override void OnWake() => Input.Change.Add(() => Drafts[(Node.Name, To)] = Input.Value ?? "");
}
