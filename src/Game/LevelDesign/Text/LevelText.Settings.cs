/*
 * Reads the setting lines of a level's text into its LevelProfile. ReadSettings first refuses
 * unknown and doubled names, then hands each line to the delegate that the readers table keeps
 * under its name, in the order of that table and not of the text. A reader takes its words one
 * after the other, writes straight into the level and throws a fault where something doesn't fit,
 * so a failed level can stay half filled. ReadColors serves "colours", "start" and "yarn" alike,
 * and obstacles add lines of their own through AddSetting.
 */
using System.Globalization;
using Purlpaws.Abilities;

namespace Purlpaws;

public static partial class LevelText
{
    /// <summary>What can be set, in the order in which it is read: later ones build on earlier ones.</summary>
    static readonly OrderedDictionary<string, Action<LevelProfile, Words>> readers = new()
    {
        ["sock"] = ReadSock,
        ["goal"] = ReadGoal,
        ["moves"] = static (level, words) => level.limit = words.Number(1, 99),
        ["seconds"] = static (level, words) =>
            (level.limitation, level.limit) = (Limitation.Time, words.Number(1, 999)),
        ["colours"] = static (level, words) =>
        {
            level.onUpdateGenConfigs = ReadColors(words, withDucks: true);
            // Ducks are left out of the first board. "start" stands after "colours" in this table,
            // so its list replaces this one whichever line comes first in the text.
            level.initialGenConfigs = level.onUpdateGenConfigs.FindAll(static config => config.type != ChipType.Duck);
        },
        ["start"] = static (level, words) => level.initialGenConfigs = ReadColors(words),
        ["yarn"] = ReadYarn,
        ["stars"] = static (level, words) =>
        {
            level.firstStarScore = words.Number(1, int.MaxValue);
            // The score before is the lowest one allowed here, so the three can be equal but never
            // fall: 100 100 300 passes, 100 50 300 doesn't.
            level.secondStarScore = words.Number(level.firstStarScore, int.MaxValue);
            level.thirdStarScore = words.Number(level.secondStarScore, int.MaxValue);
        },
        ["difficulty"] = static (level, words) => level.difficulty = words.Fraction(0, 100),
        ["bags"] = static (level, words) => level.smartRandomEnabled = words.Switch(),
        ["checks"] = static (level, words) => level.validateGeneratorColors = words.Switch(),
        ["planner"] = static (level, words) => level.ddEnabled = words.Switch(),
        ["closeness"] = ReadCloseness,
        ["ignore"] = ReadIgnored,
        ["plate"] = static (level, words) => level.fishBowlCapacity = words.Number(1, 99),
        ["ability"] = static (level, words) => level.RecommendedAbility = ReadAbility(words),
        ["toys"] = ReadToys,
        ["thimbles"] = static (level, words) =>
        {
            level.thimbleMaxCount = words.Number(1, MostCells);
            // Without "every" the step is set to 1, not left as it was.
            level.thimbleFrequencyStep = words.TakeIf("every") ? words.Number(1, 99) : 1;
        },
        ["ducks"] = static (level, words) =>
        {
            level.ducksMaxCount = words.Number(1, MostCells);
            level.ducksProbability = words.TakeIf("times") ? words.Fraction(0.01f, 99) : 1;
        },
        ["exit"] = static (level, words) =>
        {
            // Adds the flag to those the cell has, so several "exit" lines add up.
            foreach (var cell in words.Cells(level)) cell.slotFlags |= SlotFlags.ToyDrop;
        },
        ["fall"] = ReadFall,
        ["wall"] = ReadWalls,
        ["portal"] = ReadPortal,
        ["belt"] = ReadBelt,
        ["gen"] = ReadGenerator,
    };

    /// <summary>Chips in a bag for each unit of a colour's weight: so many that players can't count along.</summary>
    const int Share = 10;

    /// <summary>
    /// Names that may stand on several lines; their readers add to the level or work cell by cell.
    /// AddSetting puts the lines of the obstacles in here too.
    /// </summary>
    static readonly HashSet<string> repeatable = ["closeness", "sock", "exit", "fall", "wall", "portal", "belt", "gen"];

    internal static IEnumerable<string> SettingWords => readers.Keys.Concat(goals.Keys);

