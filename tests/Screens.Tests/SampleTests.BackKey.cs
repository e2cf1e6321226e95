namespace Purlpaws.Tests;

// The back key goes to the view that a finger would meet: four presses in a row never pass one by.
public partial class SampleTests
{
    /// <summary>Whoever works with the panel is to get out of the game's screens too; the others only look like views.</summary>
    static readonly HashSet<string> LeavingTheKeyToOthers =
    [
        "DebugPanel", "Options", "Parade", "TutorialUI",
    ];

    static void TryBackKey(Faults faults) => Front.TryBackKey(faults, LeavingTheKeyToOthers);
}
