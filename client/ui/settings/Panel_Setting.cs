/*
 * Builds the settings from three tables: switches, help topics and questions. Each switch is an
 * Option that reads and writes one value, and OnRefresh makes a UISettingOption row for each one
 * on offer; a change runs Turn and then saves. Help and questions are written once, in OnStart, as
 * UISettingHelp rows. A new language is confirmed, stored and applied, and then the title scene is
 * loaded.
 */
namespace Tavrin;

/// <summary>Options, the player's account, and help. What is switched holds at once and for good.</summary>
public sealed partial class Panel_Setting : Panel_Base
{
    /// <summary>
    /// Text has three uses: the key of the label, the key of the row in its table, and the name by
    /// which OnRefresh leaves an option out. It must therefore be unique, and a renamed one must be
    /// changed there too.
    /// </summary>
    sealed record Option(string Text, string Icon, Func<Common, bool> IsOn, Action<Common, bool> Turn);

    /// <summary>
    /// The functions get Common passed in and hold nothing themselves, so one array serves every
    /// panel. For the number settings any value but 0 counts as on, while switching writes a fixed
    /// value or 0.
    /// </summary>
    static readonly Option[] options =
    [
        new("set_fullscreen", "ui_icon_search", static c => c.Stage.FullScreen is { On: true }, static (c, on) => c.Stage.FullScreen?.On = on),
        new("set_music", "ui_icon_music", static c => c.BGM != 0, static (c, on) =>
        {
            // Switching on brings back the initial volume, not the one set before. The value is
            // stored first because ChangeMusicVolume is not given it.
            c.BGM = on ? Common.Const.INIT_MUSCIVOLUME : 0;
            GameSoundManager.Instance.ChangeMusicVolume();
        }),
        new("set_effects", "ui_icon_sound", static c => c.EFFECT != 0, static (c, on) =>
        {
            c.EFFECT = on ? Common.Const.INIT_EFFECTVOLUME : 0;
            GameSoundManager.Instance.ChangeEffectVolume();
        }),
        new("set_attack", "ui_icon_attack", static c => c.ATTACKALARM != 0, static (c, on) => c.ATTACKALARM = on ? 1 : 0),
        new("set_development", "ui_icon_hammer", static c => c.DEVELOPMENTALARM != 0, static (c, on) => c.DEVELOPMENTALARM = on ? 1 : 0),
        new("set_mail", "menu_mail", static c => c.MAILALARM != 0, static (c, on) => c.MAILALARM = on ? 1 : 0),
        new("set_reward", "ui_icon_gift", static c => c.REWARDALARM != 0, static (c, on) => c.REWARDALARM = on ? 1 : 0),
        new("set_gold", "Icon_GoldCoin", static c => c.GOLDCHECK != 0, static (c, on) => c.GOLDCHECK = on ? 1 : 0),
        new("set_frames", "ui_icon_clock", static c => c.FRAMETIME != 0, static (c, on) => c.FRAMETIME = on ? 1 : 0),
        new("set_translate", "ui_icon_translate", static c => c.AUTOTRANS != 0, static (c, on) => c.AUTOTRANS = on ? 1 : 0),
    ];

    /// <summary>Topics, and the scenes that go with them.</summary>
    static readonly (string Topic, string Scene)[] guide =
        [("help_castle", "tale_messenger"), ("help_work", "tale_hands"), ("help_world", "tale_camp"), ("help_heroes", "tale_smith"),
            ("help_guild", "tale_banners"), ("help_safety", "tale_notice")],
        questions = [("ask_kept", "tale_lesson"), ("ask_gold", "tale_gifts"), ("ask_anew", "tale_messenger")];

    [FromTemplate] UITable _tblOptions = null!, _tblHelp = null!, _tblQA = null!;
    [FromTemplate] UIInput _inputCode = null!;
    [FromTemplate] UILabel _lblLang = null!;
    [FromTemplate] Node btnAsk = null!;

    protected override void OnStart()
    {
        base.OnStart();
        // Write adds rows and removes none, so it belongs here and not in OnRefresh, where the
        // topics would pile up.
        Write(_tblHelp, guide, 140);
        // Few as they are, they fill the sheet.
        Write(_tblQA, questions, 190);
    }

