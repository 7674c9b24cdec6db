using static Tavrin.TavrinEventSystem;

namespace Tavrin;

// Work on the plot, and requests from elsewhere.
public sealed partial class BuildingObject
{
    const string InFront = "tkui";
    const int DustOrder = 100, CastlePlot = 1;

    static readonly (Vector3 Place, float Scale)[]
        castleDust = [(new(-1.6f, 1.6f, 0), 2.4f), (new(2, 1.6f, 0), 1.2f), (new(0, 1, 0), 2.4f)],
        wallDust = [(new(-4, 1.45f, 0), 1.5f), (new(-1.3f, 2.5f, 0), 1.5f), (new(0, 1, 0), 2.4f)],
        smallDust = [(new(0, 1, 0), 2.4f)];

    UITaskWorking? _TaskWorking;

    public bool OnEvent(Message msg)
    {
        if (Destroyed) return true;
        switch (msg)
        {
            case TaskMessage m: OnTask(m.taskinfo, m.tasknotitype); break;
            case BuildingUpgradeMessage m: OnUpgradeAsked(m); break;
            case TaskHideMessage m:
                _TaskWorking.OrNone()?.Node.Active = m.show;
                // Who comes back from a screen finds the town as it was before the touch.
                if (!m.show && mMenu.Alive()) ResetBuildingTouch();
                break;
            case BuildingGroundMessage m when mBuildingCode == 0 && (m.InGround ? mPositionCode is >= -99 and <= 99 : mPositionCode is >= 100 and <= 199):
                PopUpManager.ClearAllPopUp();
                OnClickGround(m.need_BuildingCode);
                return false;
        }
        return true;
    }

    void OnTask(TASK_INFO task, NOTI_TYPE change)
    {
        if (change == NOTI_TYPE.NOTI_TYPE_NEW)
        {
            if (!_TaskWorking.Alive()) BeginWork(task);
            return;
        }
        if (_TaskWorking.OrNone() is not { } working || working.TaskInfo.task_uid != task.task_uid) return;
        if (change == NOTI_TYPE.NOTI_TYPE_UPDATE) working.TaskInfo = task;
        else
        {
            working.Node.DestroyNow();
            _TaskWorking = null;
        }
    }

    void BeginWork(TASK_INFO task)
    {
        var code = (Common.BUILDING_CODE)mBuildingCode;
        Node? shown = null;
        switch ((TASK_TYPE)task.task_type)
        {
            case TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD when task.task_slot == mPositionCode: shown = PutUpScaffold(); break;
            case TASK_TYPE.TASK_TYPE_RESEARCH when code == Common.BUILDING_CODE.BUILDING_CODE_ACADEMY: shown = AddWorkEffect(Common.DOMINION_EFFECT.RESEARCH); break;
            case TASK_TYPE.TASK_TYPE_HEAL_TROOPS when code == Common.BUILDING_CODE.BUILDING_CODE_HOSPITAL: shown = AddWorkEffect(Common.DOMINION_EFFECT.HEAL); break;
            case TASK_TYPE.TASK_TYPE_TRAINING_TROOPS when code == Common.BUILDING_CODE.BUILDING_CODE_BARRACK: break;
            default: return;
        }
        _TaskWorking = AddWidget<UITaskWorking>("UITask3D");
        _TaskWorking?.SetTaskdata(task, () => shown.OrNone()?.Destroy());
    }

    Node? AddWorkEffect(Common.DOMINION_EFFECT effect)
    {
        var made = Stage.Templates.Create<DominionEffect>("DominionEffect", Node);
        made?.SetSprite(effect.ToString());
        return made?.Node;
    }

    Node? PutUpScaffold()
    {
        SortIntoTown();
        var (template, dust) = mPositionCode == CastlePlot ? ("BuildingCubeCastle", castleDust)
            : mBuildingCode == BuildingCode.Wall ? ("BuildingCubeWall", wallDust) : ("BuildingCubeSmall", smallDust);
        if (Stage.Templates.Create(template, Node) is not { } cube) return null;
        Renderer.RaiseOrder(cube, mBuildingSprite.SortingOrder);
        foreach (var (place, scale) in dust)
        {
            if (Stage.Templates.Create<DominionEffect>("DominionEffect", cube) is not { } effect) continue;
            effect.SetSprite(nameof(Common.DOMINION_EFFECT.DUST));
            effect.Node.LocalPosition = place;
            effect.SetScale(scale, scale, 1);
            effect.SetLayer(InFront, DustOrder);
        }
        return cube;
    }

    /// <summary>Every plot with that building hears this; the highest one, or the one at work among equals, has the last word.</summary>
    void OnUpgradeAsked(BuildingUpgradeMessage m)
    {
        bool working = _buildingInfo?.state == (uint)BUILDING_STATE.BUILDING_STATE_PROGRESS;
        if (mBuildingCode != m.buildingcode || !(m.buildingLevel < mBuildingLevel || (m.buildingLevel == mBuildingLevel && working))) return;
        PopUpManager.CreatePopUp<UIPopUpBuildOrUpgrade>("UIPopUpBuildOrUpgrade", true, 1, Node)?.SetRequireCode(m.buildingcode);
        m.buildingLevel = mBuildingLevel;
    }
}
