namespace Tavrin;

// The player touches a plot.
public sealed partial class BuildingObject
{
    /// <summary>The part of a picture that is the building: its shadow and its edges belong to the neighbours.</summary>
    static readonly Vector3 boxExtents = new(0.74f, 0.88f, 1);

    Node? mMenu;
    bool isSelected, _isSoundPlay = true;

    /// <summary>Makes the chosen one stand out.</summary>
    const float Lit = 1.14f;

    public bool IsSelected => isSelected;

    /// <summary>The ring of buttons around the chosen one.</summary>
    public Panel_KingdomMenu? Ring => mMenu.OrNone()?.Get<Panel_KingdomMenu>();

    /// <summary>The middle of the building in the world, and how far it reaches from there.</summary>
    public (Vector3 Middle, Vector3 Half) Seen => (mBuildingSprite.Bounds.Centre, mBuildingSprite.Bounds.Size / 2 * boxExtents);

    /// <summary>Says how long the work here takes; none without work.</summary>
    public UIWidget? WorkPlate => _TaskWorking.OrNone()?.Node.GetInChildren<UISprite>(true);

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
        mBuildingSprite.Bright = Lit;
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
        mBuildingSprite.Bright = 1;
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
        StartRoutine(coSound(SoundOf(mBuildingCode) is { } sound ? GameSoundManager.Instance.PlaySFX(sound) : 0));
    }

    IEnumerator<Wait> coSound(float length)
    {
        yield return Wait.Seconds(length + 1);
        _isSoundPlay = true;
    }

    static GameSoundManager.GameSound? SoundOf(int code) => code switch
    {
        BuildingCode.Castle => GameSoundManager.GameSound.snd_castle,
        BuildingCode.Academy => GameSoundManager.GameSound.snd_research,
        BuildingCode.Storage => GameSoundManager.GameSound.snd_storage,
        BuildingCode.HallOfHeroes => GameSoundManager.GameSound.snd_hall_of_heroes,
        BuildingCode.WatchTower => GameSoundManager.GameSound.snd_watchtower,
        BuildingCode.HallOfGuild => GameSoundManager.GameSound.snd_guild,
        BuildingCode.Bank => GameSoundManager.GameSound.snd_bank,
        BuildingCode.Prison => GameSoundManager.GameSound.snd_prison,
        BuildingCode.LaborCamp => GameSoundManager.GameSound.snd_laborcamp,
        BuildingCode.Statue => GameSoundManager.GameSound.snd_staue,
        BuildingCode.Wall => GameSoundManager.GameSound.snd_wall,
        BuildingCode.Barrack => GameSoundManager.GameSound.snd_training,
        BuildingCode.Market => GameSoundManager.GameSound.snd_market,
        BuildingCode.Hospital => GameSoundManager.GameSound.snd_hospital,
        BuildingCode.Farm => GameSoundManager.GameSound.snd_fram,
        BuildingCode.LumberMill => GameSoundManager.GameSound.snd_lumbermil,
        BuildingCode.Quarry => GameSoundManager.GameSound.snd_quarry,
        BuildingCode.Mine => GameSoundManager.GameSound.snd_mine,
        _ => null,
    };

    /// <summary>Fits the touch area to what is drawn.</summary>
    public static void FixColliderBounds(TouchSprite touch) => touch.FitCollider(boxExtents);
}
