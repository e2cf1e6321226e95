namespace Purlpaws;

// The testers' buttons that drive a streak, and a line on what runs.
public sealed partial class WinStreaksController
{
    const string Buttons = "Events", Lines = "Events Info", MacroTitle = "MacroStreak";

    DebugPanel.ButtonInfo? _macroStreak;

    void RegisterCheatButtons()
    {
        DebugPanel.AddDelegate("Add streak progress +1", Buttons,
            () => ActiveStreaks.ForEach(static streak => streak.SetProgress(streak.CurrentProgress + 1)));
        _macroStreak = DebugPanel.AddDelegate(MacroTitle, Buttons, DriveMacroStreak);
        _macroStreak?.onStateChange = (_, _) => UpdateQuestsOnCheatButtons();
    }

    /// <summary>
    /// Drives a streak on, for testers: the first click brings it one win short of its next stage, the second reaches
    /// that.
    /// </summary>
    void DriveMacroStreak()
    {
        if (GetMacroStreak is not { NextStage: { } stage } streak) return;
        bool isOneShort = stage.progress == streak.CurrentProgress + 1;
        if (!isOneShort) GameLogger.Quests.Info("1 success condition, almost complete");
        streak.SetProgress(isOneShort ? stage.progress : stage.progress - 1);
        UpdateQuestsOnCheatButtons();
    }

    void UpdateQuestsOnCheatButtons() => _macroStreak?.SetTitle(GetMacroStreak is { NextStage: { } stage } streak
        ? $"{streak.Id} [{streak.CurrentProgress} / {stage.progress}] "
        : MacroTitle);

    void UpdateDebugPanelInfo()
    {
        if (!Core.Exists<DebugPanel>()) return;
        var data = WinStreakSettings.GetStreakData(ActiveStreaks.LastOrDefault()?.Id);
        DebugPanel.Log("Active streaks:", Lines, data == null ? "null"
            : $"ID {data.streakName}, IsMicro {data.microStreak}, " +
                $"start time {data._startTime.DateTime}, end time {data._endTime.DateTime}");
    }
}
