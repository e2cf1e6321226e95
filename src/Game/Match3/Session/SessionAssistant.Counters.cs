namespace Purlpaws;

public sealed partial class SessionAssistant
{
    const int FewMoves = 5;

    int _movesCount;

    /// <summary>Raised when five moves are left, and when there are more again.</summary>
    public event Action? fiveMovesLeft, movesBecameMoreThanFive;

    /// <summary>Moves left. On a timed level they don't run out.</summary>
    public int movesCount
    {
        get => _movesCount;
        set
        {
            int before = _movesCount;
            _movesCount = value;
            if (before <= FewMoves && value > FewMoves) movesBecameMoreThanFive.SafeInvoke();
            if (before > FewMoves && value <= FewMoves) fiveMovesLeft.SafeInvoke();
            if (before != value) eventBus.MovesCountChange(value);
        }
    }

    /// <summary>What the end of a level reports as moves left: a timed level has none.</summary>
    int UnusedMoves => level.limitation == Limitation.Time ? 0 : movesCount;

    public int movesDone { get; private set; }

    /// <summary>The moves that the level begins with.</summary>
    public int totalMoves => level.limit + userStats.ExtraMoves;

    /// <summary>The seconds that are left on a timed level.</summary>
    public float timeLeft { get; set; }
    public int score
    {
        get;
        set
        {
            field = value;
            ShowScore();
        }
    }

    /// <summary>Adds to the score of the level that is being played; halves are rounded to even.</summary>
    public static void SetScore(float s) => Core.Map<SessionAssistant>(session => session.score += (int)MathF.Round(s));

    /// <summary>The share of the moves, or of the time, that is left.</summary>
    public float GetResource() =>
        (level.limitation == Limitation.Time ? timeLeft : movesCount) / Math.Max(1, level.limit);

    /// <summary>Hits that all obstacles of the level take together, and those that they have taken.</summary>
    public int totalObstaclesMade { get; set; }
    public int totalObstaclesKilled { get; set; }

    /// <summary>Board events so far. In each one an obstacle takes one hit, and a special that it made stays.</summary>
    public int eventCount { get; private set; }

    /// <summary>A new board event: whoever changes the board calls this once for each change.</summary>
    public void EventCounter() => eventCount++;

    /// <summary>Takes back a call of <see cref="EventCounter"/>, so that the event before it goes on.</summary>
    public void EventDecounter() => eventCount--;

    /// <summary>
    /// Moves so far, counted when they are judged. The delayed one is for the generators: it counts a mix just after
    /// the reaction has begun.
    /// </summary>
    public int swapEvent { get; private set; }
    public int swapEventDelayed { get; private set; }

    /// <summary>How often matches were cleared.</summary>
    public int matchCount { get; private set; }

    public int lastMovementId { get; private set; }

    /// <summary>The next number for a chip that moves.</summary>
    public int GetMovementID() => ++lastMovementId;

    void ResetCounters()
    {
        eventCount = matchCount = swapEvent = swapEventDelayed = lastMovementId = movesDone = 0;
        comboMultiplier = 1;
        score = 0;
        totalObstaclesMade = totalObstaclesKilled = 0;
        // A level that begins with few moves says so.
        _movesCount = int.MaxValue;
        movesCount = totalMoves;
        timeLeft = level.limit;
        swipeCoord = int2.Null;
        swipeDirection = Side.Null;
    }
}
