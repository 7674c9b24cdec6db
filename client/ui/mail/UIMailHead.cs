/*
 * Fills the head that a mailbox row and an opened mail share, and then what only a row has. A
 * subclass hands its mail to Set, which derives icon, frame, face, subject, place and day from the
 * mail's type and result code and keeps the bookmark action for a later click. UIMailboxItem calls
 * Set first and then adds the read state, the small scene and the check box. Until these calls are
 * made a click does nothing, because the actions are still null.
 */
namespace Tavrin;

/// <summary>What a row of a mailbox and an opened mail have in common: what it is about, from whom or where, when, and whether it is saved.</summary>
public abstract class UIMailHead : Component
{
    [FromTemplate] UISprite _sprMailIcon = null!, _sprFrame = null!;
    [FromTemplate] UILabel _lblMailSubject = null!, _lblMailParam = null!, _lblPosition = null!, _lblMailDay = null!;
    [FromTemplate] UITexture _texFace = null!;
    [FromTemplate] Node _goFace = null!;
    [FromTemplate] Node _goBtnBookmarkOff = null!, _goBtnBookmarkOn = null!, _goSprPos = null!;

    Action? eventBookmark;

    protected void Set(MAIL_BRIEF_INFO mail, MAILBOX_TYPE mailbox, Action eventBookmark)
    {
        this.eventBookmark = eventBookmark;
        var type = (MAIL_TYPE)mail.mail_type;
        (_sprMailIcon.SpriteName, _sprFrame.SpriteName) = Look(type, mail.result_type);
        // A letter is known by its writer.
        _goFace.Active = type == MAIL_TYPE.MAIL_TYPE_NORMAL && mail.from is { uid: not 0 };
        // Face and frame exclude each other: a system letter has no sender with a uid, so it keeps
        // the framed icon.
        _sprFrame.Node.Active = !_goFace.Active;
        _texFace.MainTexture = _goFace.Active ? Common.GetHeroesTexture(mail.from!.face_code) : null;
        // System subjects are resolved as text keys by SystemText, while the others go through
        // GetSubject, which also gets the result code and the type.
        _lblMailSubject.Text = IsWrittenBySystem(mail) ? SystemText(mail.subject) : Common.OnParchment(Common.GetSubject(mail.result_type, mail.subject, type));
        _lblMailParam.Text = type switch
        {
            MAIL_TYPE.MAIL_TYPE_NORMAL when mail.from != null => Common.GetDominionName(mail.from),
            MAIL_TYPE.MAIL_TYPE_EVENT_POINT_REWARD => Game.Text("1663"),
            MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD => Game.Text("1950"),
            _ => "",
        };
        // The test is a range over MAIL_TYPE, so the order of that enum matters: a type put
        // between battle and spy detected would show a place too. A place takes the line of the
        // parameter. Without one the parameter shows, but outside letters only if it differs from
        // the subject, so both texts must be set before this.
        var place = type is >= MAIL_TYPE.MAIL_TYPE_BATTLE and <= MAIL_TYPE.MAIL_TYPE_SPY_DETECTED ? mail.location : null;
        (_goSprPos.Active, _lblMailParam.Node.Active) =
            (place != null, place == null && (type == MAIL_TYPE.MAIL_TYPE_NORMAL || _lblMailParam.Text != _lblMailSubject.Text));
        if (place != null)
        {
            Common.LinklableLoaction(_lblPosition, place);
            // The other lord's name is appended to the label, so this has to follow the call that
            // is given the label for the place.
            if (mail.from is { uid: not 0 } other) _lblPosition.Text += "   " + Common.GetDominionName(other);
        }
        _lblMailDay.Text = Common.ConverTimeString(mail.sent_datetime);
        // Saved is judged by the mailbox being shown; the mail itself is not asked.
        bool saved = mailbox == MAILBOX_TYPE.MAILBOX_TYPE_SAVED;
        (_goBtnBookmarkOn.Active, _goBtnBookmarkOff.Active) = (saved, !saved);
    }

    public void OnClickBookmark() => eventBookmark?.Invoke();

    /// <summary>What the server writes comes as the keys of texts, so that everybody reads it in his own language.</summary>
    internal static string SystemText(string text) => Common.ReadKeyed(text, Tags.Escape)
        ?? (Game.Stage.Localisation.Has(text) ? Game.Text(text, Tags.Escape(DataManager.instance?.mMyDominion?.name ?? "")) : Tags.Escape(text));

    /// <summary>
    /// A gift counts as written by the system even when from_system is empty, so its subject is
    /// still looked up as a key.
    /// </summary>
    static bool IsWrittenBySystem(MAIL_BRIEF_INFO mail) => mail.from_system.Length > 0 || mail.mail_type == (int)MAIL_TYPE.MAIL_TYPE_GIFT;

