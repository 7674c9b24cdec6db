namespace Engine;

/// <summary>A text that grows at its end and forgets its oldest paragraphs, such as a chat preview.</summary>
public class UITextList : UIControl
{
    private readonly List<string> _paragraphs = [];

    public UILabel? Label { get; set; }
    public int Limit { get; set; } = 50;

    public void Append(string text)
    {
        _paragraphs.Add(text);
        if (_paragraphs.Count > Limit) _paragraphs.RemoveRange(0, _paragraphs.Count - Limit);
        Show();
    }

    public void Clear()
    {
        _paragraphs.Clear();
        Show();
    }

    private void Show()
    {
        if ((Label ??= Node.GetInChildren<UILabel>(true)) is { } l) l.Text = string.Join('\n', _paragraphs);
    }
}
