using Purlpaws.MonthlyCollection.Models;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>Celebrates a finished task, and claims its coupons as it shows.</summary>
public sealed partial class MonthlyCollectionRewardPopup : AnimatedUIBackable
{
    TaskModel? _model;
    double shownSince;

    public void Setup(TaskModel model, bool isMonthly, DateTime? endTime)
    {
        _model = model;
        _taskView.SetModel(model);
        _rewardData.UpdateRewardInfo(model.Data?.TaskReward ?? 0);
        _earnedAmount.Say("collection/earned", model.Data?.TaskReward ?? 0);
        _timerInfo.Node.Active = _timerInfo.Node.Parent!.Active = endTime != null;
        if (endTime is { } end) _timerInfo.Setup(end, type: BaseTimer.TimerTimeType.ServerTime);
        _title.text = (isMonthly ? _monthlyText : _weeklyText).value;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _timerInfo.Node.Active = false;
        _timerInfo.OnTimeExpired += () => _timerInfo.Node.Parent!.Active = false;
        _closeButton.Clicked += Back;
        _closeButtonBig.Clicked += () =>
        {
            // It comes unasked: a press as it appears was meant for the screen.
            if (UIEvents.LastPress - shownSince >= DoublePress.Reaction) Back();
        };
        _rewardAnimator.onTargetReached += ShowNewTotal;
        _couponsCount.update = true;
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        base.OnShow(cb, args);
        shownSince = Time.Unscaled;
        _couponsCount.Node.Active = true;
        ItemCounter.RefreshAll();
        // It still shows the coupons from before, until the new ones reach the envelope.
        _couponsCount.block = true;
        _model?.ClaimReward();
        _rewardAnimator.Play();
    }

    protected override void OnDestroy()
    {
        _rewardAnimator.onTargetReached -= ShowNewTotal;
        base.OnDestroy();
    }

    void ShowNewTotal()
    {
        _earned.Node.Active = true;
        _earned.PopIn();
        _couponsCount.block = false;
        ItemCounter.RefreshAll();
    }
}
