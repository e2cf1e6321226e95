namespace Purlpaws;

/// <summary>The player's save, as the services know it.</summary>
public interface ISavedGame
{
    /// <summary>The platform's id of the player whose save it is; null or empty while it is nobody's.</summary>
    string? PlayerId { get; }

    /// <summary>Switches timed uploads on or off.</summary>
    void SetTimerSaveEnabled(bool value);
}
