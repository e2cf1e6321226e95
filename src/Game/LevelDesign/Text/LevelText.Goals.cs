/*
 * Reads the goal of a level and tests that something counts for it. ReadGoal looks the first word
 * up in goals and lets the entry read the rest; any other word has to be a colour with its number.
 * Goals that count cells need the board to be read already. CheckGoal is called later, from Check,
 * because it also looks at the generators and the colours that can appear.
 */
namespace Purlpaws;

public static partial class LevelText
{
    /// <summary>What can be a goal besides colours.</summary>
    static readonly Dictionary<string, (FieldTarget Target, Action<LevelProfile, Words> Read)> goals = new()
    {
        ["score"] = (FieldTarget.None, static (level, words) => level.targetScore = words.Number(1, int.MaxValue)),
        ["pillows"] = (FieldTarget.Jelly, static (level, words) =>
            level.targetJellyCount = CountCells(level, words, static cell => cell.pillowLevel > 0)),
        ["boxes"] = (FieldTarget.Block, static (level, words) =>
            level.targetBlocksCount = CountCellsWith(level, words,
                static layer => layer.blockIdentity.blockType == BlockType.Block)),
        ["pearls"] = (FieldTarget.Pearls, static (level, words) =>
            level.targetPearlsCount = CountCellsWith(level, words,
                static layer => layer.isChipBlock && layer.spawnBlockData.IsTarget())),
        ["chicks"] = (FieldTarget.Eggs, static (level, words) =>
            level.targetChicksCount = CountCellsWith(level, words,
                static layer => layer.spawnChipIdentity.type == ChipType.Chick)),
        // Ducks bring more bubbles than the board has.
        ["bubbles"] = (FieldTarget.Bubbles, static (level, words) =>
            level.targetBubbleCount = words.HasNumber ? words.Number(1, 999)
                : CountCells(level, words, static cell => cell.bubbleLevel > 0)),
        ["socks"] = (FieldTarget.HiddenObject, static (level, words) =>
        {
            // A sock is counted by its root, so one that has several parts counts once.
            level.targetHiddenObjectsCount = level.hiddenObjectRootDatas.Count;
            if (level.targetHiddenObjectsCount == 0) throw words.Fault("the board has no socks");
        }
        ),
        ["toys"] = (FieldTarget.SugarDrop, static (level, words) =>
            (level.targetSugarDropsCount, level.sugarMaxCount) = (words.Number(1, 99), 1)),
        ["thimbles"] = (FieldTarget.Thimble, static (level, words) =>
            level.targetThimblesCount = words.Number(1, 99)),
    };

    /// <summary>"goal purple 20 green 10", "goal toys 3", "goal boxes" for all boxes that the board has.</summary>
    static void ReadGoal(LevelProfile level, Words words)
    {
        string name = words.Take("a goal");
        if (goals.TryGetValue(name, out var goal))
        {
            level.target = goal.Target;
            goal.Read(level, words);
            return;
        }

        level.target = FieldTarget.Color;
        // The first pass uses the word already taken as the goal: for purple 20 green 10 the loop
        // adds purple with 20, then takes green and adds it with 10.
        for (; ; name = words.Take("a colour"))
        {
            if (!colors.TryGetValue(name, out var color)) throw words.Fault($"no goal is called \"{name}\"");
            // The test asks by colour and not by word, so p after purple is refused too.
            if (level.GetTargetCount(color) > 0) throw words.Fault($"\"{name}\" is there twice");
            level.targetEachColorCount.Add(new LevelProfile.ColorCount(color, words.Number(1, 999)));
            if (!words.More) break;
        }

        // The screen has places for two yarns, and a counter for food only where it is wanted alone.
        var wanted = level.targetEachColorCount;
        // The limits are tested once all colours are read, so a third one is refused only here.
        if (wanted.Count > 2) throw words.Fault("a goal has at most two colours");
        if (wanted.Count > 1 && wanted.Exists(static it => Chip.IsFoodColor(it.color)))
            throw words.Fault("food can only be a goal by itself");
    }

    /// <summary>Refuses a goal that nothing on the board or above it counts for.</summary>
    static void CheckGoal(LevelProfile level, Words goal)
    {
        // This local hides the dictionary of colour names. A colour is there if the board has it
        // or if the initial generation lists it.
        var colors = ColorsIn(level).Concat(level.initialGenConfigs.Select(static config => config.color)).ToHashSet();
        // Goals that count cells or socks have already refused a count of zero while being read,
        // and a score needs no certain thing on the board, so the rest pass. Bubbles are tested
        // here because a given number skips their count.
        bool isThere = level.target switch
        {
            FieldTarget.Color => level.targetEachColorCount.TrueForAll(wanted => colors.Contains(wanted.color)),
            FieldTarget.Thimble => Has(ChipType.Thimble, GeneratorFlags.Thimbles),
            FieldTarget.SugarDrop => Has(ChipType.Sugar, GeneratorFlags.Toys),
            FieldTarget.Bubbles => Has(ChipType.Duck, GeneratorFlags.Ducks)
                || level.data.Exists(static cell => cell.bubbleLevel > 0
                    || cell.spawnSettings.Exists(static layer => layer.blockIdentity.blockType == BlockType.Soap)),
            _ => true,
        };
        if (!isThere) throw goal.Fault("nothing in the level counts for the goal");

        // A thing is there if a generator makes it or if it lies in any layer of a cell, even
        // inside an obstacle.
        bool Has(ChipType type, GeneratorFlags source) => level.data.Exists(cell => cell.generatorFlags.HasFlag(source)
            || cell.spawnSettings.Exists(layer => layer.spawnChipIdentity.type == type));
    }

    /// <summary>
    /// A cell counts once, however many of its layers fit.
    /// </summary>
    static int CountCellsWith(LevelProfile level, Words words, Predicate<LevelSpawnIdentity> counts) =>
        CountCells(level, words, cell => cell.spawnSettings.Exists(counts));

    /// <summary>The number that the level says, or else all cells that have it.</summary>
    static int CountCells(LevelProfile level, Words words, Predicate<LevelSlotData> counts)
    {
        string name = words.Last;
        int there = level.data.FindAll(counts).Count;
        if (there == 0) throw words.Fault($"the board has no {name}");
        // With 12 boxes on the board, "goal boxes" gives 12 and "goal boxes 5" gives 5; the upper
        // bound keeps a level from wanting more than it has.
        return words.HasNumber ? words.Number(1, there) : there;
    }
}
