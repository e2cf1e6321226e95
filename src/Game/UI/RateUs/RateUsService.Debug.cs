/*
 * Adds entries to the debug panel that clear the saved times, ask for the popup, or switch both
 * cooldowns between minutes and the configured days. Asking goes through RequestRateUs, so its
 * usual checks still apply.
 */
namespace Purlpaws;

// Testers don't wait for months.
public sealed partial class RateUsService
{
    const string DebugCategory = "Delegates";

    static readonly TimeSpan testRequestCooldown = TimeSpan.FromMinutes(3),
        testPresentCooldown = TimeSpan.FromMinutes(5);

    string CooldownTitle =>
        $"Rate Us: Toggle Cooldown (Active: {(requestCooldown == testRequestCooldown ? "Minutes" : "Months")})";

    void AddDebug()
    {
        DebugPanel.AddDelegate("Rate Us: Clear Data", DebugCategory, ClearData);
        DebugPanel.AddDelegate("Rate Us: Present", DebugCategory, () => RequestRateUs());
        // The entry is looked up by the title it was added with, so this name stays fixed while
        // the shown title changes.
        string name = CooldownTitle;
        DebugPanel.AddDelegate(name, DebugCategory, () =>
        {
            ToggleCooldown();
            DebugPanel.GetDelegate(name, DebugCategory)?.SetTitle(CooldownTitle);
        });
    }

    static void ClearData()
    {
        if (Saved is not { } saved) return;
        saved.rateUsRequestedTime = saved.rateUsPresentedTime = DateTime.MinValue;
        SaveGameAssistant.Save(ESaveCaterogy.Common, force: false);
    }

    void ToggleCooldown()
    {
        // Null makes both properties read the config again at their next use.
        if (requestCooldown == testRequestCooldown) requestCooldown = presentCooldown = null;
        else (requestCooldown, presentCooldown) = (testRequestCooldown, testPresentCooldown);
    }
}
