using Purlpaws.DLC;
using Purlpaws.QuestFormat;

namespace Purlpaws;

/// <summary>
/// Turns the designers' rows in content/quests into the quest document. A row says what is particular to its quest;
/// the conditions and flags that make a quest of its kind work are added here. content/quests/README.md is the guide.
/// </summary>
sealed partial class QuestTables(Tables tables)
{
    enum Kind
    {
        Lesson, Half, Pattern, Knit, Envelope, Party, General, Social, Easy, Medium, Hard, Seasonal, Toy, Achievement,
    }

    /// <summary>A ready-made document. Where there is one, it is used instead of the rows.</summary>
    internal const string Document = "quests/all_quests";

    const string NameKind = "quest";

    /// <summary>File by file in the order of their names, and row by row.</summary>
    public static List<Quest> Read(Tables tables)
    {
        var reader = new QuestTables(tables);
        return [.. tables.List("quests", "*.json").SelectMany(reader.ReadFile)];
    }

    IEnumerable<Quest> ReadFile(string file)
    {
        var before = lastIndexes.ToDictionary();
        return tables.Read(file, ReadRow, again: () => lastIndexes = before.ToDictionary())
            .SelectMany(static quests => quests);
    }

    /// <summary>
    /// The quests that came with the game: their document, or one made from their rows. A faulty row is logged and left
    /// out.
    /// </summary>
    public static byte[] GetBuiltInDocument()
    {
        string file = Path.Combine(Assets.Folder, Document);
        return File.Exists(file) ? File.ReadAllBytes(file) : QuestDocument.Write(Read(new Tables(Assets.Folder)));
    }

    /// <summary>The newest document that can be read, or one from the newest rows. Quests lean on each other, so a
    /// faulty row in a file without an older copy spoils all of the download.</summary>
    public static byte[] GetNewestDocument()
    {
        while (true)
        {
            try
            {
                return ReadNewestDocument();
            }
            catch (Exception fault) when (ContentFiles.RefuseBundle(
                ResolverConstants.QUESTS_LABEL, fault.GetBaseException().Message))
            {
                // The quests from before are next.
            }
        }
    }

    static byte[] ReadNewestDocument()
    {
        if (!ContentFiles.Exists(Document))
            return QuestDocument.Write(Read(new Tables(report: static fault => throw new InvalidDataException(fault))));
        byte[] stored = File.ReadAllBytes(ContentFiles.Locate(Document));
        return QuestDocument.Read(stored) != null ? stored : throw new InvalidDataException($"{Document} is nil");
    }

    List<Quest> ReadRow(Row row)
    {
        var quest = NewQuest(row.Declare(NameKind).Name);
        return row.Choice<Kind>("kind") switch
        {
            Kind.Lesson => [Lesson(quest, row)],
            Kind.Half => [Half(quest, row)],
            Kind.Pattern => [Pattern(quest, row)],
            Kind.Knit => [Knit(quest, row)],
            Kind.Envelope => [Envelope(quest, row)],
            Kind.Party => Party(quest, row),
            Kind.General => [Standing(quest, row, QuestType.General)],
            Kind.Social => [Standing(quest, row, QuestType.SocialPromotion)],
            Kind.Easy => [Daily(quest, row, QuestDifficultyType.Easy)],
            Kind.Medium => [Daily(quest, row, QuestDifficultyType.Medium)],
            Kind.Hard => [Daily(quest, row, QuestDifficultyType.Hard)],
            Kind.Seasonal => [Seasonal(quest, row)],
            Kind.Toy => [Toy(quest, row)],
            _ => Achievement(quest, row),
        };
    }

    /// <summary>Completes whenever that toy is used, and starts over at once.</summary>
    static Quest Toy(Quest quest, Row row)
    {
        var use = new InventoryUpdateTrigger { itemGuid = Item(row, "toy"), amountDelta = -1 };
        (quest.questType, quest.resetOnRepeat) = (QuestType.General, true);
        (quest.enableConditions, quest.repeatConditions) = ([FromLevel(1)], [FromLevel(1)]);
        quest.successConditions = [new ConditionTrigger(use, 1)];
        quest.AddReward(Reward(row));
        return quest;
    }

    /// <param name="name">Such as "quest/long_nap".</param>
    Quest NewQuest(string name)
    {
        string label = name[(NameKind.Length + 1)..];
        return new Quest { guid = tables.GuidOf(name), name = name, label = label, description = label };
    }

    /// <summary>Makes one of the further quests of a row. Its name must never change, either.</summary>
    Quest Companion(Quest of, string suffix) => NewQuest($"{of.name}.{suffix}");

    /// <summary>A quest of the quest tab, whose popup tells a story at its start and at its end.</summary>
    static void Show(Quest quest, Row row)
    {
        quest.showInQuestsUI = true;
        if (row.Has("story")) quest.label = row.Text("story");
        TextKey(quest, row, "story_start", Longest.Story);
        TextKey(quest, row, "story_finish", Longest.Story);
    }

    static string TextKey(Quest quest, Row row, string role, int longest) =>
        row.Phrase($"{NameKind}/{quest.label}/{role}", longest).localizationKey;

    static IReward Reward(Row row)
    {
        int quantity = row.Has("quantity") ? row.Int("quantity", least: 1) : 1;
        var instead = row.Has("coins_if_owned")
            ? Stack(row.GuidOfName("item/coins"), row.Int("coins_if_owned", least: 1)) : new ConfigItem();
        if (!row.Has("random")) return new ItemReward { Item = Stack(Item(row), quantity), AlternativeItem = instead };

        var drawn = row.Choice<RewardType>("random");
        row.Require(drawn is RewardType.Pattern or RewardType.ColorCoil, "only a pattern or a color_coil can be drawn");
        return new RandomReward { RewardType = drawn, Quantity = quantity, AlternativeItem = instead };
    }

    static string Item(Row row, string column = "item") => row.GuidOf(column, "item");

    static ConfigItem Stack(string itemGuid, int quantity) =>
        new() { DefaultValue = new Configuration.Item { ItemGuid = itemGuid, Quantity = quantity } };

    static ConditionCurrentLevelNumber FromLevel(int level) => new() { levelNumber = level };

    static ConditionQuestCompleted Completed(string questGuid) => new() { questGuid = questGuid };
}
