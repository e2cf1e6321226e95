/*
 * Turns the session's score into a bar that glides to its new length and into stars that light up
 * on the way. PlaceStars has to run first for a level: it sets the marks that place the stars and
 * that FillScore uses to find the length. From then on OnFrame calls FillScore, which starts a
 * tween only when the score has changed, and ShowFill draws each step of it.
 */
namespace Purlpaws;

// The score bar with its three stars.
public sealed partial class GameUI
{
    const float FillTime = 0.5f, StarPulse = 1.5f, StarPulseTime = 0.25f;

    /// <summary>
    /// Names the bar's tween, so that FillScore can kill the running one before it starts the next.
    /// </summary>
    readonly object filling = new();
    StarMarks marks;
    /// <summary>
    /// Starts at -1, so that even a score of 0 counts as a change and gets drawn.
    /// </summary>
    int _previousStepScore = -1;

    public required Image fillImage { get; init; }

    /// <summary>The bar; stars stand along it.</summary>
    public required UIRect emptyFill { get; init; }

    /// <summary>Rides on the end of the filled part.</summary>
    public required Image fillFx { get; init; }

    /// <summary>The places of the stars, each with an empty star and an earned one over it.</summary>
    public required UIRect[] Stars { get; init; }

    public required ScoreShower scoreShower { get; init; }

    /// <summary>Bar and numbers stand still.</summary>
    public bool IsScoreUpdatePaused { get; set; }

    public void ShowScore(int score)
    {
        if (!IsScoreUpdatePaused) scoreShower.ShowScore(score);
    }

    void PlaceStars()
    {
        if (Game.CurrentLevel is not { } level) return;
        marks = StarMarks.Of(level.firstStarScore, level.secondStarScore, level.thirdStarScore);
        Stars[0].AnchoredPosition = new(marks.FirstView * emptyFill.Width, 0);
        Stars[1].AnchoredPosition = new(marks.SecondView * emptyFill.Width, 0);
        Stars[2].AnchoredPosition = new(emptyFill.Width, 0);
        foreach (var star in Stars) EarnedPart(star).Active = false;
        _previousStepScore = -1;
    }

    void FillScore()
    {
        if (Core.GetOrDefault<SessionAssistant>() is not { } session || Game.CurrentLevel is not { } level) return;
        int score = session.score;
        if (score == _previousStepScore) return;
        _previousStepScore = score;

        ShowStar(0, score >= level.firstStarScore);
        ShowStar(1, score >= level.secondStarScore);
        ShowStar(2, score >= level.thirdStarScore);

        // With no third star score the bar counts as full, which also avoids dividing by zero.
        // With 3000 for the third star, 1500 points give a share of 0.5, which the marks then turn
        // into a place on the bar.
        float share = level.thirdStarScore > 0 ? (float)score / level.thirdStarScore : 1;
        float filled = marks.ToView(share);
        Tweens.Kill(filling);
        Tweens.Value(fillImage.Fill, filled, FillTime, ShowFill).Id(filling).LivingWith(this);
    }

    void ShowFill(float share)
    {
        fillImage.Fill = share;
        fillFx.Node.Rect!.AnchoredPosition = new(share * emptyFill.Width, 0);
        fillFx.Enabled = share is > 0 and < 1;
    }

    void ShowStar(int index, bool isEarned)
    {
        var star = EarnedPart(Stars[index]);
        // Stops here unless the star changes, so a score that keeps rising doesn't repeat the
        // effects.
        if (star.Active == isEarned) return;
        star.Active = isEarned;
        if (!isEarned || Core.GetOrDefault<SessionAssistant>() is not { isPlaying: true }) return;

        star.LocalScale = Vector2.One;
        // The second loop runs backwards and brings the star back to its normal size.
        star.ScaleTo(StarPulse, StarPulseTime).Loops(2, yoyo: true);
        PoolManager.GetParticles("fx-target-hit", star.Position);
        AudioAssistant.Shot($"Star{index + 1}");
        Core.Map<SessionEventBus>(static bus => bus.GameScreenEvent(GameScreenEventType.GotStar));
    }

    /// <summary>
    /// Relies on AddStar adding the earned icon last.
    /// </summary>
    static Node EarnedPart(UIRect star) => star.Node.Children[^1];
}
