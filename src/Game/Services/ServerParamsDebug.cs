/*
 * Compares four server settings with their last seen values in each frame and logs all four again
 * once any differs.
 */
namespace Purlpaws;

/// <summary>Shows the servers' addresses on the debug panel, and again when one changes.</summary>
public sealed class ServerParamsDebug : Component
{
    bool isDirty = true;
    string? debug_PrevTovariURL, debug_PrevCDNURL, debug_PrevCDNVersion, debug_PrevBundlesFolder;

    protected override void OnFrame()
    {
        // Without a panel nothing is compared or cleared, so the first output waits until one
        // exists.
        if (!Core.Exists<DebugPanel>()) return;
        Follow(ref debug_PrevTovariURL, ServerApi.TovariUri);
        Follow(ref debug_PrevCDNURL, ServerApi.DlcUrl);
        Follow(ref debug_PrevCDNVersion, ServerApi.DlcVersion);
        Follow(ref debug_PrevBundlesFolder, ServerApi.BundlesFolder);
        if (!isDirty) return;

        DebugPanel.Log("Tovari URL: ", "System", debug_PrevTovariURL);
        DebugPanel.Log("CDN URL: ", "System", debug_PrevCDNURL);
        DebugPanel.Log("CDN Version: ", "System", debug_PrevCDNVersion);
        DebugPanel.Log("CDN SubVersion: ", "System", debug_PrevBundlesFolder);
        isDirty = false;
    }

    /// <summary>
    /// The |= keeps a change found by an earlier call when the settings after it are unchanged.
    /// </summary>
    void Follow(ref string? shown, EnvString setting)
    {
        isDirty |= shown != setting.value;
        shown = setting.value;
    }
}
