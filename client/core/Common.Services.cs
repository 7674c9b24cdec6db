using System.Net.Mail;

namespace Tavrin;

/// <summary>The ways out of the game: mail to support, notices, names of languages.</summary>
public sealed partial class Common
{
    /// <summary>Where questions go, if whoever hosts the game has named somebody to answer them.</summary>
    public static string SupportAddress { get; private set; } = "";

    public static void AskForSupport() => Game.Stage.Services.Http.Get(Game.AssetServer + "support.txt", static d =>
        SupportAddress = d.Error == null && d.Status == 200 && MailAddress.TryCreate(d.Text, out var found) ? found.Address : "");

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

    /// <summary>A guild that chose no flag flies that of its language.</summary>
    public static string GetFlag(string nation_code, string lang_code) => nation_code.Length > 0 ? nation_code : lang_code;

    /// <summary>What a guild's language is called; empty for a code that is none.</summary>
    public static string GetNation(string lang_code) => Panel_GuildLanguage.NameKeyOf(lang_code) is { } key ? Game.Text(key) : "";

    /// <summary>Shows a passing notice.</summary>
    /// <param name="low">A top notice that must not hide what it tells of comes up from the foot of the screen instead.</param>
    public static void Notification(NOTIFICATION_TYPE type, string contents, string title, float seconds = 1, bool low = false)
    {
        var notice = Game.Stage.Templates.Create<Panel_Notification>("Panel_Notification", SceneBase.FindInstantPanel());
        if (type == NOTIFICATION_TYPE.NOTIFICATION_MID) notice?.SetMidNotification(contents, seconds);
        else notice?.SetTopNotification(title, contents, seconds, low);
    }
}
