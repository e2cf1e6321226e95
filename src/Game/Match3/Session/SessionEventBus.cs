using Purlpaws.Abilities;

namespace Purlpaws.EventSystem;

/// <summary>What happens in one level. Each level has a bus of its own.</summary>
public sealed class SessionEventBus : EventBus, ISessionEvents, ISessionTriggers, IDisposable
{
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
    public event Action<GameScreenEventType>? onGameScreenEvent;

    // Its end
    public event Action? onLose;
    public event Action? onLoseFirstTime;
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

    public void StateChange(SessionAssistant.State lastState, SessionAssistant.State currentState) =>
        onStateChange?.Invoke(lastState, currentState);
    public void GameStart() => onGameStart?.Invoke();
    public void GameplayStart() => onGameplayStart?.Invoke();
    public void GameAboutToEnd() => onGameAboutToEnd?.Invoke();
    public void GameEnd() => onGameEnd?.Invoke();
    public void ExitGame() => onGameExit?.Invoke();
    public void TargetReached() => onTargetReached?.Invoke();
    public void NoMoreMoves() => onNoMoreMoves?.Invoke();
    public void NoMoreMovesAddMoves() => onNoMoreMovesAddMoves?.Invoke();
    public void MovesCountChange(int moves) => onMovesCountChange?.Invoke(moves);
    public void ReshuffleFailed() => onReshuffleFailed?.Invoke();
    public void GameScreenEvent(GameScreenEventType eventType) => onGameScreenEvent?.Invoke(eventType);

    public void Lose() => onLose?.Invoke();
    public void LoseFirstTime() => onLoseFirstTime?.Invoke();
    public void ReportCloseness(List<SessionAssistant.MoveCloseness> closeness) => onClosenessReport?.Invoke(closeness);
    public void WinFieldTarget(FieldTarget target) => onFieldTargetWin?.Invoke(target);
    public void MovesLeft(int count, int levelNumber) => onMovesLeft?.Invoke(count, levelNumber);
    public void WinFirstTime() => onWinFirstTime?.Invoke();
    public void WinFirstTimeWithAbility(AbilityType statType, int lvl) => onFirstWinWithAbility?.Invoke(statType, lvl);
    public void Win() => onWin?.Invoke();
    public void GetStar(StarType type, AbilityType abilityType) => onStarGet?.Invoke(type, abilityType);
    public void Win3Stars() => onWin3Stars?.Invoke();
    public void Win3StarsFirstTime() => onWin3StarsFirstTime?.Invoke();

    public void ChipSwapInit() => onChipSwapInit?.Invoke();
    public void ChipSwapAccepted(bool byAI) => onChipSwapAccepted?.Invoke(byAI);
    public void ChipSwap() => onChipSwap?.Invoke();
    public void OnMoveRoutineIdle() => onMoveRoutineIdle?.Invoke();
    public void Mix(Tuple<ChipType, ChipColor> a, Tuple<ChipType, ChipColor> b) => onMix?.Invoke(a, b);

    public void CreateChip(ChipType type, ChipColor color, int2 coord) => onChipCreate?.Invoke(type, color, coord);
    public void UnlockChip(ChipType type, ChipColor color, int2 coord) => onChipUnlock?.Invoke(type, color, coord);
    public void ChipDestroy(ChipType chipType, ChipColor chipColor, int2 coord) =>
        onChipDestroy?.Invoke(chipType, chipColor, coord);
    public void CreateBonus(ChipType type, ChipColor color, int levelNumber) =>
        onBonusCreate?.Invoke(type, color, levelNumber);
    public void GenerateExtraChip(ChipType chipType, ChipColor chipColor, int2 coord, bool firstTime) =>
        onExtraChipGeneration?.Invoke(chipType, chipColor, coord, firstTime);

    public void MultiBlockerInitReady() => onMultiBlockerInitReady?.Invoke();
    public void BlockCrush(string blockType, bool isDestroyed, int2 coord) =>
        onBlockCrush?.Invoke(blockType, isDestroyed, coord);
    public void JellyCrush(bool isDestroyed, int2 coord) => onJellyCrush?.Invoke(isDestroyed, coord);
    public void CrushBubble() => onBubbleCrush?.Invoke();
    public void CrushWall() => onWallCrush?.Invoke();

    public void FillCatBowl() => onCatBowlFilled?.Invoke();
    public void UseCatBowl() => onCatBowlUsed?.Invoke();
    public void FireAbilityUsageEvent(AbilityType statType) => onAbilityUsage?.Invoke(statType);
    public void StartBoosterPurchase(string guid) => onBoosterStartPurchase?.Invoke(guid);
    public void PurchaseBooster(string guid) => onBoosterPurchased?.Invoke(guid);

    /// <summary>Lets the subscribers of the finished level go. Some report on what follows it, and stay.</summary>
    public void Dispose()
    {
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
}
