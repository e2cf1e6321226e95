namespace Purlpaws;

/// <summary>
/// One player's stay on a screen. Answers to what was asked during an earlier stay, or that come once the player has
/// left, are dropped.
/// </summary>
sealed class ScreenVisit
{
    object? current;

    public bool IsOn => current != null;

    public void Begin() => current = new object();

    public void End() => current = null;

    public Action WhileHere(Action answer)
    {
        var guarded = WhileHere<bool>(_ => answer());
        return () => guarded(true);
    }

    public Action<T> WhileHere<T>(Action<T> answer)
    {
        object? asked = current;
        return result =>
        {
            if (asked != null && asked == current) answer(result);
        };
    }
}
