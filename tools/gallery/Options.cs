using Engine;

namespace Gallery;

/// <summary>What ./gallery --help explains. A painter of many is told with --part 2/4 which of the pages are his, see <see cref="Painters"/>.</summary>
public sealed record Options(string Folder, IReadOnlyList<IPage> Pages, string Language, (int Width, int Height) Size, bool Window, bool IsPart)
{
    public static Options Parse(string[] args)
    {
        string folder = "", language = "en";
        bool window = false;
        var size = (1920, 1080);
        int part = 1, parts = 1;
        var pages = new List<IPage>();
        for (int i = 0; i < args.Length; i++)
        {
            if (args[i] == "--window") window = true;
            else if (args[i] == "--lang") language = i + 1 < args.Length ? args[++i] : "";
            else if (args[i] == "--size" && i + 1 < args.Length && args[i + 1].Split('x') is [var w, var h] && int.TryParse(w, out int width)
                && int.TryParse(h, out int height))
                (size, i) = ((width, height), i + 1);
            else if (args[i] == "--part" && i + 1 < args.Length && args[i + 1].Split('/') is [var p, var all] && int.TryParse(p, out part)
                && int.TryParse(all, out parts) && part > 0 && part <= parts)
                i++;
            else if (args[i].StartsWith('-')) throw new FormatException($"{args[i]} says nothing here; ./gallery --help tells what does.");
            else if (Find(args[i]) is { Count: > 0 } found) pages.AddRange(found.Except(pages));
            else if (folder.Length == 0 && pages.Count == 0) folder = args[i];
            else throw new FormatException($"There is no page {args[i]}. There are: {string.Join(", ", Gallery.Pages.All.Select(p => p.Name))}");
        }
        if (!Localisation.Languages.Contains(language)) throw new FormatException($"The languages are {string.Join(", ", Localisation.Languages)}.");
        // The command at the root changes the folder it runs in, and says here where it was called.
        string from = Environment.GetEnvironmentVariable("GALLERY_FROM") ?? "";
        // A misspelt name would have every page drawn into a folder called so.
        if (pages.Count == 0 && folder.Length > 0 && Path.GetFileName(folder) == folder && !Directory.Exists(Path.Combine(from, folder)))
            throw new FormatException($"There is no page {folder}. A new folder for all of them is written with a slash: {folder}/");
        folder = folder.Length == 0 ? "artifacts/gallery" : Path.Combine(from, folder);
        var chosen = pages.Count > 0 ? pages : Gallery.Pages.All;
        return new(folder, [.. chosen.Where((_, i) => i % parts == part - 1)], language, size, window, parts > 1);
    }

    private static List<IPage> Find(string name) => [.. Gallery.Pages.All.Where(p => p.Name.StartsWith(name, StringComparison.OrdinalIgnoreCase))];
}
