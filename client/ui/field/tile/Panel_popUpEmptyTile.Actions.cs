/*
 * Carries out what the ring's buttons promise. The lists made by ActionsOf refer to these methods,
 * and OnClickSlot calls the chosen one and then closes the ring. Many open a screen and hand it
 * the tile at once; others send a request, change the scene or begin to move the castle. They work
 * on what SetInfo or SetMarchInfo stored, so a method that reads Tile belongs to a tile and one
 * that needs mMarchInfo belongs to a march.
 */
namespace Tavrin;

// What the buttons do. Every screen opens on the first layer and takes the place of the one there.
public sealed partial class Panel_popUpEmptyTile
{
    /// <summary>
    /// Over a march mTileInfo is null, so only actions offered for a tile may read this.
    /// </summary>
    FIELD_OBJECT_INFO Tile => mTileInfo!;

    static T? Open<T>(string screen, Node? target = null) where T : class => PopUpManager.CreatePopUp<T>(screen, true, 1, target);

    void OnClickMonsterInfo() => Open<Panel_MonsterInfo>("Panel_MonsterInfo", _target)?.SetMonsterData(Tile);
    void OnClickMonsterAttack() => Open<Panel_MonsterAttack>("Panel_MonsterAttack", _target)?.SetMonsterData(Tile);
    void OnClickOccupy() => Open<Panel_March>("Panel_March", _target)?.SetTileInfo(Tile, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, 0, 0, false);
    void OnClickGatheringInfo() => Open<Panel_Gathering>("Panel_Gathering", _target)?.SetTileInfo(Tile, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES);
    void OnClickAttack() => Open<Panel_March>("Panel_March", _target)?.SetTileInfo(Tile, MARCH_TYPE.MARCH_TYPE_ATTACK, 0, 0, false);
    /// <summary>
    /// The target is given twice: once to open this screen, and once for Panel_RallyTime to keep
    /// and pass to the march screen that follows it.
    /// </summary>
    void OnClickRallyAttack() => Open<Panel_RallyTime>("Panel_RallyTime", _target)?.SetRally(Tile, MARCH_TYPE.MARCH_TYPE_ATTACK, _target);
    void OnClickSpying() => Open<Panel_Spy>("Panel_Spy", _target)?.SetTileInfo(Tile, MARCH_TYPE.MARCH_TYPE_SPY);
    void OnClickTroopsSupport() => Open<Panel_SupportTroops>("Panel_SupportTroops", _target)?.SetTileInfo(Tile, MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, 0, 0);
    void OnClickResourceSupport() => Open<Panel_Transport>("Panel_Transport", _target)?.SetLocation(Tile);
    void OnClickProfile() => Open<Panel_Castle>("Panel_Castle");
    void OnClickTargetProfile() => Open<Panel_Castle>("Panel_Castle")?.SetTileInfo(Occupant.uid);
    void OnClickViewBuffs() => PopUpManager.CreatePopUp("Panel_ActivityItem", true, 1);
    void OnClickEnterCity() => ShowScene(GameScenes.Castle);

    void OnClickObserve()
    {
        Network.instance?.Send(new OBSERVE_DOMINION_REQ { target_dominion_uid = Occupant.uid });
        Map?.HideObject(true);
    }

    /// <summary>
    /// A notice takes the place of the move when isMyTroopsMarch is true. Without a map the
    /// comparison is not true either, and the move begins.
    /// </summary>
    void OnClickTeleport()
    {
        if (Map?.isMyTroopsMarch() == true) SceneBase.Instance?.ShowNotice(Game.Text("1581"));
        else Stage.Templates.Create<Panel_KingdomMove>("Panel_KingdomMove")?.SetSprite(Tile);
    }

    void OnClickReturnTroops()
    {
        // Calling back a march that is still on its way out needs the ability that CheckVIP tests.
        // Over a tile mMarchInfo is null, so the pattern fails and the test is skipped.
        if (mMarchInfo is { march_state: (int)MARCH_STATE.MARCH_STATE_TO_TARGET } && !DataManager.instance!.CheckVIP(AbilityCode.RecallMarch)) return;
        // A tile is recalled by its object's number, a march by its own. Without a tile the ring
        // was opened by SetMarchInfo, so mMarchInfo is set.
        Network.instance?.Send(mTileInfo != null
            ? new RECALL_MARCH_IN_FIELD_OBJECT_REQ { field_object_uid = mTileInfo.field_object_uid }
            : new RECALL_MARCH_REQ { march_uid = mMarchInfo!.march_uid });
        Map?.HideObject(true);
    }

    void OnClickTroopsInfo() => Stage.Templates.Create<Panel_TroopsInfo>("Panel_TroopsInfo", GetInstantPanel())?.SetTroopsInfo(mMarchInfo!);

    /// <summary>The list belongs to the row of the march, which closes it when there is nothing left to hasten.</summary>
    void OnClickTroopsSpeedUP() => _target.OrNone()?.Get<UIFieldTask>()?.OnClickSpeedup();

    /// <summary>
    /// None of the ActionsOf lists holds this method, so OnClickSlot does not close the ring for it
    /// and it has to do so itself.
    /// </summary>
    public void OnClickAddFavorite()
    {
        // A lord's name is kept as he wrote it.
        var (name, at) = (Tile.object_code == FieldObjectCode.Castle ? Common.GetPlainDominionName(Occupant) : UIMarchTarget.NameOf(Tile),
            Tile.location ?? new());
        OnClose();
        Stage.Templates.Create<Panel_BookmarkAdd>("Panel_BookmarkAdd", GetInstantPanel())?.SetBookmarkAdd(name, at);
    }
}
