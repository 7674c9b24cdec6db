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
            mUpgradeTime.Text = Common.ConvertSecToTimeString(Me.GetBuildingTime(mBuildingCode, mBuildingLevel + 1));
            long price = InstantCost;
            mUpgradeNowGold.Text = price > 0 ? PriceOf(price) : Game.Text("castle_free");
            _btnUpgradeNow.Node.FindDeep("icon")?.Active = price > 0;
            _btnUpgradeNow.SpendsGold = price > 0;
            _btnUpgradeNow.isGrayEnabled = Lacking(forGold: true).Any();
            btnUpgrade.isGrayEnabled = Lacking(forGold: false).Any();
            return;
        }
        bool free = _curTaskInfo.IsFree();
        _btnFree.Active = free;
        _btnCompleteNow.Active = !free;
        if (!free) return;
        _btnSpeedUp?.Active = false;
        CloseAccel();
    }

    long InstantCost => Me.GetInstantBuildingCost(mBuildingCode, mBuildingLevel + 1);

    /// <summary>What is still to be got; gold pays for resources.</summary>
    IEnumerable<UIBuildlRequire> Lacking(bool forGold) => _listBuild.Where(row => !row.IsPossible() && !(forGold && row.IsResource));

    public void OnClickUpgrade()
    {
        if (NameLacking(forGold: false)) return;
        // What costs nothing needs no builder, so nobody is sold one for it.
        bool free = Me.GetTaskType(TASK_TYPE.TASK_TYPE_BUILD) != null && InstantCost == 0;
        Begin(free ? BUILD_TYPE.BUILD_TYPE_NOW : BUILD_TYPE.BUILD_TYPE_NORMAL);
    }

    public void OnClickUpgradeNow()
    {
        if (!NameLacking(forGold: true)) PayNow(buildingData == null ? [] : NeedsOf(buildingData), () => Begin(BUILD_TYPE.BUILD_TYPE_NOW));
    }

    /// <summary>Says what is missing before anybody speaks of builders, and stays.</summary>
    bool NameLacking(bool forGold)
    {
        string lacking = string.Join(", ", Lacking(forGold).Select(static row => row.Named));
        if (lacking.Length > 0) ShowMessageNotice(Game.Text("build_lacks", lacking), Panel_MessageDialog.MessageType.OK);
        return lacking.Length > 0;
    }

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
        if (_curTaskInfo is { } task && task.IsFree())
            Ask<FREE_COMPLETE_RES>(new FREE_COMPLETE_REQ { task_uid = task.task_uid }, _ => OnWorkEnded());
    }

    public override void OnClickCompleteNow()
    {
        if (!IsWorking) return;
        base.OnClickCompleteNow();
        LeavePreview();
    }
}
