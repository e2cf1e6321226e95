namespace Purlpaws;

/// <summary>
/// Moves a save ahead, as if levels had been played and quests done; callers save and reload the map.
/// <c>DebugProfileAssistant.Quests</c> does the quests, and <c>.Areas</c> knows which of them belong to which levels.
/// </summary>
public static partial class DebugProfileAssistant
{
    const int LastFtueLevel = 7;
    const int MostStars = 3;
    const string COLLECT_P1_QUEST = "18989096-61ac-487e-9e50-b482df389398";
    const string KNIT_C1_QUEST = TutorialController.TUTORIAL_SECOND_KNITTING_GUID;

    public static M3TimeScaleService? TimeScaleService => Game.TimeScaleService;

    /// <summary>The first hour, with the start balance, a pet and a knitted copy of each blank that is owned.</summary>
    public static void CompleteFTUE()
    {
        CompleteLevelsUpToFast(LastFtueLevel, CompleteMode.Standard, stars: -1);
        TutorialHelper.RewardStartBalance();
        Character.GiveFirstPet();
        if (Core.GetOrDefault<QuestDB>() is { } quests
            && quests.GetQuest(COLLECT_P1_QUEST) is { } collect && quests.GetQuest(KNIT_C1_QUEST) is { } knit)
        {
            foreach (var quest in (Quest[])[collect, knit])
            {
                CompleteQuest(quest, CompleteMode.Patterns | CompleteMode.AllOtherQuests);
                FixQuestAfterForceCompletion(quest, PlayerSave.Quests);
            }
        }
        TimeScaleUtil.TimeScale = 1;
        Knitting.KnitAllAvailable(ChipColor.Blue);
    }

    /// <param name="stars">For each level that there is; below 1 for three on every one.</param>
    /// <param name="recursive">Also does quests that wait for others of these levels.</param>
    public static void CompleteLevelsUpToFast(int levelNumber, CompleteMode mode, int stars, bool recursive = false)
    {
        bool hasLevels = mode.HasFlag(CompleteMode.Levels);
        var unlocked = GetSortedQuests(levelNumber, recursive);
        Quest.ReportsEnabled = SaveGameAssistant.ForceSaveAllowed = false;
        try
        {
            var done = new List<Quest>();
            for (int level = 1; level <= levelNumber; level++)
            {
                if (hasLevels) GiveStars(level, stars);
                done.AddRange(unlocked.GetValueOrDefault(level, []).Where(quest => CompleteQuest(quest, mode)));
            }
            foreach (var quest in done) FixQuestAfterForceCompletion(quest, PlayerSave.Quests);
            UpdateUserProfileDataForLastLevel(levelNumber + 1);
            CheckAndCompleteFTUE();
            MilestoneRewardsConfig.AutoClaimMilestoneRewardsUpTo(levelNumber);
        }
        finally
        {
            Quest.ReportsEnabled = SaveGameAssistant.ForceSaveAllowed = true;
        }
    }

    /// <summary>The player has come to that level, unless they have been there before.</summary>
    public static void UpdateUserProfileDataForLastLevel(int levelNumber)
    {
        var (important, map) = (PlayerSave.Important, PlayerSave.Map);
        if (important.currentLevel >= levelNumber) return;
        Core.Get<ProfileAssistant>()!.userProfile.GetLevelData(levelNumber);
        important.lastVisitedLevel = important.lastClickedLevel = levelNumber;
        important.passedLevelsCount = levelNumber - 1;
        if (Core.GetOrDefault<WorldDB>()?.GetWorldWithLevel(levelNumber) is { } world)
            map.currentWorld = world.worldGUID;
        Core.Get<ProfileAssistant>()!.AddLevel(levelNumber - important.currentLevel);
    }

    /// <summary>Does the lessons of the first hour.</summary>
    public static void CheckAndCompleteFTUE()
    {
        var quests = PlayerSave.Quests;
        if (quests.FTUECompleted) return;
        var start = Core.Get<ProfileStart>()!;
        start.StartRoutine(start.CompleteFTUEQuests(withRewards: true));
        quests.FTUECompleted = true;
    }

    static void GiveStars(int level, int stars)
    {
        var profile = Core.Get<ProfileAssistant>()!.userProfile;
        if (stars < 1) profile.SetStars(level, MostStars);
        else if (Core.GetOrDefault<LevelDB>()?.FindLevelInfo(level) != null) profile.SetStars(level, stars);
        else profile.GetLevelData(level);
    }
}
