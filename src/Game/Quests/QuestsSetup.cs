namespace Purlpaws;

/// <summary>Sets up quests and achievements.</summary>
sealed class QuestsSetup : Subsystem
{
    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new QuestDBLoader());
        services.Add(new QuestManager());
    }
}
