namespace Purlpaws;

// The score bar with its three stars.
public sealed partial class GameUI
{
    const float FillTime = 0.5f, StarPulse = 1.5f, StarPulseTime = 0.25f;

    readonly object filling = new();
    StarMarks marks = StarMarks.Even;
    int _previousStepScore = -1;

    public required Image fillImage { get; init; }

    /// <summary>The bar; stars stand along it.</summary>
    public required UIRect emptyFill { get; init; }

    /// <summary>Rides on the end of the filled part.</summary>
    public required Image fillFx { get; init; }

    /// <summary>The places of the stars, each with its looks: missing, the next one, and earned.</summary>
    public required UIRect[] Stars { get; init; }

    public required ScoreShower scoreShower { get; init; }

    /// <summary>The bar stands still, and no gains are shown. The score itself runs on.</summary>
    public bool IsScoreUpdatePaused { get; set; }

    public void ShowScore(int score)
    {
        if (!IsScoreUpdatePaused) scoreShower.ShowScore(score);
    }

    /// <summary>Places the stars for the scores of a level.</summary>
    public void StarDynPos(StarMarks marks)
    {
        this.marks = marks;
        PlaceStars();
    }

    void PlaceStars()
    {
        ReadOnlySpan<float> places = [marks.FirstView, marks.SecondView, 1];
        for (int i = 0; i < Stars.Length; i++) Stars[i].AnchoredPosition = PointAt(places[i]);
        fillFx.Node.Rect!.AnchoredPosition = PointAt(fillImage.Fill);
    }

    Vector2 PointAt(float share) => new(share * emptyFill.Width, emptyFill.Height / 2);

    void ClearStars()
    {
        for (int i = 0; i < Stars.Length; i++) Dress(Stars[i], isEarned: false, isNext: i == 0);
        _previousStepScore = -1;
    }

    void FillScore()
    {
        if (Core.GetOrDefault<SessionAssistant>() is not { } session || Game.CurrentLevel is not { } level) return;
        // An endless level is worth three stars at any score: its bar fills as the goal comes near.
        int score = Game.IsEndless ? (int)(ClosenessOf(session, level) * level.thirdStarScore / 100) : session.score;
        if (score == _previousStepScore) return;
        _previousStepScore = score;

        ReadOnlySpan<int> scores = [level.firstStarScore, level.secondStarScore, level.thirdStarScore];
        bool isNext = true;
        for (int i = 0; i < Stars.Length; i++)
        {
            bool isEarned = score >= scores[i];
            if (isEarned && !IsEarned(Stars[i])) Celebrate(i);
            Dress(Stars[i], isEarned, isNext && !isEarned);
            isNext &= isEarned;
        }

        float share = level.thirdStarScore > 0 ? (float)score / level.thirdStarScore : 1;
        Tweens.Kill(filling);
        Tweens.Value(fillImage.Fill, marks.ToView(share), FillTime, ShowFill).Id(filling).LivingWith(this);
    }

    /// <summary>How near the goal is, in per cent. The session's own number leaves points out.</summary>
    static long ClosenessOf(SessionAssistant session, LevelProfile level) => level.target == FieldTarget.None
        ? Math.Min(100, 100L * session.score / Math.Max(1, level.targetScore))
        : session.closeness;

    void ShowFill(float share)
    {
        fillImage.Fill = share;
        fillFx.Node.Rect!.AnchoredPosition = PointAt(share);
        fillFx.Enabled = share is > 0 and < 1;
    }

    void Celebrate(int index)
    {
        var star = Stars[index].Node;
        star.LocalScale = Vector2.One;
        star.ScaleTo(StarPulse, StarPulseTime).Loops(2, yoyo: true);
        PoolManager.GetParticles("fx-target-hit", star.Position);
        AudioAssistant.Shot($"Star{index + 1}");
        Core.Map<SessionEventBus>(static bus => bus.GameScreenEvent(GameScreenEventType.GotStar));
    }

    static bool IsEarned(UIRect star) => star.Node.Children[^1].Active;

    static void Dress(UIRect star, bool isEarned, bool isNext)
    {
        var looks = star.Node.Children;
        (looks[0].Active, looks[1].Active, looks[2].Active) = (!isEarned && !isNext, isNext, isEarned);
    }
}
