namespace Purlpaws;

/// <summary>A star that fills when it is earned, now or in an earlier game.</summary>
public sealed class ScoreStar : Component
{
    const float Pause = 0.5f;

    double lastUpdate;
    bool filled;

    public required Image image { get; init; }
    public required Sprite fullStar { get; init; }
    public Sprite? emptyStar { get; init; }
    public required StarType starType { get; init; }

    /// <summary>Looks at the running game, else at the best one so far.</summary>
    public bool fromCurrentScore { get; init; } = true;

    /// <summary>Plays when the star fills.</summary>
    public ClipPlayer? anim { get; init; }

    protected override void OnEnable()
    {
        (lastUpdate, filled) = (0, false);
        (image.Sprite, image.Enabled) = (emptyStar, emptyStar != null);
    }

    protected override void OnFrame()
    {
        if (filled || Time.Unscaled - lastUpdate < Pause) return;
        lastUpdate = Time.Unscaled;
        filled = (int)starType <= CountStars();
        anim?.Enabled = filled;
        if (filled) (image.Sprite, image.Enabled) = (fullStar, true);
    }

    int CountStars()
    {
        int level = Game.CurrentLevelNumber;
        if (!fromCurrentScore) return ScoreStarFromMemory.HowManyStars(level);
        int score = Core.GetOrDefault<SessionAssistant>()?.score ?? 0;
        return Core.GetOrDefault<LevelDB>()?.FindLevelInfo(level)?.GetStarsCount(score) ?? 0;
    }
}

/// <summary>Shows as many of its objects as the player has stars on a level.</summary>
public sealed class ScoreStarFromMemory : Component
{
    public required Node[] stars { get; init; }
    public int level { get; set; }

    public static int HowManyStars(int level) =>
        Core.GetOrDefault<SaveGameAssistant>()?.userProfile.GetStars(level) ?? 0;

    public void Resresh()
    {
        int earned = HowManyStars(level);
        for (int i = 0; i < stars.Length; i++) stars[i].Active = i < earned;
    }
}

/// <summary>The saved stars of the current level, lit or not.</summary>
public sealed class ScoreStarLoader : Component
{
    public required Image[] stars { get; init; }
    public required Sprite starOn { get; init; }
    public required Sprite starOff { get; init; }

    protected override void OnEnable()
    {
        int earned = ScoreStarFromMemory.HowManyStars(Game.CurrentLevelNumber);
        for (int i = 0; i < stars.Length; i++) stars[i].Sprite = i < earned ? starOn : starOff;
    }
}
