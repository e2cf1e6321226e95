using System.Globalization;

namespace Purlpaws;

/// <summary>A clip on track 0 that runs on to a share of its length and stands there. It has to carry events that are
/// named by percentages, up to "100".</summary>
sealed class PercentFill(Skeleton art, string clip)
{
    /// <summary>The clip that fills; null until the first <see cref="RunTo"/>.</summary>
    public TrackEntry? Track { get; private set; }

    /// <summary>The share at which the fill is to stop, from 0 to 1.</summary>
    public float Target { get; private set; }

    public void RunTo(float share)
    {
        Track ??= art.Play(clip);
        Target = share;
        Track?.TimeScale = Track.Time < share * Track.EndTime ? 1 : 0;
    }

    /// <summary>
    /// To be called at each event of the figure; true if it was the one at which the fill has stopped.
    /// </summary>
    public bool StopsAt(SkeletonEvent moment)
    {
        if (!float.TryParse(moment.Name, CultureInfo.InvariantCulture, out float percent)) return false;
        if (Track == null || percent < 100 * Target) return false;
        Track.TimeScale = 0;
        Track.Time = Track.EndTime * Target;
        return true;
    }
}
