/*
 * Adds two buttons to the debug panel that alter what FashionWeekDataProvider reports, except in
 * release builds. AddSwitch keeps each state in Preferences and applies it on creation and after
 * every press, so it outlasts a restart.
 */
namespace Purlpaws;

// Switches for those who test the contest; they hold until they are pressed again.
public sealed partial class GlobalConfigHolder
{
    void AddDebug()
    {
        // Leaving here also means that a stored switch is not applied in a release build.
        if (PurlpawsEnvironment.envType == EnvType.Release) return;
        AddSwitch("DebugPanel_DisableActiveFw", "Disable Active FW", "Reset Active FW dates",
            isOn => fashionWeek.ReturnStartTimeAsEndTime = isOn);
        AddSwitch("DebugPanel_DisableFwData", "Disable FW data", "Restore FW data",
            isOn => fashionWeek.DisableFwData = isOn);
        UpdateDebugInfo();
    }

    static void AddSwitch(string key, string titleWhenOff, string titleWhenOn, Action<bool> apply)
    {
        // Declared ahead of the call, because the callback reaches it through Show.
        DebugPanel.ButtonInfo? button = null;
        button = DebugPanel.AddDelegate(titleWhenOff, "Social", () =>
        {
            // On is stored as 1, off as no key at all.
            if (Preferences.GetInt(key) == 1) Preferences.Delete(key);
            else Preferences.SetInt(key, 1);
            Preferences.Flush();
            Show();
        });
        Show();

        void Show()
        {
            bool isOn = Preferences.GetInt(key) == 1;
            apply(isOn);
            button?.SetTitle(isOn ? titleWhenOn : titleWhenOff);
        }
    }
}
