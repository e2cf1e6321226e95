/*
 * Every cheat button holds a function instead of a quest, so a press and a title refresh both look
 * up whatever fills that slot at the moment. Load creates the buttons before it loads any quests.
 * After that, UpdateStatus rewrites the titles and the info lines, while a completed quest or a
 * new document refreshes the titles alone.
 */
namespace Purlpaws;

// The testers' page: what runs, a button for the next day, and one that drives each running quest.
public sealed partial class TimeLimitedEventsController
{
    const string Buttons = "Events", Lines = "Events Info";
    const int SecondsOfADay = 86400;

    readonly List<CheatButton> cheatButtons = [];

    /// <param name="Quest">The one that it drives at the moment, if any.</param>
    sealed record CheatButton(DebugPanel.ButtonInfo Button, string DefaultTitle, Func<Quest?> Quest);

    void CreateDebugDelegates()
    {
        // A reset comes at most 24 hours after the last turn, so one press passes it: after a turn
        // on Monday at 03:00, the next is due on Tuesday at 02:00.
        DebugPanel.AddDelegate("+ 1 Day", Buttons, static () => UnbiasedTime.AddDebugTime(SecondsOfADay));
        foreach (var difficulty in difficulties) RegisterCheatButton($"{difficulty}", () => ActiveDailies[difficulty]);
        // With several seasonal quests active, only the first in list order is driven.
        RegisterCheatButton("Seasonal", () => SeasonalsIn(SeasonalQuestsState.Active).FirstOrDefault()?.Quest);
        DebugPanel.CategoryStateChangeSubscribe(Buttons, _ => UpdateQuestsOnCheatButtons());
    }

    void RegisterCheatButton(string title, Func<Quest?> quest)
    {
        // Without a button from the panel, nothing is listed for title updates.
        if (DebugPanel.AddDelegate(title, Buttons, () => Drive(quest())) is { } button)
            cheatButtons.Add(new CheatButton(button, title, quest));
    }

    void Drive(Quest? quest)
    {
        if (quest is { state: Quest.State.Active }) QuestCheats.Drive(quest);
        // Progress alone refreshes no title, so it is done here.
        UpdateQuestsOnCheatButtons();
    }

    void UpdateQuestsOnCheatButtons()
    {
        // An empty slot, such as a completed daily, gets its default title back.
        foreach (var (button, defaultTitle, current) in cheatButtons)
            button.SetTitle(current() is { } quest ? DebugQuestTitle(quest) : defaultTitle);
    }

    static string DebugQuestTitle(Quest quest) =>
        $"{quest.description} [{quest.currentProgress} / {quest.targetProgress}] ";

    void UpdateDebugPanelInfo()
    {
        if (!Core.Exists<DebugPanel>()) return;
        DebugPanel.Log("Timed Now", Buttons, UnbiasedTime.Now);
        DebugPanel.Log("Last Daily Update", Lines, Saved.lastDailyQuestsUpdate);
        ListSeasonals("TimedEventsAnnounced", SeasonalQuestsState.Announce);
        ListSeasonals("ActiveTimedEvents", SeasonalQuestsState.Active);
        ListSeasonals("CompleteTimedEvents", SeasonalQuestsState.Complete);
        ListSeasonals("OverdueTimedEvents", SeasonalQuestsState.Overdue);
        DebugPanel.Log("ActiveDailies", Lines, string.Concat(ActiveDailies.Select(static slot => slot.Value is { } quest
            ? $"{slot.Key} - {quest.description} - index {quest.PayloadText(Quest.PayloadDailyKey)}\n"
            : $"{slot.Key} -  null\n")));

        void ListSeasonals(string name, SeasonalQuestsState state) => DebugPanel.Log(name, Lines,
            string.Concat(SeasonalsIn(state).Select(static info => $" {info.Quest.description}")));
    }
}
