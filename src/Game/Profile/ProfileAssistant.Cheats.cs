/*
 * Fills the debug panel with actions that change the live save or a copy of the profile kept under
 * a key of its own. Actions that change the game's state end in StartAgain, which leaves the save
 * service and restarts from the splash scene, so that the services start from the changed data.
 */
namespace Purlpaws;

// For those who make the game: buttons and values on the debug panel, if there is one.
public sealed partial class ProfileAssistant
{
    const string DebugProfileKey = "DEBUG_PROFILE";
    const string Progress = "Progress", DogsPopup = "Dogs Popup", DogsInfo = "Dogs Info";

    void AddCheats()
    {
        if (!Core.Exists<DebugPanel>()) return;

        DebugPanel.Log("Game GUID", "Account", Important.gameGuid);
        ShowDogs();

        DebugPanel.AddDelegate("Clear Data", Progress, ClearForGood);
        // Kept in a variable because the save action below enables this button once a debug
        // profile exists on the device.
        var restore = DebugPanel.AddDelegate("Restore Debug Profile", Progress, RestoreDebugProfile)!;
        restore.Interactable = UserProfileUtils.HasProfile(DebugProfileKey);
        DebugPanel.AddDelegate("Save Debug Profile", Progress, () =>
        {
            UserProfileUtils.WriteProfileOnDevice(DebugProfileKey, userProfile);
            restore.Interactable = UserProfileUtils.HasProfile(DebugProfileKey);
        });
        DebugPanel.AddDelegate("Complete FTUE", Progress, () =>
        {
            CompleteFtue();
            StartAgain();
        });
        DebugPanel.AddDelegate("Complete 5 more levels", Progress, () => CompleteLevels(CurrentLevel + 5, stars: 3));

        DebugPanel.AddDelegate("Reset Dogs Popup State", DogsPopup, () => SetDogs(hasSeen: false));
        DebugPanel.AddDelegate("Mark Dogs Popup Seen", DogsPopup, () => SetDogs(hasSeen: true));
        DebugPanel.AddDelegate("Simulate Cat-Only User", DogsPopup, () => SetDogs(hasSeen: false, hasDogs: false));
        DebugPanel.AddDelegate("Simulate Dogs User", DogsPopup, () => SetDogs(hasSeen: true, hasDogs: true));
        DebugPanel.AddDelegate("Show Dogs Popup Status", DogsPopup, LogDogs);
    }

    /// <summary>The backend's save must not come back in place of the cleared one.</summary>
    void ClearForGood()
    {
        UnbiasedTime.ResetDebugDelta();
        Document.Clear();
        // Comes after the clearing, since CommonData.Clear sets these versions to 0, and that
        // counts as never synchronised. Without an account service or a version collection the
        // value is null, which counts the same.
        Document.commonData.syncedDataVersions = Core.Get<AccountAssistant>()?.versionCollection?.ToVersionPair();
        StartAgain();
    }

    void RestoreDebugProfile()
    {
        SaveGameAssistant.SaveProfileOnDevice(UserProfileUtils.ReadProfileFromDevice(DebugProfileKey));
        StartAgain();
    }

    void CompleteFtue()
    {
        StartRoutine(CompleteFTUEQuests(withRewards: true));
        // From here on SetFtueType ignores further steps, and CompleteLevels doesn't complete the
        // quests again.
        Quests.FTUECompleted = true;
    }

    /// <summary>
    /// At level 12 the button passes last = 17: levels 1 to 17 get their stars, 17 count as passed,
    /// and AddLevel(17 + 1 - 12) adds 6, which makes 18 the current level.
    /// </summary>
    void CompleteLevels(int last, int stars)
    {
        if (!Quests.FTUECompleted) CompleteFtue();
        for (int level = 1; level <= last; level++) userProfile.SetStars(level, stars);
        Important.passedLevelsCount = last;
        AddLevel(last + 1 - CurrentLevel);
        StartAgain();
    }

    /// <summary>
    /// Without hasDogs the player's assignment stays as it is. With true or false it is set and
    /// also marked as determined. The state is logged before and after the change.
    /// </summary>
    void SetDogs(bool hasSeen, bool? hasDogs = null)
    {
        LogDogs();
        Important.hasSeenDogsIntroPopup = hasSeen;
        if (hasDogs is { } assigned) (Important.dogsAssigned, Important.dogsAbDetermined) = (assigned, true);
        LogDogs();
        StartAgain();
    }

    /// <summary>
    /// Shows the values from the time AddCheats runs; LogDogs reads them anew at each call.
    /// </summary>
    void ShowDogs()
    {
        DebugPanel.Log("Dogs Assigned", DogsInfo, Important.dogsAssigned);
        DebugPanel.Log("Dogs AB Determined", DogsInfo, Important.dogsAbDetermined);
        DebugPanel.Log("Has Seen Dogs Popup", DogsInfo, Important.hasSeenDogsIntroPopup);
        DebugPanel.Log("Should Show Popup", DogsInfo, ABHelper.ShouldShowDogsIntroPopup);
        DebugPanel.Log("AB Group", DogsInfo, Important.AbGroupName);
    }

    void LogDogs() => GameLogger.UserProfile.Log(
        "[DogsPopup][Debug] dogsAssigned={0}, dogsAbDetermined={1}, hasSeenDogsIntroPopup={2}, should show: {3}, dogs group: {4}",
        Important.dogsAssigned, Important.dogsAbDetermined, Important.hasSeenDogsIntroPopup,
        ABHelper.ShouldShowDogsIntroPopup, ABHelper.IsDogsGroup);
}
