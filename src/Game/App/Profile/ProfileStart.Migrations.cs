/*
 * Works out which migrations a save still owes, and runs them. PatchOldUsers compares the save's
 * version with each break point and puts the missing ones on a list within the save; Finish takes
 * one off when its work is done, so the list, not the version, says what is left. Short migrations
 * run at once, while those that wait for other subsystems go through Migrate as routines of their
 * own. A save from before the new tutorial with a low level gets the first pass instead. Repairs
 * not tied to a version run beside them at each call.
 */
using System.Collections;
using Purlpaws.DLC;
using static Purlpaws.ProfileAssistant;

namespace Purlpaws;

// Brings profiles of older versions up to date. Some migrations take many frames; one that the end of the game cuts
// short is done again at the next start.
public sealed partial class ProfileStart
{
    /// <summary>
    /// Counts only while AddedNewFtue is due: a player at level 6 then begins anew, one at level 7
    /// keeps the profile and has the tutorial marked as done.
    /// </summary>
    const int FirstLevelThatIsKept = 7;

    List<ProfileVersionBreakPoints> Due => Important.unfinishedMigrations;

    /// <summary>Brings an old save up to date. False if the player has to begin anew, which takes a while.</summary>
    bool PatchOldUsers()
    {
        // A save at version 3 gets a migration numbered 4, but not one numbered 3. One left over
        // from an earlier start isn't listed twice, since Finish removes a single entry.
        foreach (var migration in Enum.GetValues<ProfileVersionBreakPoints>())
            if (Important.ProfileDataVersion < (int)migration && !Due.Contains(migration)) Due.Add(migration);
        // A newer game's number stays, or that game would migrate again what it has migrated.
        Important.ProfileDataVersion = Math.Max(Important.ProfileDataVersion, ImportantData.PROFILE_DATA_VERSION);

        StartRoutine(FixItemsOverload());
        AddWingsSlotIfMissing();
        // Kept in a variable because the first pass clears the document that holds the list, and
        // the return value still needs the answer.
        bool beginsAnew = Due.Contains(ProfileVersionBreakPoints.AddedNewFtue) && CurrentLevel < FirstLevelThatIsKept;
        if (beginsAnew)
        {
            StartRoutine(FirstPass());
            // The first pass waits for FirstEntryComplete. LoadProfile asks the inventory for its
            // first entry only when the player is new, so here it is asked for separately.
            Core.GetOrDefault<Inventory>()?.SetFirstEntryData();
        }
        else
        {
            // Comes before SolveMapScrollFtue, which looks at FTUECompleted. The migration stays
            // on the list until its quests are completed further down.
            if (Due.Contains(ProfileVersionBreakPoints.AddedNewFtue)) SkipFtue();
            if (Due.Contains(ProfileVersionBreakPoints.SeparateMapScrollFtue)) SolveMapScrollFtue();
            if (Due.Contains(ProfileVersionBreakPoints.ResetOrvantaPreferredLanguage))
                SolveOrvantaPreferredLanguageReset();
            // Calling an iterator method runs none of its body, so the steps of a migration that
            // isn't due never start.
            Migrate(ProfileVersionBreakPoints.AddedNewFtue, CompleteFTUEQuests(withRewards: false));
            Migrate(ProfileVersionBreakPoints.PatchPatternAndEnvelopes, SolveUncompletedPatternAndEnvelopes());
            Migrate(ProfileVersionBreakPoints.FashionPowerPatch, FashionPowerPatch());
            Migrate(ProfileVersionBreakPoints.RemoveKnittingPatch, RemoveKnittingPatch());
        }

        StartRoutine(CurrentLevelFix());
        // Has to come before SolvePets, because it reads the assignment from earlier sessions. The
        // other way round, a player who is only now given dogs would be marked as having seen the
        // popup.
        CaptureOriginalCatOnlyUsers();
        SolvePets();
        // False leaves it to the first pass to declare the profile ready. True doesn't mean that
        // all migrations are over: RemoveKnittingPatch even waits until the profile is ready.
        return !beginsAnew;
    }

    /// <summary>
    /// Runs the steps to their end and only then takes the migration off the list, so a new
    /// migration must bear being run again from the beginning.
    /// </summary>
    void Migrate(ProfileVersionBreakPoints migration, IEnumerator steps)
    {
        if (Due.Contains(migration)) StartRoutine(Run());

        IEnumerator Run()
        {
            yield return steps;
            Finish(migration);
        }
    }

