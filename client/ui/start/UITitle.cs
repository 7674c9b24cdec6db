namespace Tavrin;

/// <summary>
/// Brings the game from its start to the castle while the title plays: bundles, design tables, sign-in.
/// </summary>
public sealed class UITitle : Component
{
    const float SceneShare = 0.2f;
    /// <summary>In front of every panel, and behind them all.</summary>
    const int CrestQueue = 4000, Behind = 1;

    [FromTemplate] UIProgressBar _progressBarLoading = null!;
    [FromTemplate] UILabel _lblVersion = null!;
    [FromTemplate] SkeletalFigure _spinBIAnimation = null!;
    [FromTemplate("name")] UIPanel plate = null!;

    /// <summary>What the town opens with: worked out one a frame while the title moves, not all in the town's first.</summary>
    static readonly string[] s_first =
    [
        "Town", "Building", "DominionBackground2", "DominionEffect", "DominionEffect_Water", "fx_STATUE", "fx_RESEARCHCRYSTAL", "UIBuildingState",
        "Panel_Task", "UITask", "UIResourceBar", "UIProfileBar", "UIMenuBar", "UIRightMenuBar", "UITooltip", "Panel_Tutorial",
    ];

    Operation? _sceneAsync;
    bool bTitleAniEnd;

    static ResourceManager Resources => GameManagerContainer.Instance.ResourceManager;

    protected override void OnStart()
    {
        this.Listen<ENTER_DOMINION_RES>(_ => StartRoutine(coCheckBinding()));
        _lblVersion.Text = "v " + Machine.Version;
        GameManagerContainer.Instance.Init();
        _spinBIAnimation.Completed += OnTitleAniEnd;
        StartRoutine(coLoad());
    }

    protected override void OnDestroy() => _spinBIAnimation.Completed -= OnTitleAniEnd;

    /// <summary>The crest steps back behind the painting while a dialog is open.</summary>
    protected override void OnFrame()
    {
        bool asked = Panel_Base._goPopupCur != null;
        (_spinBIAnimation.RenderQueue, plate.FixedQueue) = asked ? (Behind, Behind) : (CrestQueue, CrestQueue + 1);
    }

    void OnTitleAniEnd(SkeletalFigure figure) => CallLater(() => bTitleAniEnd = true, 1);

    IEnumerator<Wait> coLoad()
    {
        _progressBarLoading.Label?.Text = Game.Text("829");
        // After years away it makes up for them first.
        while (!Game.HasServerStarted) yield return Wait.Frame;
        Common.AskForSupport();
        Resources.StartLoadBundles(_progressBarLoading, OnNeedDownload);
        while (!Resources.IsAllBundleLoadedComplete()) yield return Wait.FrameEnd;
        Resources.PrepareTown();
        while (DataManager.instance!.auth_id.Length == 0) yield return Wait.FrameEnd;
        // Goes on trying: no window of the game offers it here.
        CallRepeatedly(Network.instance!.TryConnect, 0, Network.RetryTime);
        foreach (string name in s_first) if (Stage.Templates.Prepare(name)) yield return Wait.Frame;
    }

    void OnNeedDownload(bool broken, int count)
    {
        if (broken) SceneBase.OpenMessage(Game.Text("NOTICE"), DownloadError(), Panel_MessageDialog.MessageType.OK, Stage.Quit);
        else if (Machine.UsesMobileData)
            SceneBase.OpenMessage(Game.Text("NOTICE"), Game.Text("NEED_DOWNLOAD", count), Panel_MessageDialog.MessageType.YESNO, ConfirmDownload, Stage.Quit);
        else ConfirmDownload();
    }

    static string DownloadError() => Resources.Refusal switch
    {
        null => Game.Text("DOWNLOAD_ERROR"),
        IOException e when Rules.Disk.IsFull(e) => Game.Text("excuse_full", Game.Settings.Folder),
        _ => Game.Text("excuse_unwritable", Game.Settings.Folder),
    };

    static void ConfirmDownload() => Resources.isConfirmDownload = true;

    IEnumerator<Wait> coCheckBinding()
    {
        while (!bTitleAniEnd) yield return Wait.Frame;
        bool facebook = DataManager.IsBound(ACCOUNT_TYPE.ACCOUNT_TYPE_FB), google = DataManager.IsBound(ACCOUNT_TYPE.ACCOUNT_TYPE_GOOGLE);
        if (!facebook && !google && !DataManager.IsBound(ACCOUNT_TYPE.ACCOUNT_TYPE_GAMECENTER) && Stage.Services.HasOutsideAccounts
            && Stage.Templates.Create<Panel_AccountBind>("PopUp_AccountBind", SceneBase.FindInstantPanel()) is { } offer)
        {
            offer.SetAccountBind(facebook, google);
            offer.eventClose = LoadCastle;
        }
        else LoadCastle();
    }

    void LoadCastle()
    {
        StartRoutine(coLoadCastle());
    }

    IEnumerator<Wait> coLoadCastle()
    {
        // The title goes on moving until the town can open at once.
        while (Stage.Assets.IsPreparing) yield return Wait.Frame;
        // The town's first frame makes much; it need not clean up as well.
        GC.Collect(0);
        yield return Wait.Frame;
        _sceneAsync = Stage.Scenes.Load(GameScenes.Castle);
        while (true)
        {
            _progressBarLoading.Value = 1 - SceneShare * (1 - _sceneAsync.Progress);
            if (_sceneAsync.Done) yield break;
            yield return Wait.Frame;
        }
    }
}
