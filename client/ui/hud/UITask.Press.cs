/*
 * Handles presses on a castle work slot. With a task, the camera moves to its building, and the
 * task is finished if free or gets a panel of speed-up items. An idle slot leads to whatever can
 * fill it: the academy, the offer of a second builder, or a building to raise. The open speed-up
 * panel is kept in panelAccel so that the row can remove it when the task becomes free, the slot
 * empties or the row is destroyed.
 */
namespace Tavrin;

/// <summary>What a press on the row does.</summary>
public sealed partial class UITask
{
    Panel_AccelItemUse? panelAccel;

    public void Speedup()
    {
        if (_TaskInfo is { } task) Hasten(task);
        else FillSlot();
    }

    void Hasten(TASK_INFO task)
    {
        // Without a castle, or for a task type that has no building here, the place is null and
        // the camera stays.
        if (PlaceOf(task) is { } place) Common.CameraSmoothMove(place);
        CloseSpeedUp();
        // Decided at the moment of the press: a free task is finished at once and no item panel
        // opens.
        if (task.IsFree())
        {
            task.FinishFree();
            return;
        }
        panelAccel = Stage.Templates.Create<Panel_AccelItemUse>("Panel_AccelItemUse", Stage.UI.Root!.Node);
        panelAccel?.SetItemstore(Task_UID, AbilityCode.SpeedUp, _btnSpeedUP.Node);
        panelAccel?.AccelPos = Panel_AccelItemUse.ACCELPOS.ACCELPOS_LEFT;
    }

    Vector3? PlaceOf(TASK_INFO task)
    {
        if (DominionManager.instance is not { } castle) return null;
        // Building tasks are found by their own slot; the others by the building that does the
        // work.
        return (TASK_TYPE)task.task_type switch
        {
            TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD => castle.GetPositionCode(task.task_slot),
            TASK_TYPE.TASK_TYPE_RESEARCH => castle.GetPositionBuildingCode(BuildingCode.Academy),
            TASK_TYPE.TASK_TYPE_TRAINING_TROOPS => castle.GetPositionBuildingCode(BuildingCode.Barrack),
            TASK_TYPE.TASK_TYPE_REPAIR_WALL => castle.GetPositionBuildingCode(BuildingCode.Wall),
            TASK_TYPE.TASK_TYPE_HEAL_TROOPS => castle.GetPositionBuildingCode(BuildingCode.Hospital),
            _ => null,
        };
    }

    void FillSlot()
    {
        switch ((TASK_TYPE)_task_Type)
        {
            case TASK_TYPE.TASK_TYPE_RESEARCH:
                PopUpManager.CreatePopUp("Panel_Academy", true, 1);
                break;
            // Must stand before the general building case, which would otherwise catch the second
            // builder's slot even when that builder is not hired.
            case TASK_TYPE.TASK_TYPE_ADVANCED_BUILD when DataManager.instance?.GetBoostAbilityBuff(AbilityCode.AdvancedWorker) == null:
                Panel_GoldHammer.OfferWorkers();
                break;
            case TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD:
                LeadToBuilding();
                break;
        }
    }

    /// <summary>To the next quest when that is about building; else to what can begin at once, the castle before those that follow it.</summary>
    static void LeadToBuilding()
    {
        var me = DataManager.instance!;
        if (QuestGuide.NeedsBuilder(me.mRecommendQuest))
        {
            // The menu bar listens for this message and treats it as a press on its quest.
            TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.Recommendquest());
            return;
        }
        // Descending order puts true before false. Among buildings equal in requirements the
        // castle comes first, then the lowest level: a castle at 9 goes before a farm at 3, and
        // that farm before one at 5.
        var next = me.GetRaisable().OrderByDescending(UIBuildlRequire.HasAllFor).ThenByDescending(static b => b.building_code == BuildingCode.Castle)
            .ThenBy(static b => b.level).FirstOrDefault();
        // With nothing to raise, the first empty plot is opened instead.
        DominionManager.instance?.OpenBuilding((int?)next?.position_code ?? me.GetEmptyPlots().FirstOrDefault());
    }

    void CloseSpeedUp()
    {
        // Clearing the field afterwards lets this be called repeatedly, with or without an open
        // panel.
        panelAccel.OrNone()?.Node.Destroy();
        panelAccel = null;
    }

    /// <summary>
    /// The panel hangs on the UI root, not beneath this row, so it would outlive the row if not
    /// closed here.
    /// </summary>
    protected override void OnDestroy() => CloseSpeedUp();
}
