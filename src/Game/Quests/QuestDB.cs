using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>All quests.</summary>
public sealed partial class QuestDB : DataBase<Quest>
{
    public IReadOnlyCollection<Quest> All => data.Values;

    protected override bool IsEmptyInFastMode => true;

    public Quest? GetQuest(string guid) => Get(guid);

    // TODO(quests): read them as tables, so that the files hold names in place of GUIDs and the check sees them
    internal static List<Quest> ReadFiles() =>
    [
        .. ContentFiles.List("quests/*.json")
            .SelectMany(static path => DotNetJsonParser.Deserialize<List<Quest>>(ContentFiles.ReadText(path)) ?? []),
    ];
}

public sealed partial class QuestDBLoader() : DataBaseLoader<QuestDB, Quest>(Domain.Quests);
