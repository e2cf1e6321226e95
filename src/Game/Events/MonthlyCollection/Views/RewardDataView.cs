/*
 * Writes a task's reward as digits into a text, from the task's data or from a plain number, and
 * is shown or hidden by switching its whole node.
 */
using Purlpaws.MonthlyCollection.Data;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>How many coupons a task pays.</summary>
public sealed class RewardDataView : Component
{
    public required TextProxy _rewardText { get; init; }

    public void SetData(TaskData data) => UpdateRewardInfo(data.TaskReward);

    public void UpdateRewardInfo(int reward) => _rewardText.text = Kit.Digits(reward);

    public void Show(bool instantly = true) => Node.Active = true;
    public void Hide(bool instantly = true) => Node.Active = false;
}
