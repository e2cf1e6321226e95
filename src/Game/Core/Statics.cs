namespace Purlpaws;

/// <summary>
/// Static state that a fresh start of the game has to forget. A type with such state says so in its static
/// constructor: <c>static Wardrobe() => Statics.OnReset(Clear);</c>
/// </summary>
public static class Statics
{
    // Types wake on any thread.
    static readonly Lock gate = new();
    static readonly List<Action> resets = new();

    public static void OnReset(Action forget)
    {
        lock (gate) resets.Add(forget);
    }

    public static void Reset()
    {
        // Forgetting may wake a type that has something to forget as well.
        for (int i = 0; At(i) is { } forget; i++) forget();
    }

    static Action? At(int index)
    {
        lock (gate) return index < resets.Count ? resets[index] : null;
    }
}