    /// <summary>
    /// The meaning of a result code depends on the type: 0 gives the victory frame for a battle or
    /// a spy, but the defeat frame for a monster attack. Battle and spy codes that are not listed
    /// get the plain frame, and so does an unknown type.
    /// </summary>
    static (string Icon, string Frame) Look(MAIL_TYPE type, int result)
    {
        const string Plain = "ui_slot", Victory = "80x80_icon_frame_victory", Defeat = "80x80_icon_frame_defeat";
        return type switch
        {
            MAIL_TYPE.MAIL_TYPE_BATTLE => ("march_attack", result is 0 or 2 ? Victory : result is 1 or 3 ? Defeat : Plain),
            MAIL_TYPE.MAIL_TYPE_GATHERING => ("march_gathering", Plain),
            MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK => ("march_monster", result == 0 ? Defeat : Victory),
            MAIL_TYPE.MAIL_TYPE_SPY => ("march_spy", result == 0 ? Victory : result is 1 or 2 ? Defeat : Plain),
            MAIL_TYPE.MAIL_TYPE_SPY_DETECTED => ("march_spy", Victory),
            MAIL_TYPE.MAIL_TYPE_EVENT_POINT_REWARD or MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD => ("mail_event", Plain),
            MAIL_TYPE.MAIL_TYPE_GIFT => ("building_july_gift", Plain),
            _ => ("mail_normal", Plain),
        };
    }
}

/// <summary>One mail of a mailbox.</summary>
public sealed class UIMailboxItem : UIMailHead
{
    const float Close = 2.2f, Near = 1.6f, Down = 0.7f;

    [FromTemplate] UIToggle _toggleCheck = null!;
    [FromTemplate] Node _goNew = null!, _goBGNotRead = null!, _goBGRead = null!, _goScene = null!;
    [FromTemplate] UISprite picture = null!;

    Action? eventSelect;
    Action<bool>? eventCheck;

    public void SetMail(MAIL_BRIEF_INFO mail, MAILBOX_TYPE mailbox, bool check, Action eventSelect, Action eventBookmark, Action<bool> eventCheck)
    {
        Set(mail, mailbox, eventBookmark);
        bool read = mail.mail_state == (int)MAIL_STATE.MAIL_STATE_READ;
        (_goBGRead.Active, _goBGNotRead.Active, _goNew.Active) = (read, !read, !read);
        // Scene sorts battle results differently from Look: 3 has the defeat frame there but its
        // own raided picture here, and an unlisted code has a plain frame but the lost battle.
        var (scene, along, zoom) = Scene((MAIL_TYPE)mail.mail_type, mail.result_type);
        // Letters and unknown types get an empty scene name, which hides the whole scene node.
        _goScene.Active = scene.Length > 0;
        (picture.SpriteName, picture.Focus, picture.Zoom) = (scene, new(along, Down), zoom);
        (this.eventSelect, this.eventCheck) = (eventSelect, eventCheck);
        // Set without notifying, so that filling the row is not reported as a tick by the reader.
        _toggleCheck.Set(check, notify: false);
    }

    /// <summary>A detail of the painting that stands over the opened mail, how far along it that lies, and how near. Letters have none.</summary>
    static (string Name, float Along, float Zoom) Scene(MAIL_TYPE type, int result) => type switch
    {
        MAIL_TYPE.MAIL_TYPE_BATTLE => result switch
        {
            0 or 2 => ("battle_won", 0.3f, Near),
            3 => ("report_raided", 0.75f, Near),
            _ => ("battle_lost", 0.7f, Near),
        },
        MAIL_TYPE.MAIL_TYPE_GATHERING => ("report_gathering", 0.5f, Near),
        MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK => (result == 0 ? "report_lair" : "report_lair_won", 0.45f, Near),
        MAIL_TYPE.MAIL_TYPE_SPY when result == 0 => ("report_spy", 0.85f, Near),
        MAIL_TYPE.MAIL_TYPE_SPY or MAIL_TYPE.MAIL_TYPE_SPY_DETECTED => ("report_spy_caught", 0.5f, Near),
        MAIL_TYPE.MAIL_TYPE_EVENT_POINT_REWARD => ("report_event", 0.1f, Close),
        MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD => ("report_event", 0.5f, Close),
        MAIL_TYPE.MAIL_TYPE_GIFT => ("report_gift", 0.35f, Near),
        _ => ("", 0, Near),
    };

    public void OnClickSelect() => eventSelect?.Invoke();
    /// <summary>
    /// Hands on the value that the box has when the click arrives; the row keeps no check state of
    /// its own.
    /// </summary>
    public void OnClickCheck() => eventCheck?.Invoke(_toggleCheck.Value);
}
