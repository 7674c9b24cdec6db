namespace Tavrin;

/// <summary>What stands on a plot of the castle, or the empty plot itself: its picture, its level, and the player's touches.</summary>
public sealed partial class BuildingObject : Component, TavrinEventSystem.Listener
{
    const int RaisedBy = 10, BehindAcademy = 15, BehindWallTower = 124;
    const float WidgetScale = 0.01f;
    /// <summary>Over the roof; the statue's beside his head.</summary>
    static readonly Vector3 signPlace = new(0, -0.4f, 0), statueSignPlace = new(-0.42f, -0.22f, 0);

    [FromTemplate] Node _goFlag = null!;
    [FromTemplate] WorldSprite _lblLevel = null!;
    [FromTemplate] BuildingPlate? _plate;
    [FromTemplate("imgBuilding")] public WorldSprite mBuildingSprite = null!;
    [FromTemplate("imgBuilding")] Collider mObjectCollider = null!;

    int mBuildingCode, mPositionCode, mBuildingLevel;
    bool sorted;
    UIBuildingState? _BuildingState;
    DominionEffect? _effect;
    BUILDING_INFO? _buildingInfo;

    bool Observed => GameScenes.IsIn(GameScenes.OtherCastle);

    /// <summary>0 while the building is not finished for the first time; shown as 1.</summary>
    public int KnownLevel => (int)(_buildingInfo?.level ?? 0);

    public int GetBuildingCode() => mBuildingCode;
    public int GetPositionCode() => mPositionCode;
    public void SetPositionCode(int positionCode) => mPositionCode = positionCode;

