using System.Globalization;

namespace Purlpaws.Desktop;

/// <summary>What the command line asks for. A player needs none of it.</summary>
sealed class Options
{
    public const int Misused = 2, NoWindow = 3, NoPicture = 4, RunsAlready = 5;

    const string Usage = """
        Purlpaws [options]
          --size WIDTHxHEIGHT   the window's size in pixels (3:4, as large as fits)
          --data DIR            where preferences and saves go
          --backend DIR         the backend's own folder; games that share one are devices of one player
          --seed N              the same chances in every run
          --level NAME          opens one level at once: 7, or a test board such as portals
          --screenshot FILE     saves what the window shows as a PNG, then exits
          --after SECONDS       how much play comes before the screenshot (3)
        """;

    /// <summary>The window's width; null makes it as large as fits the screen well.</summary>
    public int? Width { get; private set; }
    public int? Height { get; private set; }
    public string? Screenshot { get; private set; }
    public double After { get; private set; } = 3;
    public GameOptions Game { get; private set; } = new();

    /// <summary>Reads the command line; null, with a message, if it makes no sense.</summary>
    public static Options? Read(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            string name = args[i];
            if (i + 1 == args.Length || !options.Take(name, args[++i]))
            {
                Console.Error.WriteLine($"Cannot use '{name}{(args[i] == name ? "" : " " + args[i])}'\n{Usage}");
                return null;
            }
        }
        return options;
    }

    bool Take(string name, string value)
    {
        switch (name)
        {
            case "--size":
                string[] sides = value.Split('x');
                if (sides.Length != 2 || !Whole(sides[0], out int width) || !Whole(sides[1], out int height))
                    return false;
                (Width, Height) = (width, height);
                return width is > 0 and <= 16384 && height is > 0 and <= 16384;
            case "--data":
                Game = Game with { DataFolder = Path.GetFullPath(value) };
                return value != "";
            case "--backend":
                Game = Game with { BackendFolder = Path.GetFullPath(value) };
                return value != "";
            case "--seed":
                if (!Whole(value, out int seed)) return false;
                Game = Game with { Seed = seed };
                return true;
            case "--level":
                Game = Game with { Level = value };
                return value != "";
            case "--screenshot":
                Screenshot = Path.GetFullPath(value);
                return value != "";
            case "--after":
                if (!double.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out double after))
                    return false;
                After = after;
                return after >= 0;
            default:
                return false;
        }
    }

    static bool Whole(string text, out int number) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);
}
