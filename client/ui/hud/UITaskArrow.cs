namespace Tavrin;

/// <summary>Holds the marches that do not fit into the side bar, folded up until the player looks.</summary>
public sealed class UITaskArrow : Component
{
    [FromTemplate] UILayoutGroup _wrapTable = null!;
    [FromTemplate] UIToggle _toggle = null!;

    public int childCount => _wrapTable.Node.Children.Count;

    protected override void OnStart() => _toggle.Set(false);

    public void AddTask(UIFieldTask row)
    {
        row.Node.SetParent(_wrapTable.Node, true);
        ResetTable();
    }

    public void ResetTable() => _wrapTable.RepositionNow = true;
}
