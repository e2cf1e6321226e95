/*
 * Carries the news of one level from the code that plays it to whoever subscribes. Senders call a
 * method such as ChipSwap, which hands the matching event and its values to the Fire overload with
 * that many arguments; Fire then calls the subscribers, guarded or not. They run inside the
 * sender's call, so the sender goes on only after they have returned. SessionAssistant creates the
 * bus, registers it with Core, and on its own destruction unregisters it before calling Dispose.
 */
using Purlpaws.Abilities;

namespace Purlpaws.EventSystem;

/// <summary>What happens in one level. Each level has a bus of its own.</summary>
public sealed class SessionEventBus : EventBus, ISessionEvents, ISessionTriggers, IDisposable
{
    /// <summary>
    /// A subscriber that throws is logged and skipped. Without this it ends the firing, as on every other bus, and with
    /// it the routine that fired: the session guards its bus, or one faulty listener would hang the level.
    /// </summary>
    public bool IsGuarded { get; init; }

    // The level's course
    public event Action<SessionAssistant.State, SessionAssistant.State>? onStateChange;
    public event Action? onGameStart;
    public event Action? onGameplayStart;
    public event Action? onGameAboutToEnd;
    public event Action? onGameEnd;
    public event Action? onGameExit;
    public event Action? onTargetReached;
    public event Action? onNoMoreMoves;
    public event Action? onNoMoreMovesAddMoves;
    public event Action<int>? onMovesCountChange;
    public event Action? onReshuffleFailed;
    /// <summary>
    /// IdleRoutine sends Idle after ten seconds in a row in which the board could wait. It then
    /// counts from zero again, so an untouched board sends it repeatedly.
    /// </summary>
    public event Action<GameScreenEventType>? onGameScreenEvent;

    // Its end
    public event Action? onLose;
    public event Action? onLoseFirstTime;
    /// <summary>
    /// Subscribers are handed the same list, not copies: one that changes it changes it for those
    /// called later.
    /// </summary>
    public event Action<List<SessionAssistant.MoveCloseness>>? onClosenessReport;
    public event Action<FieldTarget>? onFieldTargetWin;
    public event Action<int, int>? onMovesLeft;
    public event Action? onWinFirstTime;
    public event Action<AbilityType, int>? onFirstWinWithAbility;
    public event Action? onWin;
    public event Action<StarType, AbilityType>? onStarGet;
    public event Action? onWin3Stars;
    public event Action? onWin3StarsFirstTime;

    // Moves
    public event Action? onChipSwapInit;
    public event Action<bool>? onChipSwapAccepted;
    public event Action? onChipSwap;
    /// <summary>
    /// Fired once when IsBusy turns from true to false, not in each frame of rest. The turns of
    /// clocks, baskets, vines and the like are over by then, and chips that survived a blast have
    /// lost their mark.
    /// </summary>
    public event Action? onMoveRoutineIdle;
    public event Action<Tuple<ChipType, ChipColor>, Tuple<ChipType, ChipColor>>? onMix;

    // Chips
    public event Action<ChipType, ChipColor, int2>? onChipCreate;
    public event Action<ChipType, ChipColor, int2>? onChipUnlock;
    public event Action<ChipType, ChipColor, int2>? onChipDestroy;
    public event Action<ChipType, ChipColor, int>? onBonusCreate;
    public event Action<ChipType, ChipColor, int2, bool>? onExtraChipGeneration;

    // What is in their way
    public event Action? onMultiBlockerInitReady;
    public event Action<string, bool, int2>? onBlockCrush;
    public event Action<bool, int2>? onJellyCrush;
    public event Action? onBubbleCrush;
    public event Action? onWallCrush;

    // Help
    public event Action? onCatBowlFilled;
    public event Action? onCatBowlUsed;
    public event Action<AbilityType>? onAbilityUsage;
    public event Action<string>? onBoosterStartPurchase;
    public event Action<string>? onBoosterPurchased;

