namespace Tavrin;

/// <summary>A letter that was begun and not sent yet.</summary>
public sealed class Letter(List<string> to)
{
    /// <summary>Nobody, when the player chose for himself whom to write to.</summary>
    readonly List<string> begunFor = to;

    public List<string> To = to;
    public string Subject = "", Contents = "";

    public bool IsUntouched => To == begunFor && Subject.Length == 0 && Contents.Length == 0;

    public bool IsFor(List<string> names) => begunFor.SequenceEqual(names) && names.TrueForAll(To.Contains);
}
