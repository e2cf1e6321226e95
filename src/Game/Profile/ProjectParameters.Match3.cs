namespace Purlpaws;

/// <summary>The game's fixed numbers, one file a subject.</summary>
public static partial class ProjectParameters
{
    // The board. Lengths are canvas units, speeds are units a second.

    /// <summary>From the centre of a cell to that of the next.</summary>
    public static int SlotOffset => 192;

    /// <summary>How much higher each further chip starts that a generator makes in one step.</summary>
    public static float ChipFallOffset => 192;

    public static float ChipFallVelocityDelta => 20;
    public static float ChipFallDeformation => 0.2f;

    // Speed factors of the board's animations; see Match3SettingsProxy for those in force.

    public static float MultichipMatchSpeedKoef => 0.8f;
    public static float FlyToUiKoef => 0.8f;
    public static float YarnFlyKoef => 0.8f;
    public static float FishAnimKoef => 0.8f;
    public static float AnimationTimescaleKoef => 1.5f;
    public static float BirdFlyKoef => 0.8f;
    public static float ChipDestroySpeed => 0.7f;
    public static float BlockAnimSpeed => 1.2f;
    public static bool HasM3SpeedControl => false;

    // Rules

    public static int MultiFishCount4 => 6;
    public static int MultiFishCount5 => 8;

    /// <summary>How many birds in a hundred aim at what the level asks for.</summary>
    public static int AiBirdSmartness => 70;

    /// <summary>At most so many of the moves left become flowers.</summary>
    public static int MaxEndGamePowerups => 7;

    /// <summary>From this level on a tap hurries the end of a won level.</summary>
    public static int MinLevelToEnableLevelEndSkip => 2;

    // Points

    public static int ScoreForSimpleChip => 20;
    public static int ScoreForTargetColor => 200;
    public static int ExtraScoreForFourChips => 40;
    public static int ExtraScoreForFiveChips => 120;
    public static int ScoreForBlock => 100;
    public static int ScoreForTargetBlock => 1000;
    public static int ScoreForEgg => 100;
    public static int ScoreForTargetEgg => 1000;
    public static int ScoreForTargetStone => 1000;
    public static int ScoreForUnusedMultiColorBomb => 250;
    public static int ScoreForUnusedFullBowl => 500;
    public static float BonusModeMultiplier => 2;
    public static float ExtraScoreMult => 10;
}
