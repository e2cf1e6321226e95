/*
 * Measures free disk space from creation on, in a routine that repeats Check with a pause between
 * tries and reads its verdict from enoughSpace.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Holds the start up until there is room for the game's data.</summary>
public sealed partial class DiskSpaceChecker : Component
{
    const double SecondsToNextCheck = 2;

    public long minRequiredSpaceMB { get; init; } = 50;

    public bool enoughSpace { get; private set; }

    protected override void OnCreate() => StartRoutine(CheckUntilEnough());

    IEnumerator CheckUntilEnough()
    {
        while (true)
        {
            Check();
            // Ends the polling for good: later loss of space shows only if someone calls Check
            // again.
            if (enoughSpace) yield break;
            yield return Wait.RealSeconds(SecondsToNextCheck);
        }
    }

    public void Check()
    {
        long free = Device.FreeMegabytes;
        // Strictly more is required: with the default of 50, exactly 50 MB free still fails.
        enoughSpace = minRequiredSpaceMB < free;
        if (!enoughSpace) EngineLog.Warning($"{free} MB are left on the disk, the game needs {minRequiredSpaceMB}");
    }
}
