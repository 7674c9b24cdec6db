/*
 * Drives the right edge: a countdown for an incoming attack, two offer banners and a looping
 * animation. OnRefresh compares a snapshot of time, alarm and banners with the last one, and works
 * on only when something differs. Each BannerInfo decides its own visibility and reports a change,
 * so the grid is laid out again when an entry comes or goes. Apart from that, a repeating call
 * steps the animation, and the menu event slides the whole edge sideways.
 */
namespace Tavrin;

/// <summary>Skills, boosts, the alarm of an incoming attack, and two offers at the right edge.</summary>
public sealed class UIRightMenuBar : Component, TavrinEventSystem.Listener
{
    const float Away = 1080, FrameSeconds = 0.5f;

    [FromTemplate] Node _goAlarm = null!, _goRightMenu = null!;
    [FromTemplate] UILabel _lblAlarmFinishTime = null!;
    [FromTemplate] UILayoutGroup _wrapGrid = null!;
    [FromTemplate] BannerInfo[] _banners = null!;
    [FromTemplate] Node[] _goAnimation = null!;

    int _animationIdx;
    /// <summary>
    /// The place to slide back to. It is read in OnStart before the listener is registered, so no
    /// slide can have moved the menu yet.
    /// </summary>
    Vector3 _basicPos;
    (ulong, ulong, GOLD_PACKAGE_INFO?, GOLD_PACKAGE_INFO?) shown;

    protected override void OnStart()
    {
        _basicPos = _goRightMenu.LocalPosition;
        TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.MENUTOOGLE);
        CallRepeatedly(OnAnimation, 0, FrameSeconds);
    }

    protected override void OnDestroy() => TavrinEventSystem.Handler.RemoveListner(this);

    public bool OnEvent(TavrinEventSystem.Message msg)
    {
        if (msg is TavrinEventSystem.MenuToggleMessage menu) MoveOut(menu.menuOut);
        return true;
    }

    void MoveOut(bool moveOut) => Stage.Tweens.MoveLocalX(_goRightMenu, moveOut ? Away : _basicPos.X, UIManager.SlideSeconds);

    void OnAnimation()
    {
        // One node is on at a time. With three nodes the index runs 0, 1, 2 and back to 0.
        for (int i = 0; i < _goAnimation.Length; i++) _goAnimation[i].Active = i == _animationIdx;
        _animationIdx = (_animationIdx + 1) % _goAnimation.Length;
    }

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        ulong now = me.GetDBTimestamp();
        var state = (now, me.mAlarmFinishTime, me.mBanner[0], me.mBanner[1]);
        // The timestamp is part of the snapshot, so countdowns move on with each new second, while
        // further refreshes within that second stop here.
        if (state == shown) return;
        shown = state;
        // A past alarm is cleared in DataManager itself, before the subtraction below: the values
        // are unsigned, and a finish before now would wrap to a huge number. A finish equal to now
        // still shows, with 0 seconds left.
        if (me.mAlarmFinishTime != 0 && me.mAlarmFinishTime < now) me.mAlarmFinishTime = 0;
        bool alarm = me.mAlarmFinishTime != 0;
        if (alarm) _lblAlarmFinishTime.Text = Common.ConvertSecToTimeString3((long)(me.mAlarmFinishTime - now));
        // Must be read before the next line overwrites the old visibility.
        bool changed = _goAlarm.Active != alarm;
        _goAlarm.Active = alarm;
        // The |= operator does not short-circuit, so each banner is set even when a change is
        // already known.
        for (int i = 0; i < _banners.Length; i++) changed |= _banners[i].Set(me.mBanner[i], now);
        // A mere countdown leaves the layout alone; it is redone when the alarm or a banner
        // appears or vanishes.
        if (changed) _wrapGrid.RepositionNow = true;
    }

    public void OnClickSkills() => Stage.Templates.Create("Panel_Skills", SceneBase.FindInstantPanel());
    public void OnClickAlarm() => PopUpManager.CreatePopUp("Panel_WatchTower", true, 1);
    public void OnClickDominionBuff() => PopUpManager.CreatePopUp("Panel_ActivityItem", true, 1);
    public void OnClickBanner1() => Common.PopBanner(0);
    public void OnClickBanner2() => Common.PopBanner(1);

    /// <summary>A package on offer, with the time it is still to be had.</summary>
    public sealed class BannerInfo : Component
    {
        [FromTemplate] UILabel _lblTime = null!;
        [FromTemplate] UITexture? _texIcon;

        /// <summary>The pictures made to move; others stand still.</summary>
        static readonly string[] moving = ["gp_banner_1_1", "gp_banner_1_2", "gp_banner_1_3"];

        /// <returns>True when it came or went.</returns>
        public bool Set(GOLD_PACKAGE_INFO? offer, ulong now)
        {
            // An offer that expires exactly now counts as over, so the time left further down is
            // at least 1.
            bool before = Node.Active, shown = offer != null && offer.expire_datetime > now;
            Node.Active = shown;
            // Hiding is a change only if the banner was visible before, hence the old state is the
            // answer. On showing it is the reverse: a change if it was hidden.
            if (!shown) return before;
            if (_texIcon != null) Show(_texIcon, offer!);
            _lblTime.Text = Common.ConvertSecToTimeString(offer!.expire_datetime - now);
            return !before;
        }

        static void Show(UITexture icon, GOLD_PACKAGE_INFO offer)
        {
            // An offer with an icon of its own stands still, even if its banner is in the moving
            // list.
            bool moves = offer.icon.Length == 0 && moving.Contains(offer.banner);
            foreach (var tween in icon.Node.Components.OfType<UITween>()) tween.Enabled = moves;
            // A tween switched off midway leaves its node shifted or scaled, so a still picture is
            // put back to its resting place and size.
            if (!moves) (icon.Node.LocalPosition, icon.Node.LocalScale) = (Vector3.Zero, Vector3.One);
            string name = offer.icon.Length > 0 ? offer.icon : offer.banner;
            // With neither icon nor banner name the previous texture stays.
            if (name.Length > 0) icon.MainTexture = GameManagerContainer.Instance.ResourceManager.LoadTexturePackage(name);
        }
    }
}
