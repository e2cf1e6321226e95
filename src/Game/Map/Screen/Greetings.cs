namespace Purlpaws;

/// <summary>
/// Counts what the map tells of its own accord between the start of the game and its first level. After two popups, or
/// one and a garment that comes off the needles, the news wait until a level has been played. A promotion, an update
/// and the day's gifts never wait, so there can be more.
/// </summary>
sealed class Greetings
{
    const int MostBeforeFirstLevel = 2;

    readonly HashSet<object> told = [];

    /// <summary>Since the game was started.</summary>
    public bool HasPlayed { get; set; }

    /// <summary>The day's gifts are lost if they don't come, so their places are kept.</summary>
    public bool HasRoom => HasPlayed || told.Count + GiftsToCome < MostBeforeFirstLevel;

    static int GiftsToCome =>
        (Core.GetOrDefault<RewardsCalendar.RewardsCalendarLogic>() is { IsDueToday: true } ? 1 : 0)
        + (Core.GetOrDefault<DailyRewardController>() is { ShouldShow: true } ? 1 : 0);

    /// <summary>To be called in each frame of a greeting.</summary>
    /// <param name="news">What lies over the map, or leads away from it.</param>
    public void Watch(object? news)
    {
        if (!HasPlayed && news != null) told.Add(news);
    }
}
