/*
 * Shows the debug panel over level 1 in two states; Open makes it from its registered template,
 * opens it and switches on the given categories, and the second sample then unlocks it.
 */
namespace Purlpaws;

/// <summary>The debug panel over a level.</summary>
sealed class DebugSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(nameof(DebugPanel), "locked", () => Open("System")) { Level = "1" },
        new(nameof(DebugPanel), "unlocked", () => Open("System", "Delegates").IsLocked = false) { Level = "1" },
    ];

    static DebugPanel Open(params string[] categories)
    {
        var panel = Helpers.CreateInstance<DebugPanel>(nameof(DebugPanel))!;
        panel.IsOpen = true;
        foreach (string category in categories) panel.SetCategoryStatus(category, true);
        return panel;
    }
}
