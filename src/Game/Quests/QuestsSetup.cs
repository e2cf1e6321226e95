using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up quests and achievements.</summary>
sealed class QuestsSetup : Subsystem
{
    public override void RegisterTemplates() => DataBaseLoader.Offer(Domain.Quests, ResolverConstants.QUESTS_LABEL,
        QuestDB.ReadFiles, static quests => new QuestDB { dataList = [.. quests] });

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new QuestManager());
    }
}
