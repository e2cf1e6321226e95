namespace Purlpaws.Engine;

/// <summary>
/// A hand is slower than the eye: a press that follows another at once was decided before anything had changed.
/// </summary>
public static class DoublePress
{
    /// <summary>The longest time between the two, in seconds.</summary>
    const double Interval = 0.5;

    /// <summary>
    /// Seconds that a player needs to see a change. A press that comes sooner was meant for what was there before.
    /// </summary>
    public const double Reaction = 0.3;

    /// <summary>How far apart the two presses may be. Two buttons are farther.</summary>
    public const float Spot = 70;

    /// <summary>Whether a press now belongs to what happened at that time.</summary>
    public static bool IsSecond(double first) => Time.Unscaled - first < Interval;
}
