/*
 * Reads a location's text into the places that its template is built from. ReadAll takes each file
 * through Read, which has Parse split it into lines and hand the words of each to the other Read.
 * The order of lines matters: "ends" fixes the origin for all places, and a prop may only name a
 * level listed above it.
 */
using System.Globalization;
using Side = Purlpaws.ZeppelinController.Side;

namespace Purlpaws;

/// <summary>
/// Where things stand in a location, as the text beside its drawing says; content/art/map/README.md is the guide.
/// All places are seen from the middle between the location's two ends, y upwards.
/// </summary>
sealed class LocationPlan(string name)
{
    public const string Folder = "art/map/locations";

    /// <summary>What may stand beside a level.</summary>
    public enum PropKind { Chest, Pattern, Garment, Stand }

    /// <summary>The y of the middle in the drawing.</summary>
    float middle;

    public string Name => name;
    /// <summary>
    /// Made from the name alone, so a renamed file counts as another location.
    /// </summary>
    public string Guid => Tables.DerivedGuid($"location/{name}");
    public string SceneryArt => $"map/locations/{name}";

    /// <summary>The distance between the location's ends.</summary>
    public float Height { get; private set; }

    /// <summary>The drawing's upper edge.</summary>
    public float PictureTop => middle;

    public List<Vector2> Levels { get; } = [];

    /// <summary>The level counts from 0.</summary>
    public List<(PropKind Kind, int Level, Vector2 Place)> Props { get; } = [];

    public List<(Side Side, ZeppelinType Craft, Vector2 Place)> Landings { get; } = [];
    public Vector2? Party { get; private set; }

    /// <summary>A faulty line is reported, as "file:line: what", and left out.</summary>
    public static List<LocationPlan> ReadAll(Action<string> report) =>
        ContentFiles.List($"{Folder}/*.txt").ConvertAll(path => Read(path, report));

    public static LocationPlan Parse(string name, string text, Action<string> report)
    {
        var plan = new LocationPlan(name);
        foreach (var (index, line) in text.Split('\n').Index())
        {
            try
            {
                // Trimming also takes off the carriage return of a Windows line end, so that the
                // last number still parses.
                plan.Read(line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
            }
            catch (Exception fault) when (fault is FormatException or OverflowException)
            {
                report($"{Folder}/{name}.txt:{index + 1}: {fault.Message}");
            }
        }
        return plan;
    }

    static LocationPlan Read(string path, Action<string> report)
    {
        while (true)
        {
            string file = ContentFiles.Locate(path);
            // Faults are gathered first, because a refused file is located and read again, and
            // then only the faults of the last reading are reported.
            var faults = new List<string>();
            var plan = Parse(Path.GetFileNameWithoutExtension(path), File.ReadAllText(file), faults.Add);
            if (faults.Count > 0 && ContentFiles.Refuse(path, file, faults[0])) continue;
            faults.ForEach(report);
            return plan;
        }
    }

    void Read(string[] words)
    {
        switch (words)
        {
            case [] or [['#', ..], ..]:
                break;
            // The drawing's y grows downwards, so the lower end has the larger number. "ends 2000
            // 400" gives a Height of 1600 and a middle of 1200; a y of 1500 then becomes -300.
            // Ends in the wrong order fall through to the default case.
            case ["ends", var lower, var upper] when Number(lower) > Number(upper):
                (Height, middle) = (Number(lower) - Number(upper), (Number(lower) + Number(upper)) / 2f);
                break;
            case ["level", var x, var y]:
                Levels.Add(Place(x, y));
                break;
            case ["party", var x, var y]:
                Party = Place(x, y);
                break;
            case [("up" or "down") and var side, ("zeppelin" or "elevator") and var craft, var x, var y]:
                Landings.Add((side == "up" ? Side.Up : Side.Down,
                    craft == "elevator" ? ZeppelinType.Elevator : ZeppelinType.Default, Place(x, y)));
                break;
            case [("chest" or "pattern" or "garment" or "stand") and var kind, var level, var x, var y]:
                // Levels count from 1 in the text and from 0 in Props: after three "level" lines,
                // 3 is accepted and stored as 2, while 4 is a fault.
                if (Number(level) < 1 || Number(level) > Levels.Count)
                    throw new FormatException($"the lines above have no level {level}");
                Props.Add((Enum.Parse<PropKind>(kind, ignoreCase: true), Number(level) - 1, Place(x, y)));
                break;
            default:
                throw new FormatException($"'{string.Join(' ', words)}' is not understood");
        }
    }

    /// <summary>
    /// Height is 0 until "ends" has been read, and without the middle no place can be worked out.
    /// </summary>
    Vector2 Place(string x, string y) => Height > 0
        ? new Vector2(Number(x) - Screen.Width / 2, middle - Number(y))
        : throw new FormatException("'ends' has to come first");

    /// <summary>
    /// Throws on a word that is no whole number or is too large; Parse catches both, before the
    /// line has added anything.
    /// </summary>
    static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);
}
