/*
 * Fills the debug panel with buttons that change the save and then restart the game or reload the
 * map, so that the change is seen. AddCheats is the entry and adds the groups one by one, the
 * map's as soon as the worlds are known. The level buttons go through CompleteLevels, which leaves
 * the work to DebugProfileAssistant and ends in ShowMap. The buttons that clear or restore a save
 * call PreferToBackend before StartAgain, and those that alter the dogs' flags go through
 * ChangeDogs, which logs the flags before and after.
 */
using static Purlpaws.DebugProfileAssistant;
using static Purlpaws.ProfileAssistant;

namespace Purlpaws;

// For those who make the game: buttons and values on the debug panel, if there is one.
public sealed partial class ProfileStart
{
    const string DebugProfileKey = "DEBUG_PROFILE";
    const string Progress = "Progress", DogsPopup = "Dogs Popup", DogsInfo = "Dogs Info";
    /// <summary>
    /// The numbers match the order of the arguments in LogDogs. The text goes into a longer message
    /// that is itself a format, so that message must hold no other braces.
    /// </summary>
    const string DogsState = "dogsAssigned={0}, dogsAbDetermined={1}, hasSeenDogsIntroPopup={2}";

    /// <summary>
    /// Used by CompleteLevels alone; the first hour is done in the standard mode whatever is chosen
    /// here.
    /// </summary>
    CompleteMode completeMode = CompleteMode.Standard;

    void AddCheats()
    {
        if (!Core.Exists<DebugPanel>()) return;

        // These values are read now, once; "Show Dogs Popup Status" reads them anew at each tap.
        DebugPanel.Log("Game GUID", "Account", Important.gameGuid);
        DebugPanel.Log("Dogs Assigned", DogsInfo, Important.dogsAssigned);
        DebugPanel.Log("Dogs AB Determined", DogsInfo, Important.dogsAbDetermined);
        DebugPanel.Log("Has Seen Dogs Popup", DogsInfo, Important.hasSeenDogsIntroPopup);
        DebugPanel.Log("Should Show Popup", DogsInfo, ABHelper.ShouldShowDogsIntroPopup);
        DebugPanel.Log("AB Group", DogsInfo, Important.AbGroupName);

        AddProfileButtons();
        AddLevelButtons();
        // The number of location buttons is counted when they are made, so this waits until there
        // are levels.
        this.WaitForSubsystem<WorldDB>(static worlds => worlds.GetTotalLevels() > 0, _ => AddMapButtons());
        ForceUpdateHelper.AddDebug();
        AddDogsButtons();
    }

    void AddProfileButtons()
    {
        DebugPanel.AddDelegate("Clear Data", Progress, ClearForGood);
        var restore = DebugPanel.AddDelegate("Restore Debug Profile", Progress, RestoreDebugProfile)!;
        restore.Interactable = UserProfileUtils.HasProfile(DebugProfileKey);
        DebugPanel.AddDelegate("Save Debug Profile", Progress, () =>
        {
            UserProfileUtils.WriteProfileOnDevice(DebugProfileKey, profile.userProfile);
            // The first save makes a restore possible, so the other button is checked again.
            restore.Interactable = UserProfileUtils.HasProfile(DebugProfileKey);
        });
        DebugPanel.AddDelegate("Complete FTUE", Progress, () =>
        {
            CompleteFtue();
            ShowMap();
        });
    }

    void AddLevelButtons()
    {
        DebugPanel.AddDelegate("Complete 5 more levels", Progress,
            () => CompleteLevels(Math.Min(CurrentLevel + 5, LastLevel()), stars: 3));
        DebugPanel.AddDelegate("Complete all levels but last", Progress,
            () => CompleteLevels(LastLevel() - 1, stars: -1));
        DebugPanel.AddDelegate("Complete all but last [1 star]", Progress,
            () => CompleteLevels(LastLevel() - 1, stars: 1));
        DebugPanel.AddDelegate("Complete up to Paw Tutorial", Progress,
            () => CompleteLevels(GetPawTutorialLevelNumber() - 1, stars: 3));

        // Declared first because the button's own action uses it to change the title; by the time
        // of a tap it is set.
        DebugPanel.ButtonInfo? mode = null;
        mode = DebugPanel.AddDelegate("Complete Mode: Standard", Progress, () =>
        {
            completeMode = completeMode == CompleteMode.All ? CompleteMode.Standard : CompleteMode.All;
            mode?.SetTitle($"Complete Mode: {(completeMode == CompleteMode.All ? "Full" : "Standard")}");
        });

        // Gives 0 without a LevelDB. The goals made from it are then 0 or -1, which CompleteLevels
        // ignores.
        static int LastLevel() => Core.Get<LevelDB>()?.LevelInfos.Max(static level => level.levelNumber) ?? 0;
    }

