/*
 * Takes a profile from empty to playable in one coroutine, started by LoadProfile for a new player
 * and by PatchOldUsers for an old save that begins anew. ResetProfile clears the document first,
 * since all later steps write into it. Then come the inventory, the character, the values that
 * need the synced clock, and the pets. Only then is the profile declared ready, the firstPass flag
 * dropped and everything saved.
 */
using System.Collections;
using static Purlpaws.ProfileAssistant;

namespace Purlpaws;

// Makes the profile of a new player. Should the game end meanwhile, the next start does it all again.
public sealed partial class ProfileStart
{
    /// <summary>
    /// Has to match the number of TellStep calls in FirstPass; the last of them passes it as its
    /// own number.
    /// </summary>
    const int FirstPassSteps = 5;

    IEnumerator FirstPass()
    {
        Print("======================= PROFILE ASSISTANT ENTER FIRST PASS =======================");
        // Stands before the first yield, so that nothing the inventory fills in during the waits
        // is cleared again.
        ResetProfile();
        TellStep("profile reset", 1);

        yield return Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.FirstEntryComplete);
        TellStep("inventory", 2);

        yield return Helpers.WaitForSubsystemCor<Character>();
        bool isDressed = false;
        // Only this callback ends the loop below, so the pass goes no further until the character
        // reports back.
        Core.Get<Character>()?.InitFirstPass(() => isDressed = true);
        while (!isDressed) yield return null;
        TellStep("character", 3);

        while (!UnbiasedTime.Synced) yield return null;
        LoadNewUserProfile(UnbiasedTime.Now);
        TellStep("unbiased time sync + load new user profile", 4);

        AssignPets();
        TellStep("first pass remote config settings", FirstPassSteps);

        DeclareReady();
        Print("First Pass complete");
        // Changed before SaveAll so that the save holds it: LoadProfile reads this flag to tell a
        // new player.
        Document.commonData.firstPass = false;
        SaveGameAssistant.SaveAll(forceUpload: false);
        ITelemetryLogger.Logger.LogNewGameStart();
    }

    static void TellStep(string step, int number) =>
        Print($"First Pass (step '{step}' completed) propress: {number}/{FirstPassSteps}");

    /// <summary>The groups of tests stay: the player is still the same.</summary>
    void ResetProfile()
    {
        // Held in locals across Clear, which would lose them with the rest of the document.
        var (group, rule) = (Important.AbGroupName, Important.AbGroupRule);
        Document.Clear();
        (Important.AbGroupName, Important.AbGroupRule) = (group, rule);
        // With the current number, PatchOldUsers doesn't list the migrations up to it at the next
        // start.
        Important.ProfileDataVersion = ImportantData.PROFILE_DATA_VERSION;
    }

    void LoadNewUserProfile(DateTime now)
    {
        Document.mapProgressData.currentWorld = ProjectParameters.FirstWorldGuid;
        Important.analytics.gameLaunchTime = now;
        // First steps are timed in UTC.
        Important.analytics.FtueLastEventTime = Device.UtcNow;
        Important.gameGuid = Guid.NewGuid().ToString();
        Important.playerOrvantaId = Core.Get<OrvantaController>()?.ProfileId;
        Important.dailyRewardLastTime = now;
        Important.dailyRewardDay = -1;
        Important.profileCreationDate = Important.gameLaunchTime = Important.gameLastLaunchTime = now;
        // Makes CaptureOriginalCatOnlyUsers, which AssignPets calls next, return early and leave
        // the flag alone.
        Important.hasSeenDogsIntroPopup = true;
        // LoadProfile ends before SetGameLaunchTime for a new player, so the first session is
        // counted here.
        Important.totalSessions++;
    }

    void AssignPets()
    {
        CaptureOriginalCatOnlyUsers();
        bool isLocked = ProjectParameters.IsDogsExpansionLocked;
        Important.dogsAssigned = ABHelper.IsDogsGroup && !isLocked;
        // While the expansion is locked both flags stay false, and SolvePets can still decide at a
        // later start.
        Important.dogsAbDetermined = !isLocked;
        GameLogger.UserProfile.Log(
            "[Pets][FirstPass] Group: {0}, isPetGroup: {1}, ExpansionLocked: {2}, pet visible: {3}",
            Important.AbGroupName, ABHelper.IsDogsGroup, isLocked, Important.dogsAssigned);
    }
}
