namespace Purlpaws;

/// <summary>The level that the board plays or is about to play.</summary>
public static class LevelInPlay
{
    static LevelInPlay() => Statics.OnReset(static () => (Profile, Number, Split, IsEndless) = (null, 0, "", false));

    /// <summary>Null outside levels.</summary>
    public static LevelProfile? Profile { get; set; }

    /// <summary>0 outside levels.</summary>
    public static int Number { get; set; }

    /// <summary>
    /// The version of the level that this player gets, such as "b"; empty for the one that everybody gets.
    /// </summary>
    public static string Split { get; set; } = "";

    /// <summary>An old level is played again, because the map has no more.</summary>
    public static bool IsEndless { get => field && Number >= 1; set; }

    /// <summary>
    /// The player's stars on this level; 0 on an endless one, where every win and every loss counts as the first.
    /// </summary>
    public static int StarsSoFar =>
        IsEndless ? 0 : Core.GetOrDefault<SaveGameAssistant>()?.userProfile.GetStars(Number) ?? 0;
}
