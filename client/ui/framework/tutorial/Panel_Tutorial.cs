namespace Tavrin;

/// <summary>Leads a new player through the first steps.</summary>
public sealed class Panel_Tutorial : Singleton<Panel_Tutorial>
{
    /// <summary>The step at hand waits for the server.</summary>
    public bool NetworkWait;

    public void OnClickNext() { }
}
