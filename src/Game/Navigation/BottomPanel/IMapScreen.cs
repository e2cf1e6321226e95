namespace Purlpaws;

/// <summary>What the bottom bar needs of the screen behind its Play tab.</summary>
public interface IMapScreen
{
    /// <summary>The player has tapped the note about a quest's progress.</summary>
    event Action? OnProgressClick;

    void StartCurrentLevel();
}
