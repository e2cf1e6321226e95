using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// Sets up the quest tab, the note about a quest's progress, and the controller of all quest screens.
/// </summary>
sealed class QuestScreensSetup : Subsystem
{
    /// <summary>The quests of the first world, whose first taps show where new players get lost.</summary>
    static readonly List<string> tracked =
        ["first_garment", "opinions", "teapot_cosy_pattern", "teapot_cosy", "lane_party", "lane_party.part2"];

    public override void RegisterTemplates()
    {
        QuestUI.Register();
        QuestRows.Register();
        QuestProgressUpdate.Register();
        QuestTargetViewRewardedVideo.Register();
        QuestTargetViewStreak.Register();
        DataBaseLoader.Offer(Domain.Holidays, ResolverConstants.DATABASES_LABEL, Holidays.Read, Holidays.Build);
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        Core.Register<ICompletedTasks>(new CompletedTasks());
        var tables = new Tables();
        services.Add(new QuestController
        {
            _questViewDataList = QuestTargets.ViewData(), _layoutDataUris = QuestRows.Layouts(),
        });
        services.Add(new QuestAnalytics
        {
            _ent = tracked.ConvertAll(name =>
                new QuestAnalyticEntry(tables.GuidOf($"quest/{name}"), name.Split('.')[0])),
        });
    }
}
