using System.Diagnostics;

namespace Gallery;

/// <summary>Draws many pages in several processes side by side: within one, there is only one game at a time.</summary>
public static class Painters
{
    /// <summary>Each has to learn the game first, which takes as long as this many pages.</summary>
    private const int FewestPages = 12;
    /// <summary>More would be in each other's way, as the graphics driver already uses all cores.</summary>
    private const int Most = 4;

    public static int For(int pages) => Math.Min(pages / FewestPages, Math.Min(Environment.ProcessorCount, Most));

    /// <returns>The worst of what they return.</returns>
    public static int Share(string[] args, int painters)
    {
        string gallery = typeof(Painters).Assembly.Location;
        Process[] all = [.. Enumerable.Range(1, painters).Select(i => Process.Start("dotnet", [gallery, .. args, "--part", $"{i}/{painters}"]))];
        foreach (var painter in all) painter.WaitForExit();
        return all.Max(static p => p.ExitCode);
    }
}
