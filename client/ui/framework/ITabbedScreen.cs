namespace Tavrin;

/// <summary>A screen of tabs that can be opened on any of them.</summary>
public interface ITabbedScreen
{
    void SetTabType(int type);
}
