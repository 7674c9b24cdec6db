namespace Tavrin;

/// <summary>A picture from the web, announced at sign-in. One part of it leads to a page, or to the contest it tells of.</summary>
public sealed class Panel_BannerEvent : Panel_Base
{
    [FromTemplate] UITexture _texBanner = null!;
    [FromTemplate] UITouchArea _colClick = null!;
    [FromTemplate] Node _goContest = null!;
    [FromTemplate] UILabel _lblTitle = null!, _lblTime = null!;

    public string bannerURL = "", linkURL = "";
    public Vector3 vClickPos, vClickSize = new(UIRoot.Width, UIRoot.Height, 0);
    public Action? eventClose;

    /// <summary>The town's own banner would stick out behind it.</summary>
    public static bool IsShown => last is { Destroyed: false };
    static Panel_BannerEvent? last;

    Download? loading;

    bool LeadsToContest => linkURL == ContestPoster.Link;

    protected override void OnStart()
    {
        base.OnStart();
        last = this;
        Show(true, false, false, null);
        (_colClick.Centre, _colClick.Size) = (new(vClickPos.X, vClickPos.Y), new(vClickSize.X, vClickSize.Y));
        loading = Stage.Services.Http.Get(bannerURL, d =>
        {
            if (!Destroyed && d.Error == null) Stage.MakePicture(bannerURL, d.Bytes, Hang);
        });
    }

    void Hang(Picture? picture)
    {
        if (Destroyed) picture?.Texture.Dispose();
        else _texBanner.MainTexture = picture;
    }

    protected override void OnRefresh()
    {
        var contest = LeadsToContest ? DataManager.instance?.RunningEvent : null;
        _goContest.Active = contest != null;
        if (contest == null) return;
        _lblTitle.Text = ScriptManager.GetEventName(contest.event_type);
        _lblTime.Text = Common.ConvertSecToTimeString(contest.end_datetime - DataManager.instance!.GetDBTimestamp());
    }

    protected override void OnDestroy()
    {
        loading?.Cancel();
        _texBanner.MainTexture?.Texture.Dispose();
        base.OnDestroy();
    }

    /// <summary>Whoever goes to the contest has nothing else put before him.</summary>
    public void OnClick()
    {
        if (!LeadsToContest)
        {
            if (linkURL.Length > 0) Machine.OpenLink(linkURL);
            return;
        }
        base.OnClose();
        PopUpManager.CreatePopUp<Panel_Quest>("Panel_Quest", true, 1)?.SetTabType(Panel_Quest.TABTYPE.TAB_EVENT);
    }

    public void OnClickClose() => OnClose();

    /// <summary>Also by a back step.</summary>
    public override void OnClose()
    {
        base.OnClose();
        eventClose?.Invoke();
    }
}
