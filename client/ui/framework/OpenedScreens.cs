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

/// <summary>The castle scene, as far as the HUD leads the player around in it.</summary>
public interface ICastle
{
    Vector3 GetPositionCode(int positionCode);
    Vector3 GetPositionBuildingCode(int buildingCode);
    /// <summary>A building was touched, and its ring of actions may be open.</summary>
    bool IsBuildingTouched { get; }
    /// <summary>Lets go of every building.</summary>
    void ResetBuildingTouch(bool isReposition);
}
