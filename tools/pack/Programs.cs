using System.Diagnostics;

namespace Pack;

/// <summary>Client and server for a system, with one runtime for both.</summary>
public static class Programs
{
    public static readonly string[] Targets = ["linux-x64", "linux-arm64", "osx-arm64", "osx-x64", "win-x64", "win-arm64"];

    public static void Make(string folder, string target)
    {
        bool windows = target.StartsWith("win", StringComparison.Ordinal);
        string[] more = [];
        if (windows)
        {
            string icon = folder + ".ico";
            Sign.WriteIcon("artifacts/content/sign.png", icon);
            more = ["-p:ApplicationIcon=" + icon];
        }
        // Machine code made now spares players the pauses in which it is made while they play.
        foreach (string part in (string[])["server", "client"])
            Run("dotnet", ["publish", part, "-c", "Release", "-r", target, "--self-contained", "-v", "q", "--nologo", "-o", folder, "-p:DebugType=none",
                "-p:PublishReadyToRun=true", .. part == "client" ? more : []]);
        foreach (string symbols in Directory.GetFiles(folder, "*.pdb")) File.Delete(symbols);
        string ending = windows ? ".exe" : "";
        File.Move(Path.Combine(folder, "Client" + ending), Path.Combine(folder, "Tavrin" + ending));
    }

    /// <param name="quiet">Speaks only when it fails.</param>
    public static void Run(string program, string[] arguments, bool quiet = true)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = quiet })!;
        string said = quiet ? process.StandardOutput.ReadToEnd() : "";
        process.WaitForExit();
        if (process.ExitCode != 0) throw new PackException(said);
    }
}
