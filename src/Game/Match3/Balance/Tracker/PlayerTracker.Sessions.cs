/*
 * Brings the counters up to date when a session begins: it ends the session cycle, ends the day
 * cycle if the date has changed, and records the absence before it asks for a save. The launch
 * times in the important data must already be those of this start, as the absence is their
 * difference.
 */
namespace Purlpaws;

public sealed partial class PlayerTracker
{
    /// <summary>The game was started and the profile is there.</summary>
    public static void OnNewSessionStart()
    {
        if (Core.Get<ProfileAssistant>()?.userProfile is not { } profile) return;
        var data = profile.GetPlayerTrackerData();
        Settings.ResetConditions(ResetCycle.Session, data);

        var now = UnbiasedTime.Now;
        // Dates are compared, not spans: starts at 23:50 and 00:10 fall on two days.
        if (data.trackedDay.Date != now.Date)
        {
            Settings.ResetConditions(ResetCycle.Day, data);
            data.trackedDay = now;
        }
        if (data.trackStartTime == default) data.trackStartTime = now;
        TrackDaysNotPlayed(profile.persistedData.importantData, data);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>How long the player was away, and how long that level has kept them away at most.</summary>
    static void TrackDaysNotPlayed(ImportantData important, PlayerTrackerData data)
    {
        // Rounds to whole days, so 11 hours give 0 and 13 give 1.
        int days = (int)Math.Round((important.gameLaunchTime - important.gameLastLaunchTime).TotalDays);
        data.mainData[TrackerConditionOption.Days_NotPlaying] = days;

        bool isNewLevel = important.currentLevel != important.lastSessionCurrentLevel;
        important.lastSessionCurrentLevel = important.currentLevel;
        bool isLonger = data.mainData.TryGetValue(TrackerConditionOption.Days_NotPlaying_UntilWin, out int before) &&
            days > before;
        if (isNewLevel || isLonger) data.mainData[TrackerConditionOption.Days_NotPlaying_UntilWin] = days;
    }
}
