/*
 * Tells how much of a level's goal is done and how much is wanted, in whole units. Nothing is
 * stored here, so each answer is as fresh as the session and the level profile it is read from.
 * The methods that take a FieldTarget look its entry up in GoalKind.All, while the Func_ methods
 * read one counter each, mostly in pairs of done and total. Totals come from the profile that the
 * caller hands in, but the done side needs a level in play.
 */
namespace Purlpaws.Analytic;

/// <summary>How near the player is to the goal of the level being played; <c>ClosenessHelper.Percent</c> measures it
/// finely, on a copy of the board.</summary>
public static partial class ClosenessHelper
{
    // Only asked while a level is played.
    static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    static LevelProfile Level => LevelInPlay.Profile!;

    public static bool ContainsTargetCollected(FieldTarget target) => GoalKind.All.ContainsKey(target);
    /// <summary>
    /// The same test as for the collected count, so a target has both numbers or neither.
    /// </summary>
    public static bool ContainsTargetCount(FieldTarget target) => GoalKind.All.ContainsKey(target);

    /// <summary>
    /// A target without an entry gives 0, just like one with nothing collected yet;
    /// ContainsTargetCollected tells the two apart.
    /// </summary>
    public static int GetTargetCollected(FieldTarget target) => GoalKind.All.GetValueOrDefault(target)?.Done() ?? 0;
    /// <summary>
    /// Without an entry the call is skipped together with its argument, so Level isn't read then.
    /// </summary>
    public static int GetTargetCount(FieldTarget target) => GoalKind.All.GetValueOrDefault(target)?.Wanted(Level) ?? 0;
    /// <summary>
    /// Not clamped: 10 wanted and 12 collected gives -2, and a target without an entry gives 0.
    /// ClosenessForNoMoreMoves therefore asks for at least 1.
    /// </summary>
    public static int GetTargetMissingCount(FieldTarget target) => GetTargetCount(target) - GetTargetCollected(target);

    /// <summary>The goal is near, but not reached: little is missing.</summary>
    public static bool ClosenessForNoMoreMoves(FieldTarget target) => GoalKind.All.TryGetValue(target, out var goal)
        && GetTargetMissingCount(target) is >= 1 and var missing && missing <= goal.NearMiss;

    public static EAnalyticTargetType GetCurrentTarget(FieldTarget target) => AnalyticHelper.ConvertToTarget(target);

    /// <summary>Moves left; on a won level, those before the feast.</summary>
    public static int Func_CurrentMoves() =>
        Session.movesCountBeforeBurn >= 0 ? Session.movesCountBeforeBurn : Session.movesCount;

    public static int Func_TotalMoves() => Session.totalMoves;

    public static int Func_ScoreCount() => Session.score;
    public static int Func_ScoreCountTotal(LevelProfile level) => level.targetScore;
    /// <summary>
    /// Worked out backwards, from what is still on the board: with 20 wanted and 5 left it gives
    /// 15. A session total below 1 gives 0 without looking at the board.
    /// </summary>
    public static int Func_JellyCount() =>
        Session.jellyCountTotal < 1 ? 0 : Level.targetJellyCount - Slot.GetJellyCount();
    public static int Func_JellyCountTotal(LevelProfile level) => level.targetJellyCount;
    /// <summary>
    /// Passed on as the session holds it, without the cap that Func_ColorCount puts on each colour.
    /// </summary>
    public static int Func_BlocksCount() => Session.currentBlocksCount;
    public static int Func_BlocksCountTotal(LevelProfile level) => level.targetBlocksCount;
    /// <summary>
    /// The session's field, not the profile's field of the same name, which the next method reads.
    /// </summary>
    public static int Func_SugarCount() => Session.targetSugarDropsCount;
    public static int Func_SugarCountTotal(LevelProfile level) => level.targetSugarDropsCount;
    public static int Func_ThimblesCount() => Session.currentThimblesCount;
    public static int Func_ThimblesCountTotal(LevelProfile level) => level.targetThimblesCount;
    public static int Func_BagCount() => Session.currentBagCount;
    public static int Func_BagCountTotal(LevelProfile level) => level.targetBagCount;
    public static int Func_BubbleCount() => Session.currentBubbleCount;
    public static int Func_BubbleCountTotal(LevelProfile level) => level.targetBubbleCount;
    public static int Func_ChicksCount() => Session.currentChicksCount;
    public static int Func_ChicksCountTotal(LevelProfile level) => level.targetChicksCount;
    public static int Func_PyramidsCount() => Session.currentPyramidsCount;
    public static int Func_PyramidsCountTotal(LevelProfile level) => level.targetPyramidsCount;
    public static int Func_HiddenObjectCount() => Session.currentHiddenObjectsCount;
    public static int Func_HiddenObjectCountTotal(LevelProfile level) => level.targetHiddenObjectsCount;
    public static int Func_PearlsCount() => Session.currentPearlsCount;
    public static int Func_PearlsCountTotal(LevelProfile level) => level.targetPearlsCount;
    public static int Func_PinCushionCount() => Session.currentPinCushionCount;
    public static int Func_PinCushionCountTotal(LevelProfile level) => level.targetPinCushionCount;

    /// <summary>How many chips were collected. No colour counts for more than the level wants of it.</summary>
    public static int Func_ColorCount() => Session.countOfEachTargetCount.Sum(static left =>
        Level.GetTargetCount(left.color) is > 0 and var wanted ? Math.Clamp(wanted - left.count, 0, wanted) : 0);

    /// <summary>
    /// Wanting 10 of one colour and 5 of another gives 15. As Func_ColorCount caps each colour, a
    /// surplus of one can't make up for the other.
    /// </summary>
    public static int Func_ColorCountTotal(LevelProfile level) =>
        level.GetTargetColorCounts().Sum(static wanted => wanted.count);
}
