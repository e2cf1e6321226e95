using Purlpaws.DLC;
using Purlpaws.QuestFormat;

namespace Purlpaws;

/// <summary>
/// All quests, from one MessagePack document. A document is read whole before anything changes, so a broken one leaves
/// the quests that run.
/// </summary>
public sealed partial class QuestDB : DataBase<Quest>
{
    /// <summary>The document that came with the game.</summary>
    public const string allQuestPath = "Quests/all_quests";

    /// <summary>The name of the newest document among the downloads.</summary>
    public const string DownloadKey = "all_quests";

    public IReadOnlyCollection<Quest> All => data.Values;

    public bool canSave => canLoad && Manager is { isInitialised: true };
    public bool canLoad => Core.GetOrDefault<SaveGameAssistant>() is { IsPersistedDataSynchronized: true };

    protected override bool IsEmptyInFastMode => true;

    static QuestManager? Manager => Core.GetOrDefault<QuestManager>();

    public Quest? GetQuest(string? guid) => guid == null ? null : Get(guid);

    public override void Setup()
    {
        LoadQuestBytesFromDisc();
        base.Setup();
    }

    /// <summary>A broken download must not keep the game from starting: then the built-in document serves.</summary>
    public override async Task SetupAsync(CancellationToken token)
    {
        try
        {
            await LoadQuestsAsync(token);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            GameLogger.Error("The newest quests cannot be read, older ones serve: {0}",
                error.GetBaseException().Message);
            if (!IsLoaded) LoadQuestBytesFromDisc();
        }
        base.Setup();
    }

    public async Task LoadQuestsAsync(CancellationToken token)
    {
        byte[]? document = await ReadQuestsAsync();
        token.ThrowIfCancellationRequested();
        if (document != null) LoadDocument(document);
    }

    public static async Task<byte[]?> ReadQuestsAsync()
    {
        var handle = Assets.Load<byte[]>(DownloadKey);
        byte[]? document = await handle.Task;
        var error = handle.Error;
        handle.Release();
        return error == null ? document : throw error;
    }

    public static byte[]? LoadQuestBytes() => Assets.Get<byte[]>(allQuestPath);

    /// <summary>Loads the quests that came with the game; false if there is no such document.</summary>
    public bool LoadQuestBytesFromDisc()
    {
        var watch = StopWatchLogger.CreateAndStart();
        byte[]? document = LoadQuestBytes();
        watch.Dump("Read quests end.", reset: true);
        if (document == null) return false;

        int count = LoadDocument(document);
        watch.Dump("Deserialize quests end.", reset: true);
        GameLogger.Info("Loaded {0} quests", count);
        return true;
    }

    /// <summary>Throws at a broken document, and has then changed nothing.</summary>
    /// <returns>The number of its records.</returns>
    public int LoadDocument(byte[] document)
    {
        var records = QuestDocument.Read(document) ?? throw new InvalidDataException("The quest document is nil.");
        Load(records);
        records.ForEach(OnJSONLoaded);
        return records.Count;
    }

    public override void BakeJSONData(DataLoadType type)
    {
        GameLogger.Info("Bake quests Start");
        if (type == DataLoadType.Local) GameLogger.Info("Loading local quests");
        else GameLogger.Info("Bake quests, loadType: {0}", type);
        if (LoadQuestBytesFromDisc()) return;

        if (type != DataLoadType.Local)
        {
            EngineLog.Warning("Trying to call old quests loading from resources. Skip.");
            return;
        }
        GameLogger.Info("Bake quests: lost NOT found");
        if (multipleDataFiles.Count + singleDataFiles.Count + jsonContent.Count > 0)
            base.BakeJSONData(DataLoadType.None);
    }

    /// <summary>
    /// Replaces the quests, whatever the source of the new ones. They take over the progress of the old ones.
    /// </summary>
    public override void Load(List<Quest> records)
    {
        if (records == dataList)
        {
            base.Load(records);
            return;
        }

        bool areRunning = canSave;
        if (areRunning) Manager?.SaveProgress(dataList.FindAll(static quest => !IsUntouched(quest)));
        // A lesson in progress goes on, in the place of its new twin.
        var lessons = dataList.FindAll(
            static quest => quest is { state: Quest.State.Active, questType: QuestType.TutorialQuest });
        var old = dataList.Except(lessons).ToList();
        old.ForEach(static quest => quest.CleanupEvents());
        old.ForEach(static quest => quest.Kill());

        base.Load([.. records, .. lessons]);
        if (areRunning) Manager?.LoadProgress(initial: true);
    }

    public override void Add(Quest? record)
    {
        base.Add(record);
        if (record != null) Prepare(record);
    }

    protected override U? DeserializeJSON<U>(string json) where U : default =>
        DotNetJsonParser.PolyDeserialize<U>(json);

    /// <summary>
    /// The quest has no progress to save. Saving it would only pin the number of its conditions, which a new document
    /// may change.
    /// </summary>
    static bool IsUntouched(Quest quest) => quest.state == Quest.State.None
        && quest.SuccessConditions.All(static condition => condition.currentProgress == 0);

    /// <summary>The reader leaves null for a missing text, and for a kind that only a newer game knows.</summary>
    static void Prepare(Quest quest)
    {
        quest.name ??= "";
        quest.description ??= "";
        quest.label ??= "";
        List<ICondition>?[] lists =
        [
            quest.enableConditions, quest.disableConditions, quest.successConditions, quest.failureConditions,
            quest.repeatConditions,
        ];
        foreach (var conditions in lists)
            for (int i = 0; i < conditions?.Count; i++) conditions[i] ??= new UnknownCondition();
        quest.rewards?.RemoveAll(static reward => reward == null);

        // A compensation is also paid after a restart, when its quest is never enabled.
        foreach (var reward in quest.Rewards.OfType<IRewardWithGuid>()) reward.AssignGuid(quest.guid);
    }

    /// <summary>
    /// Stands for a condition that this version doesn't know. It is never met, but keeps the place by which saved
    /// progress is matched.
    /// </summary>
    sealed class UnknownCondition : BaseCondition
    {
        public UnknownCondition() => targetProgress = 1;
    }
}

public sealed class QuestDBLoader() : DataBaseLoader<QuestDB, Quest>(Domain.Quests)
{
    protected override void LoadAssetBundle(AssetBundle bundle)
    {
        GameLogger.Log("Loading AssetBundle for Quests");
        if (dataBase is not { } live) return;
        if (bundle.AssetNames.Contains(QuestDB.DownloadKey) && bundle.Load<byte[]>(QuestDB.DownloadKey) is { } document)
        {
            GameLogger.Log("Successfully loaded {0} quests!", live.LoadDocument(document));
            return;
        }

        GameLogger.Log("Bundle bytes are null!");
        if (bundle.Load<Template>(GetMainAssetName(bundle))?.Original.Get<QuestDB>() is { dataList: [_, ..] stored })
            live.Load(stored);
    }

    protected override void Cleanup()
    {
        base.Cleanup();
        UnregisterAndDestroy();
    }
}
