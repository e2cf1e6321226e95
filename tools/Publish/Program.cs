/*
 * Builds the game for each chosen system into a folder of its own, then has PublishedGame add the
 * licences and look for faults. The paths to the sources are relative, so it has to be started in
 * the folder that holds src.
 */
using System.CommandLine;
using System.Diagnostics;
using System.Text.Json;
using System.Text.RegularExpressions;

var folder = new Argument<string>("FOLDER")
{
    Description = "For the games",
    DefaultValueFactory = _ => "out/published",
};
var systems = new Option<string[]>("--system")
{
    Description = "Can be given more than once; by default all",
    DefaultValueFactory = _ => [.. PublishedGame.Systems],
};
systems.AcceptOnlyFromAmong([.. PublishedGame.Systems]);
var command = new RootCommand("Publishes the game for each system, and looks whether all is there that a player needs.")
{
    folder, systems,
};
// The exit code is the number of systems that failed; one failure doesn't keep the others from
// being published.
command.SetAction(given => given.GetValue(systems)!.Count(system => !Publish(system, given.GetValue(folder)!)));
return command.Parse(args).Invoke();

static bool Publish(string system, string folder)
{
    string target = Path.GetFullPath(Path.Combine(folder, system));
    // What an earlier version left there would be shipped as well.
    if (Directory.Exists(target)) Directory.Delete(target, recursive: true);

    // MSBuild would read such signs in a folder's name as its own.
    string escaped = Regex.Replace(target, @"[%$@'();?*]", static sign => Uri.HexEscape(sign.Value[0]));
    // Only MSBuild gets the escaped path; the code below opens the plain one.
    using var publishing = Process.Start("dotnet",
        ["publish", "src/Desktop", "-r", system, "-o", escaped, "--nologo", "-v", "quiet"]);
    publishing.WaitForExit();
    if (publishing.ExitCode != 0) return false;

    var game = new PublishedGame(system, target);
    // The licences come first, so that the search for faults and the size include their file.
    string[] faults = [.. game.AddLicences(PackagesFolder()), .. game.FindFaults()];
    Console.WriteLine($"{target}: {game.Megabytes} MB, {faults.Length} faults");
    foreach (string fault in faults) Console.WriteLine("  " + fault);
    return faults.Length == 0;
}

// As written down while publishing: everybody may have them elsewhere.
static string PackagesFolder()
{
    using var restored = JsonDocument.Parse(File.ReadAllBytes("src/Desktop/obj/project.assets.json"));
    // The folders are the names of the properties, not their values; the first one is taken.
    return restored.RootElement.GetProperty("packageFolders").EnumerateObject().First().Name;
}
