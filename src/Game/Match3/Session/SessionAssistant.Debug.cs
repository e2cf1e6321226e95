namespace Purlpaws;

// What the debug panel does with a level and shows of it. SessionCheats has the buttons.
public sealed partial class SessionAssistant
{
    const string StatusCategory = "Session";
    const string BaseStatus = "Status (Base)", TargetStatus = "Status (Target)", LimitStatus = "Status (Limitation)";

    SessionCheats? cheats;

    /// <summary>Raised before a cheat wins the level, for whatever else a win brings with it.</summary>
    public event Action? DebugWinStarted;

    /// <param name="resetMoves">Leaves the feast nothing to spend.</param>
    public void DebugWin(bool resetMoves)
    {
        DebugWinStarted?.Invoke();
        if (!isPlaying) return;
        if (resetMoves) (movesCount, timeLeft) = (0, 0);
        score = level.thirdStarScore;
        GameWin();
    }

    public void DebugLose()
    {
        if (isPlaying) (movesCount, timeLeft) = (0, 0);
    }

    /// <summary>Whatever could keep the board from the player; as errors, so that the panel shows it.</summary>
    public void DebugStates()
    {
        Tell("Is Busy", IsBusy);
        Tell("Busy list", Chip.busyList.Count);
        if (Chip.busyList.Count > 0)
            Tell("Busy chips", string.Join(", ", Chip.busyList.Select(chip => chip.Node.Name)));
        Tell("Falling list", Chip.fallingList.Count);
        Tell("MatchBlockers list", matchBlockers.Count);
        Tell("Will destroy count", Nodes.All<Slot>().Count(static slot => slot.chip is { willDestroy: true }));
        Tell("Gravity block counter", gravityBlockCounter);
        Tell("Gravity disable time", gravityDisableTime);
        Tell("Gravity allowed", m_isGravityAllowed);
        Tell("Is any chip destroying", Slot.IsAnyChipDestroying());
        Tell("Current SA state", currentState);
        Tell("Current FA state", board.currentState);
        Tell("Is playing", isPlaying);
        Tell("limitationRoutineIsOver", limitationRoutineIsOver);
        Tell("targetRoutineIsOver", IsTargetRoutineOver);
        Tell("BagController.IsAnyBagCrushing()", BagController.IsAnyBagCrushing());
        Tell("IsFishFlying", Chip.IsFishFlying);
        Tell("Delayed moves count", delayedMovesCount);
        Tell("Is FishBowl in use", IPlate.InPlay is { IsInUse: true });
        Tell("Scissors about to move", Scissors.IsAboutToMove());

        static void Tell(string name, object value) => EngineLog.Error($"{name}: {value}");
    }

    static void ShowStatus(string routine, object status) => DebugPanel.Log(routine, StatusCategory, status);

    void ShowScore()
    {
        if (!Core.Exists<DebugPanel>() || LevelInPlay.Profile is not { } played) return;
        ShowStatus("Score", $"{score} / {played.firstStarScore} / {played.secondStarScore} / {played.thirdStarScore}");
    }

    void SetupDebugPanel()
    {
        if (Core.Exists<DebugPanel>()) cheats = new SessionCheats(this);
    }
}
