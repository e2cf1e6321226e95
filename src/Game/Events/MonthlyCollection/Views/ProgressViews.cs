namespace Purlpaws.MonthlyCollection.Views;

/// <summary>Tells how much of something is done, such as "3/5".</summary>
public sealed class CounterView : Component
{
    int _targetValue, _currentValue;

    public required TextProxy _valueInfo { get; init; }

    /// <summary>{0} is what is done, {1} what is wanted.</summary>
    public required LocalizedString _format { get; init; }

    public void SetTargetValue(int value)
    {
        _targetValue = value;
        Show();
    }

    public void SetCurrentValue(int value)
    {
        _currentValue = value;
        Show();
    }

    void Show() => _valueInfo.text = _format.Format(_currentValue, _targetValue);
}

/// <summary>The same as a bar.</summary>
public sealed class ProgressBar : Component
{
    int _targetValue, _currentValue;

    public required Image _filler { get; init; }

    public void SetTargetValue(int value)
    {
        _targetValue = value;
        Show();
    }

    public void SetCurrentValue(int value)
    {
        _currentValue = value;
        Show();
    }

    void Show() => _filler.Fill = (float)_currentValue / _targetValue;
}
