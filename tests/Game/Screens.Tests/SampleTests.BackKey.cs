namespace Purlpaws.Tests;

// The back key goes to the view that a finger would meet: four presses in a row never pass one by.
public partial class SampleTests
{
    /// <summary>
    /// Views that leave the back key to the game's screens: a tester at the panel still has to get out of those, and
    /// the others only look like views.
    /// </summary>
    static readonly HashSet<string> LeavingTheKeyToOthers =
    [
        "DebugPanel", "Options", "Parade", "TutorialUI",
    ];

    static void TryBackKey(Faults faults) => Front.TryBackKey(faults, LeavingTheKeyToOthers);
}
