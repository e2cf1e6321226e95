using System.ComponentModel;
using System.Diagnostics;

namespace Purlpaws.Engine;

/// <summary>A short message in the corner where macOS and Linux show those of all programs.</summary>
public static class SystemNotice
{
    const string MacScript = """
        on run argv
            display notification (item 2 of argv) with title (item 1 of argv)
        end run
        """;

    /// <param name="sender">The game's name. Only Linux shows it, and the icon.</param>
    /// <param name="icon">A picture's path.</param>
    public static void Show(string sender, string title, string text, string icon)
    {
        (string name, string[] arguments) = OperatingSystem.IsMacOS()
            ? ("osascript", (string[])["-e", MacScript, "--", title, text])
            : ("notify-send", ["--app-name", sender, "--icon", icon, "--", title, text]);
        if (SystemPrograms.Find(name) is not { } program)
        {
            EngineLog.Info($"Without {name}, nobody is told: {text}");
            return;
        }
        try
        {
            Process.Start(program, arguments).Dispose();
        }
        catch (Win32Exception error)
        {
            EngineLog.Warning($"{program} didn't start, so nobody is told: {text} ({error.Message})");
        }
    }
}
