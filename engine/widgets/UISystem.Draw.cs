namespace Engine;

public sealed partial class UISystem
{
    internal void PanelsChanged() { }
}
