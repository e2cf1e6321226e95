/*
 * Compares the free space with a minimum when the component is created and, while there is too
 * little, shows a native alert whose dismissal starts the next check. The cycle ends with the
 * first check that finds enough, which enoughSpace then shows.
 */
using Purlpaws.Native;

namespace Purlpaws;

/// <summary>Holds the start up until there is room for the game's data, and tells the player why.</summary>
public sealed class DiskSpaceChecker : Component
{
    public long minRequiredSpaceMB { get; init; } = PlatformSettings.MinRequiredSpaceMB;
    public int alertTag { get; init; } = 42;
    public LocalizedString alertTitle { get; init; } = new() { localizationKey = "disk/full/title" };

    /// <summary>{0} is the megabytes that the game needs.</summary>
    public LocalizedString alertMessage { get; init; } = new() { localizationKey = "disk/full/text" };

    public bool enoughSpace { get; private set; }

    /// <summary>The free space in megabytes.</summary>
    public static int GetFreeSpace() => (int)Math.Min(CalcFreeSpaceMB(), int.MaxValue);

    public static long CalcFreeSpaceMB() => NativeBridge.CallStatic<long>("PurlpawsFsUtils", "getAvalableMemory");

    public void Check()
    {
        long free = CalcFreeSpaceMB();
        EngineLog.Info($"freeSpaceMB: {free}: spaceFree: {free << 20}, spaceOccupied: {BundleCache.OccupiedBytes}");
        // The comparison is strict: with a minimum of 500, 500 free megabytes still raise the
        // alert and 501 do not.
        enoughSpace = minRequiredSpaceMB < free;
        if (enoughSpace) return;
        EasyAlert.ShowNativeAlert(alertTag, AlertStyle.Default,
            LocalizationAssistant.ForSystemBox(alertTitle.localizationKey),
            LocalizationAssistant.ForSystemBox(alertMessage.localizationKey, minRequiredSpaceMB), "OK");
    }

    protected override void OnCreate()
    {
        // Must come before Check, because an alert takes along the handlers subscribed at the
        // moment it is shown.
        EasyAlert.alertDismissedEvent += OnAlertDismiss;
        Check();
    }

    protected override void OnDestroy() => EasyAlert.alertDismissedEvent -= OnAlertDismiss;

    void OnAlertDismiss(int tag, int buttonIndex, string string0, string string1)
    {
        // An alert keeps its handlers, so this can still run after OnDestroy has unsubscribed.
        if (this.IsAlive()) Check();
    }
}
