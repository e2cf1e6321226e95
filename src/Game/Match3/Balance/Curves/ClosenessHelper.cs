namespace Purlpaws.Analytic;

/// <summary>How near the player is to the goal of the level being played; <c>ClosenessHelper.Percent</c> measures it
/// finely, on a copy of the board.</summary>
public static partial class ClosenessHelper
{
    /// <param name="NearMiss">With at most so much missing, a level that is out of moves was nearly won.</param>
    sealed record Goal(Func<int> Collected, Func<int> Total, int NearMiss);

    static readonly Dictionary<FieldTarget, Goal> goals =
        Enum.GetValues<FieldTarget>().ToDictionary(static target => target, static target => target switch
        {
            FieldTarget.None => new Goal(Func_ScoreCount, Func_ScoreCountTotal, NearMiss: 300),
            FieldTarget.Jelly => new Goal(Func_JellyCount, Func_JellyCountTotal, NearMiss: 3),
            FieldTarget.Block => new Goal(Func_BlocksCount, Func_BlocksCountTotal, NearMiss: 3),
            FieldTarget.Color => new Goal(Func_ColorCount, Func_ColorCountTotal, NearMiss: 10),
            FieldTarget.SugarDrop => new Goal(Func_SugarCount, Func_SugarCountTotal, NearMiss: 2),
            FieldTarget.Thimble => new Goal(Func_ThimblesCount, Func_ThimblesCountTotal, NearMiss: 3),
            FieldTarget.Bag => new Goal(Func_BagCount, Func_BagCountTotal, NearMiss: 1),
            FieldTarget.Bubbles => new Goal(Func_BubbleCount, Func_BubbleCountTotal, NearMiss: 10),
            FieldTarget.Eggs => new Goal(Func_ChicksCount, Func_ChicksCountTotal, NearMiss: 3),
            FieldTarget.Pyramid => new Goal(Func_PyramidsCount, Func_PyramidsCountTotal, NearMiss: 1),
            FieldTarget.HiddenObject => new Goal(Func_HiddenObjectCount, Func_HiddenObjectCountTotal, NearMiss: 1),
            FieldTarget.Pearls => new Goal(Func_PearlsCount, Func_PearlsCountTotal, NearMiss: 3),
            FieldTarget.PinCushion => new Goal(Func_PinCushionCount, Func_PinCushionCountTotal, NearMiss: 3),
        });

    // Only asked while a level is played.
    static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    static LevelProfile Level => LevelInPlay.Profile!;

    public static bool ContainsTargetCollected(FieldTarget target) => goals.ContainsKey(target);
    public static bool ContainsTargetCount(FieldTarget target) => goals.ContainsKey(target);

    public static int GetTargetCollected(FieldTarget target) => goals.GetValueOrDefault(target)?.Collected() ?? 0;
    public static int GetTargetCount(FieldTarget target) => goals.GetValueOrDefault(target)?.Total() ?? 0;
    public static int GetTargetMissingCount(FieldTarget target) => GetTargetCount(target) - GetTargetCollected(target);

    /// <summary>The goal is near, but not reached: little is missing.</summary>
    public static bool ClosenessForNoMoreMoves(FieldTarget target) => goals.TryGetValue(target, out var goal)
        && GetTargetMissingCount(target) is >= 1 and var missing && missing <= goal.NearMiss;

    public static EAnalyticTargetType GetCurrentTarget(FieldTarget target) => AnalyticHelper.ConvertToTarget(target);

    /// <summary>Moves left; on a won level, those before the feast.</summary>
    public static int Func_CurrentMoves() =>
        Session.movesCountBeforeBurn >= 0 ? Session.movesCountBeforeBurn : Session.movesCount;

    public static int Func_TotalMoves() => Session.totalMoves;

    public static int Func_ScoreCount() => Session.score;
    public static int Func_ScoreCountTotal() => Level.targetScore;
    public static int Func_JellyCount() =>
        Session.jellyCountTotal < 1 ? 0 : Level.targetJellyCount - Slot.GetJellyCount();
    public static int Func_JellyCountTotal() => Level.targetJellyCount;
    public static int Func_BlocksCount() => Session.currentBlocksCount;
    public static int Func_BlocksCountTotal() => Level.targetBlocksCount;
    public static int Func_SugarCount() => Session.targetSugarDropsCount;
    public static int Func_SugarCountTotal() => Level.targetSugarDropsCount;
    public static int Func_ThimblesCount() => Session.currentThimblesCount;
    public static int Func_ThimblesCountTotal() => Level.targetThimblesCount;
    public static int Func_BagCount() => Session.currentBagCount;
    public static int Func_BagCountTotal() => Level.targetBagCount;
    public static int Func_BubbleCount() => Session.currentBubbleCount;
    public static int Func_BubbleCountTotal() => Level.targetBubbleCount;
    public static int Func_ChicksCount() => Session.currentChicksCount;
    public static int Func_ChicksCountTotal() => Level.targetChicksCount;
    public static int Func_PyramidsCount() => Session.currentPyramidsCount;
    public static int Func_PyramidsCountTotal() => Level.targetPyramidsCount;
    public static int Func_HiddenObjectCount() => Session.currentHiddenObjectsCount;
    public static int Func_HiddenObjectCountTotal() => Level.targetHiddenObjectsCount;
    public static int Func_PearlsCount() => Session.currentPearlsCount;
    public static int Func_PearlsCountTotal() => Level.targetPearlsCount;
    public static int Func_PinCushionCount() => Session.currentPinCushionCount;
    public static int Func_PinCushionCountTotal() => Level.targetPinCushionCount;

    /// <summary>How many chips were collected. No colour counts for more than the level wants of it.</summary>
    public static int Func_ColorCount() => Session.countOfEachTargetCount.Sum(static left =>
        Level.GetTargetCount(left.color) is > 0 and var wanted ? Math.Clamp(wanted - left.count, 0, wanted) : 0);

    public static int Func_ColorCountTotal() => Level.GetTargetColorCounts().Sum(static wanted => wanted.count);
}
