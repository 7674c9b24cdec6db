namespace Tavrin;

/// <summary>
/// Leads a new player through the first steps: it dims everything but what the step is about, points there, and goes on when
/// the player has touched it and the server has answered.
/// </summary>
public sealed partial class Panel_Tutorial : Singleton<Panel_Tutorial>
{
    public enum TYPE
    {
        TYPE_DESCRIPTION = 1, TYPE_NEW_HERO, TYPE_CLICK_BUTTON, TYPE_CLICK_TRAINING_MONSTER, TYPE_CLICK_BUTTON_TK, TYPE_WAIT_FOR_EQUIPMENT,
        TYPE_CLICK_RESOURCE, TYPE_TALK_SECOND_SPEAKER, TYPE_FINISH = 99,
    }

    [FromTemplate] Node _goBackground = null!, _goWaitBack = null!, _goEarlier = null!;

    /// <summary>Seconds after which a step that cannot begin is given up, so that nobody is ever locked in.</summary>
    const float Patience = 10;

    const string Reached = "tutorial_reached_";

    // The step still needs its set-up.
    bool _shouldUpdate;
    // The last step the player has done, and the one the server has refused.
    int refusable, refused;
    float waited;

    static DataManager? Me => DataManager.instance;
    static DesignRow? Step => ScriptManager.GetTutorial(Me?.mTutorialStep ?? 0);

    /// <summary>No step is set up until a task begins or ends.</summary>
    public bool NetworkWait { get; set; }

    /// <summary>The key of the message that the next step waits for; 0 for none.</summary>
    public long WaitNetworkKey { get; private set; }

    /// <summary>Somebody speaks, in a box that covers what stands at the foot of the map.</summary>
    public bool IsTalking => _goContainer[0].Active;

    /// <summary>What the game has to say comes first.</summary>
    static bool IsAsked => Panel_Reconnect.Any || Panel_Base._goPopupCur is Panel_MessageDialog;

    public void NetworkPass() => WaitNetworkKey = 0;

    protected override void OnStart()
    {
        EventManager.BeforeDelivery = OnFrameReceived;
        this.Listen<BUILD_RES>(refused: OnRefused);
        this.Listen<UPGRADE_RES>(refused: OnRefused);
        this.Listen<LEARN_RESEARCH_RES>(refused: OnRefused);
        this.Listen<START_MARCH_RES>(refused: OnRefused);
        this.Listen<ENTER_DOMINION_RES>(OnEnterDominionRes);
        // Who left in the middle goes on with the section he was in.
        if (Me is { } me)
        {
            int reached = Math.Max(me.mTutorialStep, Game.Settings.Get(Reached + me.mUID, 0));
            me.mTutorialStep = TutorialScript.WayTo(TutorialScript.FirstPlayable(TutorialScript.Again(reached)));
        }
        _goEarlier.Active = DataManager.HasEarlierDevice;
        Refresh();
    }

    /// <summary>Who only looks into a new castle is never kept from his other one.</summary>
    public void OnClickEarlier() => Panel_Setting.AskForEarlierAccount();

    protected override void OnDestroy()
    {
        EventManager.BeforeDelivery = null;
        ReleaseTouchable();
        Stage.FindFirst<CameraController>()?.PanAndZoom = true;
    }

    void OnFrameReceived(uint cmd)
    {
        if (cmd == WaitNetworkKey) NetworkPass();
    }

    protected override void OnLateFrame()
    {
        Stage.FindFirst<CameraController>()?.PanAndZoom = false;
        // Nobody talks into the fireworks for a new castle level, nor over what has just come in.
        bool isQuiet = Stage.FindFirst<CastleFeast>() == null && Stage.FindFirst<Panel_ItemGet>() == null;
        if (_shouldUpdate && WaitNetworkKey == 0 && !NetworkWait && isQuiet) UpdateProc();
        if (_shouldUpdate) Wait();
        else if (HasLostTarget) GoTo(TutorialScript.FirstDeed(Me!.mTutorialStep));
        else if (Step is { } step && IsGauge(step))
        {
            if (IsIdle(FindWidget(step))) OnClickNext();
            else LetTouchSign();
        }
        KeepInFront();
        KeepPointer();
        UIRect.Of(Node)?.Alpha = IsAsked ? 0 : 1;
    }

    void Wait()
    {
        // Whoever is on his way comes by himself, and so does the server; and whoever reads a notice takes his time.
        if (_goWatch.Active || IsAsked || Network.instance is { } net && net.GetCurrentState() != Network.STATE.CONNECTED_CONTINENT_SERVER) waited = 0;
        waited += Stage.Clock.RealDelta;
        if (waited >= Patience && Step is { } step) GiveUp(step);
    }

    /// <summary>The step is done. The next one shows when nothing is waited for any more.</summary>
    public void OnClickNext()
    {
        if (Me is not { mIsTutorial: true } me || Node.Leaving || Step is not { } step) return;
        refusable = me.mTutorialStep;
        GoTo(step.Int("next"));
    }

    void GoTo(int code)
    {
        int next = TutorialScript.FirstPlayable(code);
        if (next == 0)
        {
            End();
            return;
        }
        Me!.mTutorialStep = next;
        if (TutorialScript.IsSection(next))
        {
            Game.Settings.Set(Reached + Me.mUID, Math.Max(next, Game.Settings.Get(Reached + Me.mUID, 0)));
            Game.Settings.Flush();
        }
        Refresh();
        _goWaitBack.Active = true;
    }

    void End()
    {
        if (Me is { } me) (me.mIsTutorial, me.mTutorialStep) = (false, 0);
        Node.Destroy();
    }

    void Refresh()
    {
        ReleaseTouchable();
        HideGroups();
        waited = 0;
        if (Step is not { } step) return;
        _shouldUpdate = true;
        // The next scene makes an overlay of its own, which goes on from here.
        if (!TutorialScript.IsHere(step)) Node.Destroy();
    }

    /// <summary>After a lost connection nobody knows what was heard: the section begins again, without its talk and without what is done already.</summary>
    void OnEnterDominionRes(ENTER_DOMINION_RES _)
    {
        if (Me is not { } me) return;
        NetworkWait = false;
        NetworkPass();
        CloseRings();
        GoTo(TutorialScript.Again(me.mTutorialStep));
    }

    /// <summary>
    /// What the server refused is done again: where it was refused if that is still on the screen, else from the touch that
    /// leads there. Refused once more, it is given up.
    /// </summary>
    void OnRefused(IProtocol answer)
    {
        if (refusable == 0 || ScriptManager.GetTutorial(refusable) is not { } step) return;
        if (refused == refusable)
        {
            GiveUp(step);
            return;
        }
        refused = refusable;
        NetworkWait = false;
        NetworkPass();
        DominionManager.instance?.ResetBuildingTouch(false);
        GoTo(FindWidget(step) != null ? refusable : TutorialScript.FirstDeed(refusable));
    }

    void GiveUp(DesignRow step)
    {
        NetworkWait = false;
        NetworkPass();
        PopUpManager.CloseAllPopUp();
        CloseRings();
        GoTo(TutorialScript.NextSection(step));
    }

    /// <summary>What has its ring open takes no touch.</summary>
    static void CloseRings()
    {
        GameFieldManager.Instance?.DestoryPanelTile();
        DominionManager.instance?.ResetBuildingTouch(false);
    }
}
