namespace Tavrin;

/// <summary>What castle and world map have in common: the attack alarm, and the back key that leads out of everything.</summary>
public abstract class GameScene : SceneBase
{
    /// <summary>How long news of an attack stays, the time a notice takes to come and go, and clouds to leave.</summary>
    const float NewsSeconds = 4, NoticeSlides = 1, Clouds = 1.5f;

    Routine? alarm;
    double nextNews;

    static GameSoundManager Sound => GameSoundManager.Instance;

    /// <summary>The music of the scene while no alarm runs.</summary>
    protected abstract GameSoundManager.GameMusic Music { get; }

    protected override void OnStart()
    {
        StartRoutine(coTidy());
        nextNews = Stage.Clock.Time + Clouds;
        GameManagerContainer.Instance.Init();
        this.Listen<UPDATE_ALARM_NOTI>(OnUpdateAlarmNoti);
        if (DataManager.instance is { mAlarmFinishTime: not 0 }) StartAlarm();
        else Sound.PlayMusicExist(Music);
    }

    /// <summary>The old scene leaves its garbage while clouds hide the pause, in a frame that does nothing else.</summary>
    static IEnumerator<Wait> coTidy()
    {
        // Those who start with the scene fill the first frame, and what they make starts in the second.
        yield return Wait.Frame;
        yield return Wait.Frame;
        GC.Collect();
    }

    void OnUpdateAlarmNoti(UPDATE_ALARM_NOTI m)
    {
        if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_NEW) StartAlarm();
    }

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
        TellNews();
        // The tutorial lets it close only what the game has to say.
        if (Stage.Pointer.Back && (DataManager.instance is { mIsTutorial: false } || Panel_Base._goPopupCur is Panel_MessageDialog))
            PopUpManager.GoBack(LetGoOrQuit);
    }

    // One notice follows the other, after the offers that greet a player.
    void TellNews()
    {
        if (Stage.Clock.Time < nextNews || Panel_Base._goPopupCur != null || DataManager.instance?.mAttackNews.TryDequeue(out var news) != true) return;
        nextNews = Stage.Clock.Time + NewsSeconds + NoticeSlides;
        Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_TOP, news.Text, news.Title, NewsSeconds);
        Sound.PlaySFX(news.Sound);
    }

    void LetGoOrQuit()
    {
        if (DominionManager.instance is { IsBuildingTouched: true } castle) castle.ResetBuildingTouch(false);
        else if (GameFieldManager.Instance is { kingdomMove: { } carried }) carried.OnClickCancel();
        else if (GameFieldManager.Instance is { IsTileTouched: true } map) map.DestoryPanelTile();
        else if (GameScenes.IsIn(GameScenes.OtherCastle)) ShowScene(GameScenes.Map);
        else AskToQuit();
    }

    void AskToQuit() => OpenMessage(Game.Text("1963"), Game.Text("1962"), Panel_MessageDialog.MessageType.YESNO, Stage.Quit);
}
