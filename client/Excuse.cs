namespace Tavrin;

/// <summary>Says in boxes of the system why the game cannot go on, and what can be done.</summary>
sealed class Excuse(Options options)
{
    const string Title = "Tavrin", Full = "excuse_full", Unwritable = "excuse_unwritable";

    Localisation? texts;

    /// <summary>Shows why there is no server. True when the player wants to go on with the spare copy of his castles, or without one anew.</summary>
    public bool Accepts(LocalServer.Fault fault)
    {
        if (fault.Time is { } time)
            return GameWindow.Ask(Title, Text("excuse_spare", time.ToLocalTime().ToString("yyyy-MM-dd HH:mm")), Text("excuse_use_spare"), Text("excuse_leave"));
        if (fault.Remedy != null) return FoundsAnew("excuse_damaged");
        GameWindow.Tell(Title, Text(fault.Reason switch
        {
            "busy" => "excuse_busy",
            "full" => Full,
            "unwritable" => Unwritable,
            _ => "excuse_silent",
        }, options.Data));
        return false;
    }

    /// <summary>This machine has had a castle, and neither its file nor a copy can be had. Only the player can say that he wants a new one.</summary>
    public bool FoundsAnew(string why = "excuse_gone") => GameWindow.Ask(Title, Text(why, options.Data), Text("excuse_found"), Text("excuse_leave"));

    public string For(Exception fault, string log) => fault switch
    {
        FileNotFoundException or DirectoryNotFoundException => Text("excuse_missing", fault.Message),
        IOException full when Rules.Disk.IsFull(full) => Text(Full, options.Data),
        UnauthorizedAccessException => Text(Unwritable, options.Data),
        PlatformNotSupportedException when !Fonts.CanWrite => Text("excuse_fonts"),
        PlatformNotSupportedException => Text("excuse_graphics", fault.Message),
        _ => Text("excuse_fault", fault.Message, log),
    };

    string Text(string key, params ReadOnlySpan<object?> values)
    {
        if (texts == null)
        {
            Localisation read = new() { Language = Common.GetDefaultLanguage() };
            try
            {
                if (Bundle.Open(File.ReadAllBytes(Path.Combine(options.Content, "resources.bndl"))).GetText("gamelocalization") is { } table) read.Merge(table);
            }
            // The words lie in that very file.
            catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
            {
                return $"Part of the game is missing or damaged. Please unpack it again. {e.Message}";
            }
            texts = read;
        }
        return texts.Format(key, values);
    }
}
