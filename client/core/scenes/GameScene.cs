namespace Tavrin;

/// <summary>What castle and world map have in common: the attack alarm, and the back key that leads out of everything.</summary>
public abstract class GameScene : SceneBase
{
    Routine? alarm;

    static GameSoundManager Sound => GameSoundManager.Instance;

    /// <summary>The music of the scene while no alarm runs.</summary>
    protected abstract GameSoundManager.GameMusic Music { get; }

    protected override void OnStart()
    {
        // The old scene leaves its garbage while clouds hide the pause.
        GC.Collect();
        GameManagerContainer.Instance.Init();
        EventManager.StartListening<UPDATE_ALARM_NOTI>(this, OnUpdateAlarmNoti);
        if (DataManager.instance is { mAlarmFinishTime: not 0 })
        {
            StartAlarm();
            Warn("");
        }
        else Sound.PlayMusicExist(Music);
    }

    protected override void OnDestroy() => EventManager.StopListening(this);

    void OnUpdateAlarmNoti(uint cmd, byte[] stream)
    {
        if (stream.Read<UPDATE_ALARM_NOTI>() is not { err: 0, noti_type: (int)NOTI_TYPE.NOTI_TYPE_NEW } change) return;
        StartAlarm();
        foreach (var march in change.marches ?? [])
            if (march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET) Warn(Game.Text("raid_coming", Common.GetDominionName(march.start_dominion_info ?? new())));
    }

    static void Warn(string who) => Common.TellOfAttack("hud_alarm", who, GameSoundManager.GameSound.snd_warning);

    void StartAlarm()
    {
        Sound.PlayMusicExist(GameSoundManager.GameMusic.bgm_alram);
        StopRoutine(alarm);
        alarm = StartRoutine(coAlramFinishTime());
    }

    IEnumerator<Wait> coAlramFinishTime()
    {
        while (DataManager.instance is { mAlarmFinishTime: not 0 }) yield return Wait.Frame;
        EndAlarm();
    }

    protected virtual void EndAlarm() => Sound.PlayMusicExist(Music);

    protected override void OnFrame()
    {
        if (Stage.Pointer.Back && DataManager.instance is { mIsTutorial: false }) PopUpManager.GoBack(LetGoOrQuit);
    }

    void LetGoOrQuit()
    {
        if (DominionManager.instance is { IsBuildingTouched: true } castle) castle.ResetBuildingTouch(false);
        else AskToQuit();
    }

    void AskToQuit() => OpenMessage(Game.Text("1963"), Game.Text("1962"), Panel_MessageDialog.MessageType.YESNO, Stage.Quit);
}
