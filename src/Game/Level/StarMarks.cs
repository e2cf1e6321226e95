namespace Purlpaws;

/// <summary>
/// Where the stars stand on the score bar. Scores that lie close together are drawn further apart, and the bar runs
/// faster or slower between them, so that it reaches each star just when that is earned.
/// </summary>
/// <param name="First">The first star's score as a share of the third's.</param>
/// <param name="FirstView">Its place on the bar, from 0 to 1.</param>
public readonly record struct StarMarks(float First, float Second, float FirstView, float SecondView)
{
    const float LeastDistance = 0.2f;

    public static readonly StarMarks Even = new(1 / 3f, 2 / 3f, 1 / 3f, 2 / 3f);

    public static StarMarks Of(LevelProfile level) =>
        Of(level.firstStarScore, level.secondStarScore, level.thirdStarScore);

    public static StarMarks Of(int firstScore, int secondScore, int thirdScore)
    {
        if (thirdScore <= 0) return new(0, 0, 1 - 2 * LeastDistance, 1 - LeastDistance);
        float first = (float)firstScore / thirdScore, second = (float)secondScore / thirdScore;
        float secondView = MathF.Min(second, 1 - LeastDistance);
        return new(first, second, MathF.Min(first, secondView - LeastDistance), secondView);
    }

    /// <summary>How far the bar is filled at a share of the third star's score.</summary>
    public float ToView(float share)
    {
        if (share >= 1) return 1;
        if (share >= Second) return Between(share, Second, 1, SecondView, 1);
        if (share >= First) return Between(share, First, Second, FirstView, SecondView);
        return Between(share, 0, First, 0, FirstView);
    }

    static float Between(float share, float from, float to, float viewFrom, float viewTo) =>
        to <= from ? viewTo : viewFrom + (viewTo - viewFrom) * (share - from) / (to - from);
}
