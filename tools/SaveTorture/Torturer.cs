using System.Diagnostics;
using System.Globalization;

namespace Purlpaws.Tools;

/// <summary>Starts the player and kills it, and compares what it had with what it finds again.</summary>
sealed class Torturer
{
    // Milliseconds
    const int LongestStart = 1500, LongestPlay = 400, LongestPatience = 60_000;

    readonly RandomSource random = new(1);
    readonly string folder = Directory.CreateTempSubdirectory("save-torture-").FullName;
    int kept, startsSeen;
    string? fault;

    public bool Run(int kills)
    {
        for (int i = 1; i <= kills && fault == null; i++)
        {
            // Every fourth dies on its way up, the others in the middle of their saving, however slow the machine is.
            if (i % 4 == 0) LiveAndDie(random.Range(0, LongestStart));
            else LiveAndDie(random.Range(0, LongestPlay), onceFound: true);
            if (i % 20 == 0) Console.WriteLine($"{i} kills, {startsSeen} full starts, {kept} wins on the disk");
        }
        // One more start has to find what the last kill has left.
        LiveAndDie(0, onceFound: true);

        Console.WriteLine(fault == null
            ? $"ok   {kills} kills: every win that was on the disk is there ({kept})" : $"MISS {fault}; see {folder}");
        if (fault == null) Directory.Delete(folder, recursive: true);
        return fault == null;
    }

    /// <param name="onceFound">The time counts from when the game has found its save.</param>
    void LiveAndDie(int milliseconds, bool onceFound = false)
    {
        var start = OwnProgram.With("play", folder);
        start.RedirectStandardOutput = start.RedirectStandardError = true;

        bool found = false;
        string errors = "";
        using var game = new Process { StartInfo = start };
        game.OutputDataReceived += (_, line) => found |= Hear(line.Data ?? "");
        game.ErrorDataReceived += (_, line) => errors += line.Data + "\n";
        game.Start();
        game.BeginOutputReadLine();
        game.BeginErrorReadLine();

        long began = Stopwatch.GetTimestamp();
        while (onceFound && !found && !game.HasExited && Lived() < LongestPatience) Thread.Sleep(1);
        if (onceFound) began = Stopwatch.GetTimestamp();
        while (!game.HasExited && Lived() < milliseconds) Thread.Sleep(1);
        if (game.HasExited) fault ??= $"The game ended by itself: {errors}";
        else game.Kill();
        game.WaitForExit();
        if (errors.Contains("cannot be read")) fault ??= errors;
        if (onceFound && !found) fault ??= $"The game does not start any more: {errors}";

        double Lived() => Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }

    /// <summary>Reads a line of the game's output; true when it has told what it found at its start.</summary>
    bool Hear(string line)
    {
        if (line.Split(' ') is not [("found" or "kept") and var what, var number]) return false;
        int wins = int.Parse(number, CultureInfo.InvariantCulture);
        if (what == "found")
        {
            startsSeen++;
            // The win under way may have come to the disk without the game being able to say so.
            if (wins < kept || wins > kept + 1) fault ??= $"{kept} wins were on the disk, {wins} are there";
        }
        kept = wins;
        return what == "found";
    }
}
