namespace Purlpaws.Engine;

/// <summary>Something that a routine can wait for.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}

/// <summary>
/// What a routine can yield, besides: null for the next frame, another <see cref="System.Collections.IEnumerator"/>
/// to run it to its end, a <see cref="Routine"/>, a task, a tween or a track entry to wait for its end.
/// </summary>
public static class Wait
{
    /// <summary>Waits until the picture of this frame is drawn and all lists are laid out.</summary>
    public static readonly object EndOfFrame = new();

    /// <summary>Waits some seconds of game time; 0 waits for one frame.</summary>
    public static IWaitable Seconds(double seconds) => new Until(Clock.Scaled, seconds);

    /// <summary>Real seconds, whatever the time scale; 0 is one frame.</summary>
    public static IWaitable RealSeconds(double seconds) => new Until(Clock.Unscaled, seconds);

    /// <summary>Exactly that many frames.</summary>
    public static IWaitable Frames(int count) => new FrameCount(Time.Frame + count);

    /// <summary>Waits until the condition holds; it is tested at once, then once a frame.</summary>
    public static IWaitable For(Func<bool> condition) => new Condition(condition);

    /// <summary>Waits as long as the condition holds.</summary>
    public static IWaitable While(Func<bool> condition) => new Condition(() => !condition());

    /// <summary>Timed waits pass at least one frame, even with nothing to wait for.</summary>
    internal interface IAtLeastOneFrame;

    sealed class Until(Clock clock, double seconds) : IWaitable, IAtLeastOneFrame
    {
        // A microsecond of slack: sixty steps of 1/60 s are a second.
        readonly double due = Time.Read(clock) + seconds - 0.000001;
        public bool IsDone => Time.Read(clock) >= due;
    }

    sealed class FrameCount(int due) : IWaitable
    {
        public bool IsDone => Time.Frame >= due;
    }

    sealed class Condition(Func<bool> condition) : IWaitable
    {
        public bool IsDone => condition();
    }
}