    /// <summary>
    /// The session has already taken the new state when this fires. A subscriber that changes the
    /// state again starts a second firing inside the first, so those not yet reached hear the later
    /// change first: after Field to Pause, for example, they may get Pause to Shuffle and only then
    /// Field to Pause.
    /// </summary>
    public void StateChange(SessionAssistant.State lastState, SessionAssistant.State currentState) =>
        Fire(onStateChange, lastState, currentState);
    public void GameStart() => Fire(onGameStart);
    /// <summary>
    /// Comes after the change to Field, so subscribers of onStateChange have been told before those
    /// of onGameplayStart.
    /// </summary>
    public void GameplayStart() => Fire(onGameplayStart);
    public void GameAboutToEnd() => Fire(onGameAboutToEnd);
    public void GameEnd() => Fire(onGameEnd);
    public void ExitGame() => Fire(onGameExit);
    public void TargetReached() => Fire(onTargetReached);
    public void NoMoreMoves() => Fire(onNoMoreMoves);
    public void NoMoreMovesAddMoves() => Fire(onNoMoreMovesAddMoves);
    public void MovesCountChange(int moves) => Fire(onMovesCountChange, moves);
    /// <summary>
    /// The verdict is already set to fail and the level stopped when Shuffle sends this; the events
    /// of the loss follow it.
    /// </summary>
    public void ReshuffleFailed() => Fire(onReshuffleFailed);
    public void GameScreenEvent(GameScreenEventType eventType) => Fire(onGameScreenEvent, eventType);

    public void Lose() => Fire(onLose);
    public void LoseFirstTime() => Fire(onLoseFirstTime);
    public void ReportCloseness(List<SessionAssistant.MoveCloseness> closeness) => Fire(onClosenessReport, closeness);
    public void WinFieldTarget(FieldTarget target) => Fire(onFieldTargetWin, target);
    /// <summary>
    /// Both values are plain integers, so the compiler won't notice if they are exchanged: the
    /// count comes first, then the level number.
    /// </summary>
    public void MovesLeft(int count, int levelNumber) => Fire(onMovesLeft, count, levelNumber);
    public void WinFirstTime() => Fire(onWinFirstTime);
    public void WinFirstTimeWithAbility(AbilityType statType, int lvl) => Fire(onFirstWinWithAbility, statType, lvl);
    public void Win() => Fire(onWin);
    public void GetStar(StarType type, AbilityType abilityType) => Fire(onStarGet, type, abilityType);
    public void Win3Stars() => Fire(onWin3Stars);
    public void Win3StarsFirstTime() => Fire(onWin3StarsFirstTime);

    public void ChipSwapInit() => Fire(onChipSwapInit);
    public void ChipSwapAccepted(bool byAI) => Fire(onChipSwapAccepted, byAI);
    public void ChipSwap() => Fire(onChipSwap);
    public void OnMoveRoutineIdle() => Fire(onMoveRoutineIdle);
    public void Mix(Tuple<ChipType, ChipColor> a, Tuple<ChipType, ChipColor> b) => Fire(onMix, a, b);

    public void CreateChip(ChipType type, ChipColor color, int2 coord) => Fire(onChipCreate, type, color, coord);
    public void UnlockChip(ChipType type, ChipColor color, int2 coord) => Fire(onChipUnlock, type, color, coord);
    public void ChipDestroy(ChipType chipType, ChipColor chipColor, int2 coord) =>
        Fire(onChipDestroy, chipType, chipColor, coord);
    /// <summary>
    /// The last value is a level number, where the neighbouring chip events carry a cell's
    /// coordinates.
    /// </summary>
    public void CreateBonus(ChipType type, ChipColor color, int levelNumber) =>
        Fire(onBonusCreate, type, color, levelNumber);
    /// <summary>
    /// The session subscribes this method itself to the board's event of the same purpose, so its
    /// parameters must stay in step with that event's.
    /// </summary>
    public void GenerateExtraChip(ChipType chipType, ChipColor chipColor, int2 coord, bool firstTime) =>
        Fire(onExtraChipGeneration, chipType, chipColor, coord, firstTime);

