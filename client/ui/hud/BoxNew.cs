namespace Tavrin;

/// <summary>The count on a button; it hides itself at 0 and swells when the count grows.</summary>
public sealed class BoxNew : Component
{
    const int Most = 99;
    const float Swell = 1.35f, SwellSeconds = 0.3f;

    [FromTemplate] UILabel _lblNew = null!;

    int _value;

    public void SetNew(int value)
    {
        bool grown = value > _value;
        _value = value;
        Node.Active = value != 0;
        if (value == 0) return;
        _lblNew.Text = value > Most ? Most.ToString() : value.ToString();
        if (grown) Stage.Tweens.Run(Node, SwellSeconds, t => Node.LocalScale = new(1 + (Swell - 1) * (1 - t), 1 + (Swell - 1) * (1 - t), 1)).Ease(Ease.Out);
    }
}
