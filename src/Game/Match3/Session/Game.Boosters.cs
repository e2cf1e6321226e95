namespace Purlpaws;

// What the level does for the boosters and the plate at the foot of its screen.
public sealed partial class Game
{
    /// <summary>The boosters may be tapped: the level is under way, and none of its own popups is open.</summary>
    public bool isAcceptInput => Core.GetOrDefault<SessionAssistant>() is { iteraction: true } && !menu.IsAlive();

    public BoosterButtonManager? GetBoosterManager() => Core.GetOrDefault<GameUI>()?.boosterManager;

    public void BlockBoosters() => GetBoosterManager()?.LockBoosters(CurrentLevelNumber - 1);
}
