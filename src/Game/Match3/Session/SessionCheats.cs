/*
 * Puts a level's developer buttons on the debug panel and takes them off again. The constructor
 * adds two groups: cheats that act on the given session, and switches for the difficulty planner.
 * Both groups go through AddButton, which remembers each button in a list, and Remove goes through
 * that list when the session is destroyed. The switches write static properties of
 * SessionAssistant, so a choice outlasts the session, and the next one reads its labels from them.
 */
using static Purlpaws.SessionAssistant;

namespace Purlpaws;

/// <summary>What a level adds to the debug panel while it lasts: its cheats, and the planner's switches.</summary>
sealed class SessionCheats
{
    const string PlannerCategory = DynamicDifficulty.DebugCategory;

    readonly SessionAssistant session;
    readonly List<DebugPanel.ButtonInfo> buttons = new();

    /// <summary>There has to be a panel.</summary>
    public SessionCheats(SessionAssistant session)
    {
        this.session = session;
        AddCheats();
        AddPlannerSwitches();

        // Old messages go first, then each row gets a start value to show until the planner has
        // run. Names such as Condition Name are those the session logs under later.
        DebugPanel.ClearCategoryMessages(PlannerCategory);
        (string Name, object Value)[] lines =
        [
            ("Condition Name", "none"), ("Current Closeness", 0), ("Current move deviation", 0),
            ("Last move closeness", 0), ("Last move deviation", 0), ("Powerup Dice", "none"),
            ("Powerup Pool", "none"), ("DD last work time", "0 ms"),
        ];
        foreach (var (name, value) in lines) DebugPanel.Log(name, PlannerCategory, value);
    }

    public void Remove()
    {
        foreach (var button in buttons) DebugPanel.RemoveDelegate(button.name, button.category);
    }

    void AddCheats()
    {
        Add("Type Board Stats", session.DebugStates);
        Add("Complete the level", () => session.DebugWin(resetMoves: true));
        Add("Complete the level with moves", () => session.DebugWin(resetMoves: false));
        Add("Complete with one star", () =>
        {
            // isPlaying is false during a shuffle too; the cheat then does nothing.
            if (!session.isPlaying) return;
            (session.movesCount, session.timeLeft, session.score) = (0, 0, LevelInPlay.Profile!.firstStarScore);
            session.GameWin();
        });
        Add("Set move count to 1", () =>
        {
            if (session.isPlaying) session.movesCount = 1;
        });
        Add("Fail the level", session.DebugLose);
        Add("Add Bird to ActiveSlot", () => PutOnActiveSlot(ChipType.Bird));
        Add("Add Flower to ActiveSlot", () => PutOnActiveSlot(ChipType.SimpleBomb));
        Add("Add Button to ActiveSlot", () => PutOnActiveSlot(ChipType.CrossBomb));
        Add("Add Multicolor to ActiveSlot", () => PutOnActiveSlot(ChipType.MultiColorBomb));

        void Add(string name, Action cheat) => AddButton(name, "Match3", cheat);
    }

    void PutOnActiveSlot(ChipType special)
    {
        // The last active slot may be missing, empty or hold a special chip already: then the
        // pattern fails and nothing is replaced.
        if (!session.isPlaying || session.currentState != State.Field
            || Slot.lastActiveSlot is not { chip: { chipType: ChipType.SimpleChip } chip } slot) return;
        // A food colour isn't handed on to the special chip, which becomes red instead; other
        // colours are kept.
        var color = Types.foodColors.Contains(chip.color) ? ChipColor.Red : chip.color;
        Core.Get<FieldAssistant>()!.GetNewChip(slot.coord, special, slot.Node.Position, color, notify: true);
        session.EventCounter();
    }

    void AddPlannerSwitches()
    {
        // The count closes the circle of overrides: from Closeness, (3 + 1) % 4 gives 0, which is
        // Off. This needs enum values that run from 0 without gaps.
        int kinds = Enum.GetValues<ConfigOverride>().Length;
        var config = AddButton("Override Config", PlannerCategory,
            () => _ddConfigOverride = (ConfigOverride)(((int)_ddConfigOverride + 1) % kinds));
        var enabled = AddButton("Enable DD", PlannerCategory, static () => _ddDisabledOverride = !_ddDisabledOverride);
        config.onClick += _ => ShowSwitches();
        enabled.onClick += _ => ShowSwitches();
        ShowSwitches();

        void ShowSwitches()
        {
            config.SetTitle($"Override: {_ddConfigOverride}");
            // With the planner disabled, ddCanWork is false whatever the override, so there is
            // nothing to choose.
            config.Interactable = !_ddDisabledOverride;
            enabled.SetTitle($"DD Enabled: {!_ddDisabledOverride}");
        }
    }

    DebugPanel.ButtonInfo AddButton(string name, string category, Action action)
    {
        buttons.Add(DebugPanel.AddDelegate(name, category, action)!);
        return buttons[^1];
    }
}
