namespace Purlpaws;

/// <summary>
/// Static state that a fresh start of the game has to forget. A type with such state says so in its static
/// constructor: <c>static Wardrobe() => Statics.OnReset(Clear);</c>
/// </summary>
public static class Statics
{
    static readonly List<Action> resets = new();

    public static void OnReset(Action forget) => resets.Add(forget);

    public static void Reset()
    {
        // Forgetting may wake a type that has something to forget as well.
        for (int i = 0; i < resets.Count; i++) resets[i]();
    }
}
