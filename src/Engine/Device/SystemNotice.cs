using System.ComponentModel;
using System.Diagnostics;

namespace Purlpaws.Engine;

/// <summary>A short message in the corner where the operating system shows those of all programs.</summary>
public static class SystemNotice
{
    const string WindowsScript = """
        Add-Type -AssemblyName System.Windows.Forms, System.Drawing
        $notice = New-Object Windows.Forms.NotifyIcon
        $notice.Icon = [Drawing.SystemIcons]::Information
        $notice.Visible = $true
        $notice.ShowBalloonTip(10000, $env:NOTICE_TITLE, $env:NOTICE_TEXT, 'None')
        Start-Sleep 10
        $notice.Dispose()
        """;

    const string MacScript = """
        on run argv
            display notification (item 2 of argv) with title (item 1 of argv)
        end run
        """;

    /// <param name="icon">A picture's path. Only Linux shows it.</param>
    public static void Show(string title, string text, string icon)
    {
        (string name, string[] arguments) = OperatingSystem.IsWindows()
            ? ("powershell.exe", (string[])["-NoProfile", "-NonInteractive", "-Command", WindowsScript])
            : OperatingSystem.IsMacOS() ? ("osascript", ["-e", MacScript, "--", title, text])
            : ("notify-send", ["--app-name", title, "--icon", icon, "--", title, text]);
        if (SystemPrograms.Find(name) is not { } program)
        {
            EngineLog.Info($"Without {name}, nobody is told: {text}");
            return;
        }
        try
        {
            // It goes on by itself: on Windows for as long as the message can be seen.
            Process.Start(new ProcessStartInfo(program, arguments)
            {
                Environment = { ["NOTICE_TITLE"] = title, ["NOTICE_TEXT"] = text },
                CreateNoWindow = true,
            })?.Dispose();
        }
        catch (Win32Exception error)
        {
            EngineLog.Warning($"{program} didn't start, so nobody is told: {text} ({error.Message})");
        }
    }
}
