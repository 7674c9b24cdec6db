/*
 * Shows the work that goes on at a plot and answers messages from elsewhere in the game. ShowWork,
 * called from OnRefresh, compares the player's current task with the plate on show and keeps,
 * replaces or removes it. BeginWork puts up the plate together with a scaffold or an effect, and
 * the callback given to the plate takes these down and brings the level back. OnEvent opens what
 * messages ask for and hides or shows the work.
 */
using static Tavrin.TavrinEventSystem;

namespace Tavrin;

// Work on the plot, and requests from elsewhere.
public sealed partial class BuildingObject
{
    const string InFront = "tkui";
    const int DustOrder = 100, CastlePlot = 1;

    static readonly (Vector3 Place, float Scale)[]
        castleDust = [(new(-0.9f, -0.3f, 0), 1.1f), (new(0.9f, -0.2f, 0), 1.3f)],
        wallDust = [(new(-4, 1.45f, 0), 1.5f), (new(-1.3f, 2.5f, 0), 1.5f), (new(0, 1, 0), 1.5f)],
        smallDust = [(new(0, 0.6f, 0), 1.2f)];

    UITaskWorking? _TaskWorking;

    /// <summary>
    /// False comes only from the empty plot that was asked to open the choice of buildings; a
    /// destroyed one answers true and does nothing.
    /// </summary>
    public bool OnEvent(Message msg)
    {
        if (Destroyed) return true;
        switch (msg)
        {
            case BuildingUpgradeMessage m: OnUpgradeAsked(m); break;
            case TaskHideMessage m:
                // Remembered as well as applied, because KeepSignsFree would otherwise switch the
                // plate on again in its next pass.
                worksHidden = !m.show;
                _TaskWorking.OrNone()?.Node.Active = m.show;
                // Who comes back from a screen finds the town as it was before the touch.
                if (!m.show && mMenu.Alive()) ResetBuildingTouch();
                break;
            // Only an empty plot answers, from -99 to 99 with InGround set and from 100 to 199
            // without, so plot 120 ignores a message that has it set.
            case BuildingGroundMessage m when mBuildingCode == 0 && (m.InGround ? mPositionCode is >= -99 and <= 99 : mPositionCode is >= 100 and <= 199):
                PopUpManager.ClearAllPopUp();
                OnClickGround(m.need_BuildingCode);
                return false;
        }
        return true;
    }

    void ShowWork(DataManager me)
    {
        var task = WorkHere(me);
        if (_TaskWorking.OrNone() is { } working)
        {
            // The same task keeps its plate and gets the newer data; without a task the comparison
            // fails and the plate goes.
            if (working.TaskInfo.task_uid == task?.task_uid)
            {
                working.TaskInfo = task;
                return;
            }
            working.Node.DestroyNow();
            _TaskWorking = null;
        }
        if (task != null) BeginWork(task);
    }

    /// <summary>While a building is being worked on, the work inside it waits to be shown.</summary>
    TASK_INFO? WorkHere(DataManager me) => me.GetBuildingTaskInfo(mPositionCode) ?? mBuildingCode switch
    {
        BuildingCode.Academy => me.GetResearchTaskInfo(),
        BuildingCode.Hospital => me.GetHealingTaskType(),
        BuildingCode.Barrack => me.GetTrainingTroopTaskInfo(),
        _ => null,
    };

    void BeginWork(TASK_INFO task)
    {
        // Training shows the plate alone; every kind not named here gets the scaffold.
        var shown = (TASK_TYPE)task.task_type switch
        {
            TASK_TYPE.TASK_TYPE_RESEARCH => AddWorkEffect(Common.DOMINION_EFFECT.RESEARCH),
            TASK_TYPE.TASK_TYPE_HEAL_TROOPS => AddWorkEffect(Common.DOMINION_EFFECT.HEAL),
            TASK_TYPE.TASK_TYPE_TRAINING_TROOPS => null,
            _ => PutUpScaffold(),
        };
        _TaskWorking = AddWidget<UITaskWorking>("UITask3D");
        if (_TaskWorking == null) return;
        // On the front step, where it hides no house; the level waits meanwhile.
        _TaskWorking.Node.LocalPosition = FlagPlace;
        _lblLevel.Enabled = false;
        _TaskWorking.SetTaskdata(task, () =>
        {
            shown.OrNone()?.Destroy();
            if (!Destroyed) _lblLevel.Enabled = true;
        });
    }

    Node? AddWorkEffect(Common.DOMINION_EFFECT effect)
    {
        var made = Stage.Templates.Create<DominionEffect>("DominionEffect", Node);
        made?.SetSprite(effect.ToString());
        return made?.Node;
    }

    Node? PutUpScaffold()
    {
        // Must run before the cube is made: it sets the order the cube is raised by, and a later
        // first run would raise any sprites of the cube too.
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
        // The message carries the highest level so far to the plots after this one: asked with 0,
        // plots of level 3, 2 and 5 in turn open, stay silent and open.
        m.buildingLevel = mBuildingLevel;
    }
}
