namespace Purlpaws.Engine;

/// <summary>What can be told about a tween in a chain. Calls add up: each one told is made.</summary>
public static class TweenOptions
{
    /// <summary>How the movement spreads over its time; over a whole sequence, calls and pauses too.</summary>
    /// <param name="overshoot">How far the "back" eases swing past the end.</param>
    public static T WithEase<T>(this T tween, Ease ease, float overshoot = Eases.Overshoot) where T : Tween
    {
        tween.Ease = ease;
        tween.Overshoot = overshoot;
        tween.EaseCurve = null;
        return tween;
    }

    /// <summary>Follows a curve from time 0 to 1, which may leave the range from 0 to
    /// 1 on its way, or end elsewhere.</summary>
    public static T WithEase<T>(this T tween, Curve curve) where T : Tween
    {
        tween.EaseCurve = curve;
        return tween;
    }

    /// <summary>Delays the start by that many seconds. Loops don't repeat the delay.</summary>
    public static T After<T>(this T tween, float seconds) where T : Tween
    {
        tween.Delay = seconds;
        return tween;
    }

    /// <summary>Runs that many times, -1 without end. With yoyo each second time
    /// leads back: 2 is out and back.</summary>
    public static T Loops<T>(this T tween, int count, bool yoyo = false) where T : Tween
    {
        tween.Legs = count < 0 ? Tween.Endless : Math.Max(1, count);
        tween.TurnsBack = yoyo;
        return tween;
    }

    /// <summary>
    /// The tween doesn't run until somebody resumes or restarts it: for one that is kept and used again and again.
    /// </summary>
    public static T Paused<T>(this T tween) where T : Tween
    {
        tween.Pause();
        return tween;
    }

    public static T On<T>(this T tween, Clock clock) where T : Tween
    {
        tween.Clock = clock;
        return tween;
    }

    /// <summary>A name, a number or an object by which <see cref="Tweens.Kill"/>
    /// finds it. Everybody shares them.</summary>
    public static T Id<T>(this T tween, object id) where T : Tween
    {
        tween.Id = id;
        return tween;
    }

    /// <summary>Lasts as long as the way takes at that speed, in units or degrees a second.</summary>
    public static T AtSpeed<T>(this T tween, float speed) where T : Tween
    {
        tween.Speed = speed;
        return tween;
    }

    /// <summary>
    /// Kills the tween together with that object or component. Only a single movement ignores this: it is killed with
    /// what it moves.
    /// </summary>
    public static T LivingWith<T>(this T tween, object owner) where T : Tween
    {
        tween.Target ??= owner;
        return tween;
    }

    /// <summary>Completes the tween when the token fires; a paused one stays as it is.</summary>
    public static T WithCancellation<T>(this T tween, CancellationToken token) where T : Tween
    {
        // A token that has fired already must not end the tween in the middle of its chain.
        if (token.IsCancellationRequested)
        {
            MainThread.Post(CompleteIfPlaying);
            return tween;
        }
        var registration = token.Register(() =>
        {
            if (MainThread.IsCurrent) CompleteIfPlaying();
            else MainThread.Post(CompleteIfPlaying);
        });
        return tween.Killed(() => registration.Dispose());

        void CompleteIfPlaying()
        {
            if (tween.IsPlaying) tween.Complete();
        }
    }

    /// <summary>Adds a call after the delay, just before the start values are read.</summary>
    public static T Started<T>(this T tween, Action call) where T : Tween
    {
        tween.OnStarted += call;
        return tween;
    }

    /// <summary>Adds a call after each step.</summary>
    public static T Stepped<T>(this T tween, Action call) where T : Tween
    {
        tween.OnStepped += call;
        return tween;
    }

    /// <summary>Adds a call after the last loop.</summary>
    public static T Completed<T>(this T tween, Action call) where T : Tween
    {
        tween.OnCompleted += call;
        return tween;
    }

    /// <summary>Adds a call at the end of the tween, whether it completes or is killed.</summary>
    public static T Killed<T>(this T tween, Action call) where T : Tween
    {
        tween.OnKilled += call;
        return tween;
    }
}
