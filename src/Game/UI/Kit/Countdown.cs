namespace Purlpaws;

/// <summary>The time left until a moment, in its two largest units. It runs on while the game stands still.</summary>
public sealed class Countdown : Component
{
    Func<TimeSpan>? timeLeft;
    long secondsShown = -1;

    public required TextProxy Text { get; init; }

    /// <summary>Once for each <see cref="RunUntil"/>.</summary>
    public event Action? Expired;

    /// <param name="clock">The game's own, unless given.</param>
    public void RunUntil(DateTime end, Func<DateTime>? clock = null)
    {
        clock ??= static () => UnbiasedTime.Now;
        timeLeft = () => end - clock();
        Write(timeLeft());
    }

    /// <summary>Stands at a time: how long something would take.</summary>
    public void Show(TimeSpan time)
    {
        timeLeft = null;
        Write(time);
    }

    protected override void OnFrame()
    {
        if (timeLeft?.Invoke() is not { } left) return;
        Write(left);
        if (left > TimeSpan.Zero) return;
        timeLeft = null;
        Expired.SafeInvoke();
    }

    void Write(TimeSpan time)
    {
        // Rounded up, so that zero is seen only when the time is over.
        long seconds = (long)Math.Ceiling(Math.Max(0, time.TotalSeconds));
        if (seconds == secondsShown) return;
        var span = TimeSpan.FromSeconds(secondsShown = seconds);
        var (large, small) = span.TotalDays >= 1 ? (TimeType.Days, TimeType.Hours)
            : span.TotalHours >= 1 ? (TimeType.Hours, TimeType.Minutes)
            : (TimeType.Minutes, TimeType.Seconds);
        Text.text = $"{Field(large)} {Field(small)}";

        string Field(TimeType unit) => span.ToDoubleDigitTimeString(unit, isDoubleRow: false, isLargeSingleRow: false);
    }
}

public static partial class Kit
{
    public static Countdown AddCountdown(this IHasNode parent, string name)
    {
        var tag = parent.AddTag(name, "clock");
        return tag.Node.Add(new Countdown { Text = tag.AddText("Time", "", Theme.Number) });
    }
}
