namespace Purlpaws.Engine;

/// <summary>
/// A change that runs by itself: a move, a fade, a delayed call, a whole <see cref="Sequence"/>. It takes its
/// first step later, in the same frame or the next, so what it does can still be told in a chain:
/// <c>chip.ScaleTo(0, 0.2f).WithEase(Ease.InBack).Completed(Free)</c>. See <see cref="TweenOptions"/>. Once
/// over it is forgotten, but whoever keeps it can start it again.
/// </summary>
public abstract class Tween : IWaitable
{
    /// <summary>The tween has completed, or was killed.</summary>
    public bool IsDone { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>The tween is on its way, or in its delay.</summary>
    public bool IsPlaying => !IsDone && !IsPaused;

    /// <summary>Ends the tween where it is, without the call for its completion.</summary>
    public void Kill()
    {
        if (!IsDone) End();
    }

    /// <summary>Brings the tween to its end at once. One that loops without end has none, and stays as it is.</summary>
    /// <param name="tells">Whether calls that were still to come, the completion among them, are made.</param>
    public void Complete(bool tells = true)
    {
        if (IsDone || Legs == Endless) return;
        int life = Lives;
        if (!IsOrphaned) GoTo(double.PositiveInfinity, tells);
        if (!HasChangedSince(life)) End();
    }

    public void Pause() => IsPaused = true;
    public void Resume() => IsPaused = false;

    /// <summary>
    /// Starts the tween again from the values with which it began the first time, whether it is over or not.
    /// </summary>
    public void Restart()
    {
        Lives++;
        IsPaused = false;
        LetGo();
        Rewind();
        ForgetCalls();
        Tweens.Run(this);
    }

    /// <summary>What the tween changes, or lives with. The tween is killed with it.</summary>
    internal object? Target { get; set; }
    internal object? Id { get; set; }
    internal Clock Clock { get; set; }
    internal double Delay { get; set; }

    /// <summary>The seconds of one leg; a tween has more of them if it loops.</summary>
    internal double Length { get; set; }
    internal int Legs { get; set; } = 1;
    internal bool TurnsBack { get; set; }
    internal float Speed { get; set; }

    internal Ease Ease { get; set; }
    internal float Overshoot { get; set; } = Eases.Overshoot;
    internal Curve? EaseCurve { get; set; }

    internal Action? OnStarted, OnStepped, OnCompleted, OnKilled;

    internal const int Endless = -1;

    /// <summary>The tween's index among the running ones; -1 if it isn't running.</summary>
    internal int Place { get; set; } = -1;
    internal Sequence? Sequence { get; set; }

    /// <summary>The time from the start of the delay to the end of the last leg.</summary>
    internal double Total => Legs == Endless ? double.PositiveInfinity : Delay + Legs * Length;

    /// <summary>Makes up for rounding, so that sixty steps of 1/60 s always count as a second.</summary>
    private protected const double Slack = 0.000001;

    double time;
    int leg;
    bool hasBegun, toldStart, toldEnd;

    /// <summary>
    /// Counts the restarts. A step whose calls have restarted the tween can tell by this that it is out of date.
    /// </summary>
    private protected int Lives { get; private set; }

    internal void Step()
    {
        if (IsOrphaned) Kill();
        else if (!IsPaused) GoTo(time + Time.DeltaOf(Clock), tells: true);
    }

    /// <summary>Shows the moment that lies so many seconds after the start of the delay.</summary>
    internal void GoTo(double moment, bool tells)
    {
        int life = Lives;
        bool forward = moment >= time;
        time = moment;
        double active = moment - Delay;
        if (!hasBegun && (!forward || active < -Slack)) return;
        if (active < Slack) active = 0;

        if (forward && tells && !toldStart)
        {
            toldStart = true;
            Guard.Run(OnStarted, this);
            if (HasChangedSince(life)) return;
        }
        if (!hasBegun) BeginNow();

        bool atEnd = Legs != Endless && active >= Legs * Length - Slack;
        int newLeg = atEnd ? Legs - 1 : Length > 0 ? (int)((active + Slack) / Length) : 0;
        if (newLeg != leg) ChangeLeg(newLeg, tells);
        if (HasChangedSince(life)) return;

        float way = atEnd ? 1 : Length > 0 ? (float)Math.Clamp(active / Length - newLeg, 0, 1) : 0;
        Show(Eased(IsWayBack(leg) ? 1 - way : way), tells && !IsWayBack(leg));
        if (HasChangedSince(life)) return;

        if (tells) Guard.Run(OnStepped, this);
        if (!atEnd || !forward || toldEnd || HasChangedSince(life)) return;
        toldEnd = true;
        if (Sequence == null) IsDone = true;
        if (tells) Guard.Run(OnCompleted, this);
        if (Sequence == null && life == Lives) End();
    }

    /// <summary>Shows the start again, without a call.</summary>
    internal virtual void Rewind()
    {
        time = 0;
        leg = 0;
        if (hasBegun) Show(Eased(0), tells: false);
    }

    /// <summary>Lets the calls be made once more, for the next leg or after a restart.</summary>
    internal virtual void ForgetCalls() => toldStart = toldEnd = IsDone = false;

    /// <summary>Ends the tween, for good or until somebody starts it again.</summary>
    internal virtual void End()
    {
        IsDone = true;
        Tweens.Forget(this);
        LetGo();
        Guard.Run(OnKilled, this);
    }

    internal virtual bool IsOrphaned => Target != null && !Target.IsAlive();

    /// <summary>Reads the start values. Called once: a restart begins with the same ones.</summary>
    private protected virtual void Begin() { }

    /// <summary>The distance between start and end, for tweens with a speed.</summary>
    private protected virtual float Distance => 0;

    /// <summary>Shows a point of the way, 0 its start and 1 its end.</summary>
    private protected abstract void Show(float way, bool tells);

    /// <summary>Releases the things that the tween moves, so that other tweens can have them.</summary>
    internal virtual void LetGo() { }

    /// <summary>Between two legs: what has to happen at the end of one and before the next.</summary>
    private protected virtual void PassLeg(int leg, bool forward, bool tells) { }

    /// <summary>A call that the tween has just made has killed or restarted it.</summary>
    private protected bool HasChangedSince(int life) => life != Lives || IsDone;

    private protected bool IsWayBack(int leg) => TurnsBack && leg % 2 == 1;

    private protected float Eased(float way) => EaseCurve?.At(way) ?? Ease.At(way, Overshoot);

    internal void BeginNow()
    {
        if (hasBegun) return;
        hasBegun = true;
        Begin();
        if (Speed > 0) Length = Distance / Speed;
    }

    void ChangeLeg(int newLeg, bool tells)
    {
        int life = Lives;
        while (leg != newLeg && !HasChangedSince(life))
        {
            bool forward = newLeg > leg;
            PassLeg(leg, forward, tells);
            if (life == Lives) leg += forward ? 1 : -1;
        }
    }
}
