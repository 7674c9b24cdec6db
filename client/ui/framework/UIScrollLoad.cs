namespace Tavrin;

/// <summary>
/// Below a list that comes in pages: the player pulls past the last row, holds it there a moment and lets go, or turns the wheel
/// on at the last row.
/// </summary>
public sealed class UIScrollLoad : UIAnchor
{
    [FromTemplate] UILabel _lblText = null!;
    [FromTemplate] Node _goWindow = null!;

    UIScrollView? _ScrollView;
    bool _sendPacket;
    /// <summary>The height at which the wheel asked last: a page that brought nothing is not asked for at every turn.</summary>
    float askedAt;
    Action? eventScoll;

    /// <summary>Seconds the list must be held past its end.</summary>
    public float _limitPacketTime { get; set; } = 0.2f;

    public void SetText(string text, Action eventScroll) => (_lblText.Text, eventScoll) = (text, eventScroll);

    /// <summary>The list begins anew or has lost rows: what follows is another page, even at the same height.</summary>
    public void Restart() => askedAt = 0;

    protected override void OnStart()
    {
        _ScrollView = Node.Parent?.GetInParents<UIScrollView>() ?? Node.Parent?.GetInChildren<UIScrollView>(true);
        if (_ScrollView is { } view)
        {
            (view.OnDragMove, view.OnDragFinished, view.OnWheelEnd, Container) = (onDragMove, onDragFinished, onWheelEnd, view.Node);
            base.OnStart();
        }
        _goWindow.Active = false;
    }

    /// <summary>The content has been dragged up beyond its last row. The footer's own window does not count as content.</summary>
    bool IsPulled(UIScrollView view)
    {
        _goWindow.Active = false;
        var b = view.ContentBounds;
        return view.Panel.ConstrainOffset(new(b.X, b.Y), new(b.Right, b.Top)).Y < 0;
    }

    void onDragMove()
    {
        if (IsPulled(_ScrollView!))
        {
            _goWindow.Active = true;
            StartRoutine(coTimeCheck());
        }
        else StopRoutine(nameof(coTimeCheck));
    }

    void onWheelEnd()
    {
        if (_ScrollView!.ContentBounds.Height is var height && height == askedAt) return;
        askedAt = height;
        eventScoll?.Invoke();
    }

    void onDragFinished()
    {
        bool load = _sendPacket && IsPulled(_ScrollView!);
        StopRoutine(nameof(coTimeCheck));
        _sendPacket = _goWindow.Active = false;
        if (load) eventScoll?.Invoke();
    }

    IEnumerator<Wait> coTimeCheck()
    {
        yield return Wait.Seconds(_limitPacketTime);
        _sendPacket = true;
    }
}
