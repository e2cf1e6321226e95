using System.Collections;
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>
/// A lesson in a level. This file is what it waits for and what it takes from the player; <c>.Overlay</c> is what it
/// draws. All that it takes is given back when it ends, be that by <see cref="Complete"/> or by the level's end.
/// </summary>
public abstract partial class BoardLesson : BaseTutorialEntry
{
    bool isOver, canPause;

    /// <summary>The level's screen. Set before <see cref="Teach"/>, which doesn't run outside a level.</summary>
    protected Game GameController { get; private set; } = null!;

    protected static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    protected static SessionEventBus Bus => Core.Get<SessionEventBus>()!;
    protected static GameUI? Hud => Core.GetOrDefault<GameUI>();

    /// <summary>True if the lesson itself completes its quest; if false, what the player does completes it.</summary>
    protected virtual bool CompletesItsQuest => false;

    public override void Execute()
    {
        base.Execute();
        if (TryJoinLevel()) StartRoutine(Teach());
    }

    public override void Complete()
    {
        if (isOver) return;
        Leave();
        base.Complete();
        if (CompletesItsQuest) FinishSpecialQuest();
    }

    /// <summary>
    /// What the lesson asks for can still be done. Once it can't, the lesson lets go by itself: the pet may have
    /// emptied the plate, or a special may have gone off.
    /// </summary>
    protected virtual bool IsPossible => true;

    /// <summary>The steps of the lesson, as a routine.</summary>
    protected abstract IEnumerator Teach();

    protected virtual void OnGameEnd() => Leave();
    protected virtual void OnGameExit() => Leave();

    protected bool TryJoinLevel()
    {
        if (Core.GetOrDefault<SceneManager>()?.SceneByName(SceneName.Game) is not Game level
            || Core.GetOrDefault<SessionEventBus>() is not { } bus)
        {
            GiveUp("there is no level");
            return false;
        }
        GameController = level;
        canPause = true;
        bus.onGameEnd += OnGameEnd;
        bus.onGameExit += OnGameExit;
        UndoLater(() =>
        {
            bus.onGameEnd -= OnGameEnd;
            bus.onGameExit -= OnGameExit;
        });
        return true;
    }

    /// <summary>Ends the lesson unfinished: it comes again when the level is played the next time.</summary>
    protected void Leave()
    {
        isOver = true;
        StopAllRoutines();
        UndoAll();
        Node.Destroy();
    }

    protected void GiveUp(string reason)
    {
        EngineLog.Warning($"The lesson {tutorialName} is left out: {reason}");
        Leave();
    }

    /// <summary>Waits until the goals have been shown, the pet's abilities have played and the board rests.</summary>
    protected IEnumerator AwaitPlayersTurn()
    {
        // Not in this frame: the lesson before this one may still have to give back what it has taken.
        do yield return null;
        while (!GameController.IsUnderWay || !Session.IsPlayersTurn);
    }

    /// <summary>
    /// Waits until a quest is completed. Asks for it by GUID in each frame, because an update of the content replaces
    /// the quests.
    /// </summary>
    protected static IEnumerator AwaitQuest(string guid)
    {
        while (Core.GetOrDefault<QuestManager>()?.GetQuest(guid) is not { state: Quest.State.Completed })
            yield return null;
    }

    /// <summary>Ends the lesson when its quest is completed, whatever step it is at.</summary>
    protected void SignForComplete()
    {
        StartRoutine(Watch());

        IEnumerator Watch()
        {
            yield return null;
            yield return AwaitQuest(questGuid);
            Complete();
        }
    }

    protected void ListenForSpecials(Action<int2, ChipType, ChipColor, Chip> onBombGenerate)
    {
        var session = Session;
        session.onBombGenerate += onBombGenerate;
        UndoLater(() => session.onBombGenerate -= onBombGenerate);
    }

    protected void ListenForDestroyedChips(Action onChipDestroy)
    {
        var bus = Bus;
        bus.onChipDestroy += Tell;
        UndoLater(() => bus.onChipDestroy -= Tell);

        void Tell(ChipType type, ChipColor color, int2 coord) => onChipDestroy();
    }

    /// <summary>Lets the player use only some cells.</summary>
    protected void BlockSlots(params ReadOnlySpan<int2> open)
    {
        TutorialHelper.BlockUnblockSlots(TutorialBlockingType.Block);
        foreach (var coord in open) TryUnblockSlot(coord);
        UndoLater(static () => TutorialHelper.BlockUnblockSlots(TutorialBlockingType.Unblock));
    }

    protected static void TryUnblockSlot(int2 coord) => Slot.GetSlot(coord)?.Node.Get<BlockableObject>()?.Unblock();

    /// <summary>Blocks the boosters and the pause.</summary>
    protected void BlockControls()
    {
        canPause = false;
        GameController.BlockUnblockUI(true);
        UndoLater(() => GameController.BlockUnblockUI(false));
    }

    /// <summary>Blocks the boosters, but not the pause, which is drawn above the overlay.</summary>
    protected void BlockControlsButThePause()
    {
        BlockControls();
        canPause = true;
        GameController.SetupCurtainForTutorial();
        UndoLater(GameController.SetupCurtainAfterTutorial);
    }

    protected void LockBoosters()
    {
        GameController.BlockBoosters();
        UndoLater(GameController.UnblockBoosters);
    }

    /// <summary>Blocks the hints that come by themselves when the player hesitates.</summary>
    protected void BlockHints()
    {
        var session = Session;
        session.BlockHint = true;
        UndoLater(() => session.BlockHint = false);
    }

    /// <summary>Draws the pet's thoughts above the overlay, and keeps them there.</summary>
    protected void LiftHints()
    {
        BlockHints();
        Hud?.SetupForHintTutorial();
        UndoLater(static () => Hud?.SetupAfterHintTutorial());
    }

    /// <summary>Draws the goals above the overlay.</summary>
    protected void LiftGoals()
    {
        GameController.SetTargetSortingLayer(DrawLayers.TutorialUI);
        if (Hud is { } hud) _ui?.canvas?.SortingOrder = hud.GoalsFrame.SortingOrder - 1;
        UndoLater(() => GameController.SetTargetSortingLayer(DrawLayers.GameUITop));
    }

    void LeaveIfInVain()
    {
        if (!IsPossible) GiveUp("what it asks for has gone");
    }

    /// <summary>
    /// Shows a hint, or does something else: now, and whenever the board has changed and rests again. Also after the
    /// window has changed its size, which takes the pet's thought away.
    /// </summary>
    protected IEnumerator HintRoutine(Action showHint)
    {
        while (true)
        {
            var shownAt = Now();
            showHint();
            while (Now() == shownAt) yield return null;
            yield return AwaitPlayersTurn();
        }

        static (int, int, int) Now() => (Session.eventCount, Screen.WindowWidth, Screen.WindowHeight);
    }

    protected static List<Move> FindMoves() => Session.FindMoves(calcPotential: false);

    /// <summary>
    /// A move that matches so many chips: the swap of the two cells, or else the first one from a or to b.
    /// </summary>
    protected static Move? FindHintMove(int2 a, int2 b, int chips)
    {
        var moves = FindMoves().FindAll(move => move.solution?.chips.Count == chips);
        return moves.Find(move => Swaps(move, a, b)) ?? moves.Find(move => move.from == a || move.to == b);
    }

    protected static bool IsMove(int2 a, int2 b) => FindMoves().Exists(move => Swaps(move, a, b));

    static bool Swaps(Move move, int2 a, int2 b) => (move.from, move.to) == (a, b) || (move.from, move.to) == (b, a);
}
