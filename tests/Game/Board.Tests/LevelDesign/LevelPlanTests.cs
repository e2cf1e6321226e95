/*
 * Checks the numbered levels as one sequence: how long something may stay away, how neighbours
 * differ, how often a goal repeats, where fish swim and how rich the end is. The levels are read
 * once into a shared list, which the tests don't change. KindsOf turns a level into a sorted set
 * of names, which three of the tests compare or count.
 */
namespace Purlpaws.Tests.Match3.Board;

/// <summary>What the levels are as a row, one after another; content/levels/README.md says why.</summary>
public sealed class LevelPlanTests
{
    /// <summary>
    /// LongestAbsence counts the levels between two sightings: from 10 to 61 there are 50, which
    /// passes, while 62 would be too late. The two constants that begin with First are level
    /// numbers, counted from 1.
    /// </summary>
    const int LongestAbsence = 50, FirstOtherGoal = 7, FirstWithFish = 14, LengthOfFinale = 10, KindsInFinale = 3;

    /// <summary>
    /// Level n stands at index n - 1, which holds only while the file names run from 001 without a
    /// gap. The pattern leaves out variants such as 012_b.
    /// </summary>
    static readonly List<LevelProfile> levels = Directory.GetFiles(Path.Combine(Assets.Folder, "levels"), "???.txt")
        .Order(StringComparer.Ordinal)
        .Select(static file => LevelText.Read(File.ReadAllText(file)))
        .ToList();

    [Fact]
    public void What_was_taught_comes_back_within_fifty_levels()
    {
        var lastSeen = new Dictionary<string, int>();
        var absences = new List<string>();
        for (int number = 1; number <= levels.Count; number++)
            foreach (string kind in KindsOf(levels[number - 1])) See(kind, number);
        // The end counts as a sighting of each kind, or one that vanished for good would go
        // unnoticed.
        foreach (string kind in lastSeen.Keys.ToList()) See(kind, levels.Count + 1);
        Assert.Empty(absences);

        void See(string kind, int number)
        {
            // A first sighting takes its own number as the last one, which gives an absence of -1
            // and passes.
            int last = lastSeen.GetValueOrDefault(kind, number);
            if (number - last - 1 > LongestAbsence) absences.Add($"{kind} after {last}");
            lastSeen[kind] = number;
        }
    }

    [Fact]
    public void Neighbours_differ_in_goal_or_obstacles()
    {
        // The kinds are sorted, so equal sets give equal text. Amounts and the layout of the board
        // make no difference here.
        var plans = levels.ConvertAll(static level =>
            $"{level.target} {string.Join(' ', level.GetTargetColors())}: {string.Join(' ', KindsOf(level))}");
        Assert.DoesNotContain(plans.Zip(plans.Skip(1)), static pair => pair.First == pair.Second);
    }

    [Fact]
    public void The_same_goal_comes_three_times_in_a_row_at_most()
    {
        // Four levels in a row are compared by target alone, not by colours. With 20 levels the
        // last four start at 17.
        var goals = levels.ConvertAll(static level => level.target);
        // The first lessons all want yarn.
        Assert.DoesNotContain(Enumerable.Range(FirstOtherGoal, levels.Count - FirstOtherGoal - 2), number =>
            goals.GetRange(number - 1, 4).Distinct().Count() == 1);
    }

    /// <summary>Without fish the pet's plate, most abilities and some quests do nothing.</summary>
    [Fact]
    public void Fish_swim_in_every_second_level() =>
        Assert.DoesNotContain(Enumerable.Range(FirstWithFish, levels.Count - FirstWithFish + 1), static number =>
            number % 2 == 0 && levels[number - 1].GetCurrentFoodColor() == ChipColor.None);

    /// <summary>
    /// The average decides, so a single level of the finale may have fewer than three kinds.
    /// </summary>
    [Fact]
    public void The_finale_mixes_what_was_taught() =>
        Assert.True(levels.TakeLast(LengthOfFinale).Average(static level => KindsOf(level).Count) >= KindsInFinale);

    /// <summary>All that a level has beyond plain chips and the specials that any match can make.</summary>
    static SortedSet<string> KindsOf(LevelProfile level)
    {
        var kinds = new SortedSet<string>(StringComparer.Ordinal);
        if (level.limitation == Limitation.Time) kinds.Add("Time");
        if (level.target == FieldTarget.None) kinds.Add("Score");
        if (level.sugarMaxCount > 0) kinds.Add("Toy");
        if (level.thimbleMaxCount > 0) kinds.Add("Thimble");
        if (level.ducksMaxCount > 0) kinds.Add("Duck");
        if (level.conveyorRootDatas.Count > 0) kinds.Add("Belt");
        if (level.hiddenObjectRootDatas.Count > 0) kinds.Add("Sock");
        foreach (var wall in level.walls) kinds.Add($"{wall.wallType}");
        foreach (var cell in level.data)
        {
            if (cell.gravity != Side.Bottom) kinds.Add("Wind");
            if (cell.portalId != 0) kinds.Add("Portal");
            if (cell.pillowLevel > 0) kinds.Add("Pillow");
            if (cell.bubbleLevel > 0) kinds.Add("Bubble");
            if (cell.slotFlags.HasFlag(SlotFlags.Tube)) kinds.Add("Tube");
            foreach (var layer in cell.spawnSettings)
            {
                if (layer.spawnBlock) kinds.Add(NameOf(layer.spawnBlockData));
                if (layer.spawnChipIdentity.type is ChipType.HorBomb or ChipType.VertBomb) kinds.Add("Line");
                if (layer.spawnChipIdentity.type == ChipType.ExtraMoves) kinds.Add("ExtraMoves");
            }
        }
        return kinds;
    }

    /// <summary>
    /// Parts of one obstacle share its name, so that they count as one kind. A Stone that is no
    /// target has to be caught before the last arm, which would name it Stone.
    /// </summary>
    static string NameOf(LevelSpawnBlockData obstacle) => obstacle.blockIdentity.blockType switch
    {
        BlockType.Scissors or BlockType.TapePart => $"{BlockType.Bag}",
        BlockType.VineRoot => $"{BlockType.Vine}",
        BlockType.CakePart => $"{BlockType.Cake}",
        BlockType.Stone when !obstacle.IsTarget() => "Seaweed",
        var type => $"{type}",
    };
}
