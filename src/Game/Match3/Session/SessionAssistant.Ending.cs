using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    /// <summary>The goal is reached, or can no longer be.</summary>
    public bool IsTargetRoutineOver { get; private set; }

    /// <summary>Ends when nothing has been busy for longer than that, or at once when cancelled.</summary>
    public IEnumerator WaitChipsStableTime(float stableFor, CancellationToken cancellation = default) => throw new NotImplementedException();

    public void GameLose() => throw new NotImplementedException();

    /// <summary>The player leaves in the middle of it.</summary>
    public void Abandon() => throw new NotImplementedException();

    /// <summary>The player has bought moves.</summary>
    public void OnNoMoreMovesAddMoves(int extraMovesCount) => throw new NotImplementedException();
}
