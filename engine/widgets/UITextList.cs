namespace Engine;

/// <summary>
/// A text that grows at its end and forgets its oldest paragraphs, such as a chat preview. It shows the newest lines that fit
/// and can be dragged back; listen to its touches through <see cref="UIEvents"/>.
/// </summary>
public class UITextList : UIControl
{
    private readonly List<string> _paragraphs = [];
    private UILabel? _label;
    private float _back;

    /// <summary>Found among the children unless set.</summary>
    public UILabel? Label
    {
        get => _label.OrNone() ?? (_label = Node.GetInChildren<UILabel>(true));
        set => _label = value;
    }

    /// <summary>Paragraphs kept.</summary>
    public int Limit { get; set; } = 50;
    public int Count => _paragraphs.Count;

    private float Hidden => Label is { } l ? MathF.Max(0, l.TextSize.Y - l.LocalRect.Height) : 0;

    public void Append(string text)
    {
        _paragraphs.Add(text);
        if (_paragraphs.Count > Limit) _paragraphs.RemoveRange(0, _paragraphs.Count - Limit);
        Show();
    }

    public void Clear()
    {
        _paragraphs.Clear();
        _back = 0;
        Show();
    }

    protected override void OnStart() => Show();

    private void Show()
    {
        if (Label is not { } l) return;
        l.Overflow = UIOverflow.Clip;
        l.Upright = UIUpright.Top;
        l.Text = string.Join('\n', _paragraphs);
        ScrollTo(_back);
    }

    private void ScrollTo(float back)
    {
        _back = Math.Clamp(back, 0, Hidden);
        Label?.Scroll = Hidden - _back;
    }

    protected internal override void OnDrag(Vector2 delta) => ScrollTo(_back - delta.Y);
    protected internal override void OnScroll(float turns) => ScrollTo(_back + turns * 60);
}
