/*
 * Runs the bottom strip: scene buttons, screen buttons, badges, chat and the recommended quest.
 * OnStart subscribes to claim answers and menu events, and OnDestroy removes the event listener
 * again. OnRefresh pulls the counts from DataManager and passes on to the chat and quest
 * refreshes, which keep their own state. Clicks open popups or change the scene, while broadcast
 * events slide the strip, switch the click tip or act as a press on the quest.
 */
namespace Tavrin;

/// <summary>The strip along the bottom: the way between castle and map, the large screens, the chat, and the next quest.</summary>
public sealed partial class UIMenuBar : Panel_Base, TavrinEventSystem.Listener
{
    const float Away = -210;
    /// <summary>
    /// The first five quest counters are summed into the badge; the counter at index 5, right after
    /// them, drives the check mark instead.
    /// </summary>
    const int CompletedBonuses = 5;

    /// <summary>
    /// The values serve as indices into _boxNews, so their order must match the order of the boxes
    /// in the template.
    /// </summary>
    enum Badge { Quest, Item, Guild, Mail, Chat }

    [FromTemplate] Node btnField = null!, btnDomi = null!;
    [FromTemplate] BoxNew[] _boxNews = null!;
    [FromTemplate] Node _goQuestCheck = null!, _goItemCheck = null!, _goWrapMenu = null!, _goClickTip = null!;

    static bool IsMap => GameScenes.IsIn(GameScenes.Map);

    /// <summary>
    /// The scene is looked at once, on waking: on the map the castle button shows, elsewhere the
    /// map button.
    /// </summary>
    protected override void OnWake() => SetDomi(IsMap);

    protected override void OnStart()
    {
        Listen<CLAIM_QUEST_RES>(OnClaimQuestRes);
        ChatInit();
        TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.MENUTOOGLE, TavrinEventSystem.eMessageType.CLICKTIP,
            TavrinEventSystem.eMessageType.RECOMMENDQUEST);
    }

    protected override void OnDestroy()
    {
        TavrinEventSystem.Handler.RemoveListner(this);
        base.OnDestroy();
    }

    public bool OnEvent(TavrinEventSystem.Message msg)
    {
        switch (msg)
        {
            case TavrinEventSystem.MenuToggleMessage menu:
                MoveOut(menu.menuOut);
                break;
            case TavrinEventSystem.ClickTip tip:
                _goClickTip.Active = tip.click;
                break;
            case TavrinEventSystem.Recommendquest:
                OnClickRecommendQuest();
                // The quest event is the one case that returns false; the others, and messages not
                // handled here, return true.
                return false;
        }
        return true;
    }

    void SetDomi(bool bActive) => (btnDomi.Active, btnField.Active) = (bActive, !bActive);

    void MoveOut(bool moveOut) => Stage.Tweens.MoveLocalY(_goWrapMenu, moveOut ? Away : 0, UIManager.SlideSeconds);

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        // Joining, leaving or changing the guild makes the uid differ from the one noted when the
        // channel was chosen. The channel must be chosen anew before RefreshChat, or lines of the
        // former guild would stay.
        if (me.mMyGuild.guild_uid != guildBefore) Show(Guild != null);
        RefreshChat();
        RefreshRecommendQuest();
        int quests = me.mNumQuestInfo.num.AsSpan(0, CompletedBonuses).ToArray().Sum();
        _boxNews[(int)Badge.Quest].SetNew(quests);
        _boxNews[(int)Badge.Guild].SetNew(me.mNumGuildInfo.num.Sum());
        _boxNews[(int)Badge.Mail].SetNew(me.mNumMailInfo.num.Sum());
        _boxNews[(int)Badge.Chat].SetNew(me.mNumChatInfo.num.Sum());
        _goItemCheck.Active = me.mNumInventoryInfo.num[0] != 0;
        // The check mark gives way to the number. Counters 0,0,0,0,0,2 show the mark; 1,0,0,0,0,2
        // show a badge of 1 and no mark.
        _goQuestCheck.Active = quests == 0 && me.mNumQuestInfo.num[CompletedBonuses] > 0;
    }

    static Node? Open(string screen) => PopUpManager.CreatePopUp(screen, true, 1);

    public void Field() => ShowScene(GameScenes.Map);
    public void Dominion() => ShowScene(GameScenes.Castle);
    /// <summary>
    /// Without a DataManager the comparison with null is false, so the screen for players without a
    /// guild opens.
    /// </summary>
    public void OnClickGuild() => Open(DataManager.instance?.mMyGuild.guild_uid > 0 ? "Panel_Guild" : "Panel_GuildWithout");
    public void OnClickQuest() => PopUpManager.CreatePopUp("Panel_Quest", true, 1, null, static () => PopUpManager.GoBack());
    public void OnClickItem() => PopUpManager.CreatePushBackPopUp2("Panel_InventoryItem");
    public void OnClickMail() => Open("Panel_Mail");
    /// <summary>
    /// The chat opens on the tab of the channel that the strip shows at that moment.
    /// </summary>
    public void OnClickChat() =>
        PopUpManager.CreatePopUp<Panel_Chat>("Panel_Chat", true, 1)?.SetTabType(ShowsGuild ? Panel_Chat.TABTYPE.TAB_GUILD : Panel_Chat.TABTYPE.TAB_CONTINENT);
}
