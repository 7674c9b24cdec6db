namespace Tavrin;

/// <summary>Says in boxes of the system why the game cannot go on, and what can be done.</summary>
sealed class Excuse(Options options)
{
    public const string Damaged = "damaged";
    const string Title = "Tavrin";

    Localisation? texts;

    /// <summary>Shows why there is no server. True when the player wants to go on with the spare copy of his castles.</summary>
    public bool Accepts(LocalServer.Fault fault)
    {
        if (fault is { Reason: Damaged, Spare: { } made }) return GameWindow.Ask(Title, Text("excuse_spare", made.ToString("yyyy-MM-dd HH:mm")), Text("excuse_use_spare"), Text("excuse_leave"));
        GameWindow.Tell(Title, Text(fault.Reason switch { Damaged => "excuse_damaged", "busy" => "excuse_busy", _ => "excuse_silent" }, options.Data));
        return false;
    }

    /// <summary>The key to this machine's castles is lost. Only the player can say that he wants a new one.</summary>
    public bool FoundsBesideOthers() => GameWindow.Ask(Title, Text("excuse_no_key", options.Data), Text("excuse_found"), Text("excuse_leave"));

    public string For(Exception fault, string log) => fault is FileNotFoundException or DirectoryNotFoundException
        ? Text("excuse_missing", fault.Message) : Text("excuse_fault", fault.Message, log);

    string Text(string key, params ReadOnlySpan<object?> values)
    {
        if (texts == null)
        {
            texts = new() { Language = Common.GetDefaultLanguage() };
            string file = Path.Combine(options.Content, "resources.bndl");
            if (File.Exists(file) && Bundle.Open(File.ReadAllBytes(file)).GetText("gamelocalization") is { } table) texts.Merge(table);
        }
        return texts.Format(key, values);
    }
}