    /// <summary>
    /// Works in two passes, so that no line is read before the names of all lines are known to be
    /// good. The second pass relies on that: each name has its place in the table.
    /// </summary>
    static void ReadSettings(LevelProfile level, List<Words> settings)
    {
        foreach (var words in settings)
        {
            if (!readers.ContainsKey(words.Name))
                throw words.Fault($"nothing can be set that is called \"{words.Name}\"");
            // Find gives the first line of that name, so the second one is refused here.
            if (!repeatable.Contains(words.Name) && settings.Find(other => other.Name == words.Name) != words)
                throw words.Fault($"\"{words.Name}\" is there twice");
        }
        // A "gen" line written above "colours" is still read after it and can check its colours.
        // The sort is stable, so lines of the same name keep their order in the text.
        foreach (var words in settings.OrderBy(static words => readers.IndexOf(words.Name)))
        {
            // The name is still the next word; with it gone, the reader begins at its values.
            words.Take("");
            readers[words.Name](level, words);
            // Readers stop at a word they don't expect and leave it. This is where it is noticed,
            // as in "moves 20 30".
            if (words.More) throw words.Fault($"\"{words.Next}\" is one too many for \"{words.Name}\"");
        }
    }

    /// <summary>"purple green blue:2": how often each comes, measured against the others.</summary>
    static List<GenConfig> ReadColors(Words words, bool withDucks = false)
    {
        var configs = new List<GenConfig>();
        // Takes a word before it asks for more, so a line without any colour is a fault and the
        // list is never empty.
        do
        {
            string word = words.Take("a colour");
            string[] parts = word.Split(':');
            int ratio = 1;
            // "duck" counts as a word only where the caller allows it. It gets the colour Random,
            // so the check for doubles below also finds a second duck.
            var (color, type) = withDucks && parts[0] == "duck" ? (ChipColor.Random, ChipType.Duck)
                : colors.TryGetValue(parts[0], out var known) ? (known, ChipType.SimpleChip)
                : throw words.Fault($"no colour is called \"{parts[0]}\"");
            // A word without a colon keeps the weight 1. NumberStyles.None allows digits only, so
            // "blue:+2" fails as "blue:0" and "blue:2:3" do.
            if (parts.Length > 2 || parts.Length == 2
                && (!int.TryParse(parts[1], NumberStyles.None, null, out ratio) || ratio is < 1 or > 99))
                throw words.Fault($"\"{word}\" should have a weight from 1 to 99, such as blue:2");
            if (LevelProfile.GenConfigContainsColor(configs, color))
                throw words.Fault($"\"{parts[0]}\" is there twice");
            // "purple green blue:2" becomes 10, 10 and 20.
            configs.Add(new GenConfig(color, type, ratio * Share));
        }
        while (words.More);
        return configs;
    }

    static AbilityType ReadAbility(Words words)
    {
        string name = words.Take("an ability");
        // TryParse also accepts a number that belongs to no ability; IsDefined refuses it.
        return Enum.TryParse(name, ignoreCase: true, out AbilityType ability) && Enum.IsDefined(ability)
            ? ability
            : throw words.Fault($"no ability is called \"{name}\"");
    }

    /// <summary>"closeness BirdOnBowl 0:0 10:30:4:4 20:100": the keys of a curve, each a move and a percent, and if
    /// wanted the slopes before and after it.</summary>
    static void ReadCloseness(LevelProfile level, Words words)
    {
        var ability = ReadAbility(words);
        var keys = new List<CurveKey>();
        do
        {
            // Two numbers make a key without slopes and four make one with both; "10:30:4" has
            // three and is a fault.
            keys.Add(Array.ConvertAll(words.Take("a key").Split(':'), part => words.Fraction(part, -999, 999)) switch
            {
                [var time, var value] => new CurveKey(time, value),
                [var time, var value, var slopeIn, var slopeOut] => new CurveKey(time, value, slopeIn, slopeOut),
                _ => throw words.Fault($"\"{words.Last}\" should be a move and a percent, such as 10:30"),
            });
        }
        while (words.More);

        // Begins with what earlier lines have set and appends one curve, so each "closeness" line
        // adds to the last and nothing else in the config is lost.
        var config = level.ddLevelConfig ?? new DDLevelConfig();
        level.ddLevelConfig = config with
        {
            abilityClosenessDatas = [.. config.abilityClosenessDatas ?? [], new(ability, new Curve([.. keys]))],
        };
    }

    /// <summary>"ignore WinStreak 5": counters of the player tracker, by name or number.</summary>
    static void ReadIgnored(LevelProfile level, Words words)
    {
        var conditions = new List<TrackerConditionOption>();
        do
        {
            string name = words.Take("a counter");
            conditions.Add(
                Enum.TryParse(name, ignoreCase: true, out TrackerConditionOption option) && Enum.IsDefined(option)
                    ? option
                    : throw words.Fault($"no counter is called \"{name}\""));
        }
        while (words.More);
        // Keeps the curves of the "closeness" lines, which are read before this one and live in
        // the same config.
        level.ddLevelConfig = (level.ddLevelConfig ?? new DDLevelConfig()) with { ignoredConditions = conditions };
    }

