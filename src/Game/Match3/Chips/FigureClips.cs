namespace Purlpaws;

/// <summary>
/// Clips to wait for by their length. A figure that is switched off stands still, so whoever waited for the clip itself
/// could wait for ever, and the board with it.
/// </summary>
static class FigureClips
{
    /// <summary>Plays a clip once; the seconds that it takes, 0 without such a clip.</summary>
    public static float PlayFor(this Skeleton figure, string clip, float timeScale = 1)
    {
        if (figure.Play(clip) is not { } entry) return 0;
        entry.TimeScale = timeScale;
        return entry.Seconds() / MathF.Max(figure.TimeScale, 0.1f);
    }

    /// <summary>
    /// Plays a chip's clip once by what it means, such as "Hit"; returns its seconds, 0 without such a clip.
    /// </summary>
    public static float PlayFor(this SpineChipAnimation? animator, string animationName, float timeScale = 1) =>
        (animator?.Play(animationName, timeScale: timeScale)).Seconds();

    /// <summary>How long one pass takes; 0 for no clip.</summary>
    public static float Seconds(this TrackEntry? entry) =>
        entry == null ? 0 : entry.EndTime / MathF.Max(entry.TimeScale, 0.1f);
}
