using System.CommandLine;

namespace Purlpaws.Tools;

/// <summary>Names each fault of the content, in seconds and without playing.</summary>
static class Check
{
    public static Argument<string> FolderArgument => new("CONTENT")
    {
        Description = "The folder to read",
        DefaultValueFactory = static _ => "content",
    };

    public static Command Topic()
    {
        var folder = FolderArgument;
        var command = new Command("check", "Names file and line of each fault; ends with 1 if there is one") { folder };
        command.SetAction(given => IsSound(given.GetValue(folder)!) ? 0 : 1);
        return command;
    }

    /// <summary>Makes that folder the game's own, and prints what is wrong in it.</summary>
    public static bool IsSound(string folder)
    {
        ResetGame();
        Assets.Folder = Path.GetFullPath(folder);
        if (!Directory.Exists(Path.Combine(Assets.Folder, "levels")))
        {
            Console.WriteLine($"There is no content in {Assets.Folder}: start this beside 'content', or name it");
            return false;
        }

        Art.Folder = Path.Combine(Assets.Folder, "art");
        SkeletonData.Folder = Path.Combine(Assets.Folder, "skeletons");
        List<string> faults = [.. ContentCheck.FindFaults(), .. DrawingCheck.FindFaults(), .. Colours.FindFaults()];
        // What a faulty table or text takes with it would be told twice.
        if (faults.Count == 0) faults.AddRange(FindMissing());
        faults.ForEach(Console.WriteLine);
        Console.WriteLine(faults.Count switch
        {
            0 => "The content is sound",
            1 => "1 fault",
            int many => $"{many} faults",
        });
        return faults.Count == 0;
    }

    /// <summary>What screens and pieces ask for, and isn't there.</summary>
    static IReadOnlyList<string> FindMissing()
    {
        Subsystems.BuildServices(StartStage.UI);
        AudioServices.Build();
        GameStart.RegisterPieces();
        return Inspection.LookAtTemplates();
    }
}
