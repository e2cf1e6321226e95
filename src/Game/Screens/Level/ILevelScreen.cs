namespace Purlpaws;

/// <summary>
/// What the board has to know of the screen around it; the screen registers itself in <see cref="Core"/> under this
/// interface. Its objects lie in the main camera's world. Without a screen the board plays on.
/// </summary>
public interface ILevelScreen
{
    /// <summary>The counter of the moves left; on a timed level, of the time.</summary>
    Node? MovesCounter { get; }

    /// <summary>
    /// The object to which collected things fly: the goal of that colour, or the one goal of a level without colours.
    /// </summary>
    Node? TargetImageFor(ChipColor color);

    void ShowScore(int score);
}
