namespace Purlpaws;

/// <summary>All quests.</summary>
public sealed partial class QuestDB
{
    readonly Dictionary<string, Quest> quests = new();

    public IReadOnlyCollection<Quest> All => quests.Values;

    public void Add(Quest quest) => quests[quest.guid] = quest;

    public Quest? GetQuest(string guid) => quests.GetValueOrDefault(guid);
}

/// <summary>Where the game finds its <see cref="QuestDB"/>.</summary>
public sealed partial class QuestDBLoader : SingleCoreController
{
    public QuestDB dataBase { get; } = new();

    protected override void OnRegister()
    {
        foreach (string file in Directory.EnumerateFiles(Path.Combine(Assets.Folder, "quests"), "*.json"))
            DotNetJsonParser.Deserialize<List<Quest>>(File.ReadAllText(file))?.ForEach(dataBase.Add);
    }
}
