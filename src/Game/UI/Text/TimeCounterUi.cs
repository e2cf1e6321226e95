namespace Purlpaws;

/// <summary>A countdown with a field each for hours, minutes and seconds.</summary>
public sealed class TimeCounterUi : Component
{
    public required Label _hour { get; init; }
    public required Label _min { get; init; }
    public required Label _sec { get; init; }

    /// <summary>Stands between the hours and the minutes.</summary>
    public required Node _leftDots { get; init; }

    public void UpdateTime(TimeSpan span)
    {
        _hour.Text = span.ToDoubleDigitTimeString(TimeType.Hours, isDoubleRow: false, isLargeSingleRow: false);
        _min.Text = span.ToDoubleDigitTimeString(TimeType.Minutes, isDoubleRow: false, isLargeSingleRow: false);
        _sec.Text = span.ToDoubleDigitTimeString(TimeType.Seconds, isDoubleRow: false, isLargeSingleRow: false);
        _leftDots.Active = _hour.Node.Active = span.TotalMinutes >= 60;
    }
}
