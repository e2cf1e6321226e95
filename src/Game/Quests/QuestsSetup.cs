/*
 * Hooks the quests into the game's start: it offers the makers of the quest database, of its
 * built-in and downloadable documents and of the footprint node, hands the tables to QuestTables,
 * and adds the two services that run the quests.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up the quests, also those that are limited in time.</summary>
sealed class QuestsSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        DataBaseLoader.Offer(Domain.Quests, static () => new QuestDB());
        Assets.Offer(QuestDB.allQuestPath, QuestTables.GetBuiltInDocument);
        Assets.Offer(QuestDB.DownloadKey, QuestTables.GetNewestDocument,
            ResolverConstants.DATABASES_LABEL, ResolverConstants.QUESTS_LABEL);
        Assets.Offer(QuestFootprint.Path, static () => new Template(QuestFootprint.Path, BuildFootprint));
    }

    public override void ReadTables(Tables tables) => QuestTables.Read(tables);

    public override void AddServices(StartStage stage, Node services)
    {
        // Other stages are passed over; without this check, each of them would add another manager
        // and events controller.
        if (stage != StartStage.Profile) return;
        services.Add(new QuestManager());
        services.Add(new TimeLimitedEventsController());
    }

    static Node BuildFootprint() => new Node(QuestFootprint.Path).Add(new QuestFootprint
    {
        questRewardsMap =
        [
            new(ERewardType.Item, Art.Get("items/quest_envelope")),
            new(ERewardType.PatternPart, Art.Get("items/quest_pattern")),
        ],
    }).Node;
}
