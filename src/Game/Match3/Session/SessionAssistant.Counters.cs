namespace Purlpaws;

public sealed partial class SessionAssistant
{
    int _movesCount;

    /// <summary>Five moves are left, or no longer so few.</summary>
    public event Action? fiveMovesLeft, movesBecameMoreThanFive;

    /// <summary>Chips of a colour were collected.</summary>
    public event Action<ChipType, ChipColor, int>? onColorCollected;

    /// <summary>Moves left.</summary>
    public int movesCount
    {
        get => _movesCount;
        set
        {
            bool wereFew = _movesCount <= 5, changed = _movesCount != value;
            _movesCount = value;
            if (wereFew && value > 5) movesBecameMoreThanFive?.Invoke();
            if (!wereFew && value <= 5) fiveMovesLeft?.Invoke();
            if (changed) Core.Map<SessionEventBus>(bus => bus.MovesCountChange(value));
        }
    }

    public int movesDone { get; private set; }

    /// <summary>On a timed level.</summary>
    public float timeLeft { get; set; }
    public int score { get; set; }

    // What has been collected for the goal; obstacles and chips raise their own.
    public int currentBlocksCount { get; set; }
    public int currentThimblesCount { get; set; }
    public int currentBubbleCount { get; set; }
    public int currentChicksCount { get; set; }
    public int currentPearlsCount { get; set; }
    public int currentBagCount { get; set; }
    public int currentPyramidsCount { get; set; }
    public int currentHiddenObjectsCount { get; set; }
    public int currentPinCushionCount { get; set; }

    /// <summary>Toys that are down, and toys that have still to come.</summary>
    public int targetSugarDropsCount { get; set; }
    public int creatingSugarDropsCount { get; set; }

    /// <summary>Still wanted, by colour.</summary>
    public List<LevelProfile.ColorCount> countOfEachTargetCount { get; } = new();

    /// <summary>Hits that all obstacles of the level take together, and those that they have taken.</summary>
    public int totalObstaclesMade { get; set; }
    public int totalObstaclesKilled { get; set; }

    /// <summary>Board events so far. In each one an obstacle takes one hit, and a special that it made stays.</summary>
    public int eventCount { get; private set; }

    /// <summary>A new board event: whoever changes the board calls this once for each change.</summary>
    public void EventCounter() => eventCount++;

    /// <summary>Moves so far, counted when they are judged; the delayed one when they are over, for the generators.</summary>
    public int swapEvent { get; private set; }
    public int swapEventDelayed { get; private set; }

    public int lastMovementId { get; private set; }

    /// <summary>The next number for a chip that moves.</summary>
    public int GetMovementID() => ++lastMovementId;

    /// <summary>Counts for a goal of colours; false if that colour isn't wanted.</summary>
    public bool CollectTarget(ChipType chipType, ChipColor color, int count)
    {
        onColorCollected?.Invoke(chipType, color, count);
        throw new NotImplementedException();
    }

    /// <summary>Moves are on their way to the counter: the level is not lost yet.</summary>
    public void AddDelayedMovesCount() => throw new NotImplementedException();
    public void RemoveDelayedMovesCount() => throw new NotImplementedException();
}
