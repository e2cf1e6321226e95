using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    /// <summary>That the level is over, and whether it is won or lost, has been told.</summary>
    bool isOver, hasVerdict;

    /// <summary>The player may swap.</summary>
    public bool iteraction { get; private set; } = true;

    /// <summary>Points that the pet's clothes have added at the win, and the score before that.</summary>
    public int extraScoreApplied { get; private set; }
    public int scoreBeforeAbilities { get; private set; }

    /// <summary>Moves left when the feast began; -1 before.</summary>
    public int movesCountBeforeBurn { get; private set; } = -1;

    /// <summary>The level is lost.</summary>
    public void GameLose()
    {
        StopLevel();
        Core.Map<GameCamera>(static camera => camera.HideField());
        TriggerLoseEvents();
    }

    /// <summary>The player leaves in the middle of it.</summary>
    public void Abandon()
    {
        StopLevel();
        TriggerLoseEvents();
    }

    /// <summary>From the start to the verdict, and to the feast of a won level.</summary>
    IEnumerator BaseSession()
    {
        ShowStatus(BaseStatus, "Began.");
        eventBus.GameStart();
        while (!limitationRoutineIsOver && !IsTargetRoutineOver) yield return null;

        EventCounter();
        iteraction = false;
        while (currentState == State.Booster) yield return null;
        EndPlay();
        ShowStatus(BaseStatus, reachedTheTarget ? "Session completed. Target is reached." : "Session failed. End.");
        if (!reachedTheTarget) yield break;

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
        ShowStatus(BaseStatus, "Session completed. End.");
        yield return YouWin();
    }

    /// <summary>The level is decided; that is told once.</summary>
    void EndPlay()
    {
        ChangeState(State.None);
        if (!isOver) eventBus.GameAboutToEnd();
        TellGameEnd();
    }

    void TellGameEnd()
    {
        if (isOver) return;
        isOver = true;
        SetTimerSaveEnabled(true);
        CaptureAnalyticsDataForLevelEnd();
        eventBus.GameEnd();
    }

    void StopLevel()
    {
        isPlaying = iteraction = false;
        StopAllRoutines();
        HideOutline();
        ResetTimescale();
        EndPlay();
    }

    void TriggerLoseEvents()
    {
        if (hasVerdict) return;
        hasVerdict = true;
        eventBus.Lose();
        if (StarsSoFar() == 0) eventBus.LoseFirstTime();
    }

    IEnumerator YouWin()
    {
        hasVerdict = true;
        eventBus.ReportCloseness(moveCloseness);
        eventBus.GameScreenEvent(GameScreenEventType.Victory);
        AudioAssistant.Shot("YouWin");
        isPlaying = false;
        AddExtraScore();

        eventBus.WinFieldTarget(level.target);
        eventBus.MovesLeft(movesCountBeforeBurn, Game.CurrentLevelNumber);
        int starsSoFar = StarsSoFar();
        if (starsSoFar == 0)
        {
            eventBus.WinFirstTime();
            if (userStats.SelectedActiveAbility is { } ability)
                eventBus.WinFirstTimeWithAbility(ability.Type, ability.Level);
        }
        if (starsSoFar < 3 && (Game.IsEndless || score >= level.thirdStarScore)) eventBus.Win3StarsFirstTime();
        eventBus.Win();

        yield return Wait.Seconds(0.5f);
        Core.Map<GameCamera>(static camera => camera.HideField());
    }

    /// <summary>What the pet's clothes add; and a won level is worth a star in any case.</summary>
    void AddExtraScore()
    {
        scoreBeforeAbilities = score;
        extraScoreApplied =
            Helpers.CalcExtraScorePercent(score, userStats.ExtraScorePerCent, ProjectParameters.ExtraScoreMult);
        score = Math.Max((int)Math.Min((long)score + extraScoreApplied, int.MaxValue), level.firstStarScore);
    }

    /// <summary>No saves are sent in the middle of a level.</summary>
    public static void SetTimerSaveEnabled(bool value) =>
        Core.Map<SaveGameAssistant>(saves => saves.SetTimerSaveEnabled(value));

    static UserProfile? Profile => Core.GetOrDefault<SaveGameAssistant>()?.userProfile;

    /// <summary>On an endless level every win and every loss is a first one.</summary>
    static int StarsSoFar() => Game.IsEndless ? 0 : Profile?.GetStars(Game.CurrentLevelNumber) ?? 0;

    void ResetEnding()
    {
        iteraction = true;
        isOver = hasVerdict = reachedTheTarget = IsTargetRoutineOver = outOfLimit = limitationRoutineIsOver = false;
        delayedMovesCount = extraMovesBought = extraScoreApplied = scoreBeforeAbilities = 0;
        movesCountBeforeBurn = -1;
        ResetTimescale();
    }
}
