using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Reflection;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine;

/// <summary>What the game asks about the machine it runs on, and of its system.</summary>
public static class Machine
{
    public static string Version { get; } = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "1.0.0";
    public static string Model { get; } = $"{RuntimeInformation.OSArchitecture} computer";
    public static string SystemText { get; } = RuntimeInformation.OSDescription;

    /// <summary>Two letters, and for Chinese the script: "en", "ko", "zh-Hant".</summary>
    public static string Language { get; } = FindLanguage();

    /// <summary>A computer's line is never counted as mobile data.</summary>
    public static bool UsesMobileData => false;

    /// <summary>The folder where a program keeps its files. It may still have to be made.</summary>
    public static string DataFolder(string program)
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        if (home.Length == 0) home = Path.GetTempPath();
        return Path.Combine(home, program);
    }

    /// <summary>
    /// Lets the memory of decoded pictures go back to the system. The C library of most Linux systems would keep it for later.
    /// It does keep what a frame takes: a driver without a graphics card uses 64 KB for every change of texture, and a battle on the
    /// map has hundreds.
    /// </summary>
    internal static unsafe void GiveMemoryBack()
    {
        const int keepFree = -1, mapLargerThan = -3;
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out nint library)
            || !NativeLibrary.TryGetExport(library, "mallopt", out nint address))
            return;
        var set = (delegate* unmanaged[Cdecl]<int, int, int>)address;
        _ = set(mapLargerThan, 1 << 20);
        _ = set(keepFree, 64 << 20);
    }

    /// <summary>Opens a web page, a letter or a page of the store with the system's program. Other kinds of link are refused.</summary>
    public static bool OpenLink(string link)
    {
        if (!IsSafeLink(link, out var uri))
        {
            Log.Warning("A link was refused: only web, mail and store addresses are opened.");
            return false;
        }
        return SDL_OpenURL(uri.AbsoluteUri);
    }

    public static bool IsSafeLink(string link, [NotNullWhen(true)] out Uri? uri) =>
        Uri.TryCreate(link, UriKind.Absolute, out uri) && uri.Scheme is "http" or "https" or "mailto" or "market";

    /// <summary>From the system's own settings, as the game's number formats never follow them.</summary>
    private static string FindLanguage()
    {
        string tag = (Environment.GetEnvironmentVariable("LC_ALL") ?? Environment.GetEnvironmentVariable("LANG") ?? "").Split('.')[0].Replace('_', '-');
        if (OperatingSystem.IsWindows()) tag = CultureInfo.InstalledUICulture.Name;
        if (tag.StartsWith("zh", StringComparison.OrdinalIgnoreCase))
            return tag.Contains("TW") || tag.Contains("HK") || tag.Contains("MO") || tag.Contains("Hant") ? "zh-Hant" : "zh-Hans";
        return tag.Length >= 2 && tag is not ("C" or "POSIX") && char.IsAsciiLetter(tag[0]) ? tag[..2].ToLowerInvariant() : "en";
    }
}
