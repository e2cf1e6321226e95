namespace Purlpaws;

/// <summary>
/// Plays a chip's clips by what they mean: "Idle", "Hit", "Destroying". Which clips of the figure those are is the same
/// for all chips; a name that has no clip is skipped.
/// </summary>
public sealed class SpineChipAnimation : Component
{
    public required Skeleton skeleton { get; init; }

    /// <summary>The entry that plays, to wait for or to listen to; null if the figure has no such clip.</summary>
    public TrackEntry? Play(string animationName, bool loop = false, float timeScale = 1) => throw new NotImplementedException();

    public bool IsPlaying(string animationName) => throw new NotImplementedException();

    /// <summary>Ends a clip at once, in the set-up pose.</summary>
    public void Complete(string animationName) => throw new NotImplementedException();

    /// <summary>As new.</summary>
    public void ClearAndSetupToPose()
    {
        skeleton.ClearAll();
        skeleton.ToSetupPose();
    }
}
