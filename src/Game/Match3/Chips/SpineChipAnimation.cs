using System.Collections;

namespace Purlpaws;

/// <summary>
/// Plays a chip's clips by what they mean. What they are called in the figures is the same for all chips; another
/// name is the clip's own, and one that the figure doesn't have is skipped.
/// </summary>
public sealed class SpineChipAnimation : Component
{
    static readonly Dictionary<string, string> clips = new()
    {
        ["Idle"] = "ball_idle",
        ["Appear"] = "ball_appear",
        ["Hit"] = "ball_fall_small",
        ["Flashing"] = "ball_jump",
        ["JumpStart"] = "ball_match_jump_start",
        ["MatchNoJump"] = "ball_match_no_jump",
        ["Reset"] = "static",
    };

    public required Skeleton skeleton { get; init; }

    /// <summary>Any clip, of whatever name.</summary>
    public bool IsPlayingAny => skeleton.Current() != null;

    /// <summary>What plays now, to wait for or to listen to; null if the figure has no such clip.</summary>
    public TrackEntry? Play(string animationName, bool loop = false, float timeScale = 1)
    {
        string clip = ClipOf(animationName);
        if (!skeleton.HasClip(clip)) return null;
        if (skeleton.Play(clip, loop || animationName == "Idle") is not { } entry) return null;
        entry.TimeScale = timeScale;
        return entry;
    }

    /// <summary>The same once; then it idles, if it is of the kind that does.</summary>
    public TrackEntry? PlayThenIdle(string animationName)
    {
        var entry = Play(animationName);
        string idle = ClipOf("Idle");
        if (entry != null && skeleton.HasClip(idle)) skeleton.Queue(idle, loop: true);
        return entry;
    }

    /// <summary>Plays a clip now and then while nothing else plays: a routine for the chip's whole life.</summary>
    public IEnumerator Fidget(string animationName, float shortestPause, float longestPause)
    {
        while (true)
        {
            yield return Wait.Seconds(RandomSource.Shared.Range(shortestPause, longestPause));
            if (!IsPlayingAny) Play(animationName);
        }
    }

    /// <summary>A new chip becomes visible.</summary>
    public void FadeIn()
    {
        skeleton.Alpha = 0;
        skeleton.FadeTo(1, 0.1f);
    }

    public bool IsPlaying(string animationName) => skeleton.Current()?.Clip == ClipOf(animationName);

    /// <summary>Ends a clip, if it plays, in the set-up pose.</summary>
    public void Complete(string animationName)
    {
        if (IsPlaying(animationName)) ClearAndSetupToPose();
    }

    public void ClearAndSetupToPose()
    {
        skeleton.ClearAll();
        skeleton.ToSetupPose();
    }

    static string ClipOf(string animationName) => clips.GetValueOrDefault(animationName, animationName);
}
