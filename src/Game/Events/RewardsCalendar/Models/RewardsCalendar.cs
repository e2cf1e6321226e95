using System.Text.Json.Serialization;

namespace Purlpaws.RewardsCalendar.Models;

/// <summary>One calendar of daily gifts, as its document has it.</summary>
public sealed class RewardsCalendar : IJsonOnDeserialized
{
    static readonly DateTime epoch = new(1970, 1, 1), farFuture = new(9000, 1, 1);

    /// <summary>The player's progress is kept under it: without one, the calendar doesn't run.</summary>
    public string? id;
    public LocalizedString? title;

    /// <summary>The lowest version of the game that runs the calendar; without one, no version does.</summary>
    public string? minClientVersion;

    /// <summary>The player has to be beyond it.</summary>
    public int minLevel;

    /// <summary>Seconds since 1970 on the player's own clock, whatever its zone.</summary>
    public long announceDate, startDate, endDate;

    /// <summary>How many days back a gift can still be had.</summary>
    public int rewardClaimableTimeDays;

    public List<KeyedLocalizedString>? keyedLocalizedStrings;
    public List<CalendarReward> rewards = [];

    /// <summary>The reward for players who have the garment already.</summary>
    public SimpleItemReward alternativeReward;

    /// <summary>The keys of the calendar's popups, and of the picture on its ribbon.</summary>
    public string? mainPopupRef, rewardPopupRef, infoPopupRef, mapRibbonRef;

    public string? ribbonSkinName;

    [JsonIgnore] public DateTime AnnounceTime => TimeOf(announceDate);
    [JsonIgnore] public DateTime StartTime => TimeOf(startDate);

    /// <summary>The first moment at which it is over.</summary>
    [JsonIgnore] public DateTime EndTime => TimeOf(endDate);

    public bool IsAnnounce(DateTime now) => AnnounceTime < now && now < StartTime;

    public CalendarReward? GetRewardForDay(int day) => rewards.Find(reward => reward.id == day);

    public LocalizedString? GetLocalizedString(string? key) => key switch
    {
        null or "" => null,
        RewardsCalendarConstants.CALENDAR_TITLE_KEY => title,
        _ => keyedLocalizedStrings?.Find(text => text.key == key)?.localizedString,
    };

    void IJsonOnDeserialized.OnDeserialized()
    {
        // An empty entry still counts as a day, or the last gift would be out of reach.
        rewards = rewards.ConvertAll(static reward => reward ?? new());
        keyedLocalizedStrings?.RemoveAll(static text => text == null);
    }

    /// <summary>A date off the scale, such as one in milliseconds, must not break whoever looks at it.</summary>
    static DateTime TimeOf(long seconds) => epoch.AddSeconds(Math.Clamp(seconds, 0, (farFuture - epoch).TotalSeconds));
}

/// <summary>The gift of one day.</summary>
public sealed class CalendarReward
{
    /// <summary>The skin that stands for the large prize in place of a box.</summary>
    public const string LargePrize = "default";

    /// <summary>All that <see cref="skinId"/> can be.</summary>
    public static readonly IReadOnlyList<string> Skins =
        ["box_golden", "box_pink", "box_blue", LargePrize, "candy_heart_golden", "candy_heart_red"];

    /// <summary>The day, from 1.</summary>
    public int id;

    public SimpleItemReward reward;
    public string? skinId;

    public CalendarReward() { }

    public CalendarReward(int id, string? rewardGuid, int amount, string? skinId) =>
        (this.id, reward, this.skinId) = (id, new() { rewardGuid = rewardGuid, amount = amount }, skinId);
}

public struct SimpleItemReward
{
    public string? rewardGuid;
    public int amount;
}

/// <summary>The keys of a calendar's own texts.</summary>
public static class RewardsCalendarConstants
{
    public const string CALENDAR_TITLE_KEY = "calendar_main_title";
    public const string CALENDAR_START_TITLE_NOTIFICATION_KEY = "calendar_notification_title_start";
    public const string CALENDAR_START_BODY_NOTIFICATION_KEY = "calendar_notification_body_start";
    public const string CALENDAR_END_TITLE_NOTIFICATION_KEY = "calendar_notification_title_finish";
    public const string CALENDAR_END_BODY_NOTIFICATION_KEY = "calendar_notification_body_finish";
    public const string CALENDAR_NEW_DAY_TITLE_NOTIFICATION_KEY = "calendar_notification_title_new_reward";
    public const string CALENDAR_NEW_DAY_BODY_NOTIFICATION_KEY = "calendar_notification_body_new_reward";
    public const string CALENDAR_EXPIRE_TITLE_NOTIFICATION_KEY = "calendar_notification_title_expire";
    public const string CALENDAR_EXPIRE_BODY_NOTIFICATION_KEY = "calendar_notification_body_expire";
}
