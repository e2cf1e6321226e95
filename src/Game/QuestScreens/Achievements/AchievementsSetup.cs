using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up the achievements' services, views and icons.</summary>
sealed class AchievementsSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        // The table's faults are told by the content check.
        DataBaseLoader.Offer(Domain.Achievements, ResolverConstants.DATABASES_LABEL,
            static () => AchievementsDB.Read(new Tables(report: static _ => { })), AchievementsDB.Build);
        AchievementPopupUI.Register();
        AchievementTemplateUI.Register();
        AchievementShareUI.Register();
        AchievementUI.Register();
    }

    public override void ReadTables(Tables tables) => AchievementsDB.Read(tables);

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new AchievementManager());
        services.Add(new AchievementController());
    }
}
