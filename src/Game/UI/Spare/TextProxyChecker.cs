namespace Purlpaws;

/// <summary>Tells whether a text is a given one, now and after each change.</summary>
public sealed class TextProxyChecker : Component
{
    public required TextProxy _target { get; init; }
    public required string _checkValue { get; init; }

    public Action<bool>? OnCheckResult { get; set; }

    /// <summary>Called with the opposite of <see cref="OnCheckResult"/>: whether the text is another one.</summary>
    public Action<bool>? OnCheckCounterResult { get; set; }

    protected override void OnEnable()
    {
        _target.OnValueChange += Check;
        Check(_target.text);
    }

    protected override void OnDisable() => _target.OnValueChange -= Check;

    void Check(string text)
    {
        bool isEqual = text == _checkValue;
        OnCheckResult?.Invoke(isEqual);
        OnCheckCounterResult?.Invoke(!isEqual);
    }
}
