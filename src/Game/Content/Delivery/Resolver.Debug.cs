/*
 * Turns the state of the downloads into text and pushes it to the debug panel about once a second.
 * UpdateCheatPanelInfo adds up frame time and, when due, logs the texts whose category is switched
 * on. Both texts start with the same heading and only read the groups that the download code
 * keeps.
 */
using System.Globalization;
using System.Text;

namespace Purlpaws.DLC;

// What the debug panel shows of the downloads.
public sealed partial class Resolver
{
    /// <summary>Seconds between two updates of the debug panel.</summary>
    public const float DEBUG_LOADING_UPDATE_INTERVAL = 1;

    float _debugLoadingUpdateDt;

    /// <summary>
    /// Lists only running groups, including "required", which has no label and so is missing from
    /// the per-label text.
    /// </summary>
    public string GetStatusString()
    {
        var text = Heading();
        foreach (var group in _activeDownloadGroups) text.Append($"Download: {group.Dump()}\n");
        return text.ToString();
    }

    /// <summary>A line for each group; empty before the first preload.</summary>
    public string GetDownloadsStatusString()
    {
        if (_downloadGroups == null) return "";
        var text = Heading();
        foreach (var (label, group) in _downloadGroups)
        {
            // A running group is looked up first, because its label's status would say just
            // Pending.
            string state = _activeDownloadGroups.Contains(group)
                ? $"Downloading {group.DumpShort()}" : CheckLabelDownloadStatus(label).ToString();
            text.Append($"[{label}]: {state}\n");
        }
        return text.ToString();
    }

    void RegisterDebugPanelInfo() => DebugPanel.Log("Downloads:", "Downloads", GetDownloadsStatusString());

    void UpdateCheatPanelInfo()
    {
        if (!Core.Exists<DebugPanel>()) return;
        _debugLoadingUpdateDt += Time.UnscaledDelta;
        // The surplus is dropped: frames of 0.4 s log at 1.2 s, then count from 0.
        if (_debugLoadingUpdateDt <= DEBUG_LOADING_UPDATE_INTERVAL) return;
        _debugLoadingUpdateDt = 0;
        if (DebugPanel.GetCategoryStatus("System")) DebugPanel.Log("Resolver:", "System", GetStatusString());
        if (DebugPanel.GetCategoryStatus("Downloads")) RegisterDebugPanelInfo();
    }

    StringBuilder Heading()
    {
        var text = new StringBuilder($"Status: {_status}\n");
        float left = RETRY_DELAY - _timeSinceRetryRequested;
        if (_retryRequested) text.Append(CultureInfo.InvariantCulture, $"Has Errors. Retrying in {left:F}\n");
        return text;
    }
}
