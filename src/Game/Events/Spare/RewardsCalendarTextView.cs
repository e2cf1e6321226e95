/*
 * Puts one text of the running calendar into a title, chosen by the key set on the component. Init
 * blanks the title, waits for the clock, the texts and the calendar's installer, and then listens
 * for calendar starts.
 */
using System.Collections;

namespace Purlpaws.RewardsCalendar.Views;

/// <summary>Shows one of the running calendar's own texts, on any screen.</summary>
public sealed class RewardsCalendarTextView : Component
{
    RewardsCalendarLogic? _logic;

    public required TextProxy _mainTitle { get; init; }
    public required LocalizedStringKey _localizedKey { get; init; }

    protected override void OnStart() => StartRoutine(Init());

    protected override void OnDestroy() => _logic?.OnRewardsCalendarStart -= UpdateTitle;

    IEnumerator Init()
    {
        _mainTitle.text = "";
        yield return Wait.For(static () => UnbiasedTime.Synced && Core.Exists<LocalizationAssistant>()
            && Core.GetOrDefault<RewardsCalendarLogicInstaller>() is { IsInitialized: true });
        _logic = Core.GetOrDefault<RewardsCalendarLogic>();
        // Subscribing comes before the check below, so both a calendar that already runs and one
        // that starts later set the title.
        _logic?.OnRewardsCalendarStart += UpdateTitle;
        if (_logic?.state?.model != null) UpdateTitle();
    }

    void UpdateTitle()
    {
        if (Core.GetOrDefault<LocalizationAssistant>() is not { } texts) return;
        // Any null along this chain ends in the logged error, and the title keeps its former text.
        string? key = _logic?.state?.model?.GetLocalizedString(_localizedKey.key)?.localizationKey;
        if (key is { Length: > 0 } && texts.phrases.ContainsKey(key)) _mainTitle.text = texts[key];
        else GameLogger.Error("Rewards Calendar locale key is missing! {0}", _localizedKey.key);
    }
}