    protected override void OnWake()
    {
        if (Observed) return;
        TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.BUILDING_UPGRADE, TavrinEventSystem.eMessageType.DEPOSIT_COMPLATE,
            TavrinEventSystem.eMessageType.TASK_HIDE, TavrinEventSystem.eMessageType.BUILDING_GROUND);
    }

    protected override void OnStart() => SortIntoTown();

    /// <summary>The plot shows what the player's state says, however that came to know of it.</summary>
    protected override void OnRefresh()
    {
        if (Observed || DataManager.instance is not { } me) return;
        if (me.GetBuildingOn(mPositionCode) is var now && now != _buildingInfo) Replace(now);
        ShowWork(me);
    }

    void Replace(BUILDING_INFO? now)
    {
        bool grown = now?.level > KnownLevel;
        _buildingInfo = now;
        if (now == null) SetBuildingCode(0);
        else SetBuildingInfo(now);
        if (!grown) return;
        Common.CreatePaticleEffect(mBuildingSprite, Common.GAME_EFFECT.BUILDINGCOMPLATE);
        if (mBuildingCode == BuildingCode.Castle) Stage.Templates.Create<CastleFeast>("CastleFeast", mBuildingSprite.Node)?.Begin(mBuildingLevel);
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_building_Complete);
    }

    protected override void OnDestroy() => TavrinEventSystem.Handler.RemoveListner(this);

    /// <summary>The lower a plot lies, the further in front it is drawn; work may begin before the plot has started.</summary>
    void SortIntoTown()
    {
        if (sorted || Node.Parent is not { } plot) return;
        sorted = true;
        plot.LocalPosition = ScriptManager.GetPositonCode(mPositionCode);
        mBuildingSprite.SortingOrder = (int)MathF.Abs(plot.Position.Y);
        foreach (var sprite in Node.GetAllInChildren<WorldSprite>(true)) sprite.SortingOrder += mBuildingSprite.SortingOrder + RaisedBy;
    }

    protected override void OnFixedStep()
    {
        if (mBuildingLevel > 0 && mBuildingSprite.Scale == default) mBuildingSprite.Scale = Vector2.One;
    }

    public void SetBuildingCode(int buildingCode)
    {
        if (buildingCode != mBuildingCode) RemoveState();
        mBuildingCode = buildingCode;
        if (buildingCode == 0)
        {
            _goFlag.Active = false;
            mBuildingSprite.Scale = default;
            mBuildingLevel = 0;
            _effect.OrNone()?.Node.Destroy();
            _effect = null;
            return;
        }
        _goFlag.Active = true;
        _goFlag.LocalPosition = FlagPlace;
        mBuildingSprite.Scale = Vector2.One;
        ShowPicture();
        if (!_effect.Alive() && ScriptManager.GetPositonCode(buildingCode) is var place && place != default)
        {
            _effect = Stage.Templates.Create<DominionEffect>("DominionEffect", Node);
            _effect?.Node.LocalPosition = place;
            _effect?.SetSprite(nameof(Common.DOMINION_EFFECT.IRON));
            _effect?.SetLayer(SortingLayers.Standard, mBuildingSprite.SortingOrder);
        }
        if (mBuildingSprite.Node.Get<TouchSprite>() is { } touch) FixColliderBounds(touch);
    }

    /// <summary>On the front step, where no neighbour stands before it.</summary>
    Vector3 FlagPlace => mBuildingCode switch
    {
        BuildingCode.Castle => new(0, -1.45f, 0),
        // Over the gate, clear of the fields before it.
        BuildingCode.Wall => new(0, 0.2f, 0),
        // Beside the towers of the gate.
        BuildingCode.Storage => new(0.32f, 0.05f, 0),
        // Beside the tower that rises before its foot and would hide it or seem to bear it.
        _ when mPositionCode is BehindAcademy or BehindWallTower => new(0.75f, -0.1f, 0),
        _ => new(0, -0.3f, 0),
    };

    /// <summary>Buildings grow: each look serves some levels.</summary>
    void ShowPicture() => mBuildingSprite.PictureName = Common.GetBuildingSprite(mBuildingCode, Math.Max(1, mBuildingLevel));

    public void SetBuildingLevel(int buildingLevel)
    {
        mBuildingLevel = buildingLevel;
        _lblLevel.PictureName = $"flag_{buildingLevel}";
    }

    public void SetBuildingInfo(BUILDING_INFO buildingInfo)
    {
        _buildingInfo = buildingInfo;
        SetBuildingLevel((int)Math.Max(1, buildingInfo.level));
        SetBuildingCode((int)buildingInfo.building_code);
        _plate?.Show(mBuildingCode, mBuildingLevel);
        if (!Observed) ShowState(buildingInfo);
    }

    public static string NameWithLevel(int buildingCode, int level) =>
        $"{Common.TMCOLOR_YELLOW}{Common.TMSizeStart(90)}{Common.ConvertLevel(level)}{Common.TMSizeEnd()}{Common.TMCOLOR_END} " +
        $"{Common.TMCOLOR_WHITE}{Game.Text(ScriptManager.GetBuilding(buildingCode, 1)?.Text("name_code") ?? "")}{Common.TMCOLOR_END}";

    /// <summary>The bubble over buildings where something can wait for the player.</summary>
    void ShowState(BUILDING_INFO info)
    {
        switch (mBuildingCode)
        {
            case BuildingCode.HallOfHeroes or BuildingCode.HallOfGuild or BuildingCode.Prison or BuildingCode.LaborCamp
                or BuildingCode.Statue or BuildingCode.Wall or BuildingCode.Hospital:
                if (!_BuildingState.Alive()) AddState();
                break;
            case BuildingCode.Bank:
                RemoveState();
                if (info.state != (uint)BUILDING_STATE.BUILDING_STATE_DEPOSIT_FINISHED) break;
                AddState();
                TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.DepositmaturityMessage());
                break;
        }
    }

    void AddState()
    {
        _BuildingState = AddWidget<UIBuildingState>("UIBuildingState");
        _BuildingState?.SetData(mBuildingCode);
    }

    void RemoveState()
    {
        _BuildingState.OrNone()?.Node.DestroyNow();
        _BuildingState = null;
    }

    T? AddWidget<T>(string template) where T : Component
    {
        if (Stage.Templates.Create(template, Node) is not { } made) return null;
        (made.LocalScale, made.LocalPosition) = (new(WidgetScale, WidgetScale, 0), mBuildingCode == BuildingCode.Statue ? statueSignPlace : signPlace);
        return made.Get<T>();
    }
}