    protected override void OnRefresh()
    {
        // Lines are translated by a service that few have.
        var offered = options.Where(o => o.Text switch { "set_translate" => Translations.IsOffered, "set_fullscreen" => Stage.FullScreen != null, _ => true })
            .ToArray();
        _tblOptions.Show("UISettingOption", offered, static o => o.Text, static (UISettingOption row, Option o) =>
            row.Set(Game.Text(o.Text), o.Icon, o.IsOn(Common.instance), on =>
            {
                // Turned before saving, so that the new value is the one saved.
                o.Turn(Common.instance, on);
                Common.instance.SaveSetting();
            }));
        // Without a support address there is nobody to write to, so the button is hidden.
        btnAsk.Active = Common.SupportAddress.Length > 0;
        _lblLang.Text = Common.GetNation(Stage.Localisation.Language);
        ShowAccount(DataManager.instance!);
    }

    /// <summary>
    /// Each topic needs two texts: "help_castle" is the title and "help_castle_text" the body. The
    /// scene is the name of the sprite beside them.
    /// </summary>
    void Write(UITable table, (string Topic, string Scene)[] topics, int height)
    {
        foreach (var (topic, scene) in topics)
            Stage.Templates.Create<UISettingHelp>("UISettingHelp", table.Node)?.Set(Game.Text(topic), Game.Text(topic + "_text"), scene, height);
        // Asked for after the loop, when all the rows are in place.
        table.RepositionNow = true;
    }

    public void OnClickLanguage() =>
        Stage.Templates.Create<Panel_GuildLanguage>("Panel_SettingLanguage", GetInstantPanel())?.SetEvent(AskForLanguage, Stage.Localisation.Language);

    void AskForLanguage(string language)
    {
        // Picking the language already in use asks nothing and reloads nothing.
        if (language != Stage.Localisation.Language) ShowMessageNotice(Game.Text("1757"), Panel_MessageDialog.MessageType.YESNO, () => Speak(language));
    }

    void Speak(string language)
    {
        // Stored and flushed before anything else, so the choice is kept whatever happens during
        // the reload. Texts and fonts are switched together, and the title scene is loaded last,
        // when both already have the new language.
        Game.Settings.Set(DataManager.LanguageKey, language);
        Game.Settings.Flush();
        Stage.Localisation.Language = Stage.Text.Fonts.Language = language;
        Stage.Scenes.Load(GameScenes.Title);
    }

    /// <summary>
    /// The field is emptied when the answer is handled, not on sending. A missing value goes out as
    /// an empty code.
    /// </summary>
    public void OnClickRedeemCode() => Ask<REDEEM_CODE_RES>(new REDEEM_CODE_REQ { code = _inputCode.Value ?? "" }, _ => _inputCode.Value = "");

    public void OnClickAsk() => Common.SendEmail();
}

/// <summary>Something that is on or off.</summary>
public sealed class UISettingOption : Component
{
    [FromTemplate] UILabel _lblName = null!;
    [FromTemplate] UISprite _sprIcon = null!;
    [FromTemplate] UIToggle _toggle = null!;

    Action<bool>? eventTurn;

    public void Set(string name, string icon, bool on, Action<bool> eventTurn)
    {
        (_lblName.Text, _sprIcon.SpriteName, this.eventTurn) = (name, icon, eventTurn);
        // Filling the row is no choice of the player's: without notify: false it could come back
        // through OnChange and save the settings again.
        _toggle.Set(on, notify: false);
    }

    /// <summary>
    /// Flips just the toggle; the option itself is turned in OnChange, which reads the new value.
    /// </summary>
    public void OnClick() => _toggle.Value = !_toggle.Value;
    public void OnChange() => eventTurn?.Invoke(_toggle.Value);
}

/// <summary>A piece of advice.</summary>
public sealed class UISettingHelp : Component
{
    [FromTemplate] UILabel _lblTitle = null!, _lblText = null!;
    /// <summary>
    /// Set keeps this picture at 12 to 5: a height of 140 gives a width of 336, and 190 gives 456.
    /// It multiplies before dividing, since whole numbers would turn 12 / 5 into 2.
    /// </summary>
    [FromTemplate] UISprite _sprScene = null!;

    /// <param name="height">That of the picture, which keeps its shape.</param>
    public void Set(string title, string text, string scene, int height)
    {
        (_lblTitle.Text, _lblText.Text, _sprScene.SpriteName) = (title, text, scene);
        (_sprScene.Width, _sprScene.Height) = (height * 12 / 5, height);
    }
}
