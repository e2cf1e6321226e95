namespace Purlpaws;

/// <summary>
/// Counts what the map tells of its own accord: two popups at most, or one and a garment that comes off the needles.
/// All visits before the first level share them; after it, each visit has its own. The rest waits for the next one.
/// </summary>
sealed class Greetings
{
    const int Most = 2;

    readonly HashSet<object> told = [];

    /// <summary>Since the game was started.</summary>
    public bool HasPlayed { get; set; }

    /// <summary>The day's gifts are lost if they don't come, so their places are kept.</summary>
    public bool HasRoom => told.Count + GiftsToCome < Most;

    static int GiftsToCome =>
        (Core.GetOrDefault<RewardsCalendar.RewardsCalendarLogic>() is { IsDueToday: true } ? 1 : 0)
        + (Core.GetOrDefault<DailyRewardController>() is { ShouldShow: true } ? 1 : 0);

    public void Begin()
    {
        if (HasPlayed) told.Clear();
    }

    /// <summary>To be called in each frame of a greeting.</summary>
    /// <param name="news">What lies over the map, or leads away from it.</param>
    public void Watch(object? news)
    {
        if (news != null) told.Add(news);
    }
}
