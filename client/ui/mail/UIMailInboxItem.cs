/*
 * Shows one opened mail by filling the shared head and creating a body below it. SetDetailMail
 * fills the head and keeps the actions; one of the other setters then creates the body that fits
 * the mail's type through Body, and passes the data on. Those setters only add to _goBoxDetail and
 * clear nothing, so a mail needs just one of them. UIMailNormalDetail is the body for letters,
 * with an answer button where there is somebody to answer.
 */
namespace Tavrin;

/// <summary>An opened mail: its head, and below it the body of its type.</summary>
public sealed class UIMailInboxItem : UIMailHead
{
    [FromTemplate] Node _goBoxDetail = null!;

    Action? eventBack;

    public void SetDetailMail(MAIL_BRIEF_INFO mail, MAILBOX_TYPE mailbox, Action eventBookmark, Action eventBack)
    {
        Set(mail, mailbox, eventBookmark);
        this.eventBack = eventBack;
    }

    public void OnClickBack() => eventBack?.Invoke();

    /// <summary>
    /// The class name is also the template name, so renaming a body class means renaming its
    /// template. Callers use ?. and skip the body when none is created.
    /// </summary>
    T? Body<T>() where T : Component => Stage.Templates.Create<T>(typeof(T).Name, _goBoxDetail);

    public void SetNormalMail(MAIL_NORMAL_INFO mail, Action reply)
    {
        // System content is a key for SystemText; a player's content is escaped, so that tags he
        // typed are not taken as markup. The reply is passed on only for a sender with a uid.
        bool bySystem = mail.from_system.Length > 0;
        Body<UIMailNormalDetail>()?.SetNormalDetail(bySystem ? SystemText(mail.content) : Tags.Escape(mail.content),
            mail.from, mail.from is { uid: not 0 } ? reply : null, IsThreat(mail.from_system) ? "tale_foes" : "tale_messenger");
    }

    /// <summary>From somebody whom the reader has robbed, and who gets his soldiers together.</summary>
    static bool IsThreat(string systemKey) => systemKey.StartsWith("mail_raided", StringComparison.Ordinal);

    public void SetBattelMail(MAIL_BATTLE_INFO mail) => Body<UIMailBattle>()?.SetMailBattle(mail);

    public void SetSpy(MAIL_SPYING_INFO mail)
    {
        // Without a dominion there is nobody to show, so no body is created at all. Success then
        // takes the finish time and the name, and every other result goes to SetInfoExecuted as it
        // is.
        if (mail.dominion == null || Body<UIMailSpy>()?.SetDominion(mail.dominion, mail.location) is not { } spy) return;
        if (mail.result_type == (int)SPY_RESULT.SPY_RESULT_SUCCESS) spy.SetInfoSuccess(mail.finish_datetime, Common.GetDominionName(mail.dominion));
        else spy.SetInfoExecuted((SPY_RESULT)mail.result_type);
    }

    public void SetSpyDetected(MAIL_SPY_DETECTED_INFO mail)
    {
        // Here the reader was the one spied upon, so the sender is shown and the outcome is fixed
        // as a detected failure.
        if (mail.from_dominion != null) Body<UIMailSpy>()?.SetDominion(mail.from_dominion, mail.location).SetInfoExecuted(SPY_RESULT.SPY_RESULT_FAIL_DETECTED);
    }

    public void SetGathringResourceMail(MAIL_GATHERING_INFO mail) =>
        Body<UIMailObtainResourceDetail>()?.SetResourceAmount(mail.obtain_resources ?? new()).SetItemAmount(mail.obtain_items);

    /// <summary>What a monster lost is below zero. Reports that were kept for long may say it the other way round.</summary>
    public void SetMonsterAttackMail(MAIL_MONSTER_ATTACK_INFO mail)
    {
        // Both signs come out alike: -500 and 500 each give 500 lost, so the monster gets -500 and
        // the heroes get 500.
        int lost = Math.Abs(mail.delta_monster_hp);
        Body<UIMailObtainMonsterDetail>()?.SetMonsterData(mail.field_object ?? new(), -lost).SetItemAmount(mail.obtain_items)
            .SetHeroesInfo(mail.heroes ?? [], lost);
    }

    public void SetEventMail(MAIL_EVENT_POINT_INFO mail) => Body<UIMailEventDetail>()?.SetItemAmount(Game.Text("1662", mail.point_level), mail.reward_items);
    public void SetEventMail(MAIL_EVENT_RANKING_INFO mail) => Body<UIMailEventDetail>()?.SetItemAmount(Game.Text("1949", mail.ranking), mail.reward_items);
    /// <summary>
    /// The body keeps the gift object itself, because its claim button needs the mailbox and gift
    /// uids later.
    /// </summary>
    public void SetGiftMail(MAIL_EVENT_GIFT_INFO mail) => Body<UIMailEventDetail>()?.SetGift(mail, SystemText(mail.mail_content));
}

/// <summary>A player's letter.</summary>
public sealed class UIMailNormalDetail : Component
{
    [FromTemplate] UILabel _lblContents = null!;
    [FromTemplate] UITexture _texFace = null!;
    [FromTemplate] Node _goBtnReply = null!, _goFace = null!;
    [FromTemplate] UISprite print = null!;

    Action? eventClick;

    /// <param name="eventClick">None where nobody would get the answer.</param>
    public void SetNormalDetail(string contents, DOMINION_BRIEF_INFO? from, Action? eventClick, string picture)
    {
        (_lblContents.Text, this.eventClick, _goBtnReply.Active) = (contents, eventClick, eventClick != null);
        print.SpriteName = picture;
        _goFace.Active = from is { uid: not 0 };
        _texFace.MainTexture = Common.GetHeroesTexture(from?.face_code ?? 0);
        // Comes after the text is set, since it is given only the label and has to find the place
        // in there.
        Common.LinkNamedPlace(_lblContents);
    }

    public void OnClickReply() => eventClick?.Invoke();
}
