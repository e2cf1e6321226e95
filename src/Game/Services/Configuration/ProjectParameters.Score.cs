/*
 * Lists the points and multipliers for scoring as static properties over the settings object's
 * fields. The points are plain fields without a configuration key; only the last three values,
 * from extraScoreMult on, have one. Nothing is added up here: callers read the single numbers and
 * combine them.
 */
namespace Purlpaws;

// What everything on the board is worth.
// The files in content/settings/profile go before these values.
public sealed partial class ProjectParameters
{
    // Points for what bursts
    public static int ScoreForSimpleChip => Own.scoreForSimpleChip;
    int scoreForSimpleChip = 20;
    public static int ExtraScoreForFourChips => Own.extraScoreForFourChips;
    int extraScoreForFourChips = 40;
    public static int ExtraScoreForFiveChips => Own.extraScoreForFiveChips;
    int extraScoreForFiveChips = 120;
    public static int ScoreForTargetColor => Own.scoreForTargetColor;
    /// <summary>
    /// Ten times the 20 of a simple chip. Egg, block and pin cushion keep the same step, 100 to
    /// 1000, but each number stands alone: whoever raises an ordinary score must raise the target
    /// score too to keep the ratio.
    /// </summary>
    int scoreForTargetColor = 200;
    public static int ScoreForEgg => Own.scoreForEgg;
    int scoreForEgg = 100;
    public static int ScoreForTargetEgg => Own.scoreForTargetEgg;
    int scoreForTargetEgg = 1000;
    public static int ScoreForVine => Own.scoreForVine;
    int scoreForVine = 20;
    public static int ScoreForVineRoot => Own.scoreForVineRoot;
    int scoreForVineRoot = 100;
    public static int ScoreForSoapHit => Own.scoreForSoapHit;
    /// <summary>
    /// Zero, so a hit on soap brings no points by default.
    /// </summary>
    int scoreForSoapHit = 0;
    public static int ScoreForPyramid => Own.scoreForPyramid;
    int scoreForPyramid = 5000;
    public static int ScoreForBlock => Own.scoreForBlock;
    int scoreForBlock = 100;
    public static int ScoreForTargetBlock => Own.scoreForTargetBlock;
    int scoreForTargetBlock = 1000;
    public static int ScoreForTargetStone => Own.scoreForTargetStone;
    int scoreForTargetStone = 1000;
    public static int ScoreForChargedNeedlePart => Own.scoreForChargedNeedlePart;
    int scoreForChargedNeedlePart = 500;
    public static int ScoreForChargedNeedle => Own.scoreForChargedNeedle;
    int scoreForChargedNeedle = 3000;
    public static int ScoreForPinCushion => Own.scoreForPinCushion;
    int scoreForPinCushion = 100;
    public static int ScoreForPinCushionTarget => Own.scoreForPinCushionTarget;
    int scoreForPinCushionTarget = 1000;

    // The end of a level
    public static int MaxEndGamePowerups => Own.maxEndGamePowerups;
    int maxEndGamePowerups = 7;
    public static float BonusModeMultiplier => Own.bonusModeMultiplier;
    float bonusModeMultiplier = 2;
    public static float ScoreForUnusedMultiColorBomb => Own.scoreForUnusedMultiColorBomb;
    /// <summary>
    /// A float, like scoreForUnusedFullBowl, while scoreForUnusedTurn is an int: a sum of them is a
    /// float and must be converted where whole points are needed.
    /// </summary>
    float scoreForUnusedMultiColorBomb = 250;
    public static float ScoreForUnusedFullBowl => Own.scoreForUnusedFullBowl;
    float scoreForUnusedFullBowl = 500;
    public static int ScoreForUnusedTurn => Own.scoreForUnusedTurn;
    int scoreForUnusedTurn = 200;
    public static float ExtraScoreMult => Own.extraScoreMult;
    ConfigFloat extraScoreMult = new(nameof(ExtraScoreMult), 10);
    public static int MinLevelToEnableLevelEndSkip => Own.minLevelToEnableLevelEndSkip;
    ConfigInt minLevelToEnableLevelEndSkip = new(nameof(MinLevelToEnableLevelEndSkip), 2);
    // levels left that the win screen still counts
    public static int ProgressNLeftThreshold => Own.progressNLeftThreshold;
    /// <summary>
    /// A number of levels that remain, not a level number like the 2 of
    /// minLevelToEnableLevelEndSkip.
    /// </summary>
    ConfigInt progressNLeftThreshold = new(nameof(ProgressNLeftThreshold), 6);
}