    void Finish(ProfileVersionBreakPoints migration)
    {
        Due.Remove(migration);
        // Saves the category that holds the list. The steps that change quests save the quest
        // category themselves.
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>Takes off what the pet wears beyond the limits of its slots.</summary>
    static IEnumerator FixItemsOverload()
    {
        yield return Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.initialized);
        yield return Helpers.WaitForSubsystemCor<Character>(static character => character.IsStatsReady);
        // Dressing what is worn takes it off; twice would put it on again.
        foreach (var item in Core.Get<Inventory>()!.ItemFilter.GetFilteredItems().Distinct().ToArray())
            Core.Get<Character>()!.DressItem(item, withSound: false);
    }

    /// <summary>
    /// An entry that is already there stays as it is, whatever it holds, so this can run at each
    /// start.
    /// </summary>
    void AddWingsSlotIfMissing()
    {
        var worn = Document.characterData.equippedItems;
        if (worn.Exists(static entry => entry.slotType == CharacterSlotType.Wings)) return;
        worn.Add(new EquippedItemEntry(CharacterSlotType.Wings, ""));
    }

    void SkipFtue()
    {
        // Asked before the flag is set, so the completion is logged once even if the migration is
        // still due at the next start.
        if (!Quests.FTUECompleted) Core.GetOrDefault<ITutorialAnalyticsLogger>()?.LogFTUEComplete();
        Quests.FTUECompleted = true;
    }

    void SolveMapScrollFtue()
    {
        // Adds the flag to those already set. A player still in the tutorial doesn't get it, yet
        // the migration is finished for both.
        if (Quests.FTUECompleted) Quests.questFlags |= QuestFlags.MapScroll;
        Finish(ProfileVersionBreakPoints.SeparateMapScrollFtue);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    void SolveOrvantaPreferredLanguageReset()
    {
        EngineLog.Info("Resetting Preferred Language");
        // Needs no routine, as LoadProfile has already waited for the controller to be logged in.
        Core.GetOrDefault<OrvantaController>()?.ResetPreferredLanguage();
        Finish(ProfileVersionBreakPoints.ResetOrvantaPreferredLanguage);
    }

    internal IEnumerator CompleteFTUEQuests(bool withRewards)
    {
        yield return Helpers.WaitForSubsystemCor<QuestManager>(static manager => manager.isInitialised);
        var manager = Core.Get<QuestManager>()!;
        // Stays off only while the quests are forced to complete. Nothing yields in between, so no
        // frame passes without the tutorial, and the finally block turns it on again even if a
        // quest throws.
        Core.GetOrDefault<TutorialController>()?.enableTutorial = false;
        try
        {
            CompleteFTUEQuests(manager, withRewards);
        }
        finally
        {
            Core.GetOrDefault<TutorialController>()?.enableTutorial = true;
        }
    }

    void CompleteFTUEQuests(QuestManager manager, bool withRewards)
    {
        var changed = new List<Quest>();
        foreach (string guid in ProfileConstants.FtueGuids)
        {
            if (manager.GetQuest(guid) is not { } quest) continue;
            quest.ForceComplete();
            changed.Add(quest);
            // A GUID moves from these three lists to the consumed ones. This follows
            // ForceComplete, so that whatever the completion may enter in them goes too.
            Quests.completedQuestsGUIDs.Remove(guid);
            Quests.activeQuestsGUIDs.Remove(guid);
            Quests.newQuestsGUIDs.Remove(guid);
            if (!Quests.consumedQuestsGUIDs.Contains(guid)) Quests.consumedQuestsGUIDs.Add(guid);
            // A garment to knit has come with the completion.
            if (withRewards) manager.CollectItemReward(quest);
        }

        manager.SaveProgress(changed);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: true);
    }

    /// <summary>Quests for levels that the player has long passed would never complete by themselves.</summary>
    IEnumerator SolveUncompletedPatternAndEnvelopes()
    {
        yield return Helpers.WaitForSubsystemCor<QuestManager>(static manager => manager.isInitialised);
        var changed = new List<Quest>();
        foreach (var quest in Core.GetOrDefault<QuestDB>()?.All ?? [])
        {
            // Concerns quests with this mark in their description, and envelopes with exactly one
            // condition; an envelope with two is left alone unless it bears the mark.
            bool isConcerned = quest.description.Contains("_part1") ||
                quest is { questType: QuestType.Envelope, enableConditions.Count: 1 };
            if (!isConcerned || quest.state == Quest.State.Completed || !quest.EnableConditions.Any(HasLongBeenMet))
                continue;
            quest.ForceComplete();
            changed.Add(quest);
        }
        Core.Get<QuestManager>()?.SaveProgress(changed);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: true);

