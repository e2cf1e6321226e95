using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    public event Action<ChipType, ChipColor, int>? onColorCollected;

    /// <summary>Pillows on the board at the start.</summary>
    public int jellyCountTotal { get; private set; }

    // What has been collected for the goal; obstacles and chips raise their own.
    public int currentBlocksCount { get; set; }
    public int currentThimblesCount { get; set; }
    public int currentBubbleCount { get; set; }
    public int currentChicksCount { get; set; }
    public int currentPearlsCount { get; set; }
    public int currentBagCount { get; set; }
    public int currentPyramidsCount { get; set; }
    public int currentHiddenObjectsCount { get; set; }
    public int currentPinCushionCount { get; set; }

    /// <summary>Toys that are down, and toys that have still to come.</summary>
    public int targetSugarDropsCount { get; set; }
    public int creatingSugarDropsCount { get; set; }

    /// <summary>How many chips of each colour the goal still wants.</summary>
    public List<LevelProfile.ColorCount> countOfEachTargetCount { get; } = new();

    /// <summary>Counts chips for a goal of colours; false if that colour isn't wanted.</summary>
    public bool CollectTarget(ChipType chipType, ChipColor color, int count)
    {
        if (!isPlaying) return false;
        int wanted = countOfEachTargetCount.FindIndex(target => target.color == color);
        if (wanted >= 0) countOfEachTargetCount[wanted] = countOfEachTargetCount[wanted].AddCount(-count);
        if (chipType == ChipType.SimpleChip && color == ChipColor.Fish) totalFishCollected += count;
        onColorCollected.SafeInvoke(chipType, color, count);
        return wanted >= 0;
    }

    /// <summary>The session's counters, for a simulated board.</summary>
    public Match3GameData GetGameData() => new(
        sugarDropCount: creatingSugarDropsCount,
        swapEventDelayed: swapEventDelayed,
        bubbleCount: currentBubbleCount,
        sugarCount: targetSugarDropsCount,
        chicksCount: currentChicksCount,
        pyramidsCount: currentPyramidsCount,
        bagCount: currentBagCount,
        blocksCount: currentBlocksCount,
        thimblesCount: currentThimblesCount,
        targetColors: M3Helper.ToBiColorValues(countOfEachTargetCount),
        hiddenObjectsCount: currentHiddenObjectsCount,
        pearlsCount: currentPearlsCount,
        pinCushionCount: currentPinCushionCount);

    void PrepareGoal()
    {
        currentBlocksCount = currentThimblesCount = currentBubbleCount = currentChicksCount = currentPearlsCount
            = currentBagCount = currentPyramidsCount = currentHiddenObjectsCount = currentPinCushionCount
            = targetSugarDropsCount = 0;
        jellyCountTotal = Slot.GetJellyCount();
        creatingSugarDropsCount =
            level.target == FieldTarget.SugarDrop ? level.targetSugarDropsCount - SugarChip.ActiveCount : 0;
        countOfEachTargetCount.Clear();
        if (level.target == FieldTarget.Color) countOfEachTargetCount.AddRange(level.targetEachColorCount);
    }

    bool IsGoalReached(FieldTarget goal) => goal switch
    {
        FieldTarget.Jelly => Slot.GetJellyCount() == 0,
        FieldTarget.Color => countOfEachTargetCount.TrueForAll(static wanted => wanted.count <= 0),
        _ => GoalKind.Of(goal).Done() >= GoalKind.Of(goal).Wanted(level),
    };

    /// <summary>The level is won as soon as its goal is reached, and the move that is being made is spent.</summary>
    IEnumerator TargetSession(FieldTarget goal)
    {
        Core.Map<IPlate>(static plate => plate.Refresh(animated: false, resetUsage: true));
        yield return null;
        ShowStatus("Level Number", LevelInPlay.Number);
        ShowStatus("Level Difficulty", level.difficulty);
        ShowStatus(TargetStatus, "Playing.");
        while (!IsGoalReached(goal) || IsMoving()) yield return null;
        GameWin();
        ShowStatus(TargetStatus, "Complete.");

        // Behind the pause menu a move never ends, and the player could still give up a level that is won.
        bool IsMoving() => (swaping || isMoveDue) && TimeScaleUtil.TimeScale > 0;
    }
}
