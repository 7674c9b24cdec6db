namespace Tavrin;

// What the HUD and the castle ask of the screens they open. Their templates bear the names of the screens.

/// <summary>A screen of tabs that can be opened on any of them.</summary>
public interface ITabbedScreen
{
    void SetTabType(int type);
}

public interface IAccountScreen
{
    void SetAccountInfo(int face_code, int castleLevel, ulong power, bool facebook, bool google);
}
