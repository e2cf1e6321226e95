using System.Collections;

namespace Purlpaws;

// How a level ends. The verdict is given once, and all who have to know are told in that frame; only a win waits for a
// booster or a shuffle that is under way. The feast of a won level only shows it.
public sealed partial class SessionAssistant
{
    /// <summary>How the level ended; null as long as it goes on.</summary>
    public ELevelResultName? Verdict { get; private set; }

    public bool reachedTheTarget => Verdict == ELevelResultName.complete;

    /// <summary>The level is won, lost or left.</summary>
    public bool IsTargetRoutineOver => Verdict != null;

    /// <summary>The level is lost because the moves, or the time, have run out.</summary>
    public bool outOfLimit => Verdict == ELevelResultName.fail && IsLevelReachedLimit();

    /// <summary>The board listens to the player.</summary>
    public bool iteraction => !IsTargetRoutineOver;

    /// <summary>True from the win to the end of the feast.</summary>
    public bool IsCelebrating => reachedTheTarget && isPlaying;

    /// <summary>Points that the pet's clothes have added at the win, and the score before that.</summary>
    public int extraScoreApplied { get; private set; }
    public int scoreBeforeAbilities { get; private set; }

    /// <summary>Moves left at the win; -1 before.</summary>
    public int movesCountBeforeBurn { get; private set; } = -1;

    /// <summary>
    /// The level is over, and no feast with higher points follows: it is lost or left, or it was timed.
    /// </summary>
    bool limitationRoutineIsOver =>
        IsTargetRoutineOver && (!reachedTheTarget || level.limitation == Limitation.Time);

    /// <summary>The level is won, and the feast follows.</summary>
    public void GameWin() => Verdict ??= ELevelResultName.complete;

    public void GameLose()
    {
        if (IsTargetRoutineOver) return;
        Verdict = ELevelResultName.fail;
        StopLevel();
        EndPlay();
        TriggerLoseEvents();
    }

    /// <summary>Ends the level because the player leaves, in the middle of it or of its feast.</summary>
    public void Abandon()
    {
        bool isOpen = !IsTargetRoutineOver;
        Verdict ??= ELevelResultName.abandon;
        StopLevel();
        if (!isOpen) return;
        EndPlay();
        TriggerLoseEvents();
    }

    /// <summary>Leads from the end of the feast to the win screen.</summary>
    public IEnumerator YouWin()
    {
        eventBus.ReportCloseness(moveCloseness);
        eventBus.GameScreenEvent(GameScreenEventType.Victory);
        AudioAssistant.Shot("YouWin");
        AddExtraScore();
        isPlaying = false;

        yield return Wait.Seconds(0.5f);
        Core.Map<GameCamera>(static camera => camera.HideField());
    }

    /// <summary>Runs the level from the start to the win, with its feast. A loss stops it.</summary>
    IEnumerator BaseSession()
    {
        ShowStatus(BaseStatus, "Began.");
        eventBus.GameStart();
        while (!reachedTheTarget) yield return null;

        EventCounter();
        // A booster that is at work can still bring moves, and chips that are mixed have to lie again.
        while (currentState is State.Booster or State.Shuffle) yield return null;
        ChangeState(State.None);
        ShowStatus(BaseStatus, "Waiting is over.");
        ConcludeWin();

        ShowStatus(BaseStatus, "Session completed. Waiting the cutscene.");
        ShowStatus(BaseStatus, "Session completed. Target is reached.");
        yield return BreakAllEggsRoutine();
        yield return Wait.Seconds(0.2f);
        eventBus.TargetReached();
        AudioAssistant.Shot("Purlpaws_TargetComplete");
        AudioAssistant.Shot("winner_label");
        eventBus.GameScreenEvent(GameScreenEventType.TargetReached);
        yield return Wait.Seconds(0.4f);
        ShowStatus(BaseStatus, "Session completed. Bonus matching.");
        while (_IsLocked) yield return null;

        yield return Celebrate();
        ShowStatus(BaseStatus, "Session completed. Clearing.");
        StartRoutine(YouWin());
        ShowStatus(BaseStatus, "Session completed. End.");
    }

    void StopLevel()
    {
        isPlaying = false;
        StopAllRoutines();
        hint.HideOutline();
        ResetTimescale();
        ChangeState(State.None);
    }

    void EndPlay()
    {
        eventBus.GameAboutToEnd();
        TellGameEnd();
    }

    void TellGameEnd()
    {
        SetTimerSaveEnabled(true);
        CaptureAnalyticsDataForLevelEnd();
        eventBus.GameEnd();
    }

    void TriggerLoseEvents()
    {
        if (Verdict == ELevelResultName.fail) Core.Map<GameCamera>(static camera => camera.HideField());
        eventBus.Lose();
        if (LevelInPlay.StarsSoFar == 0) eventBus.LoseFirstTime();
    }

    /// <summary>
    /// Tells that the level is won. Listeners pay and save in this frame, because the window may close during the
    /// feast.
    /// </summary>
    void TellWin()
    {
        movesCountBeforeBurn = UnusedMoves;
        promisedScore = MovesToPay * ScoreForMove;
        eventBus.WinFieldTarget(level.target);
        eventBus.MovesLeft(movesCountBeforeBurn, LevelInPlay.Number);
        if (LevelInPlay.StarsSoFar == 0)
        {
            eventBus.WinFirstTime();
            if (userStats.SelectedActiveAbility is { } ability)
                eventBus.WinFirstTimeWithAbility(ability.Type, ability.Level);
        }
        eventBus.Win();
    }

    /// <summary>
    /// Ends play and tells the win, once. A player who closes the window while the last move or a booster is still at
    /// work has won as well.
    /// </summary>
    public void ConcludeWin()
    {
        if (isPlaying && IsGoalReached(level.target)) GameWin();
        if (!reachedTheTarget || movesCountBeforeBurn >= 0) return;
        EndPlay();
        TellWin();
    }

    /// <summary>Adds the points that the pet's clothes bring. A won level is worth a star in any case.</summary>
    void AddExtraScore()
    {
        scoreBeforeAbilities = score;
        extraScoreApplied = ExtraScoreFor(score);
        score = WorthOfWin(score);
    }

    int ExtraScoreFor(int points) =>
        Helpers.CalcExtraScorePercent(points, userStats.ExtraScorePerCent, ProjectParameters.ExtraScoreMult);

    int WorthOfWin(int points) =>
        Math.Max((int)Math.Min((long)points + ExtraScoreFor(points), int.MaxValue), level.firstStarScore);

    /// <summary>Switches timed uploads of the save on or off. None are sent in the middle of a level.</summary>
    public static void SetTimerSaveEnabled(bool value) =>
        Core.Map<SaveGameAssistant>(saves => saves.SetTimerSaveEnabled(value));

    void ResetEnding()
    {
        Verdict = null;
        delayedMovesCount = extraMovesBought = extraScoreApplied = scoreBeforeAbilities = promisedScore = 0;
        movesCountBeforeBurn = -1;
        ResetTimescale();
    }
}
