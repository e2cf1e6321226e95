/*
 * Splits the events of a level into two views: listeners subscribe through ISessionEvents, and
 * code that reports something calls ISessionTriggers. Each event has a trigger with the same
 * argument types in the same order, though names can differ, as with onExtraChipGeneration and
 * GenerateExtraChip. Change both halves of a pair together.
 */
using Purlpaws.Abilities;

namespace Purlpaws.EventSystem;

/// <summary>The events of a level, for code that only listens to them.</summary>
public interface ISessionEvents : IEvents
{
    /// <summary>
    /// The state being left comes first, then the one entered.
    /// </summary>
    event Action<SessionAssistant.State, SessionAssistant.State>? onStateChange;
    event Action? onGameStart;
    event Action? onGameEnd;
    event Action? onGameExit;
    event Action? onTargetReached;
    event Action? onNoMoreMoves;
    event Action? onNoMoreMovesAddMoves;
    event Action? onLose;
    event Action? onLoseFirstTime;
    event Action<FieldTarget>? onFieldTargetWin;
    /// <summary>
    /// The moves come first, then the level number; both are ints, so the compiler won't notice if
    /// a handler swaps them.
    /// </summary>
    event Action<int, int>? onMovesLeft;
    event Action? onWinFirstTime;
    event Action<AbilityType, int>? onFirstWinWithAbility;
    event Action? onWin;
    event Action<StarType, AbilityType>? onStarGet;
    event Action? onWin3Stars;
    event Action? onWin3StarsFirstTime;
    event Action? onChipSwapInit;
    /// <summary>
    /// True if the swap was made by AI, so a listener can tell it from the player's own.
    /// </summary>
    event Action<bool>? onChipSwapAccepted;
    event Action? onChipSwap;
    event Action? onMoveRoutineIdle;
    event Action<Tuple<ChipType, ChipColor>, Tuple<ChipType, ChipColor>>? onMix;
    event Action<ChipType, ChipColor, int2>? onChipDestroy;
    event Action<ChipType, ChipColor, int>? onBonusCreate;
    event Action<ChipType, ChipColor, int2, bool>? onExtraChipGeneration;
    /// <summary>
    /// Block type, whether the crush destroyed it, and its cell; check the bool before counting a
    /// block as gone.
    /// </summary>
    event Action<string, bool, int2>? onBlockCrush;
    event Action<bool, int2>? onJellyCrush;
    event Action? onBubbleCrush;
    event Action? onWallCrush;
    event Action? onCatBowlFilled;
    event Action? onCatBowlUsed;
    event Action<AbilityType>? onAbilityUsage;
    event Action<string>? onBoosterStartPurchase;
    event Action<string>? onBoosterPurchased;
}

/// <summary>
/// The parameter names here tell what the unnamed arguments of the events' Action types mean.
/// </summary>
public interface ISessionTriggers : ITriggers
{
    void StateChange(SessionAssistant.State lastState, SessionAssistant.State currentState);
    void GameStart();
    void GameEnd();
    void ExitGame();
    void TargetReached();
    void NoMoreMoves();
    void NoMoreMovesAddMoves();
    void Lose();
    void LoseFirstTime();
    void WinFieldTarget(FieldTarget target);
    void MovesLeft(int count, int levelNumber);
    void WinFirstTime();
    void WinFirstTimeWithAbility(AbilityType statType, int lvl);
    void Win();
    void GetStar(StarType type, AbilityType abilityType);
    void Win3Stars();
    void Win3StarsFirstTime();
    void ChipSwapInit();
    void ChipSwapAccepted(bool byAI);
    void ChipSwap();
    void OnMoveRoutineIdle();
    void Mix(Tuple<ChipType, ChipColor> a, Tuple<ChipType, ChipColor> b);
    void ChipDestroy(ChipType chipType, ChipColor chipColor, int2 coord);
    /// <summary>
    /// The int is the level number, not a count or a place, unlike the cell that ChipDestroy
    /// passes.
    /// </summary>
    void CreateBonus(ChipType type, ChipColor color, int levelNumber);
    void GenerateExtraChip(ChipType chipType, ChipColor chipColor, int2 coord, bool firstTime);
    void BlockCrush(string blockType, bool isDestroyed, int2 coord);
    void JellyCrush(bool isDestroyed, int2 coord);
    void CrushBubble();
    void CrushWall();
    void FillCatBowl();
    void UseCatBowl();
    void FireAbilityUsageEvent(AbilityType statType);
    void StartBoosterPurchase(string guid);
    /// <summary>
    /// Separate from StartBoosterPurchase, so a start alone doesn't tell listeners that the booster
    /// was bought.
    /// </summary>
    void PurchaseBooster(string guid);
}
