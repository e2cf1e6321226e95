namespace Purlpaws;

// How the game helps and praises.
// The files in content/settings/profile go before these values.
public sealed partial class ProjectParameters
{
    // Hints on the board, by level
    public static int NewHintMaxLevel => Own.newHintMaxLevel; // above it the hint jumps; -1 for never
    ConfigInt newHintMaxLevel = new(nameof(NewHintMaxLevel), -1);
    // up to it the hint has an outline; -1 for always
    public static int NewHintOutlineMaxLevel => Own.newHintOutlineMaxLevel;
    ConfigInt newHintOutlineMaxLevel = new(nameof(NewHintOutlineMaxLevel), -1);
    public static int MaxCatHintLevel => Own.maxCatHintLevel; // from here on the cat shows only mixes
    ConfigInt maxCatHintLevel = new(nameof(MaxCatHintLevel), 30);
    public static int MaxFastHintLevel => Own.maxFastHintLevel; // up to here hints come as fast as in the first levels
    ConfigInt maxFastHintLevel = new(nameof(MaxFastHintLevel), 6);
    public static int FishHintLevel => Own.fishHintLevel;
    ConfigInt fishHintLevel = new(nameof(FishHintLevel), 6);

    // Seconds until they come
    public static float BoardHintDelay => Own.boardHintDelay;
    ConfigFloat boardHintDelay = new(nameof(BoardHintDelay), 5);
    public static float BoardHintFTUEDelay => Own.boardHintFTUEDelay;
    ConfigFloat boardHintFTUEDelay = new(nameof(BoardHintFTUEDelay), 1);
    public static float SecondBoardHintDelay => Own.secondBoardHintDelay;
    ConfigFloat secondBoardHintDelay = new(nameof(SecondBoardHintDelay), 3.5f);
    public static float SecondBoardHintFTUEDelay => Own.secondBoardHintFTUEDelay;
    ConfigFloat secondBoardHintFTUEDelay = new(nameof(SecondBoardHintFTUEDelay), 0);
    public static float DelayBeforeThoughts => Own.delayBeforeThoughts;
    ConfigFloat delayBeforeThoughts = new(nameof(DelayBeforeThoughts), 3);
    public static float DelayBeforeFTUEThoughts => Own.delayBeforeFTUEThoughts;
    ConfigFloat delayBeforeFTUEThoughts = new(nameof(DelayBeforeFTUEThoughts), 1);

    // Boosters
    public static int BoosterHintMinMovesCount => Own.boosterHintMinMovesCount;
    int boosterHintMinMovesCount = 5;
    public static float BoosterHintRepeatDelay => Own.boosterHintRepeatDelay;
    float boosterHintRepeatDelay = 3;

    // Praise
    public static List<Feedback> Feedbacks => Own.feedbacks;
    List<Feedback> feedbacks = [];
    public static bool ScoreBubbleEnabled => Own.scoreBubbleEnabled;
    ConfigBool scoreBubbleEnabled = new(nameof(ScoreBubbleEnabled), true);
}
