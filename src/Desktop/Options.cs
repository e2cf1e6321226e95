/*
 * Turns the command line into an Options object that Program and PlayLoop act on. Read takes the
 * arguments in pairs of name and value, finds the name in the known table and lets that entry's
 * reader store the value or refuse it. Settings of the game itself go through Start, which
 * replaces the Game record with a changed copy; the others land in properties here. List prints
 * its help from the same table, so a new entry there is both read and listed.
 */
using System.Globalization;

namespace Purlpaws.Desktop;

/// <summary>What the command line asks for. A player needs none of it.</summary>
sealed class Options
{
    /// <summary>
    /// Program returns these as exit codes; 0 is left for success and for the help text.
    /// </summary>
    public const int Misused = 2, NoWindow = 3, NoPicture = 4, RunsAlready = 5;

    /// <summary>Each option, what it takes and means, and what reads it: false if the value makes no sense.</summary>
    static readonly (string Name, string Value, string Meaning, Func<Options, string, bool> Read)[] known =
    [
        ("--size", "WIDTHxHEIGHT", "the window's size in pixels (3:4, as large as fits)", ReadSize),
        ("--data", "DIR", "where preferences and saves go",
            static (options, value) =>
                options.Start(value, game => game with { DataFolder = Path.GetFullPath(value) })),
        ("--backend", "DIR", "stands in for a server; games that share this folder are devices of one player",
            static (options, value) =>
                options.Start(value, game => game with { BackendFolder = Path.GetFullPath(value) })),
        ("--seed", "N", "the same chances in every run",
            static (options, value) =>
                Whole(value, out int seed) && options.Start(value, game => game with { Seed = seed })),
        ("--level", "NAME", "opens one level at once: 7, or a test board such as portals, which players don't have",
            static (options, value) => options.Start(value, game => game with { Level = value })),
        ("--screenshot", "FILE", "saves what the window shows as a PNG, then exits", ReadScreenshot),
        ("--after", "SECONDS", "how much play comes before the screenshot (3)", ReadAfter),
    ];

    /// <summary>The window's width; null makes it as large as fits the screen well.</summary>
    public int? Width { get; private set; }
    public int? Height { get; private set; }
    public string? Screenshot { get; private set; }
    /// <summary>
    /// Counts only together with Screenshot: PlayLoop takes the picture once the game's unscaled
    /// time has come this far.
    /// </summary>
    public double After { get; private set; } = 3;
    public GameOptions Game { get; private set; } = new();

    /// <summary>Reads the command line; null, with a message, if it makes no sense.</summary>
    public static Options? Read(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            string name = args[i];
            // For an unknown name Find returns a default tuple, whose Read is null; the next line
            // relies on that.
            var read = Array.Find(known, option => option.Name == name).Read;
            // The order matters: the first test keeps ++i inside the array, and i moves on to the
            // value only for a known name that has one.
            if (i + 1 == args.Length || read == null || !read(options, args[++i]))
            {
                // If args[i] is still the name, no value was taken: "--seed x" is reported as
                // '--seed x', but "--nonsense 1" as '--nonsense'.
                Console.Error.WriteLine($"Cannot use '{name}{(args[i] == name ? "" : " " + args[i])}'");
                List(Console.Error);
                return null;
            }
        }
        return options;
    }

    public static void List(TextWriter output)
    {
        output.WriteLine("Purlpaws [options]");
        // Pads name and value to 21 characters, aligned left, so that the meanings start in one
        // column.
        foreach (var option in known) output.WriteLine($"  {option.Name + " " + option.Value,-21} {option.Meaning}");
    }

    /// <summary>
    /// Passes the current Game through the change, so that several options add up in any order. An
    /// empty value is refused before the change runs, because Path.GetFullPath throws on one.
    /// </summary>
    bool Start(string value, Func<GameOptions, GameOptions> with)
    {
        if (value == "") return false;
        Game = with(Game);
        return true;
    }

    static bool ReadSize(Options options, string value)
    {
        // "600x800" gives 600 and 800; "600", "600X800" and "6x8x9" don't give two whole numbers
        // and are refused.
        string[] sides = value.Split('x');
        if (sides.Length != 2 || !Whole(sides[0], out int width) || !Whole(sides[1], out int height)) return false;
        (options.Width, options.Height) = (width, height);
        // Sides out of range are stored by now, but Read drops the whole object when a reader
        // returns false.
        return width is > 0 and <= 16384 && height is > 0 and <= 16384;
    }

    static bool ReadScreenshot(Options options, string value)
    {
        if (value == "") return false;
        // Made absolute here, so a relative path counts from the folder that is current while the
        // options are read.
        options.Screenshot = Path.GetFullPath(value);
        return true;
    }

    static bool ReadAfter(Options options, string value)
    {
        // The invariant culture reads "0.5" alike on every machine, whatever its decimal
        // separator.
        if (!double.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out double after)) return false;
        options.After = after;
        // Also false for NaN, which no comparison holds for.
        return after >= 0;
    }

    /// <summary>
    /// Takes digits with an optional sign in front; spaces, separators and numbers beyond the range
    /// of int give false.
    /// </summary>
    static bool Whole(string text, out int number) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);
}
