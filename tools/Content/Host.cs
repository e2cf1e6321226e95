/*
 * Defines the "host" command: it checks the content folder and, if that is sound, has HostFolder
 * write the served files with today's UTC date, printing its progress. The exit code is 0 once
 * published, and 1 for unsound content or a printed refusal.
 */
using System.CommandLine;

namespace Purlpaws.Tools;

/// <summary>Publishes the content.</summary>
static class Host
{
    public static Command Topic()
    {
        var target = new Argument<string>("HOST") { Description = "The web server's folder; made if there is none" };
        var content = Check.FolderArgument;
        var command = new Command("host", "Writes what a content host serves, if the content is sound: catalog, "
            + "bundles, texts, and the events of the next weeks") { target, content };
        command.SetAction(given =>
        {
            if (!Check.IsSound(given.GetValue(content)!)) return 1;
            string? refusal = new HostFolder(given.GetValue(target)!).Write(DateTime.UtcNow.Date, Console.WriteLine);
            if (refusal == null) return 0;
            Console.WriteLine(refusal);
            return 1;
        });
        return command;
    }
}
