/*
 * Filters quests and levels by a mode, which decides which of the other fields Matches looks at.
 * Being records, the filters compare by value over all their fields, so two with mode Any still
 * differ if their guids do.
 */
namespace Purlpaws;

/// <summary>Selects quests: all, one, those of a type, or those of the quest tab.</summary>
public sealed record QuestDescription
{
    public enum QuestMode
    {
        Any = 0,
        ByGuid = 1,
        ByType = 2,
        ShownInQuestUi = 3,
    }

    public QuestMode mode;
    public string? questGuid;
    public QuestType questType;

    /// <summary>
    /// An undefined mode selects nothing here; ConditionQuests refuses one when it starts.
    /// </summary>
    public bool Matches(Quest quest) => mode switch
    {
        QuestMode.Any => true,
        QuestMode.ByGuid => quest.guid == questGuid,
        QuestMode.ByType => quest.questType == questType,
        QuestMode.ShownInQuestUi => quest.showInQuestsUI,
        _ => false,
    };

    /// <summary>
    /// Uses the same fields as the record's equality, so equal filters hash alike. The fields are
    /// mutable: changing one while the filter is a dictionary key would lose the entry.
    /// </summary>
    public override int GetHashCode() => mode.GetHashCode() ^ (questGuid?.GetHashCode() ?? 0) ^ questType.GetHashCode();

    public override string ToString() => $"Mode({mode}), questGuid({questGuid}), questType({questType})";
}

/// <summary>Selects all levels, or one.</summary>
public sealed record LevelDescription
{
    public enum Mode
    {
        Any = 0,
        ByGuid = 1,
        ByNumber = 2,
    }

    public Mode mode;
    public string? levelGuid;
    public int levelNumber;

    public bool Matches(int number)
    {
        // ByGuid logs on each call and then matches no level.
        if (mode == Mode.ByGuid)
            EngineLog.Error("Compare by guid is not supported for LevelProfile. There is no guid anymore.");
        return mode == Mode.Any || mode == Mode.ByNumber && number == levelNumber;
    }

    public override int GetHashCode() => mode.GetHashCode() ^ (levelGuid?.GetHashCode() ?? 0) ^ levelNumber;
}
