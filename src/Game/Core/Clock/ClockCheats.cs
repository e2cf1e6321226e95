/*
 * Waits until the clock is synced, then adds its buttons once and shows the clock's state again
 * each second. The buttons only go through UnbiasedTime, which stores the shift and tells its
 * listeners of the jump.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Buttons for travels in time, and what the clock says, on the debug panel.</summary>
sealed class ClockCheats : Component
{
    const string Category = "Time";

    static readonly TimeSpan lateEvening = new(23, 55, 0), earlyMorning = new(5, 55, 0);

    /// <summary>
    /// With four numbers the first is days: the last jump is five days, the fourth five hours.
    /// </summary>
    static readonly TimeSpan[] jumps =
        [new(0, 1, 0), new(0, 4, 0), new(1, 0, 0), new(5, 0, 0), lateEvening, new(5, 0, 0, 0)];

    protected override void OnStart() => StartRoutine(Run());

    static IEnumerator Run()
    {
        while (!UnbiasedTime.Synced) yield return null;
        AddButtons();
        while (true)
        {
            UnbiasedTime.ShowState();
            yield return Wait.RealSeconds(1);
        }
    }

    static void AddButtons()
    {
        // Declared before the button exists, because its callback renames it through ShowToggle.
        DebugPanel.ButtonInfo? toggle = null;
        toggle = DebugPanel.AddDelegate("Using Server Delta", Category, () =>
        {
            UnbiasedTime.ToggleUseServerDelta();
            ShowToggle();
        });
        ShowToggle();
        DebugPanel.AddDelegate($"Set time to {lateEvening}", Category,
            static () => JumpTo(UnbiasedTime.Now.Date + lateEvening));
        DebugPanel.AddDelegate($"Set time to {earlyMorning} of tomorrow", Category,
            static () => JumpTo(UnbiasedTime.Now.Date.AddDays(1) + earlyMorning));
        foreach (var jump in jumps)
            DebugPanel.AddDelegate($"Add {jump}", Category, () => UnbiasedTime.AddDebugTime((long)jump.TotalSeconds));

        void ShowToggle() => toggle?.SetTitle($"Using Server Delta: {UnbiasedTime.UsesServerDelta}");
    }

    /// <summary>Moves the clock on to that time, but never back.</summary>
    static void JumpTo(DateTime time)
    {
        // At 23:57 a jump to 23:55 gives -120 seconds and does nothing. Fractions are cut, so the
        // clock can land just under a second early.
        double seconds = (time - UnbiasedTime.Now).TotalSeconds;
        if (seconds > 0) UnbiasedTime.AddDebugTime((long)seconds);
    }
}
