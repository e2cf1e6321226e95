namespace Purlpaws;

/// <summary>The screen at whose foot the boosters lie.</summary>
public interface IBoosterScreen
{
    /// <summary>The player has been shown the goals, and is about to move.</summary>
    event Action? onTargetPopupHide;

    /// <summary>Raised with the level's number, whether it is an endless one, and whether it is won.</summary>
    event Action<int, bool, bool>? onLevelEnd;

    /// <summary>The boosters may be tapped: the level is under way, and nothing lies over it.</summary>
    bool isAcceptInput { get; }
}
