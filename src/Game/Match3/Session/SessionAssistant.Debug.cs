namespace Purlpaws;

// The level's cheats and status lines in the debug panel.
public sealed partial class SessionAssistant
{
    const string CheatCategory = "Match3", StatusCategory = "Session";
    const string BaseStatus = "Status (Base)", TargetStatus = "Status (Target)", LimitStatus = "Status (Limitation)";

    readonly List<DebugPanel.ButtonInfo> debugButtons = new();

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
        if (!Core.Exists<DebugPanel>()) return;
        AddCheats();
        AddSteeringSwitches();

        DebugPanel.ClearCategoryMessages(DDCategory);
        (string Name, object Value)[] lines =
        [
            ("Condition Name", "none"), ("Current Closeness", 0), ("Current move deviation", 0),
            ("Last move closeness", 0), ("Last move deviation", 0), ("Powerup Dice", "none"),
            ("Powerup Pool", "none"), ("DD last work time", "0 ms"),
        ];
        foreach (var (name, value) in lines) DebugPanel.Log(name, DDCategory, value);
    }

    void RemoveDebugButtons()
    {
        foreach (var button in debugButtons) DebugPanel.RemoveDelegate(button.name, button.category);
    }

    void AddCheats()
    {
        Add("Type Board Stats", DebugStates);
        Add("Complete the level", () => DebugWin(resetMoves: true));
        Add("Complete the level with moves", () => DebugWin(resetMoves: false));
        Add("Complete with one star", () =>
        {
            if (!isPlaying) return;
            (movesCount, timeLeft, score) = (0, 0, level.firstStarScore);
            GameWin();
        });
        Add("Set move count to 1", () =>
        {
            if (isPlaying) movesCount = 1;
        });
        Add("Fail the level", DebugLose);
        Add("Add Bird to ActiveSlot", () => PutOnActiveSlot(ChipType.Bird));
        Add("Add Flower to ActiveSlot", () => PutOnActiveSlot(ChipType.SimpleBomb));
        Add("Add Button to ActiveSlot", () => PutOnActiveSlot(ChipType.CrossBomb));
        Add("Add Multicolor to ActiveSlot", () => PutOnActiveSlot(ChipType.MultiColorBomb));

        void Add(string name, Action cheat) => AddDebugButton(name, CheatCategory, cheat);
    }

    void PutOnActiveSlot(ChipType special)
    {
        if (!isPlaying || currentState != State.Field
            || Slot.lastActiveSlot is not { chip: { chipType: ChipType.SimpleChip } chip } slot) return;
        var color = Types.foodColors.Contains(chip.color) ? ChipColor.Red : chip.color;
        board.GetNewChip(slot.coord, special, slot.Node.Position, color, notify: true);
        EventCounter();
    }

    void AddSteeringSwitches()
    {
        int kinds = Enum.GetValues<ConfigOverride>().Length;
        var config = AddDebugButton("Override Config", DDCategory,
            () => _ddConfigOverride = (ConfigOverride)(((int)_ddConfigOverride + 1) % kinds));
        var enabled = AddDebugButton("Enable DD", DDCategory, static () => _ddDisabledOverride = !_ddDisabledOverride);
        config.onClick += _ => ShowSwitches();
        enabled.onClick += _ => ShowSwitches();
        ShowSwitches();

        void ShowSwitches()
        {
            config.SetTitle($"Override: {_ddConfigOverride}");
            config.Interactable = !_ddDisabledOverride;
            enabled.SetTitle($"DD Enabled: {!_ddDisabledOverride}");
        }
    }

    DebugPanel.ButtonInfo AddDebugButton(string name, string category, Action action)
    {
        debugButtons.Add(DebugPanel.AddDelegate(name, category, action)!);   // The panel is there.
        return debugButtons[^1];
    }
}
