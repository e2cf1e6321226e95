namespace Purlpaws.Tests;

// Buttons keep off each other and off counters, and a popup has one way out.
public partial class SampleTests
{
    /// <summary>Samples in which buttons may lie on others.</summary>
    static readonly HashSet<string> Crowded =
    [
        // A counter swells for a moment while it counts.
        "CoinsTopbar-counting",
        // Tabs that share a groove meet in its middle.
        "Quest-achievements",
        // The contest's pets are pressed themselves, and the chosen one comes forward.
        "VotingScreen-chosen",
    ];

    static void LookAtButtons(string sample, Faults faults)
    {
        if (!Crowded.Contains(sample)) Inspection.LookForOverlaps(faults);
        Inspection.LookForSecondWayOut(faults);
    }
}
