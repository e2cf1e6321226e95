/*
 * Mirrors the service's state on the debug panel: Reevaluate calls RebuildDebugButtons after each
 * new list, and ResetProgress wipes progress and waiting packets.
 */
namespace Purlpaws.Survey;

public sealed partial class SurveyService
{
    const string DebugCategory = "SurveyService";

    /// <summary>
    /// The names now on the panel. A name contains the status, so the old one has to be remembered
    /// to remove the button.
    /// </summary>
    readonly List<string> _buttons = [];

    public void ResetProgress()
    {
        if (Profile?.persistedData is not { } saved) return;
        saved.characterData.surveyParticipationData.Clear();
        saved.commonData.pendingSurveyPackets.Clear();
        Save();
        // Injects the profile again and reevaluates, so that the wiped surveys are judged afresh.
        UpdateUserProfile(Profile);
    }

    /// <summary>Shows the state of each survey as a button, which does nothing when it is pressed.</summary>
    void RebuildDebugButtons()
    {
        if (!Core.Exists<DebugPanel>()) return;
        foreach (string name in _buttons) DebugPanel.RemoveDelegate(name, DebugCategory);
        _buttons.Clear();

        var listed = new HashSet<string?>();
        foreach (var (id, progress) in _conditionContext.SurveyParticipationData?.surveyResponses ?? [])
            Add(id, $"{progress?.surveyStatus}", progress);
        foreach (var survey in _pendingSurveys) Add(survey.id, "Available", survey);
        foreach (var survey in AllSurveys) Add(survey.id, "Unavailable", survey);

        void Add(string? id, string status, object? data)
        {
            // The first entry for an id wins: a survey that is both begun and pending shows its
            // saved status, not "Available".
            if (!listed.Add(id)) return;
            _buttons.Add($"Survey: {id}\nStatus: {status}");
            DebugPanel.AddDelegate(_buttons[^1], DebugCategory, static () => { })?.customData = data;
        }
    }
}
