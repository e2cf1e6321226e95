using System.Collections;

namespace Purlpaws;

/// <summary>Runs the player's quests.</summary>
public sealed partial class QuestManager : SingleCoreController
{
    readonly QuestEventBus eventBus = new();

    public bool isInitialised { get; private set; }

    protected override void OnRegister()
    {
        Node.KeepAcrossScenes();
        Core.Register(eventBus);
        StartRoutine(Load());
    }

    protected override void OnUnregister() => Core.Unregister(eventBus);

    IEnumerator Load()
    {
        yield return Helpers.WaitForSubsystemCor<ProfileAssistant>(static profile => profile.isReady);
        isInitialised = true;
        eventBus.QuestManagerReady();
    }

    public Quest? GetQuest(string guid) => Core.GetOrDefault<QuestDB>()?.GetQuest(guid);

    /// <summary>Keeps how far these quests are.</summary>
    public void SaveProgress(List<Quest> quests)
    {
        if (quests.Count > 0) SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }
}