    void AddMapButtons()
    {
        // Locations are numbered from 1. Each turn of the loop has its own variable, so each
        // button keeps its own number, while the level is looked up at the tap.
        foreach (int location in Enumerable.Range(1, LocationsWithLevels().Count()))
        {
            DebugPanel.AddDelegate($"Complete Location {location}", Progress,
                () => CompleteLevels(GetLevelsNumberForLocation(location), stars: 3));
        }
        DebugPanel.AddDelegate("Complete 5 Unlimited Levels", Progress, static () =>
        {
            for (int i = 0; i < 5; i++) LevelsHelper.GetNextUnlimitedLevelNumber();
        });
        DebugPanel.AddDelegate("Set unlim levels from last 20", Progress,
            () => LevelsHelper.SetUnlimLevelsStartLevel(CurrentLevel - 20));
    }

    void AddDogsButtons()
    {
        Add("Reset Dogs Popup State", "Reset", "popup can be shown again",
            () => Important.hasSeenDogsIntroPopup = false);
        Add("Mark Dogs Popup Seen", "Mark Seen", "popup will not show",
            () => Important.hasSeenDogsIntroPopup = true);
        Add("Simulate Cat-Only User", "Cat-Only Simulation", "should see popup",
            () => SetDogs(isAssigned: false, hasSeen: false));
        Add("Simulate Dogs User", "Dogs User Simulation", "should NOT see popup",
            () => SetDogs(isAssigned: true, hasSeen: true));
        DebugPanel.AddDelegate("Show Dogs Popup Status", DogsPopup, () =>
        {
            Log("=== CURRENT STATUS ===");
            Log($"dogsAssigned: {Important.dogsAssigned}");
            Log($"dogsAbDetermined: {Important.dogsAbDetermined}");
            Log($"hasSeenDogsIntroPopup: {Important.hasSeenDogsIntroPopup}");
            Log($"ShouldShowDogsIntroPopup(): {ABHelper.ShouldShowDogsIntroPopup}");
            Log($"AB Group: {Important.AbGroupName}");
            Log($"IsDogsGroup(): {ABHelper.IsDogsGroup}");
            Log("==================");
        });

        // The result is a text for the log, telling the tester what to expect; nothing checks it.
        void Add(string button, string what, string result, Action change) =>
            DebugPanel.AddDelegate(button, DogsPopup, () => ChangeDogs(what, result, change));

        static void Log(string line) => GameLogger.UserProfile.Log("[DogsPopup][Debug] {0}", line);
    }

    void ClearForGood()
    {
        UnbiasedTime.ResetDebugDelta();
        Document.Clear();
        // After the clearing, since it writes to the document and its marks would otherwise be
        // cleared too.
        PreferToBackend();
        StartAgain();
    }

    void RestoreDebugProfile()
    {
        SaveGameAssistant.SaveProfileOnDevice(UserProfileUtils.ReadProfileFromDevice(DebugProfileKey));
        // Before SaveAll, so that the marks are in place when everything is saved and sent.
        PreferToBackend();
        SaveGameAssistant.SaveAll(forceUpload: true);
        StartAgain();
    }

    /// <summary>The backend's save must not come back in place of this one.</summary>
    void PreferToBackend()
    {
        // Notes the backend's present versions as already synced. Without an AccountAssistant the
        // note is null.
        var heads = Core.Get<AccountAssistant>()?.VersionCollection;
        Document.commonData.syncedDataVersions = heads?.ToVersionPair();
        Document.commonData.dataSyncWasRequested = false;
    }

    void CompleteFtue()
    {
        CompleteFTUE();
        // CompleteFTUE leaves saving to its caller. The map is not loaded here, because
        // CompleteLevels still has levels to do after this.
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: true);
    }

    void CompleteLevels(int last, int stars)
    {
        // Nothing to complete means no save and no reload either.
        if (last < 1) return;
        // The first hour also gives the start balance and a pet, which the levels alone would not.
        // It reaches level 8 by itself, so on a new save a goal of 3 still ends there.
        if (!Quests.FTUECompleted) CompleteFtue();
        CompleteLevelsUpToFast(last, completeMode, stars, recursive: true);
        ShowMap();
    }

    static void ShowMap()
    {
        // Saves before the scene is left, so that the map is loaded with the new progress already
        // stored.
        SaveGameAssistant.SaveAll(forceUpload: true);
        Core.Get<Shell.SceneManager>()?.LoadScene(SceneName.Map);
    }

    void ChangeDogs(string what, string result, Action change)
    {
        LogDogs($"[DogsPopup][Debug] BEFORE {what}: {DogsState}");
        // Has to stand between the two logs, as each reads the flags at its own moment; the
        // restart comes last, when both are written.
        change();
        LogDogs($"[DogsPopup][Debug] AFTER {what}: {DogsState} - {result}");
        StartAgain();
    }

    void SetDogs(bool isAssigned, bool hasSeen)
    {
        Important.dogsAssigned = isAssigned;
        // True for both simulated users: the choice counts as made, also when it went against
        // dogs.
        Important.dogsAbDetermined = true;
        Important.hasSeenDogsIntroPopup = hasSeen;
    }

    void LogDogs(string message) => GameLogger.UserProfile.Log(message,
        Important.dogsAssigned, Important.dogsAbDetermined, Important.hasSeenDogsIntroPopup);
}
