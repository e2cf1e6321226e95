namespace Sorrel;

/// <summary>
/// The planner: makes a level easier or harder while it is played, one fall at a time. It plays the coming fall and its
/// cascade on a chain of simulated boards, and chooses the colours of the chips that have yet to come. It never changes
/// the live board. A cell is its flat index, x * height + y.
/// </summary>
public sealed partial class DynamicDifficulty : IDisposable
{
    public const string DebugCategory = "DynamicDifficulty";

    /// <summary>The length of the chain: a longer cascade is not followed to its end.</summary>
    const int maxStates = 8;

    readonly int width, height, largeSize, size;
    readonly LevelProfile? level;
    readonly FieldTarget target;
    readonly SmartRandom smartRandom;
    readonly Combinations[] combinations;
    readonly Purlpaws.Random _random = new();

    /// <summary>The first mirrors the live board; each of the others is one step of the cascade further.</summary>
    readonly FieldState[] allStates = new FieldState[maxStates];

    /// <summary>The plan: by the cell of each generator, the chips that it is to drop.</summary>
    readonly SpawnChipPath?[] newChips;

    readonly MatchMove[] _moves;

    ChoiceData? _choiceData;
    bool _fillChoice, _disposed;

    /// <param name="combinations">The shapes that make specials, by priority.</param>
    /// <param name="level">Null to work on the live board.</param>
    public DynamicDifficulty(SmartRandom smartRandom, Combinations[] combinations, LevelProfile? level)
    {
        (this.smartRandom, this.combinations, this.level) = (smartRandom, combinations, level);
        var played = LevelInPlay.Profile!;
        (width, height, target) = (played.width, played.height, played.target);
        (size, largeSize) = (width * height, Math.Max(width, height));
        targetPotential = Match3PotentialsMap.TargetChip;
        levelColorsCount = played.onUpdateGenConfigs.Count(static config => config.ratio > 0);
        simpleChipConfigNoFood = [.. played.onUpdateGenConfigs.Where(static config =>
            config is { type: ChipType.SimpleChip, ratio: > 0 } && !Chip.IsFoodColor(config.color))];

        (movementCoords, hitMarker, usedCells) = (new bool[size], new bool[size], new bool[size]);
        _moves = new MatchMove[2 * size];
        for (int i = 0; i < maxStates; i++) allStates[i] = new FieldState(width, height, size, level);

        newChips = new SpawnChipPath?[size];
        for (int cell = 0; cell < size; cell++)
        {
            if (MainState.IsGenerator(cell))
                newChips[cell] = new SpawnChipPath(cell / height, cell % height, ChipIdentity.None, 0);
        }
        PlannedState = MainState;
        if (level != null) MainState.Reshade();
    }

    /// <summary>The mirror of the live board.</summary>
    public FieldState MainState => allStates[0];

    /// <summary>The board after the cascade that was played last; valid until the planner is called again.</summary>
    public FieldState PlannedState { get; private set; }

    /// <summary>Plans the move, or with <see cref="Move.Empty"/> the fall that is about to begin.</summary>
    /// <param name="moveId">The last movement id that the live board has given out.</param>
    /// <param name="choiceData">Gets the choices of birds, moths and obstacles, for the live ones to repeat.</param>
    /// <param name="canLog">With the name of the condition, for a breakpoint; neither changes the plan.</param>
    /// <returns>By cell, what its generator is to drop; good until the planner is asked again.</returns>
    public SpawnChipPath?[] Work(Move move, int moveId, ConditionResult conditionResult, ChoiceData? choiceData,
        bool canLog = false, string curveName = "")
    {
        (_choiceData, _fillChoice) = (choiceData, choiceData != null);
        choiceData?.Clear();
        _blockSpawnedChips.Clear();

        ReadRulesFromConfig(conditionResult.type);
        CalculateMoveWithGravity(move, moveId);
        ReEvaluateBlockerSpawns(MainState);
        if (_helpType == TrackerConditionType.Easier) Easier();
        else if (_helpType == TrackerConditionType.Harder) Harder();
        return newChips;
    }

    /// <summary>How many steps the chips of the live board would take if it fell now; 0 if none would.</summary>
    public int GravitySteps()
    {
        CacheDynamicData();
        return Gravity(MainState, canSpawnChips: true, recordSpawns: false);
    }

    /// <summary>All moves of the live board.</summary>
    public List<MatchMove> FindMoves(bool calcPotential)
    {
        _fillChoice = false;
        CacheDynamicData();
        ClearHitCheck(MainState);
        return [.. _moves.AsSpan(0, MainState.FindMoves(_moves, calcPotential))];
    }

    /// <summary>Fills the list with the cells of the live board to which a moth can fly from that one.</summary>
    public void FillBranchFlySlotIndexes(List<int> valuesArray, int currentIndex)
    {
        CacheDynamicData();
        FillBranchFlySlotIndexes(MainState, currentIndex, valuesArray);
    }

    /// <summary>Plays a move and its cascade without steering, up to <see cref="PlannedState"/>.</summary>
    public void CalcMoveWithAutomatches(Move move, int moveId)
    {
        CalculateMoveWithGravity(move, moveId);
        int stateIndex = 0;
        for (FindSolutions(MainState); _solutions.Length > 0; FindSolutions(allStates[stateIndex]))
        {
            MatchSolutions(ref stateIndex);
            Gravity(allStates[stateIndex], canSpawnChips: true, recordSpawns: false);
            // A level with one colour would match for ever.
            if (_genIndex > MostSteps) break;
        }
    }

    public void AddTrackFlags(TrackFlags flags)
    {
        foreach (var state in allStates) state.trackFlags |= flags;
    }

    public void RemoveTrackFlags(TrackFlags flags)
    {
        foreach (var state in allStates) state.trackFlags &= ~flags;
    }

    /// <summary>
    /// Sets what is called for each new and destroyed chip, with its type, colour and cell. See <see
    /// cref="FieldState.trackFlags"/>.
    /// </summary>
    public void SetTrackingCallbacks(
        Action<ChipType, ChipColor, int>? onChipSpawn, Action<ChipType, ChipColor, int>? onChipDestroy)
    {
        foreach (var state in allStates) (state.onChipSpawn, state.onChipDestroy) = (onChipSpawn, onChipDestroy);
    }

    /// <summary>A place for a breakpoint, at a named moment of the live board. It shows nothing.</summary>
    public void CacheAndLogState(string name) { }

    /// <summary>A place for a breakpoint, at a cell that is of interest. It shows nothing.</summary>
    public void HighlightStateSlot(int index, Color color) { }

    public void Dispose()
    {
        Dispose(disposing: true);
        GC.SuppressFinalize(this);
    }

    ~DynamicDifficulty() => Dispose(disposing: false);

    void Dispose(bool disposing)
    {
        if (_disposed) return;
        _disposed = true;
        if (disposing)
        {
            Array.Clear(newChips);
            colorValues.Clear();
            sugarGenerators.Clear();
        }
        // A constructor that has thrown leaves boards missing.
        foreach (var state in allStates) state?.Dispose(disposing);
        Array.Clear(allStates);
    }

    void CacheDynamicData()
    {
        if (level != null)
        {
            MainState.CacheDynamicData(level);
            MainState.match3GameData = new Match3GameData(level);
            return;
        }
        MainState.CacheDynamicData();
        MainState.match3GameData = Core.Get<SessionAssistant>()!.GetGameData();
    }
}
