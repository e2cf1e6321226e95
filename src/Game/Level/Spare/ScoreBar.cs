/*
 * Fills a slider with the shown score as a share of the third star's score, and raises onStarGet
 * when the shown value, not the real one, reaches a star. ScoreBarNotch sets its own place from
 * the same share when it is enabled.
 */
namespace Purlpaws;

/// <summary>A slider that runs up to the score and tells when it passes a star.</summary>
public sealed class ScoreBar : Component
{
    static ScoreBar() => Statics.OnReset(static () => onStarGet = null);

    Slider slider = null!;
    RunningScore shown;
    int passed;

    public static event Action<StarType>? onStarGet;

    protected override void OnCreate() => slider = Node.Get<Slider>()!;

    protected override void OnEnable() => shown.StartAtScore();

    protected override void OnFrame()
    {
        if (Core.GetOrDefault<SessionAssistant>() is not { } session
            || Game.CurrentLevel is not { thirdStarScore: > 0 } level) return;
        // The cap lets the slider settle at 1 when the score goes beyond the third star.
        shown.RunTo(Math.Min(session.score, level.thirdStarScore), level.thirdStarScore);
        slider.Value = shown.Value / level.thirdStarScore;

        // Passed counts the stars already told. The loop can tell several in one frame: with stars
        // at 100 and 200, a step from 90 to 210 raises both.
        ReadOnlySpan<int> stars = [level.firstStarScore, level.secondStarScore, level.thirdStarScore];
        while (passed < stars.Length && shown.Value >= stars[passed]) onStarGet.SafeInvoke((StarType)(++passed));
    }
}

/// <summary>Marks a star's score on the bar above it.</summary>
public sealed class ScoreBarNotch : Component
{
    public required StarType star { get; init; }

    protected override void OnEnable()
    {
        if (Game.CurrentLevel is not { thirdStarScore: > 0 } level || Node.Rect is not { } rect) return;
        int score = star switch
        {
            StarType.Third => level.thirdStarScore,
            StarType.Second => level.secondStarScore,
            StarType.First => level.firstStarScore,
            _ => 0,
        };
        float bar = Node.Parent?.Rect?.Width ?? 0;
        // A star at half the third's score, on a bar 400 wide with a notch 20 wide, gets X = 180.
        rect.AnchoredPosition =
            rect.AnchoredPosition with { X = (float)score / level.thirdStarScore * bar - rect.Width };
    }
}
