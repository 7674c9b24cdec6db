/*
 * Shows a desktop notice by starting a helper program: PowerShell on Windows, osascript on macOS,
 * notify-send elsewhere. Show picks the command, hands over the texts and returns without waiting
 * for the helper to end.
 */
using System.ComponentModel;
using System.Diagnostics;

namespace Engine;

/// <summary>A notice of the desktop, shown by the program each system has for it. The texts travel beside the command, never in it.</summary>
internal static class DesktopNotice
{
    /// <summary>
    /// The sleep of 6 seconds outlasts the 5000 ms asked for the balloon, because disposing the
    /// icon ends it.
    /// </summary>
    private const string Windows = """
        Add-Type -AssemblyName System.Windows.Forms, System.Drawing
        $n = New-Object System.Windows.Forms.NotifyIcon
        $n.Icon = [System.Drawing.SystemIcons]::Information
        $n.Visible = $true
        $n.ShowBalloonTip(5000, $env:NOTICE_TITLE, $env:NOTICE_TEXT, 'None')
        Start-Sleep 6
        $n.Dispose()
        """;

    public static void Show(string title, string text)
    {
        // For notify-send, "--" ends the options, so a title like "-5" stays a title.
        var program = OperatingSystem.IsWindows() ? new ProcessStartInfo("powershell", ["-NoProfile", "-Command", Windows])
            : OperatingSystem.IsMacOS() ? new("osascript",
                ["-e", "on run argv", "-e", "display notification (item 2 of argv) with title (item 1 of argv)", "-e", "end run", title, text])
            : new ProcessStartInfo("notify-send", ["--app-name=Tavrin", "--", title, text]);
        program.CreateNoWindow = true;
        (program.Environment["NOTICE_TITLE"], program.Environment["NOTICE_TEXT"]) = (title, text);
        // Dispose lets go of the handle only; the helper runs on.
        try { Process.Start(program)?.Dispose(); }
        catch (Win32Exception) { Log.Once("This desktop shows no notices."); }
    }
}
