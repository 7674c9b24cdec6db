namespace Tavrin;

/// <summary>An opened mail: its head, and below it the body of its type.</summary>
public sealed class UIMailInboxItem : UIMailHead
{
    [FromTemplate] Node _goBoxDetail = null!;

    public void SetDetailMail(MAIL_BRIEF_INFO mail, MAILBOX_TYPE mailbox, Action eventBookmark) => Set(mail, mailbox, eventBookmark);

    T? Body<T>() where T : Component => Stage.Templates.Create<T>(typeof(T).Name, _goBoxDetail);

    public void SetNormalMail(MAIL_NORMAL_INFO mail, Action reply)
    {
        bool bySystem = mail.from_system.Length > 0;
        Body<UIMailNormalDetail>()?.SetNormalDetail(bySystem ? SystemText(mail.content) : Tags.Escape(mail.content), bySystem ? null : reply);
    }

    public void SetEventMail(MAIL_EVENT_POINT_INFO mail) => Body<UIMailEventDetail>()?.SetItemAmount(Game.Text("1662", mail.point_level), mail.reward_items);
    public void SetEventMail(MAIL_EVENT_RANKING_INFO mail) => Body<UIMailEventDetail>()?.SetItemAmount(Game.Text("1949", mail.ranking), mail.reward_items);
    public void SetGiftMail(MAIL_EVENT_GIFT_INFO mail) => Body<UIMailEventDetail>()?.SetGift(mail, SystemText(mail.mail_content));
}

/// <summary>A player's letter.</summary>
public sealed class UIMailNormalDetail : Component
{
    [FromTemplate] UILabel _lblContents = null!;
    [FromTemplate] Node _goBtnReply = null!;

    Action? eventClick;

    /// <param name="eventClick">None where nobody would get the answer.</param>
    public void SetNormalDetail(string contents, Action? eventClick) => (_lblContents.Text, this.eventClick, _goBtnReply.Active) = (contents, eventClick, eventClick != null);

    public void OnClickReply() => eventClick?.Invoke();
}
