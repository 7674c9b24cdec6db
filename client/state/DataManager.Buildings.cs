namespace Tavrin;

// Questions about buildings and running tasks.
public sealed partial class DataManager
{
    IEnumerable<BUILDING_INFO> Of(int buildingCode) => mMyBuildings?.Where(b => b.building_code == buildingCode) ?? [];

    void ListenToBuildings()
    {
        this.Listen<BUILD_RES>(OnBuildRes);
        this.Listen<UPGRADE_RES>(OnUpgradeRes);
        this.Listen<BUILDING_UPDATE_NOTI>(OnBuildingUpdateNoti);
    }

    void OnBuildRes(BUILD_RES m) => SetBuilding(m.building);

    void OnUpgradeRes(UPGRADE_RES m) => SetBuilding(m.building);

    void OnBuildingUpdateNoti(BUILDING_UPDATE_NOTI m)
    {
        if (m.uid == mUID) SetBuilding(m.building);
    }

    /// <summary>A new record takes the place of the old one, which the castle may still show. Without a code the plot is empty now.</summary>
    void SetBuilding(BUILDING_INFO? building)
    {
        if (building == null || mMyBuildings == null) return;
        int at = mMyBuildings.FindIndex(b => b.position_code == building.position_code);
        if (building.building_code == 0)
        {
            if (at >= 0) mMyBuildings.RemoveAt(at);
        }
        else if (at >= 0) mMyBuildings[at] = building;
        else mMyBuildings.Add(building);
    }

    /// <summary>What stands on a plot; none on an empty one.</summary>
    public BUILDING_INFO? GetBuildingOn(int position_code)
    {
        foreach (var b in mMyBuildings ?? []) if (b.position_code == position_code) return b;
        return null;
    }

    /// <summary>The highest building of a code; one that was never finished does not count.</summary>
    public BUILDING_INFO? GetBuilding(int buildingCode) => Of(buildingCode).MaxBy(b => b.level) is { level: > 0 } highest ? highest : null;

    /// <summary>The highest building of a code; among equals the last one still being worked on, else the first.</summary>
    public BUILDING_INFO? GetBuildingTask(int buildingCode)
    {
        BUILDING_INFO? best = null;
        foreach (var b in Of(buildingCode))
            if (best == null || b.level > best.level || (b.level == best.level && b.state == (uint)BUILDING_STATE.BUILDING_STATE_PROGRESS)) best = b;
        return best;
    }

    public int GetBuildingLevel(int buildingCode) => (int)(GetBuilding(buildingCode)?.level ?? 0);
    public int GetBuildingCount(int buildingCode) => Of(buildingCode).Count();

    /// <summary>What can grow further and is not growing yet.</summary>
    public IEnumerable<BUILDING_INFO> GetRaisable() => (mMyBuildings ?? []).Where(b =>
        b.level < ScriptManager.GetTopLevel((int)b.building_code) && GetBuildingTaskInfo((int)b.position_code) == null);

    public IEnumerable<int> GetEmptyPlots() => Town.FreePlots.Where(plot => GetBuildingOn(plot) == null);

    TASK_INFO? FirstTask(TASK_TYPE type, Func<TASK_INFO, bool>? fits = null)
    {
        foreach (var t in mMyTasks.Values)
            if (t.task_type == (int)type && fits?.Invoke(t) != false) return t;
        return null;
    }

    public TASK_INFO? GetTaskInfo(ulong task_code) => mMyTasks.GetValueOrDefault(task_code);
    /// <param name="code">The slot; 0 takes any.</param>
    public TASK_INFO? GetTaskInfo(TASK_TYPE task_info, int code) => FirstTask(task_info, t => code == 0 || t.task_slot == code);
    public TASK_INFO? GetTaskType(TASK_TYPE taskType) => FirstTask(taskType);
    public TASK_INFO? GetDepositTaskInfo() => FirstTask(TASK_TYPE.TASK_TYPE_DEPOSIT);
    public TASK_INFO? GetResearchTaskInfo() => FirstTask(TASK_TYPE.TASK_TYPE_RESEARCH);
    public TASK_INFO? GetTrainingTroopTaskInfo() => FirstTask(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS);
    public TASK_INFO? GetHealingTaskType() => FirstTask(TASK_TYPE.TASK_TYPE_HEAL_TROOPS);
    /// <summary>The task that heals troops of that code; its parameter lists them as "[code,amount]".</summary>
    public TASK_INFO? GetHealingTaskType(int troop_code) => FirstTask(TASK_TYPE.TASK_TYPE_HEAL_TROOPS, t => t.task_param.Contains($"[{troop_code},"));
    public TASK_INFO? GetRepairingTaskType(int wall_ability_code) => FirstTask(TASK_TYPE.TASK_TYPE_REPAIR_WALL, t => t.task_slot == wall_ability_code);

    /// <summary>What is being built on a plot, by the town's own workers or by hired ones.</summary>
    public TASK_INFO? GetBuildingTaskInfo(int position_code)
    {
        foreach (var t in mMyTasks.Values)
            if (t.IsConstruction() && t.task_slot == position_code) return t;
        return null;
    }
}
