namespace Purlpaws;

/// <summary>The growing pauses between the tries to fetch a document.</summary>
sealed class RetryPauses
{
    static readonly int[] _retrySecondsArray = [1, 2, 4, 8, 16, 30];

    int _currentRetryIndex;

    public int GetRetrySecondsAndIncrement() =>
        _retrySecondsArray[Math.Min(_currentRetryIndex++, _retrySecondsArray.Length - 1)];

    public void Reset() => _currentRetryIndex = 0;
}
