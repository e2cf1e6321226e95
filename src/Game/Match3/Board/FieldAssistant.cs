namespace Purlpaws;

/// <summary>
/// The board and all that is done to it: <c>FieldAssistant.Building</c> lays it out, with what <c>.Pieces</c> builds
/// into cells and the chips of <c>.Filling</c>; <c>.Chips</c> and <c>.Spawning</c> make new things, <c>.Crushes</c>
/// deals hits, <c>.Walls</c> keeps the walls.
/// </summary>
public sealed partial class FieldAssistant : SingleCoreController
{
    /// <summary>Who or what controls the board now. Swaps can start only in <see cref="Idle"/>.</summary>
    public enum State
    {
        None = 0,
        Idle = 1,
        Swap = 2,
        Mix = 3,
        Match = 4,
    }

    public State currentState { get; private set; }

    /// <summary>True from the first step of building until a frame after the board is ready.</summary>
    public bool loading { get; private set; }

    /// <summary>The fish of this level are golden: they count in a race.</summary>
    public bool HasGoldenFish { get; set; }

    public void ChangeState(State state)
    {
        if (currentState == state) return;
        currentState = state;
        if (DebugPanel.GetCategoryStatus("Session")) DebugPanel.Log("FState", "Session", state);
    }

    public bool IsIdleOrNoneState() => currentState is State.None or State.Idle;

    /// <summary>
    /// Called when two specials begin to react. A popup may have taken the board from the player meanwhile.
    /// </summary>
    public void OnMixStart()
    {
        if (currentState != State.None) ChangeState(State.Mix);
    }

    /// <summary>Called by each mix, by most at its end. The player gets the board when no match is left.</summary>
    public void OnMixEnd()
    {
        if (currentState != State.None) ChangeState(State.Match);
    }
}
