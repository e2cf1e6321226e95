namespace Purlpaws;

/// <summary>
/// What the board has to know of the screen around it; the screen registers itself in <see cref="Core"/> under this
/// interface. Places are those of the main camera's world. Without a screen the board plays on.
/// </summary>
public interface ILevelScreen
{
    /// <summary>Where collected things fly to.</summary>
    Node? TargetImage { get; }

    /// <summary>The figure of the goal, if it is one.</summary>
    Skeleton? TargetSkeleton { get; }

    /// <summary>The counter of moves left.</summary>
    Node? MovesCounter { get; }

    /// <summary>Points were made at a place of the board.</summary>
    void ShowScore(int score, Vector2 boardPosition, ChipColor color);
}
