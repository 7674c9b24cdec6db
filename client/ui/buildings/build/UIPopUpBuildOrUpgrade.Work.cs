namespace Tavrin;

// Beginning the work, and ending it early.
public sealed partial class UIPopUpBuildOrUpgrade
{
    protected override void OnRefresh()
    {
        _curTaskInfo = Me.GetBuildingTaskInfo(mPositionCode);
        // The level it is about has been reached, or the work is due to end.
        if ((Me.GetBuildingOn(mPositionCode)?.level ?? 0) != mBuildingLevel || _curTaskInfo is { } task && !task.IsRunning())
        {
            PopUpManager.CloseAllPopUp();
            return;
        }
        ShowWork();
        // What is paid for is no question any more.
        _boxNeeds.Node.Active = needsTitle.Active = _curTaskInfo == null;
        if (_curTaskInfo == null)
        {
            mUpgradeNowGold.Text = Common.ConvertCommaNumber(Me.GetInstantBuildingCost(mBuildingCode, mBuildingLevel + 1));
            return;
        }
        bool free = _curTaskInfo.IsFree();
        _btnFree.Active = free;
        _btnCompleteNow.Active = !free;
        if (!free) return;
        _btnSpeedUp?.Active = false;
        CloseAccel();
    }

    public void OnClickUpgrade() => Begin(BUILD_TYPE.BUILD_TYPE_NORMAL);
    public void OnClickUpgradeNow() => PayNow(buildingData == null ? [] : NeedsOf(buildingData), () => Begin(BUILD_TYPE.BUILD_TYPE_NOW));

    /// <summary>The server decides whether it may begin; the castle scene hears its answer.</summary>
    void Begin(BUILD_TYPE type)
    {
        if (mBuildingLevel > 0) Send(new UPGRADE_REQ { position_code = (uint)mPositionCode, type = (int)type }, wait: false);
        else Send(new BUILD_REQ { position_code = (uint)mPositionCode, building_code = (uint)mBuildingCode, type = (int)type }, wait: false);
        bool workerFree = Me.GetTaskType(TASK_TYPE.TASK_TYPE_BUILD) == null || Me.GetTaskType(TASK_TYPE.TASK_TYPE_ADVANCED_BUILD) == null;
        if (workerFree && _listBuild.TrueForAll(static row => row.IsPossible())) GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_build);
        LeavePreview();
        PopUpManager.CloseAllPopUp();
    }

    void LeavePreview()
    {
        _buildingSprite.OrNone()?.Scale = default;
        _uiPopUPGround.OrNone()?.NetworkSend = true;
    }

    public void OnClickFreeComplete()
    {
        if (_curTaskInfo is { } task && task.IsFree()) Send(new FREE_COMPLETE_REQ { task_uid = task.task_uid });
    }

    public override void OnClickCompleteNow()
    {
        if (!IsWorking) return;
        base.OnClickCompleteNow();
        LeavePreview();
    }
}
