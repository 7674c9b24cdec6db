/*
 * Adds to a pack what the build of the programs doesn't: baked content, fonts with their licences,
 * and a few files that depend on the target system. Copy is the way in and expects the content to
 * be baked already and the working directory to be the root of the sources. CopyAll does the
 * copying for both content and fonts. The font licences go into the same folder that
 * Licences.Gather fills afterwards.
 */
namespace Pack;

/// <summary>Everything baked, the letters the game was checked with, and what the desktop shows it by.</summary>
public static class Content
{
    private const string Baked = "artifacts/content", SystemFonts = "/usr/share/fonts";

    /// <summary>With the package each comes from, whose licence goes along.</summary>
    private static readonly (string File, string Package)[] s_fonts =
    [
        ("C059-Bold.otf", "fonts-urw-base35"), ("DejaVuSans-Bold.ttf", "fonts-dejavu-core"),
        ("NotoSansCJK-Bold.ttc", "fonts-noto-cjk"), ("NotoSerifCJK-Bold.ttc", "fonts-noto-cjk"),
    ];

    // The place of this entry is where it was unpacked.
    private const string Entry = """
        [Desktop Entry]
        Type=Application
        Name=Tavrin
        Comment=A castle town that grows on your desk
        Exec=sh -c '"$(dirname "$1")/Tavrin"' sh %k
        Icon=tavrin
        Categories=Game;StrategyGame;
        StartupWMClass=Tavrin
        Terminal=false

        """;

    public static void Copy(string folder, string target)
    {
        string content = Path.Combine(folder, "content");
        // The list mixes files and folders; CopyAll finds out which each one is.
        foreach (string name in (string[])["resources.bndl", "sign.png", "tables", "server"]) CopyAll(Path.Combine(Baked, name), Path.Combine(content, name));
        CopyFonts(Path.Combine(content, "fonts"), Path.Combine(folder, "licences"));
        // By this name it stands above the two hundred files of the runtime, among which nobody finds the program.
        if (target.StartsWith("win", StringComparison.Ordinal))
            File.WriteAllText(Path.Combine(folder, "_READ ME.txt"), """
                Unpack everything first. Then Tavrin.exe starts the game; all else in this folder belongs to it.
                Should Windows warn of a program that it doesn't know: "More info", then "Run anyway".

                """.ReplaceLineEndings("\r\n"));
        // Only Linux goes on from here: win-x64 has its read-me by now, and osx-arm64 gets neither
        // that nor a desktop entry.
        if (!target.StartsWith("linux", StringComparison.Ordinal)) return;
        File.WriteAllText(Path.Combine(folder, "Tavrin.desktop"), Entry);
        // The name has to match the Icon line of the desktop entry.
        File.WriteAllBytes(Path.Combine(folder, "tavrin.png"), Sign.Draw(Path.Combine(Baked, "sign.png"), 256));
    }

    private static void CopyAll(string from, string to)
    {
        // Whatever isn't a folder is treated as a file, so a missing source fails in File.Copy.
        // Folders are made only on the way to a file, which means that empty ones are left out.
        if (!Directory.Exists(from))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(from, to, true);
            return;
        }
        foreach (string entry in Directory.GetFileSystemEntries(from)) CopyAll(entry, Path.Combine(to, Path.GetFileName(entry)));
    }

    private static void CopyFonts(string to, string licences)
    {
        // What counts is the machine that packs, not the target: a Windows pack made on Linux has
        // the fonts too.
        if (!Directory.Exists(SystemFonts))
        {
            Console.Error.WriteLine("Fonts are only packed on Linux; the game will use those of the player's machine.");
            return;
        }
        foreach (var (file, package) in s_fonts)
        {
            if (Directory.EnumerateFiles(SystemFonts, file, SearchOption.AllDirectories).FirstOrDefault() is not { } found)
                throw new PackException($"The font {file} is missing; it comes with {package}.");
            CopyAll(found, Path.Combine(to, file));
            if ($"/usr/share/doc/{package}/copyright" is var licence && File.Exists(licence)) CopyAll(licence, Path.Combine(licences, package + ".txt"));
        }
    }
}