    /// <summary>"yarn 3 2 2 blue red": so many coils for each star. A star pays one colour, each in turn.</summary>
    static void ReadYarn(LevelProfile level, Words words)
    {
        // Either all three numbers are there or none; a line that begins with a colour gets 3, 2
        // and 2.
        int[] coils = words.HasNumber ? [words.Number(0, 99), words.Number(0, 99), words.Number(0, 99)] : [3, 2, 2];
        var yarns = ReadColors(words).ConvertAll(static config => config.color);
        if (yarns.Contains(ChipColor.Fish)) throw words.Fault("fish isn't yarn");

        List<LevelReward>[] stars = [level.firstStarRewards, level.secondStarRewards, level.thirdStarRewards];
        // "yarn 3 2 2 blue red" pays 3 blue, 2 red and 2 blue. The colour goes by the star's
        // place, so a star with 0 coils still uses up its turn. The cast to LevelRewardType needs
        // the yarn colours to have the same numbers in both enums.
        for (int star = 0; star < stars.Length; star++)
            if (coils[star] > 0)
                stars[star].Add(new LevelReward((LevelRewardType)yarns[star % yarns.Count], coils[star]));
    }

    /// <summary>"toys comb 2 every 4": combs, two on the board at a time, and another one every four moves.</summary>
    static void ReadToys(LevelProfile level, Words words)
    {
        string name = words.Take("a toy");
        // The level stores the place in this list, so a change of its order changes which toy a
        // level gets.
        level.sugarTypeIndex = Array.IndexOf(["bow", "comb", "rattle"], name);
        if (level.sugarTypeIndex < 0) throw words.Fault($"no toy is called \"{name}\"");
        level.sugarMaxCount = words.Number(1, MostCells);
        // Both endings are optional but have a fixed order: with "every" before "times", the
        // "times" is left over and refused by ReadSettings. What isn't named keeps the value that
        // the level has.
        if (words.TakeIf("times")) level.sugarGenerateCount = words.Number(1, 99);
        if (words.TakeIf("every")) level.sugarFrequencyStep = words.Number(1, 99);
    }

    /// <summary>"sock T 3,2 x2 turned left down": lies under the pillows,
    /// from its cell to the right and up unless it says otherwise.</summary>
    static void ReadSock(LevelProfile level, Words words)
    {
        string shape = words.Take("a shape");
        // The prefix keeps the search to names that begin with Sock_. Unlike abilities and
        // counters, the shape has to be written in the right case.
        if (!Enum.TryParse($"Sock_{shape}", out HiddenObjectType type))
            throw words.Fault($"no sock has the shape \"{shape}\"");
        var coord = words.Cell(level).coord;
        // Only looks at the next word. It is taken below if it was a size, and otherwise stays for
        // "turned", "left" and "down", which have to come in this order.
        float scale = words.Next switch { "x1.5" => 1.5f, "x2" => 2, "x2.5" => 2.5f, _ => 1 };
        if (scale != 1) words.Take("");
        bool rotate = words.TakeIf("turned");
        var flip = new int2(words.TakeIf("left") ? -1 : 1, words.TakeIf("down") ? -1 : 1);

        // A turned sock needs the board's height for its width, so the room is turned instead of
        // the shape.
        var room = rotate ? new int2(level.height, level.width) : new int2(level.width, level.height);
        if (!HiddenObjectPatternInfo.GetScaleVariants(type, room).Contains(scale))
            throw words.Fault($"this sock doesn't come in this size");
        var cells = HiddenObjectPatternInfo.CellsUnder(type, coord, scale, rotate, flip).ToList();
        // All cells are checked before the sock is added: each has to exist and be free of the
        // socks from earlier lines.
        foreach (var cell in cells)
        {
            if (level.GetSlotDataAt(cell) == null) throw words.Fault($"there is no cell for the sock at {Text(cell)}");
            if (level.hiddenObjectRootDatas.Exists(other => other.Contains(cell)))
                throw words.Fault($"two socks meet at {Text(cell)}");
        }
        // Each cell's place in the list becomes its number within the sock, so the order that
        // CellsUnder gives matters.
        level.hiddenObjectRootDatas.Add(new HiddenObjectRootData(coord, scale, rotate, flip,
            cells.Select((cell, index) => new HiddenObjectData(cell, type, index)).ToArray()));
    }
}
