namespace Purlpaws;

/// <summary>A countdown with a field each for hours, minutes and seconds.</summary>
public sealed class TimeCounterUi : Component
{
    public required Label _hour { get; init; }
    public required Label _min { get; init; }
    public required Label _sec { get; init; }

    /// <summary>The dots between the hours and the minutes.</summary>
    public required Node _leftDots { get; init; }

    public void UpdateTime(TimeSpan span)
    {
        Show(_hour, TimeType.Hours);
        Show(_min, TimeType.Minutes);
        Show(_sec, TimeType.Seconds);
        _leftDots.Active = _hour.Node.Active = span.TotalMinutes >= 60;

        void Show(Label field, TimeType unit) => ArabicText.Show(
            field, span.ToDoubleDigitTimeString(unit, isDoubleRow: false, isLargeSingleRow: false));
    }
}
