namespace Purlpaws.MonthlyCollection.Views;

/// <summary>Tells how much of something is done.</summary>
public abstract class ProgressView : Component
{
    int _targetValue, _currentValue;

    public void SetTargetValue(int value)
    {
        _targetValue = value;
        Show(_currentValue, _targetValue);
    }

    public void SetCurrentValue(int value)
    {
        _currentValue = value;
        Show(_currentValue, _targetValue);
    }

    protected abstract void Show(int done, int wanted);
}

/// <summary>Shows a task's progress in numbers, such as "3/5".</summary>
public sealed class CounterView : ProgressView
{
    public required TextProxy _valueInfo { get; init; }

    /// <summary>{0} is what is done, {1} what is wanted.</summary>
    public required LocalizedString _format { get; init; }

    protected override void Show(int done, int wanted) => _valueInfo.text = _format.Format(done, wanted);
}

/// <summary>Shows a task's progress as a bar.</summary>
public sealed class ProgressBar : ProgressView
{
    public required Image _filler { get; init; }

    protected override void Show(int done, int wanted) => _filler.Fill = (float)done / wanted;
}
