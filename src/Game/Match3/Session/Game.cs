namespace Purlpaws;

/// <summary>Leads through a level: from the way in over the offers to the way out.</summary>
public sealed partial class Game : Component
{
    static Game() => Statics.OnReset(() =>
    {
        CurrentLevel = null;
        CurrentLevelNumber = 0;
    });

    /// <summary>The level being played or about to be; null outside levels.</summary>
    public static LevelProfile? CurrentLevel { get; set; }

    public static int CurrentLevelNumber { get; set; }
}
