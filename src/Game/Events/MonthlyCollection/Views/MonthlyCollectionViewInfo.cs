namespace Purlpaws.MonthlyCollection.Views;

/// <param name="EndTime">When the month's tasks end, and after that the shop.</param>
/// <param name="GoBtnCallback">Leads on to the collection. Without it there is no button.</param>
public readonly record struct MonthlyCollectionViewInfoData(DateTime EndTime, Action? GoBtnCallback);

/// <summary>Announces a new collection, or explains the running one.</summary>
public sealed partial class MonthlyCollectionViewInfo : AnimatedUIBackable
{
    MonthlyCollectionViewInfoData _data;

    protected override bool ComesUnasked => true;

    public void SetData(MonthlyCollectionViewInfoData data)
    {
        _data = data;
        _goButton.Node.Active = data.GoBtnCallback != null;
        SetTimeInfo(data.EndTime);
    }

    public void SetTimeInfo(DateTime endTime)
    {
        if (UnbiasedTime.ServerTime >= endTime)
        {
            OnTimeOver();
            return;
        }
        _timer.OnTimeExpired -= OnTimeOver;
        _timer.OnTimeExpired += OnTimeOver;
        _timer.Setup(endTime, type: BaseTimer.TimerTimeType.ServerTime);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _closeButton.Clicked += Back;
        _goButton.Clicked += Go;
    }

    protected override void OnDestroy()
    {
        _timer.OnTimeExpired -= OnTimeOver;
        base.OnDestroy();
    }

    void OnTimeOver()
    {
        _timer.OnTimeExpired -= OnTimeOver;
        _timer.Setup(_timeOverText);
    }

    void Go()
    {
        _data.GoBtnCallback.SafeInvoke();
        HideAndDestroy();
    }
}
