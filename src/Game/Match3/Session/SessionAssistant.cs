namespace Purlpaws;

/// <summary>
/// Plays one level. <c>SessionAssistant.Moves</c> takes swaps, <c>.Cascade</c> clears matches, <c>.Gravity</c> lets chips
/// fall, <c>.Shuffle</c> helps when nothing goes, <c>.Ending</c> decides and <c>.Bonus</c> celebrates. They meet only through
/// the state and the counters of this file and of <c>.Counters</c>.
/// </summary>
public sealed partial class SessionAssistant : SingleCoreController
{
    public State currentState { get; private set; }

    /// <summary>From the first move to the win or the loss; not during a shuffle.</summary>
    public bool isPlaying { get; private set; }

    /// <summary>Matches may be cleared, chips may fall and swaps may start only while this is empty.</summary>
    public List<Chip> matchBlockers { get; } = new();

    /// <summary>The level's own dice.</summary>
    public Random random { get; } = new();

    public ChoiceData choiceData { get; } = new();
    public Balancer balancer => throw new NotImplementedException();
    public UserStats userStats => UserStats.Current;

    /// <summary>The level is won and plays itself out: points count more.</summary>
    public bool IsBonusMode => throw new NotImplementedException();

    public void ChangeState(State state) => throw new NotImplementedException();

    /// <summary>All counters as at the start of the current level; called before its board is built.</summary>
    public void Reset() => throw new NotImplementedException();

    /// <summary>Starts all that runs during a level; the board is built.</summary>
    public void StartSession(FieldTarget sessionType, Limitation limitationType) => throw new NotImplementedException();

    /// <summary>The screens are done: the player may begin.</summary>
    public void OnGameplayStart() => throw new NotImplementedException();

    /// <summary>Nothing is busy; chips may still fall.</summary>
    public bool CanIWait() => isPlaying && Chip.busyList.Count == 0;

    /// <summary>Something holds the board: it is busy, falls, or may not fall.</summary>
    public bool _IsLocked => Chip.busyList.Count > 0 || Chip.fallingList.Count > 0 || Chip.gravityBlockers.Count > 0
        || !m_isGravityAllowed || !isGravityActive;
}
