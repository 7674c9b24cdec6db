using Engine;

namespace Gallery;

/// <summary>[DIR] [NAME...] [--lang CODE] [--window]. Without names it is all pages.</summary>
public sealed record Options(string Folder, IReadOnlyList<IPage> Pages, string Language, bool Window)
{
    public static Options Parse(string[] args)
    {
        string folder = "", language = "en";
        bool window = false;
        var pages = new List<IPage>();
        for (int i = 0; i < args.Length; i++)
        {
            if (args[i] == "--window") window = true;
            else if (args[i] == "--lang") language = i + 1 < args.Length ? args[++i] : "";
            else if (Find(args[i]) is { } page) pages.Add(page);
            else if (folder.Length == 0 && pages.Count == 0) folder = args[i];
            else throw new FormatException($"There is no page {args[i]}. There are: {string.Join(", ", Gallery.Pages.All.Select(p => p.Name))}");
        }
        if (!Localisation.Languages.Contains(language)) throw new FormatException($"The languages are {string.Join(", ", Localisation.Languages)}.");
        // The command at the root changes the folder it runs in, and says here where it was called.
        string from = Environment.GetEnvironmentVariable("GALLERY_FROM") ?? "";
        folder = folder.Length == 0 ? "artifacts/gallery" : Path.Combine(from, folder);
        return new(folder, pages.Count > 0 ? pages : Gallery.Pages.All, language, window);
    }

    private static IPage? Find(string name) => Gallery.Pages.All.FirstOrDefault(p => p.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
}
