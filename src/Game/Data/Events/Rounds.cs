using System.Globalization;
using System.Text.RegularExpressions;

namespace Purlpaws;

/// <summary>One time that an event takes place.</summary>
/// <param name="End">The first moment at which it is over.</param>
public sealed record Round<TTheme>(TTheme Theme, DateTime Announced, DateTime Start, DateTime End)
{
    /// <summary>An id that no other round of the event has: "streak_2026-01-05".</summary>
    public string Id(string prefix) => string.Create(CultureInfo.InvariantCulture, $"{prefix}_{Start:yyyy-MM-dd}");
}

static class Round
{
    /// <summary>A gift that was earned in an event waits for so many days after it.</summary>
    public const int DaysToCollect = 730;

    /// <summary>Since 1970, as some documents have their times.</summary>
    public static long Seconds(DateTime time) => (long)(time - DateTime.UnixEpoch).TotalSeconds;
}

/// <summary>When an event takes place, for ever: a first start, a length, a rhythm, and themes in turn.</summary>
public sealed class Rounds<TTheme>
{
    const int DaysBack = 60, DaysAhead = 90;

    /// <summary>The last day that every month has.</summary>
    const int LastSafeDay = 28;

    readonly DateTime firstStart;
    readonly Period length, every, notice;
    readonly List<TTheme> themes;

    public Rounds(Row file, Func<Row, TTheme> readTheme)
    {
        firstStart = file.Time("start");
        length = Period.Read(file, "length");
        every = Period.Read(file, "every");
        notice = file.Has("announced") ? Period.Read(file, "announced") : default;
        themes = file.Rows("themes", readTheme);

        file.Require(themes.Count > 0, "there is no theme");
        file.Require(every.Shortest >= TimeSpan.FromDays(1), "two rounds would start on one day, and have one id");
        file.Require(every.Months == 0 || firstStart.Day <= LastSafeDay, "not every month has the day of the start");
        file.Require(length == every || length.Longest <= every.Shortest, "a round would run into the next one");
    }

    public bool HasBreaks => length.Longest < every.Shortest;

    /// <summary>The rounds that touch the time from so many days before that day to 90 after it, in order.</summary>
    public IEnumerable<Round<TTheme>> Around(DateTime today, int daysBack = DaysBack)
    {
        var (from, to) = (today.Date.AddDays(-daysBack), today.Date.AddDays(DaysAhead + 1));
        // The rhythm goes back beyond the first start too, for a machine whose date is behind.
        int number = (int)((from - firstStart) / every.Longest);
        while (Numbered(number).End > from) number--;
        for (; Numbered(number) is var round && round.Start < to; number++)
            if (round.End > from) yield return round;
    }

    Round<TTheme> Numbered(int number)
    {
        var start = every.AddTo(firstStart, number);
        var theme = themes[(number % themes.Count + themes.Count) % themes.Count];
        return new Round<TTheme>(theme, notice.AddTo(start, -1), start, length.AddTo(start, 1));
    }
}

/// <summary>A length of time as designers write it: "66 hours", "4 days", "2 weeks" or "1 month".</summary>
readonly partial record struct Period(int Months, int Hours)
{
    public TimeSpan Shortest => new(Months * 28, Hours, 0, 0);
    public TimeSpan Longest => new(Months * 31, Hours, 0, 0);

    public static Period Read(Row row, string column) =>
        row.Parse(column, Parse, "a number of hours, days, weeks or months");

    public DateTime AddTo(DateTime time, int times) => time.AddMonths(Months * times).AddHours(Hours * times);

    static Period Parse(string text)
    {
        if (Form().Match(text) is not { Success: true } match) throw new FormatException();
        int count = int.Parse(match.Groups["count"].Value, CultureInfo.InvariantCulture);
        return match.Groups["unit"].Value switch
        {
            "hour" => new Period(0, count),
            "day" => new Period(0, count * 24),
            "week" => new Period(0, count * 24 * 7),
            _ => new Period(count, 0),
        };
    }

    [GeneratedRegex("^(?<count>[1-9][0-9]{0,2}) (?<unit>hour|day|week|month)s?$")]
    private static partial Regex Form();
}
