using static Purlpaws.TimeLimitedEventsConfig;

namespace Purlpaws;

/// <summary>Writes the windows of the seasonal quests. Their times are the player's own.</summary>
static class SeasonRounds
{
    public static TimeLimitedEvents Write(Row file, DateTime today)
    {
        var rounds = new Rounds<string>(file, static theme => theme.GuidOf("name", "quest"));
        // The game heeds only the first window of a quest.
        var nearest = rounds.Around(today).OrderBy(round => DistanceOf(round, today))
            .DistinctBy(static round => round.Theme).OrderBy(static round => round.Start);

        return new TimeLimitedEvents
        {
            Data = [.. nearest.Select(static round => new TimeLimitedEventData
            {
                QuestGuid = round.Theme,
                AnounceTime = new SerializableDateTime(round.Announced),
                StartTime = new SerializableDateTime(round.Start),
                EndTime = new SerializableDateTime(round.End),
            })],
        };
    }

    static TimeSpan DistanceOf(Round<string> round, DateTime day) =>
        day < round.Announced ? round.Announced - day : day > round.End ? day - round.End : TimeSpan.Zero;
}
