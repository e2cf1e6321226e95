namespace Purlpaws;

/// <summary>A video has been watched. It watches nothing itself: whoever shows the video completes the quest.</summary>
public sealed class ConditionRewardedVideo : BaseCondition
{
    public string? placement;
    public bool checkEnable;

    public ConditionRewardedVideo() => targetProgress = 1;

    public override bool isMet => currentProgress == targetProgress;

    public override bool LogicalEquals(ICondition? c) => c is ConditionRewardedVideo && base.LogicalEquals(c);
}
