using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Starts, restores and ends the win streaks by the clock, and tells the screens which ones run.</summary>
public sealed partial class WinStreaksController : SingleCoreController
{
    public const int MaxMicroProgress = 5;
    public const int MaxMicroRewardCount = WinStreakSettings.MaxMicroRewardCount;
    public const float UpdateIntervalSec = 20;
    public const int FEATURE_LEVEL = 21;

    /// <summary>A streak may start although its last stage lies so many levels beyond the end of the map.</summary>
    public const int END_LEVEL_OFFSET_TO_DISABLE = 30;

    const float LockCheckSeconds = 1;

    /// <summary>The running streaks, in the order in which they were set up.</summary>
    public List<Streak> ActiveStreaks { get; } = [];

    public float TimeSinceLastUpdate { get; private set; }
    public bool isReady { get; private set; }

    public bool Unlocked => Profile.CurrentLevel >= FEATURE_LEVEL;

    public Streak? GetMicroStreak => ActiveStreaks.Find(static streak => streak.isMicro);

    public Streak? GetMacroStreak =>
        ActiveStreaks.Find(static streak => streak is { isMacro: true, macroState: not MacroStreakState.Collected });

    public bool HaveMicro => Unlocked && GetMicroStreak?.MicroProgress > 0;
    public bool HaveMacro => Unlocked && GetMacroStreak?.CurrentProgress > 0;

    internal static QuestProgressData Saved => Profile.userProfile.persistedData.questProgressData;

    // It stands beside this service for as long as the game runs.
    static ProfileAssistant Profile => Core.Get<ProfileAssistant>()!;

    public Streak? GetStreak(string? streakName) => ActiveStreaks.Find(streak => streak.Id == streakName);

    /// <summary>Draws the small gifts of this win: their amounts by item GUID.</summary>
    public Dictionary<string, int> GetMicroReward() =>
        WinStreakSettings.GetMicroRewards(GetMicroStreak?.MicroProgress ?? 0);

    /// <summary>A new picture of the small gifts, below that parent.</summary>
    public WinStreaksRewardIconHolder GetMicroRewardIcon(Node? parent = null) =>
        WinStreaksRewardIconHolder.Create(parent);

    /// <summary>The wins in a row that losing this level would cost.</summary>
    public int GetStreakProgressForLevel(int levelNumber)
    {
        if (Profile.userProfile.GetStars(levelNumber) > 0 && !LevelsHelper.IsUnlimitedLevels()) return 0;
        return (HaveMicro ? GetMicroStreak : HaveMacro ? GetMacroStreak : null)?.CurrentProgress ?? 0;
    }

    /// <summary>The reward of that stage was taken. After the last one, no stages are shown any more.</summary>
    public void CollectStreak(string streakName, int progress)
    {
        if (GetStreak(streakName) is not { } streak || WinStreakSettings.GetStreakData(streakName) is not { } data)
            return;
        if (!data.streakRange.Exists(stage => stage.IsActive(progress))) streak.macroState = MacroStreakState.Collected;
    }

    public void InitStreaks()
    {
        foreach (var record in Saved.ActiveStreaks) ActivateStreakFromSave(record.streakName, record.progress);
    }

    public bool ActivateStreakFromSave(string streakName, int progress) =>
        SetupNewStreak(streakName, progress, isNewInProfile: false);

    public bool SetupNewStreak(string streakName, int progress, bool isNewInProfile) =>
        SetupNewStreak(WinStreakSettings.GetStreakData(streakName), progress, isNewInProfile);

    /// <summary>Starts a streak. False if it runs already, or is not for this version of the game.</summary>
    public bool SetupNewStreak(WinStreakSettings.StreakData? dataEntry, int progress, bool isNewInProfile)
    {
        if (dataEntry is not { NeedsNewerApp: false } || GetStreak(dataEntry.streakName) != null) return false;
        var streak = new Streak();
        ActiveStreaks.Add(streak);
        streak.Init(dataEntry.streakName, progress, dataEntry, isNewInProfile);
        if (isNewInProfile) StreakRecords.Enter(streak);
        return true;
    }

    /// <summary>Ends the streaks whose time is over, and starts those whose time has come.</summary>
    public void CheckStatus()
    {
        // The definition of a saved streak may have arrived only now; it must not start again from nothing.
        InitStreaks();

        var now = UnbiasedTime.ServerTime;
        var known = WinStreakSettings.Data.Collection.FindAll(static data => !data.NeedsNewerApp);
        var open = known.FindAll(data => data._startTime.DateTime <= now && now <= data._endTime.DateTime);
        bool changed = false;
        // A streak that has yet to begin was started while the machine's date was ahead.
        foreach (var data in known.Except(open))
        {
            if (GetStreak(data.streakName) is not { } streak) continue;
            streak.Fail();
            changed |= ActiveStreaks.Remove(streak);
            StreakRecords.End(streak);
        }

        int maxStreak = open.Select(static data => data.streakRange.LastOrDefault()?.progress ?? 0)
            .Append(MaxMicroProgress).Max();
        if (CanActivateWinStreaks(maxStreak))
            foreach (var data in open)
                changed |= SetupNewStreak(data, StreakRecords.WinsBefore(data.streakName), isNewInProfile: true);

        if (changed) Core.GetOrDefault<IQuestOverlay>()?.RefreshQuestBadgeStatus();
        UpdateQuestsOnCheatButtons();
        UpdateDebugPanelInfo();
    }

    /// <param name="maxStreak">The wins that the longest streak takes.</param>
    public bool CanActivateWinStreaks(int maxStreak)
    {
        if (!Unlocked) return false;
        int margin = ProjectParameters.InfiniteLevelsEnabled ? 0 : maxStreak - END_LEVEL_OFFSET_TO_DISABLE;
        return LevelsHelper.IsUnlimitedLevels()
            || Profile.CurrentLevel < Core.Get<WorldDB>()?.GetTotalLevels() - margin;
    }

    protected override void OnRegister() => StartRoutine(Load());

    protected override void OnUnregister()
    {
        foreach (var streak in ActiveStreaks) Core.RemoveListener(streak);
    }

    protected override void OnFrame()
    {
        if (!isReady) return;
        TimeSinceLastUpdate += Time.UnscaledDelta;
        if (TimeSinceLastUpdate < UpdateIntervalSec) return;
        TimeSinceLastUpdate = 0;
        CheckStatus();
    }

    IEnumerator Load()
    {
        yield return Helpers.WaitForSubsystemCor<ProfileAssistant>(static profile => profile.isReady);
        yield return Helpers.WaitForSubsystemCor<ConfigurationAssistent>(static assistant => assistant.IsReady);
        while (!UnbiasedTime.Synced) yield return null;
        while (!Unlocked) yield return Wait.Seconds(LockCheckSeconds);
        InitStreaks();
        RegisterCheatButtons();
        yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.IsDownloadRequiredContent);
        CheckStatus();
        isReady = true;
    }
}
