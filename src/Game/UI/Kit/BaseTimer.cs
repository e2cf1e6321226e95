namespace Purlpaws;

/// <summary>
/// The countdown of everything that lasts for a time: days, hours and minutes; on the last day hours, minutes and
/// seconds; in the last hour minutes and seconds. It runs on while the game stands still.
/// </summary>
public sealed partial class BaseTimer : Component
{
    public enum TimerTimeType { Now = 0, ServerTime = 1 }

    public const string RESOURCE_NAME = "ui-base-timer";
    public const float DEFAULT_UPDATE_INTERVAL = 1;

    const float FieldWidth = 70, DoubleRowFieldWidth = 100;

    static readonly TimeType[] _timeTypes = [TimeType.Days, TimeType.Hours, TimeType.Minutes, TimeType.Seconds];

    DateTime? targetTime;
    TimerTimeType _type;
    float _updateInterval = DEFAULT_UPDATE_INTERVAL, _timeSinceLastUpdate = DEFAULT_UPDATE_INTERVAL;
    bool _exprired;

    /// <summary>The fields and their separators.</summary>
    public required Node _timeRoot { get; init; }

    /// <summary>The text that replaces the digits after <see cref="Setup(LocalizedString)"/>.</summary>
    public required TextProxy _textOverlay { get; init; }

    // The three fields are named after what they show on the last day.
    public required TextProxy _hours { get; init; }
    public required TextProxy _minutes { get; init; }
    public required TextProxy _seconds { get; init; }
    public required TextProxy _dotsLeft { get; init; }
    public required TextProxy _dotsRight { get; init; }

    public bool _hideIfExpired { get; set; }

    /// <summary>Shows the largest unit alone.</summary>
    public bool IsBrief { get; set; }

    /// <summary>Raised once for each <see cref="Setup(DateTime, float, TimerTimeType)"/>.</summary>
    public event Action? OnTimeExpired;

    /// <summary>Raised whenever the running countdown has been drawn anew.</summary>
    public event Action? OnTimeUpdate;

    /// <summary>The first field has come or gone.</summary>
    public event Action<bool>? OnHoursVisibilityChanged;

    public DateTime Now =>
        _type == TimerTimeType.ServerTime && UnbiasedTime.Synced ? UnbiasedTime.ServerTime : UnbiasedTime.Now;

    /// <summary>Real time, also if summer time begins or ends before the target.</summary>
    TimeSpan TimeLeft => targetTime is not { } target ? TimeSpan.Zero
        : _type == TimerTimeType.ServerTime ? target - Now : target.Since(Now);

    public static BaseTimer? LoadPrefab() => Helpers.GetPrefab(RESOURCE_NAME)?.Original.Get<BaseTimer>();

    public static async Task<BaseTimer?> LoadPrefabAsync(CancellationToken token = default) =>
        (await Helpers.GetPrefabAsync(RESOURCE_NAME, token))?.Original.Get<BaseTimer>();

    public void Setup(
        DateTime target, float updateInterval = DEFAULT_UPDATE_INTERVAL, TimerTimeType type = TimerTimeType.Now)
    {
        (targetTime, _type, _exprired) = (target, type, false);
        _timeSinceLastUpdate = _updateInterval = updateInterval;
        UpdateCounters();
    }

    /// <summary>Ends the countdown, which counts as its expiry, and shows a text instead.</summary>
    public void Setup(LocalizedString text)
    {
        targetTime = Now;
        OnFrame();
        ShowDigits(false);
        _textOverlay.Say(text.localizationKey);
    }

    public void UpdateCounters() => UpdateCounters(TimeLeft);

    /// <summary>Draws that time. A timer that was never set up stays at it, for screens that count by themselves.
    /// </summary>
    public void UpdateCounters(TimeSpan left)
    {
        if (left < TimeSpan.Zero) left = TimeSpan.Zero;
        ShowDigits(true);
        bool hasHours = left.TotalHours >= 1;
        SetHoursVisible(hasHours);

        int unit = left.Days >= 1 ? 0 : hasHours ? 1 : 2;
        var rows = TimeHelpers.IsDoubleRowTimer(_timeTypes[unit]);
        bool isDoubleRow = rows.HasFlag(TimerRowFlag.DoubleRow), isLarge = rows.HasFlag(TimerRowFlag.LargeSingleRow);
        TextProxy[] fields = hasHours ? [_hours, _minutes, _seconds] : [_minutes, _seconds];
        foreach (var field in fields) field.text = NextField();
        _dotsLeft.text = _dotsRight.text = isDoubleRow ? $"{TimeHelpers.Colon}\n " : TimeHelpers.Colon;
        HandleDigitsWidthBasedOnNumberOfRows(isDoubleRow, hasHours);
        if (IsBrief) ShowOnly(fields[0]);

        string NextField() => left.ToDoubleDigitTimeString(_timeTypes[unit++], isDoubleRow, isLarge);
    }

    public void SetVisibility(bool visible) => _timeRoot.Active = visible;

    protected override void OnCreate() => _dotsLeft.useLanguageAdjustments = _dotsRight.useLanguageAdjustments = false;

    protected override void OnFrame()
    {
        _timeSinceLastUpdate += Time.UnscaledDelta;
        if (targetTime == null || _timeSinceLastUpdate <= _updateInterval) return;
        // The rest counts, or a second is skipped now and then.
        _timeSinceLastUpdate = _updateInterval > 0 ? _timeSinceLastUpdate % _updateInterval : 0;
        if (TimeLeft > TimeSpan.Zero)
        {
            UpdateCounters();
            OnTimeUpdate.SafeInvoke();
        }
        else if (!_exprired)
        {
            // Before the event, whose handler may set the next target.
            _exprired = true;
            UpdateCounters();
            if (_hideIfExpired) SetVisibility(false);
            OnTimeExpired.SafeInvoke();
        }
    }

    void ShowDigits(bool shown)
    {
        SetVisibility(shown);
        _textOverlay.Node.Active = !shown;
    }

    void ShowOnly(TextProxy field)
    {
        foreach (var part in _timeRoot.Children) part.Active = part == field.Node;
    }

    /// <summary>The row closes up by itself.</summary>
    void SetHoursVisible(bool visible)
    {
        if (_hours.Node.Active == visible) return;
        _hours.Node.Active = _dotsLeft.Node.Active = visible;
        OnHoursVisibilityChanged.SafeInvoke(visible);
    }

    void HandleDigitsWidthBasedOnNumberOfRows(bool isDoubleRow, bool hasHours)
    {
        float width = isDoubleRow ? DoubleRowFieldWidth : FieldWidth;
        _hours.Node.Get<LayoutElement>()?.MinWidth = width;
        _minutes.Node.Get<LayoutElement>()?.MinWidth = hasHours ? FieldWidth : width;
        _seconds.Node.Get<LayoutElement>()?.MinWidth = width;
    }
}
