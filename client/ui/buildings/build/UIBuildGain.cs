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
}
