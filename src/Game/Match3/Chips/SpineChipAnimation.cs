using System.Collections;

namespace Purlpaws;

/// <summary>Plays a chip's clips on its figure. A name that has no meaning here is the clip's own.</summary>
public sealed class SpineChipAnimation : CustomChipAnimation
{
    const float FadeInTime = 0.1f;

    /// <summary>A hint plays slower than its clip was drawn.</summary>
    const float FlashingSpeed = 0.8f;

    DefaultChipAnimation? defaultAnimation;

    public required Skeleton skeleton { get; init; }

    /// <summary>The object's clips in code play along, under the same names.</summary>
    public bool addDefault { get; init; }

    // What the clips are called in the figure.
    public string convertedNameIdle { get; init; } = "ball_idle";
    public string convertedNameAppear { get; init; } = "ball_appear";
    public string convertedNameHit { get; init; } = "ball_fall_small";
    public string convertedNameFlashing { get; init; } = "ball_jump";
    public string convertedNameJumpStart { get; init; } = "ball_match_jump_start";
    public string convertedNameSugar { get; init; } = "idle";
    public string convertedNameKnitAway { get; init; } = "knit_away";
    public string convertedNameOpenBox { get; init; } = "box_opening";
    public string convertedNameClosedPress { get; init; } = "closed_knit_press";
    public string convertedNameOpenedPress { get; init; } = "closed_knitless_press";
    public string convertedNameStatic { get; init; } = "static";

    /// <summary>"Awake" is no clip of the figure, but fades it in.</summary>
    public override TrackEntry? Play(string animationName, bool loop = false, float timeScale = 1)
    {
        if (animationName == "Awake") FadeIn();
        if (animationName == "Flashing") timeScale *= FlashingSpeed;
        defaultAnimation?.Play(animationName, loop, timeScale);

        string clip = ClipOf(animationName);
        var entry = skeleton.HasClip(clip) ? skeleton.Play(clip, loop || animationName == "Idle") : null;
        entry?.TimeScale = timeScale;
        return entry;
    }

    /// <summary>Plays a clip once, then the idle clip if the figure has one.</summary>
    public TrackEntry? PlayThenIdle(string animationName)
    {
        var entry = Play(animationName);
        if (entry != null && skeleton.HasClip(convertedNameIdle)) skeleton.Queue(convertedNameIdle, loop: true);
        return entry;
    }

    /// <summary>Plays a clip now and then while nothing else plays: a routine for the chip's whole life.</summary>
    public IEnumerator Fidget(string animationName, float shortestPause, float longestPause)
    {
        while (true)
        {
            yield return Wait.Seconds(RandomSource.Shared.Range(shortestPause, longestPause));
            if (!IsPlaying()) Play(animationName);
        }
    }

    public override void PlayFirstFrame(string animationName) => Play(animationName, timeScale: 0);

    public override void OnComplete(Action callback) => skeleton.Current()?.Completed += _ => callback();

    /// <summary>Ends the clip at once, in the set-up pose.</summary>
    public override void Complete(string animationName)
    {
        if (animationName == "Awake")
        {
            Tweens.Kill(skeleton);
            skeleton.Alpha = 1;
        }
        if (IsPlaying(animationName)) ClearAndSetupToPose();
        defaultAnimation?.Complete(animationName);
    }

    public override void Stop(string animationName = "")
    {
        // Only "Sugar" leaves other clips alone: a toy stops rocking, but nothing else that it does.
        if (animationName != "Sugar" || IsPlaying(animationName)) ClearAndSetupToPose();
        defaultAnimation?.Stop(animationName);
    }

    public override bool IsPlaying() => defaultAnimation?.IsPlaying() ?? skeleton.Current() != null;
    public override bool IsPlaying(string animationName) => skeleton.Current()?.Clip == ClipOf(animationName);

    /// <summary>The seconds that one pass of the playing clip takes; 0 without one.</summary>
    public float GetCurrentAnimationDuration() => skeleton.Current().Seconds();

    public void ClearAndSetupToPose()
    {
        skeleton.ClearAll();
        skeleton.ToSetupPose();
    }

    protected override void OnCreate()
    {
        if (addDefault) defaultAnimation = Node.Get<DefaultChipAnimation>() ?? Node.Add<DefaultChipAnimation>();
    }

    void FadeIn()
    {
        skeleton.Alpha = 0;
        // A special begins to pop in a frame later, and is as large as ever until then.
        skeleton.FadeTo(1, FadeInTime).After(Time.Delta);
    }

    string ClipOf(string animationName) => animationName switch
    {
        "Idle" => convertedNameIdle,
        "Appear" => convertedNameAppear,
        "Hit" => convertedNameHit,
        "Flashing" => convertedNameFlashing,
        "JumpStart" => convertedNameJumpStart,
        "Sugar" => convertedNameSugar,
        "KnitAway" => convertedNameKnitAway,
        "OpenBox" => convertedNameOpenBox,
        "ClosedPress" => convertedNameClosedPress,
        "OpenedPress" => convertedNameOpenedPress,
        "Reset" => convertedNameStatic,
        "MatchNoJump" => "ball_match_no_jump",
        _ => animationName,
    };
}
