namespace Purlpaws;

/// <summary>The player's groups in tests of variants.</summary>
public static partial class ABGroup
{
    static List<string> splitPrefixes = [""];

    static ABGroup() => Statics.OnReset(static () => splitPrefixes = [""]);

    /// <summary>What to add to a key to find the player's own value, "/split/group", in order; last nothing.</summary>
    public static List<string> GetSplitPrefexes() => splitPrefixes;
}