    public void MultiBlockerInitReady() => Fire(onMultiBlockerInitReady);
    public void BlockCrush(string blockType, bool isDestroyed, int2 coord) =>
        Fire(onBlockCrush, blockType, isDestroyed, coord);
    public void JellyCrush(bool isDestroyed, int2 coord) => Fire(onJellyCrush, isDestroyed, coord);
    public void CrushBubble() => Fire(onBubbleCrush);
    public void CrushWall() => Fire(onWallCrush);

    public void FillCatBowl() => Fire(onCatBowlFilled);
    public void UseCatBowl() => Fire(onCatBowlUsed);
    public void FireAbilityUsageEvent(AbilityType statType) => Fire(onAbilityUsage, statType);
    public void StartBoosterPurchase(string guid) => Fire(onBoosterStartPurchase, guid);
    public void PurchaseBooster(string guid) => Fire(onBoosterPurchased, guid);

    /// <summary>Removes the subscribers of the finished level. Some report on what follows it, and stay.</summary>
    public void Dispose()
    {
        // Setting an event to null drops its whole list of subscribers at once, which only the
        // declaring class can do. An event that isn't named here, such as onGameExit, keeps its
        // subscribers, so each new event needs a decision whether it belongs in this list.
        onStateChange = null;
        onGameStart = null;
        onGameEnd = null;
        onTargetReached = null;
        onNoMoreMoves = null;
        onNoMoreMovesAddMoves = null;
        onMovesCountChange = null;
        onReshuffleFailed = null;
        onGameScreenEvent = null;
        onLose = null;
        onClosenessReport = null;
        onFieldTargetWin = null;
        onWinFirstTime = null;
        onFirstWinWithAbility = null;
        onWin = null;
        onStarGet = null;
        onChipSwapInit = null;
        onChipSwap = null;
        onMix = null;
        onChipDestroy = null;
        onBonusCreate = null;
        // This clears those who listen to the bus, not the bus's own subscription to the board;
        // the session takes that one off before it disposes the bus.
        onExtraChipGeneration = null;
        onMultiBlockerInitReady = null;
        onBlockCrush = null;
        onJellyCrush = null;
        onBubbleCrush = null;
        onWallCrush = null;
        onCatBowlFilled = null;
        onCatBowlUsed = null;
        onBoosterStartPurchase = null;
        onBoosterPurchased = null;
    }

    void Fire(Action? subscribers)
    {
        // An event without subscribers is null. The plain branch skips it with the null check,
        // while SafeInvoke, being an extension method, receives the null as its argument.
        if (IsGuarded) subscribers.SafeInvoke();
        else subscribers?.Invoke();
    }

    void Fire<T1>(Action<T1>? subscribers, T1 a)
    {
        // The delegate came in as an argument and can't change: who subscribes or leaves during a
        // firing makes a difference only from the next firing on.
        if (IsGuarded) subscribers.SafeInvoke(a);
        else subscribers?.Invoke(a);
    }

    void Fire<T1, T2>(Action<T1, T2>? subscribers, T1 a, T2 b)
    {
        if (IsGuarded) subscribers.SafeInvoke(a, b);
        else subscribers?.Invoke(a, b);
    }

    void Fire<T1, T2, T3>(Action<T1, T2, T3>? subscribers, T1 a, T2 b, T3 c)
    {
        if (IsGuarded) subscribers.SafeInvoke(a, b, c);
        else subscribers?.Invoke(a, b, c);
    }

    void Fire<T1, T2, T3, T4>(Action<T1, T2, T3, T4>? subscribers, T1 a, T2 b, T3 c, T4 d)
    {
        // Four values are the most that an event can carry here; one with more needs another
        // overload, with the same choice between guarded and plain calls.
        if (IsGuarded) subscribers.SafeInvoke(a, b, c, d);
        else subscribers?.Invoke(a, b, c, d);
    }
}
