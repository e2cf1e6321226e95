namespace Purlpaws;

/// <summary>The popup of the daily gift. The win screen opens the same prize balls.</summary>
// TODO(events): the popup itself
public sealed partial class DailyRewardUI
{
    public const string BallSkeleton = "win/prize_ball";

    /// <summary>The skins of the balls, in their order.</summary>
    public static readonly string[] PrizeColours = ["blue", "green", "red", "purple", "orange", "yellow", "grey"];

    static readonly string[] _ballOpenAnims = ["ball_open_1", "ball_open_2", "ball_open_3"];

    public static string GetBallOpenAnimationName() =>
        _ballOpenAnims[RandomSource.Shared.Range(0, _ballOpenAnims.Length)];
}
