using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// Brings the player's profile into play: fills that of a new player, brings an old one up to date, and says when it
/// is ready. When another player comes, it starts the game afresh.
/// </summary>
public sealed partial class ProfileStart(ProfileAssistant profile) : SingleCoreController
{
    int CurrentLevel => profile.CurrentLevel;

    // Never kept: a synchronisation replaces the whole document.
    PersistedData Document => profile.userProfile.persistedData;
    ImportantData Important => Document.importantData;
    QuestProgressData Quests => Document.questProgressData;

    protected override void OnRegister()
    {
        StartRoutine(LoadProfile());
        this.WaitForSubsystem<OrvantaController>(OnOrvantaControllerReady);
        StartRoutine(WatchAbilities());
    }

    protected override void OnUnregister()
    {
        if (watchedStats != null) watchedStats.OnAbilityAdd -= OnAbilityAdd;
    }

    IEnumerator LoadProfile()
    {
        yield return Helpers.WaitForSubsystemCor<OrvantaController>(static controller => controller.IsLoggedIn);
        yield return Helpers.WaitForSubsystemCor<SaveGameAssistant>(static saves => saves.IsPersistedDataSynchronized);
        yield return Helpers.WaitForSubsystemCor<ConfigurationAssistent>(static configuration => configuration.IsReady);
        yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.AreDatabasesLoaded);
        while (!UnbiasedTime.Synced) yield return null;

        bool isNewPlayer = Document.commonData.firstPass;
        if (isNewPlayer)
            yield return Helpers.WaitForSubsystemCor<Inventory>(null,
                static inventory => inventory.shouldSetFirstEntryData = true);

        ABGroup.Init();
        // No frame may pass from here to the first pass: the inventory would fill a profile that is about to be
        // cleared.
        profile.FirstPassSolved = true;
        FixCurrentLevel();
        if (isNewPlayer)
        {
            StartRoutine(FirstPass());
            yield break;
        }
        SavedTimes.PutRight(Document);
        bool isUpToDate = PatchOldUsers();
        SetGameLaunchTime();
        if (isUpToDate) DeclareReady();
    }

    void SetGameLaunchTime()
    {
        Important.gameLastLaunchTime = Important.gameLaunchTime;
        Important.gameLaunchTime = UnbiasedTime.Now;
        Important.totalSessions++;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    void DeclareReady()
    {
        profile.DeclareReady();
        PlayerTracker.OnNewSessionStart();
        AddCheats();
    }
}
