using System.Collections;

namespace Purlpaws;

/// <summary>
/// Lives as long as the splash, and sees to it that no start ends in a silent wait. The services wait for each other
/// without limit, so one that fails holds up all the rest.
/// </summary>
public sealed class StartWatch : Component
{
    /// <summary>Longer than a login whose every request stalls.</summary>
    const float SecondsOfPatience = 75;

    /// <summary>Longer than the splash plays: a start may well survive an exception.</summary>
    const float SecondsAfterFailure = 8;

    StartTroublePopup? stuckPopup;
    volatile bool hasFailed;

    protected override void OnCreate() => EngineLog.Written += Note;

    protected override void OnStart() => StartRoutine(Watch());

    protected override void OnDestroy()
    {
        EngineLog.Written -= Note;
        stuckPopup.Alive()?.HideAndDestroy();
    }

    void Note(LogEntry entry)
    {
        if (entry.Kind == LogKind.Exception) hasFailed = true;
    }

    IEnumerator Watch()
    {
        int silent = 0, silentSinceFailure = 0;
        while (silent < SecondsOfPatience && silentSinceFailure < SecondsAfterFailure)
        {
            yield return Wait.RealSeconds(1);
            silent = IsPlayerTold ? 0 : silent + 1;
            silentSinceFailure = silent > 0 && hasFailed ? silentSinceFailure + 1 : 0;
        }
        GameLogger.Warn("The start has stood still for {0} seconds", silent);
        stuckPopup = StartTroublePopup.ShowStuck(hasFailed);
    }

    /// <summary>The start waits for something that the player can see.</summary>
    static bool IsPlayerTold =>
        Nodes.First<AnimatedUI>() != null || Nodes.First<DiskSpaceChecker>() is { enoughSpace: false };
}
