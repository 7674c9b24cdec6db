namespace Tavrin;

/// <summary>The base of small widgets that wait for an answer on their own.</summary>
public abstract class UI_Base : Component
{
    Node? waitMessageDialog;

    protected void ShowWaitMessage(bool show, Node parent) => Panel_Wait.Show(ref waitMessageDialog, show, parent, Node);
}
