/*
 * Passes the presses and the timer's end on as events, and leaves the response to its subscribers.
 * The countdown needs two things that may come in either order: Init places the timer, which may
 * have to load, and SetupTimer tells the end. Each path finishes in TryStartTimer, which starts
 * the countdown only when both are there.
 */
namespace Purlpaws.MonthlyCollection.Views;

/// <summary>The collection's entry in the quest tab. It only tells what is pressed.</summary>
public sealed partial class MonthlyCollectionQuestView : Component
{
    BaseTimer? _timer;
    DateTime? _endTime;
    BaseTimer.TimerTimeType _timerType;

    public event Action? OnMcButtonClick, OnMcInfoButtonClick, OnTimerEndEvent;

    public required Node _timerParent { get; init; }
    public required Button _mcButton { get; init; }
    public required Button _infoButton { get; init; }
    public Skeleton? _scissorsAnim { get; init; }

    /// <summary>Places the countdown, which runs once <see cref="SetupTimer"/> has told its end as well.</summary>
    public void Init() => PlaceTimer().Forget();

    public void SetupTimer(DateTime endTime, BaseTimer.TimerTimeType timerType)
    {
        (_endTime, _timerType) = (endTime, timerType);
        // Does nothing while the timer is still loading; Take calls it again with the stored end.
        TryStartTimer();
    }

    protected override void OnCreate()
    {
        if (_scissorsAnim == null) return;
        _scissorsAnim.Initialize();
        _scissorsAnim.Alpha = 0;
        _scissorsAnim.FadeTo(1, 0.2f);
    }

    protected override void OnStart()
    {
        // The event is read at the press, so subscribers may come after OnStart.
        _mcButton.Clicked += () => OnMcButtonClick.SafeInvoke();
        _infoButton.Clicked += () => OnMcInfoButtonClick.SafeInvoke();
    }

    async Task PlaceTimer()
    {
        if (_timer != null) return;
        // A timer already below the parent, even an inactive one, is used at once and saves the
        // load.
        if (_timerParent.GetBelow<BaseTimer>(inactive: true) is { } own)
        {
            own.Node.Active = true;
            Take(own);
            return;
        }

        var token = DestroyToken;
        try
        {
            var prefab = await BaseTimer.LoadPrefabAsync(token);
            // The view may have been destroyed during the load, and its parent must not get a
            // timer then.
            token.ThrowIfCancellationRequested();
            // Checked again after the wait, because a second Init may have placed a timer
            // meanwhile.
            if (_timer == null) Take(Template.Of(prefab!.Node).Create(_timerParent).Get<BaseTimer>()!);
        }
        catch (OperationCanceledException)
        {
            GameLogger.Info("Timer loading was cancelled");
        }
        catch (Exception error)
        {
            GameLogger.Error("Unable to load Timer for {0}. Error: {1}", nameof(MonthlyCollectionQuestView), error);
            // Take sets the field before it starts the timer, so a failure there is undone and a
            // later Init can try again.
            _timer = null;
        }
    }

    void Take(BaseTimer timer)
    {
        _timer = timer;
        timer.OnTimeExpired += () => OnTimerEndEvent.SafeInvoke();
        TryStartTimer();
    }

    void TryStartTimer()
    {
        // Without an end time the placed timer is left unstarted.
        if (_endTime is { } end) _timer?.Setup(end, type: _timerType);
    }
}
