namespace Purlpaws;

/// <summary>Measures how fast the finger moves, so that a brisk swipe makes a brisk swap.</summary>
public sealed class SwipeSpeedDetector(int maxVelocitySamples, float minSwipeSpeed, float maxSwipeSpeed)
{
    // In units a second: what is slower or faster makes no further difference.
    const float Slow = 100;
    const float Fast = 1500;

    readonly Queue<(Vector2 Position, double Time)> samples = new(maxVelocitySamples);

    public void StartTracking(Vector2 position)
    {
        ClearTracking();
        UpdateTracking(position);
    }

    public void UpdateTracking(Vector2 position)
    {
        if (samples.Count == maxVelocitySamples) samples.Dequeue();
        samples.Enqueue((position, Time.Now));
    }

    /// <summary>Between the least and the greatest speed; the least for a tap.</summary>
    public float GetCurrentSpeed()
    {
        float distance = 0;
        double seconds = 0;
        (Vector2 Position, double Time)? last = null;
        foreach (var sample in samples)
        {
            if (last is { } before)
            {
                distance += Vector2.Distance(before.Position, sample.Position);
                seconds += sample.Time - before.Time;
            }
            last = sample;
        }
        if (seconds <= 0) return minSwipeSpeed;
        float share = Math.Clamp(((float)(distance / seconds) - Slow) / (Fast - Slow), 0, 1);
        return minSwipeSpeed + share * (maxSwipeSpeed - minSwipeSpeed);
    }

    /// <summary>The speed at the end of a swipe, which is forgotten with this.</summary>
    public float GetSwipeSpeed()
    {
        float speed = GetCurrentSpeed();
        ClearTracking();
        return speed;
    }

    public void ClearTracking() => samples.Clear();
}
