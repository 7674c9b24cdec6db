namespace Tavrin;

/// <summary>A banner that comes, stays a moment and goes by itself.</summary>
public sealed class Panel_Notification : Panel_Base
{
    /// <summary>The top notice lies over the title of a screen; without one, below the banner of the contest.</summary>
    const float OverTitle = 420, BelowBanner = 318;
    /// <summary>Clear of the castle and of the menu.</summary>
    const float AboveMenu = -310;
    const float Slide = 0.5f, Fade = 1, GoneAt = 640;

    [FromTemplate] UILabel _lblNotificationTitle = null!, _lblNotificationContents = null!, _lblMidNotificationContents = null!;
    [FromTemplate] Node _goTopNotification = null!, _goMidNotification = null!;

    static Panel_Notification? herald;

    /// <summary>Somebody stands in the middle of the screen and says something.</summary>
    public static bool Speaks => herald.Alive();

    protected override void OnStart() => Show(true, false, false, null);

    public void SetTopNotification(string title, string contents, float delayTime, bool low)
    {
        (_lblNotificationTitle.Text, _lblNotificationContents.Text) = (title, contents);
        _goTopNotification.Active = true;
        float gone = low ? -GoneAt : GoneAt, stay = low ? AboveMenu : PopUpManager.curPanel == null ? BelowBanner : OverTitle;
        _goTopNotification.LocalPosition = new(0, gone, 0);
        Stage.Tweens.MoveLocalY(_goTopNotification, stay, Slide).Ease(Ease.Out).OnDone(() =>
            Stage.Tweens.MoveLocalY(_goTopNotification, gone, Slide).Delay(delayTime).Ease(Ease.In).OnDone(Node.Destroy));
    }

    public void SetMidNotification(string contents, float delayTime)
    {
        herald = this;
        _lblMidNotificationContents.Text = contents;
        _goMidNotification.Active = true;
        if (UIRect.Of(_goMidNotification) is not { } group) return;
        float from = group.Alpha;
        Stage.Tweens.Run(_goMidNotification, Fade, t => group.Alpha = from + (1 - from) * t).OnDone(() =>
            Stage.Tweens.Run(_goMidNotification, Fade, t => group.Alpha = 1 - t).Delay(delayTime).OnDone(Node.Destroy));
    }
}
