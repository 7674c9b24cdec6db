namespace Tavrin;

/// <summary>Holds the marches that do not fit into the side bar, folded up until the player looks.</summary>
public sealed class UITaskArrow : Component
{
    /// <summary>More would reach down over the menu.</summary>
    const int MostLines = 3;

    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UIToggle _toggle = null!;

    protected override void OnStart() => _toggle.Set(false);

    public void Show(MARCH_INFO[] marches)
    {
        _wrapTable.Columns = (marches.Length + MostLines - 1) / MostLines;
        Panel_Task.Show(_wrapTable, marches);
    }
}
