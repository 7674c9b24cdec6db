using static Tavrin.Common;

namespace Tavrin;

// The player touches a plot.
public sealed partial class BuildingObject
{
    /// <summary>The part of a picture that is the building: its shadow and its edges belong to the neighbours.</summary>
    static readonly Vector3 boxExtents = new(0.74f, 0.88f, 1);

    Node? mMenu;
    bool isSelected, _isSoundPlay = true;

    public bool IsSelected => isSelected;

    public void OnClickBuilding()
    {
        if (Observed) return;
        DominionManager.instance?.ResetBuildingTouch(false);
        if (mBuildingCode == 0)
        {
            OpenGround();
            return;
        }
        if (DataManager.instance!.GetBuildingTaskInfo(mPositionCode) is { } task && task.IsFree())
        {
            task.FinishFree();
            return;
        }
        isSelected = true;
        BuildingSoundPlay();
        _TaskWorking.OrNone()?.SetPlayWork(true);
        mMenu = Stage.Templates.Create("Panel_KingdomMenu", Node);
        if (mMenu?.Get<Panel_KingdomMenu>()?.OnClickBuilding(mBuildingCode, mBuildingLevel, _buildingInfo!, Node) == true) mObjectCollider.Enabled = false;
        else CloseMenu();
    }

    /// <summary>Opens the choice of buildings for this plot with one of them chosen.</summary>
    public void OnClickGround(int need_buildingCode)
    {
        if (Observed) return;
        DominionManager.instance?.ResetBuildingTouch(false);
        if (mBuildingCode == 0) OpenGround(need_buildingCode);
    }

    void OpenGround(int need_buildingCode = 0)
    {
        if (PopUpManager.CreatePopUp<UIPopUpGround>("UIPopUpGround", true, 1, Node) is not { } ground) return;
        ground.SetPositionCode(mPositionCode);
        ground.BuidlSprite = mBuildingSprite;
        ground.DefaultBuildingCode = need_buildingCode;
    }

    public void ResetBuildingTouch()
    {
        isSelected = false;
        mObjectCollider.Enabled = true;
        CloseMenu();
        _TaskWorking.OrNone()?.SetPlayWork(false);
    }

    void CloseMenu()
    {
        mMenu.OrNone()?.Destroy();
        mMenu = null;
    }

    /// <summary>Not again before it has been heard.</summary>
    public void BuildingSoundPlay()
    {
        if (!_isSoundPlay) return;
        _isSoundPlay = false;
        StartRoutine(coSound(SoundOf((BUILDING_CODE)mBuildingCode) is { } sound ? GameSoundManager.Instance.PlaySFX(sound) : 0));
    }

    IEnumerator<Wait> coSound(float length)
    {
        yield return Wait.Seconds(length + 1);
        _isSoundPlay = true;
    }

    static GameSoundManager.GameSound? SoundOf(BUILDING_CODE code) => code switch
    {
        BUILDING_CODE.BUILDING_CODE_CASTLE => GameSoundManager.GameSound.snd_castle,
        BUILDING_CODE.BUILDING_CODE_ACADEMY => GameSoundManager.GameSound.snd_research,
        BUILDING_CODE.BUILDING_CODE_STORAGE => GameSoundManager.GameSound.snd_storage,
        BUILDING_CODE.BUILDING_CODE_HALLOFHEROES => GameSoundManager.GameSound.snd_hall_of_heroes,
        BUILDING_CODE.BUILDING_CODE_WATCHTOWER => GameSoundManager.GameSound.snd_watchtower,
        BUILDING_CODE.BUILDING_CODE_HALLOFGUILD => GameSoundManager.GameSound.snd_guild,
        BUILDING_CODE.BUILDING_CODE_BANK => GameSoundManager.GameSound.snd_bank,
        BUILDING_CODE.BUILDING_CODE_PRISON => GameSoundManager.GameSound.snd_prison,
        BUILDING_CODE.BUILDING_CODE_LABORCAMP => GameSoundManager.GameSound.snd_laborcamp,
        BUILDING_CODE.BUILDING_CODE_STATUE => GameSoundManager.GameSound.snd_staue,
        BUILDING_CODE.BUILDING_CODE_WALL => GameSoundManager.GameSound.snd_wall,
        BUILDING_CODE.BUILDING_CODE_BARRACK => GameSoundManager.GameSound.snd_training,
        BUILDING_CODE.BUILDING_CODE_MARKET => GameSoundManager.GameSound.snd_market,
        BUILDING_CODE.BUILDING_CODE_HOSPITAL => GameSoundManager.GameSound.snd_hospital,
        BUILDING_CODE.BUILDING_CODE_FARM => GameSoundManager.GameSound.snd_fram,
        BUILDING_CODE.BUILDING_CODE_LUMBERMILL => GameSoundManager.GameSound.snd_lumbermil,
        BUILDING_CODE.BUILDING_CODE_QUARRY => GameSoundManager.GameSound.snd_quarry,
        BUILDING_CODE.BUILDING_CODE_MINE => GameSoundManager.GameSound.snd_mine,
        _ => null,
    };

    /// <summary>Fits the touch area to what is drawn.</summary>
    public static void FixColliderBounds(TouchSprite touch) => touch.FitCollider(boxExtents);
}
