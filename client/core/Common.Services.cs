namespace Tavrin;

/// <summary>The ways out of the game: mail to support, notices, names of languages.</summary>
public sealed partial class Common
{
    /// <summary>Where questions go; a setting of the deployment.</summary>
    public static string SupportAddress { get; set; } = "support@tavrin.example";

    static readonly Dictionary<string, string> _dicNation = [];

    public static string GetDefaultLanguage() => Machine.Language switch
    {
        "zh-Hans" => "sc",
        "zh-Hant" => "tc",
        var own => Localisation.Languages.Contains(own) ? own : "en",
    };

    public static string MyEscapeURL(string url) => Uri.EscapeDataString(url);

    public static void SendEmail()
    {
        if (DataManager.instance is not { } me) return;
        string subject = Game.Text("1815", me.mUID, me.mMyDominion?.name ?? "");
        Machine.OpenLink($"mailto:{SupportAddress}?subject={MyEscapeURL(subject)}");
    }

    /// <summary>Named in the language in force when it was first asked for.</summary>
    public static string GetNation(string lang_code)
    {
        if (_dicNation.Count == 0) (_dicNation["ko"], _dicNation["en"], _dicNation["ja"]) = (Game.Text("1754"), Game.Text("1755"), Game.Text("1756"));
        return _dicNation.GetValueOrDefault(lang_code, "");
    }

    /// <summary>Shows a passing notice.</summary>
    public static void Notification(NOTIFICATION_TYPE type, string contents, string title, float seconds = 1)
    {
        var notice = Game.Stage.Templates.Create<Panel_Notification>("Panel_Notification", SceneBase.FindInstantPanel());
        if (type == NOTIFICATION_TYPE.NOTIFICATION_MID) notice?.SetMidNotification(contents, seconds);
        else notice?.SetTopNotification(title, contents, seconds);
    }
}
