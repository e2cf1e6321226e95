namespace Purlpaws;

public static partial class ABGroup
{
    /// <summary>The player's cases in the tests that change levels, in the order of the tests; empty for a test without one.</summary>
    public static IReadOnlyList<string> ActiveLevelSplits { get; } = [];
}

public static partial class ABHelper
{
    /// <summary>The form of a level that the rules for single levels give the player's group.</summary>
    public static string GetDynamicLevelSplit(int levelNumber, string defaultSplit) => defaultSplit;
}
