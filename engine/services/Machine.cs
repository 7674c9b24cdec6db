using System.Diagnostics.CodeAnalysis;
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
    public static string Language { get; } = OperatingSystem.IsLinux()
        ? LanguageOf([.. ((string[])["LC_ALL", "LC_MESSAGES", "LANG"]).Select(Environment.GetEnvironmentVariable)])
        : LanguageOf(PreferredLocale());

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

    /// <summary>From the system itself: .NET does not know it, as the game's number formats never follow it.</summary>
    private static unsafe string PreferredLocale()
    {
        using var all = SDL_GetPreferredLocales();
        return all is { Count: > 0 } ? $"{Marshal.PtrToStringUTF8((nint)all[0].language)}-{Marshal.PtrToStringUTF8((nint)all[0].country)}" : "";
    }

    /// <summary>The first that is not empty of what systems call languages, such as "zh_TW.UTF-8" or "zh-TW".</summary>
    public static string LanguageOf(params string?[] names)
    {
        string tag = (Array.Find(names, static name => !string.IsNullOrEmpty(name)) ?? "").Split('.')[0].Replace('_', '-');
        if (tag.StartsWith("zh", StringComparison.OrdinalIgnoreCase))
            return tag.Contains("TW") || tag.Contains("HK") || tag.Contains("MO") || tag.Contains("Hant") ? "zh-Hant" : "zh-Hans";
        return tag.Length >= 2 && tag is not ("C" or "POSIX") && char.IsAsciiLetter(tag[0]) ? tag[..2].ToLowerInvariant() : "en";
    }
}
