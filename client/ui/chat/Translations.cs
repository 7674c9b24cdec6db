using System.Xml;

namespace Tavrin;

/// <summary>
/// Lines as a translation service has put them into the player's language. Each is fetched once, when the player asks for it or has asked for all: what
/// others say to him goes to nobody else unasked.
/// </summary>
public sealed class Translations
{
    /// <summary>Settings that name the service and the key it wants. Without them nothing is offered.</summary>
    public const string AddressKey = "Translation_Address", SubscriptionKey = "Translation_Key";
    const int LongestAnswer = 20_000;

    readonly Dictionary<CHAT_INFO, string> fetched = [];
    readonly HashSet<CHAT_INFO> shown = [], asked = [], offered = [];

    public static bool IsOffered => Game.Settings.Get(AddressKey, "").Length > 0;

    /// <summary>The translation, if the player wants to see it now.</summary>
    public string? Shown(CHAT_INFO line)
    {
        if (Common.instance.AUTOTRANS == 1 && IsOffered && offered.Add(line)) Switch(line);
        return shown.Contains(line) ? fetched.GetValueOrDefault(line) : null;
    }

    public void Switch(CHAT_INFO line)
    {
        if (shown.Remove(line)) return;
        if (fetched.ContainsKey(line)) shown.Add(line);
        else if (asked.Add(line)) Fetch(line);
    }

    void Fetch(CHAT_INFO line)
    {
        string address = $"{Game.Settings.Get(AddressKey, "").TrimEnd('/')}/v2/Http.svc/Translate"
            + $"?text={Uri.EscapeDataString(line.msg)}&to={Uri.EscapeDataString(Game.Stage.Localisation.Language)}";
        Game.Stage.Services.Http.Get(address, answer =>
        {
            asked.Remove(line);
            if (answer.Error != null || Read(answer.Text) is not { Length: > 0 } text) return;
            fetched[line] = text;
            shown.Add(line);
            Game.Stage.Refresh();
        }, ("Ocp-Apim-Subscription-Key", Game.Settings.Get(SubscriptionKey, "")));
    }

    /// <summary>The text of the answer's one element; none when it is anything else.</summary>
    public static string? Read(string xml)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(xml),
                new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null, MaxCharactersInDocument = LongestAnswer });
            reader.MoveToContent();
            return reader.LocalName == "string" ? reader.ReadElementContentAsString() : null;
        }
        catch (XmlException) { return null; }
    }
}
