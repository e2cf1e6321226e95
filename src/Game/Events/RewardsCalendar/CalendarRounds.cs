/*
 * Turns the designers' file into calendars, one for each round that Rounds finds around the given
 * day. Write reads what all rounds share, such as the notices, the substitute reward and the
 * level, while ReadTheme reads what differs: name, title, bow and gifts. The gifts are checked as
 * they are read, so that a box without a skin or a wrong number of days is reported here and not
 * met by the player.
 */
using Purlpaws.RewardsCalendar.Models;
using static Purlpaws.RewardsCalendar.Models.RewardsCalendarConstants;

namespace Purlpaws.RewardsCalendar;

using Calendar = Models.RewardsCalendar;

/// <summary>Writes the calendars from the designers' rounds. Their times are the player's own.</summary>
static class CalendarRounds
{
    /// <summary>The first version of the game that had the calendar.</summary>
    const string FirstVersion = "1.0.0";

    /// <summary>
    /// Each key serves twice, as the name of the phrase in the designers' file and as the key under
    /// which GetLocalizedString finds the text.
    /// </summary>
    static readonly string[] notices =
    [
        CALENDAR_START_BODY_NOTIFICATION_KEY, CALENDAR_NEW_DAY_BODY_NOTIFICATION_KEY,
        CALENDAR_EXPIRE_BODY_NOTIFICATION_KEY, CALENDAR_END_BODY_NOTIFICATION_KEY,
    ];

    public static Calendar[] Write(Row file, DateTime today)
    {
        List<KeyedLocalizedString> texts =
            [.. notices.Select(key => new KeyedLocalizedString { key = key, localizedString = Notice(key) })];
        var instead = new SimpleItemReward
        {
            rewardGuid = file.GuidOf("instead", "item"),
            amount = file.Int("instead_quantity", least: 1),
        };
        // minLevel is one less than the file's "from", because the player has to be beyond it: a
        // "from" of 5 is written as 4, so level 5 is the first to get the calendar. The list of
        // texts is one object shared by all the calendars, so a change made through one would show
        // in the others.
        return [.. new Rounds<Theme>(file, ReadTheme).Around(today).Select(round => new Calendar
        {
            id = round.Id(round.Theme.Name),
            title = round.Theme.Title,
            minClientVersion = FirstVersion,
            minLevel = file.Int("from", least: 1) - 1,
            announceDate = Round.Seconds(round.Announced),
            startDate = Round.Seconds(round.Start),
            endDate = Round.Seconds(round.End),
            rewardClaimableTimeDays = file.Int("days_of_grace"),
            keyedLocalizedStrings = texts,
            rewards = round.Theme.Gifts,
            alternativeReward = instead,
            mainPopupRef = Footprint.RewardsCalendarView,
            rewardPopupRef = Footprint.RewardsCalendarRewardPopup,
            infoPopupRef = Footprint.RewardsCalendarTutorialUri,
            mapRibbonRef = CalendarRibbonView.Icon,
            ribbonSkinName = round.Theme.Bow,
        })];

        LocalizedString Notice(string key) => file.Phrase(key, Longest.Story);
    }

    static Theme ReadTheme(Row row)
    {
        // The full name leads to the title's phrase, while the theme keeps only the last part. A
        // name such as "calendar/spring" gives the phrase "calendar/spring/title" and the theme
        // "spring", which goes into the round's id.
        string name = row.Declare("calendar").Name;
        // Raised before each use, so the first gift gets day 1, as GetRewardForDay expects. The
        // order of the rows is therefore the order of the days, and moving a row moves its gift to
        // another day.
        int day = 0;
        var gifts = row.Rows("gifts", gift =>
        {
            // The large prize passes as well, since its "default" is among the skins.
            gift.Require(CalendarReward.Skins.Contains(gift.Text("box")), "there is no such box");
            return new CalendarReward(++day, gift.GuidOf("item", "item"), gift.Int("quantity", 1), gift.Text("box"));
        });
        // The number must match exactly: too few gifts are refused just as too many are.
        row.Require(gifts.Count == Views.RewardsView.Days, $"the window has room for {Views.RewardsView.Days} gifts");
        return new Theme(Path.GetFileName(name), row.Phrase($"{name}/title", Longest.Title), row.Text("bow"), gifts);
    }

    /// <summary>
    /// Inside this class the name Theme means this record and not the styles that the views use.
    /// </summary>
    sealed record Theme(string Name, LocalizedString Title, string Bow, List<CalendarReward> Gifts);
}
