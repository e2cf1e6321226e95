namespace Purlpaws;

/// <summary>
/// What the board and the pet beside it have to know of the screen around them; it registers itself in
/// <see cref="Core"/> under this interface. Its objects lie in the main camera's world. Without it the board plays on.
/// </summary>
public interface ILevelScreen
{
    /// <summary>The counter of the moves left; on a timed level, of the time.</summary>
    Node? MovesCounter { get; }

    /// <summary>
    /// The object to which collected things fly: the goal of that colour, or the one goal of a level without colours.
    /// </summary>
    Node? TargetImageFor(ChipColor color);

    /// <summary>The pet thinks of a move.</summary>
    bool IsHintShown { get; }

    /// <summary>The pet beside the board; null until it has come.</summary>
    ILevelPet? Pet { get; }

    /// <summary>Where the pet sits.</summary>
    UIRect catRoot { get; }

    void ShowScore(int score);

    // These call back at once if there is no pet to wait for.
    void MoveCatDown(float duration, Action? cb = null);
    void MoveCatLeft(float duration, Action? cb = null);
    void MoveCatUp(float duration, Action? cb = null);
}
