using System.Collections;

namespace Purlpaws;

/// <summary>Plays a piece's clips by what they mean: "Idle", "Hit", "Destroying". One that the piece doesn't have is
/// skipped.</summary>
public abstract class CustomChipAnimation : Component
{
    /// <returns>What a figure plays now, to wait for or to listen to; null if no figure has such a clip.</returns>
    public abstract TrackEntry? Play(string animationName, bool loop = false, float timeScale = 1);

    /// <summary>Brings a clip to its end, if it plays.</summary>
    public abstract void Complete(string animationName);

    /// <summary>Cuts a clip off; without a name, whatever plays.</summary>
    public abstract void Stop(string animationName = "");

    public abstract bool IsPlaying();
    public abstract bool IsPlaying(string animationName);

    public virtual void PlayFirstFrame(string animationName) { }

    /// <summary>Calls when what plays now has come to its end.</summary>
    public virtual void OnComplete(Action callback) { }
}

/// <summary>For clips that are written in code: those of the object's <see cref="ClipPlayer"/>.</summary>
public sealed class DefaultChipAnimation : CustomChipAnimation
{
    /// <summary>How near to its beginning a loop has to be to stop without a jerk.</summary>
    const float NearStart = 0.1f;

    ClipPlayer? Player => Node.Get<ClipPlayer>();

    /// <summary>Plays a clip. Whether it loops is decided by the clip, not by the caller.</summary>
    public override TrackEntry? Play(string animationName, bool loop = false, float timeScale = 1)
    {
        if (Player?[animationName] is not { } clip) return null;
        clip.Speed = timeScale;
        Player.Play(animationName);
        return null;
    }

    /// <summary>Ends a clip. A loop finishes its round first.</summary>
    public override void Complete(string animationName)
    {
        if (IsPlaying(animationName)) StartRoutine(FinishRound(Player!.Current!));
    }

    public override void Stop(string animationName = "")
    {
        if (animationName == "") Player?.Stop();
        else Player?.Stop(animationName);
    }

    public override bool IsPlaying() => Player?.IsPlaying == true;
    public override bool IsPlaying(string animationName) => Player?.Plays(animationName) == true;

    IEnumerator FinishRound(Clip clip)
    {
        while (clip.Time > NearStart) yield return null;
        if (!IsPlaying(clip.Name)) yield break;
        Stop(clip.Name);
        clip.ShowAt(0);
    }
}

/// <summary>What the moments of a piece's clips can call by name.</summary>
public sealed class ChipAnimationEvent : Component
{
    public void PlayAnimation(string name) => Node.Get<ClipPlayer>()?.CrossFade(name, 0.2f);
    public void DestroySelf() => Node.Destroy();
    public void SoundShot(string soundName) => AudioAssistant.Shot(soundName);

    protected override void OnCall(string operation, object? with)
    {
        switch (operation, with)
        {
            case (nameof(PlayAnimation), string name):
                PlayAnimation(name);
                break;
            case (nameof(DestroySelf), _):
                DestroySelf();
                break;
            case (nameof(SoundShot), string sound):
                SoundShot(sound);
                break;
        }
    }
}
