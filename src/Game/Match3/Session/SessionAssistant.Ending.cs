using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    bool isOver;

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
        eventBus.GameStart();
        while (!limitationRoutineIsOver && !IsTargetRoutineOver) yield return null;

        EventCounter();
        iteraction = false;
        while (currentState == State.Booster) yield return null;
        EndPlay();
        if (!reachedTheTarget) yield break;

        yield return BreakAllEggsRoutine();
        yield return Wait.Seconds(0.2f);
        eventBus.TargetReached();
        AudioAssistant.Shot("Purlpaws_TargetComplete");
        AudioAssistant.Shot("winner_label");
        eventBus.GameScreenEvent(GameScreenEventType.TargetReached);
        yield return Wait.Seconds(0.4f);
        while (_IsLocked) yield return null;

        yield return Celebrate();
        yield return YouWin();
    }

    /// <summary>The level is decided; told once.</summary>
    void EndPlay()
    {
        ChangeState(State.None);
        if (isOver) return;
        isOver = true;
        SetTimerSaveEnabled(true);
        eventBus.GameAboutToEnd();
        CaptureAnalyticsDataForLevelEnd();
        eventBus.GameEnd();
    }

    void StopLevel()
    {
        isPlaying = iteraction = false;
        StopAllRoutines();
        ResetTimescale();
        EndPlay();
    }

    void TriggerLoseEvents()
    {
        eventBus.Lose();
        if (StarsSoFar() == 0) eventBus.LoseFirstTime();
    }

    IEnumerator YouWin()
    {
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
            CountPassedLevel();
        }
        if (starsSoFar < 3 && score >= level.thirdStarScore) eventBus.Win3StarsFirstTime();
        eventBus.Win();

        yield return Wait.Seconds(0.5f);
        Core.Map<GameCamera>(static camera => camera.HideField());
    }

    /// <summary>What the pet's clothes add; and a won level is worth a star in any case.</summary>
    void AddExtraScore()
    {
        scoreBeforeAbilities = score;
        extraScoreApplied = Helpers.CalcExtraScorePercent(score, userStats.ExtraScorePerCent, ProjectParameters.ExtraScoreMult);
        score = Math.Max((int)Math.Min((long)score + extraScoreApplied, int.MaxValue), level.firstStarScore);
    }

    static void CountPassedLevel()
    {
        if (Profile is not { } profile) return;
        profile.persistedData.importantData.passedLevelsCount++;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>No saves are sent in the middle of a level.</summary>
    static void SetTimerSaveEnabled(bool value) => Core.Map<SaveGameAssistant>(saves => saves.SetTimerSaveEnabled(value));

    static UserProfile? Profile => Core.GetOrDefault<SaveGameAssistant>()?.userProfile;

    static int StarsSoFar() => Profile?.GetStars(Game.CurrentLevelNumber) ?? 0;

    void ResetEnding()
    {
        iteraction = true;
        isOver = reachedTheTarget = IsTargetRoutineOver = outOfLimit = limitationRoutineIsOver = false;
        delayedMovesCount = extraMovesBought = extraScoreApplied = scoreBeforeAbilities = 0;
        movesCountBeforeBurn = -1;
        ResetTimescale();
    }
}
