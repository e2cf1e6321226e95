using Purlpaws.DLC;

namespace Purlpaws;

// Conditions that read the stars of all levels from the save.

/// <summary>The player has won a number of levels, or won them with three stars.</summary>
public sealed class ConditionLevels : BaseCondition
{
    public enum LevelMode
    {
        Completed = 0,
        Completed3Stars = 1,
    }

    public LevelMode mode;

    public override bool LogicalEquals(ICondition? c) =>
        c is ConditionLevels other && base.LogicalEquals(c) && mode == other.mode;

    protected override void OnStart()
    {
        // Checked here, where the condition's own quest gets the error. Thrown from an event's handler, it would reach
        // other quests.
        if (!Enum.IsDefined(mode)) throw new ArgumentOutOfRangeException(nameof(mode), mode, null);
        Watch<DLCEventBus>(bus => bus.onResolverStatusUpdate += Check, bus => bus.onResolverStatusUpdate -= Check);
        Watch<SessionEventBus>(bus => bus.onWin3Stars += Check, bus => bus.onWin3Stars -= Check);
        Watch<QuestEventBus>(bus => bus.onQuestManagerReady += Check, bus => bus.onQuestManagerReady -= Check);
        Check();
    }

    protected override void OnStop() => Check();

    void Check(Resolver.Status status) => Check();

    void Check()
    {
        if (Core.GetOrDefault<SaveGameAssistant>() is { IsPersistedDataSynchronized: true } saves
            && Core.GetOrDefault<Resolver>() is { IsDownloadRequiredContent: true })
            currentProgress = saves.userProfile.persistedData.mapProgressData.levelData.Count(Counts);
    }

    bool Counts(LevelDataEntry level) => mode switch
    {
        LevelMode.Completed => level.stars > 0,
        LevelMode.Completed3Stars =>
            level.stars > 2 && Core.GetOrDefault<LevelDB>()?.FindLevelInfo(level.levelId) != null,
        _ => false,
    };
}

/// <summary>Enough stars are still to be had, so that a quest for them can be done.</summary>
public sealed class ConditionLevelNumberStarsDepended : BaseCondition
{
    const int StarsPerLevel = 3;

    public int targetCount;

    public override void ForceCheck()
    {
        if (Core.GetOrDefault<ProfileAssistant>() is not { } profile || Core.GetOrDefault<WorldDB>() is not { } worlds
            || Core.GetOrDefault<LevelDB>() is not { } levels) return;

        // A player on the last level may have won it long ago: only its entry in the save tells.
        var (current, last) = (profile.CurrentLevel, worlds.GetTotalLevels());
        int levelsAhead = current < last ? last - current + 1 : 0;
        int open = StarsPerLevel * levelsAhead;
        if (open < targetCount)
            open += profile.userProfile.persistedData.mapProgressData.levelData
                .Where(level => !IsAhead(level.levelId) && levels.FindLevelInfo(level.levelId) != null)
                .Sum(static level => StarsPerLevel - level.stars);
        currentProgress = open >= targetCount ? 1 : 0;

        bool IsAhead(int level) => level >= current && level < current + levelsAhead;
    }

    public override bool LogicalEquals(ICondition? c) =>
        c is ConditionLevelNumberStarsDepended && base.LogicalEquals(c);

    /// <summary>Progress starts at 0; the quest's own <see cref="ForceCheck"/>, or the next event, sets it.</summary>
    protected override void OnStart()
    {
        Watch<ProfileAssistant>(profile =>
        {
            profile.onProfileReady += CheckProfile;
            profile.onLevelUpdate += CheckProfile;
            CheckProfile();
        }, profile =>
        {
            profile.onProfileReady -= CheckProfile;
            profile.onLevelUpdate -= CheckProfile;
        });
        Watch<DLCEventBus>(bus =>
        {
            bus.onResolverStatusUpdate += CheckProfile;
            CheckProfile();
        }, bus => bus.onResolverStatusUpdate -= CheckProfile);
        Watch<Resolver>(_ => CheckProfile(), static _ => { });
        Reset();
        targetProgress = 1;
    }

    void CheckProfile(Resolver.Status status) => CheckProfile();

    void CheckProfile()
    {
        if (Core.GetOrDefault<ProfileAssistant>() is { isReady: true } && Core.Exists<DLCEventBus>()
            && Core.GetOrDefault<Resolver>() is { IsDownloadRequiredContent: true }) ForceCheck();
    }
}
