namespace Tavrin;

/// <summary>What the next level changes.</summary>
public sealed class UIBuildGain : Component
{
    [FromTemplate] UILabel _lblName = null!, _lblNow = null!, _lblNext = null!;

    /// <param name="now">Empty for what comes new.</param>
    public void Set(string name, string now, string next)
    {
        (_lblName.Text, _lblNow.Text, _lblNext.Text) = (name, now, next);
        _lblNow.Node.Active = now.Length > 0;
    }

    /// <summary>The values stand below each other, and the names get all the room that they leave.</summary>
    public static void LineUp(IReadOnlyList<UIBuildGain> lines)
    {
        Narrow([.. lines.Select(static l => l._lblNow)]);
        Narrow([.. lines.Select(static l => l._lblNext)]);
    }

    static void Narrow(UILabel[] column)
    {
        int widest = column.Max(static l => (int)MathF.Ceiling(l.TextSize.X));
        foreach (var label in column) label.Width = widest;
    }
}