        // The comparison is strict: at level 20 a condition for level 19 counts as long met, one
        // for level 20 doesn't. Other kinds of condition never count, but one passed level among
        // several conditions is enough.
        bool HasLongBeenMet(ICondition condition) =>
            condition is ConditionLevel level && level.levelNumber < CurrentLevel;
    }

    /// <summary>
    /// The caller declares the profile ready only after PatchOldUsers has returned, so this always
    /// ends later than that. The quests themselves stay untouched; only their GUIDs leave the lists
    /// of progress.
    /// </summary>
    IEnumerator RemoveKnittingPatch()
    {
        while (!profile.isReady) yield return null;
        yield return Helpers.WaitForSubsystemCor<QuestManager>(static manager => manager.isInitialised);
        RemoveQuestFromList(Quests.newQuestsGUIDs);
        RemoveQuestFromList(Quests.activeQuestsGUIDs);
        RemoveQuestFromList(Quests.completedQuestsGUIDs);
        RemoveQuestFromList(Quests.consumedQuestsGUIDs);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    /// <summary>
    /// A GUID that the manager doesn't know yields null, which doesn't match the pattern, so it
    /// stays in the list.
    /// </summary>
    static void RemoveQuestFromList(List<string> guids) => guids.RemoveAll(static guid =>
        Core.Get<QuestManager>()?.GetQuest(guid) is { questType: QuestType.KnitCloth or QuestType.AcquirePattern });

    /// <summary>
    /// LoadProfile has called FixCurrentLevel before, but that does nothing without a LevelDB. Here
    /// the wait makes sure that there is one.
    /// </summary>
    IEnumerator CurrentLevelFix()
    {
        yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.IsDownloadRequiredContent);
        yield return Helpers.WaitForSubsystemCor<LevelDB>();
        FixCurrentLevel();
    }

    /// <summary>Notes who has only had cats so far, so that they are told of the dogs.</summary>
    void CaptureOriginalCatOnlyUsers()
    {
        var log = GameLogger.UserProfile;
        bool hasSeen = Important.hasSeenDogsIntroPopup;
        log.Info("[DogsPopup] CaptureOriginalCatOnlyUsers - Entry state: " + DogsState,
            Important.dogsAssigned, Important.dogsAbDetermined, hasSeen);
        if (hasSeen)
        {
            log.Info("[DogsPopup] Popup eligibility already determined - skipping. hasSeenDogsIntroPopup={0}", hasSeen);
            return;
        }
        // Only a player whose group was determined and who had dogs counts as having seen the
        // popup. If either is missing, the flag stays false and the popup can come. Once true, it
        // is not worked out again.
        hasSeen = Important.hasSeenDogsIntroPopup = Important.dogsAbDetermined && Important.dogsAssigned;
        log.Info("[DogsPopup] Logic check: wasOriginallyExcludedFromDogs={0} (determined={1} && !assigned={2}) "
            + "|| !determined={3}",
            !hasSeen, Important.dogsAbDetermined, !Important.dogsAssigned, !Important.dogsAbDetermined);
        log.Info(hasSeen ? "[DogsPopup] User had dogs - marking popup as seen. Final state: hasSeenDogsIntroPopup={0}"
            : "[DogsPopup] Cat-only user - eligible for popup. Final state: hasSeenDogsIntroPopup={0}", hasSeen);
    }

    void SolvePets()
    {
        bool isForNewPlayers = ProjectParameters.IsDogsForNewPlayersOnly,
            isLocked = ProjectParameters.IsDogsExpansionLocked;
        GameLogger.UserProfile.Log("[Pets][PatchExistingUsers]: onlyForNewUsers: {0}, expansion locked: {1}",
            isForNewPlayers, isLocked);
        // With either switch on, players who are already here keep their assignment, even one not
        // yet determined.
        if (isForNewPlayers || isLocked) return;

        bool before = Important.dogsAssigned;
        // Follows the group at each start, so a change of group can give dogs or take them away.
        Important.dogsAssigned = ABHelper.IsDogsGroup;
        Important.dogsAbDetermined = true;
        GameLogger.UserProfile.Log("[Pets][PatchExistingUsers] Group: {0}, isPetGroup: {1}, was: {2}",
            Important.AbGroupName, Important.dogsAssigned, before);
    }
}
