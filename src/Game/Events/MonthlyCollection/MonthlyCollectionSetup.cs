/*
 * Makes the collection known to the game: a builder for each of its views, its scene, and the two
 * services that run it. The services only meet at run time, when the installer's coroutine finds a
 * config provider that is ready and builds the logic from its config.
 */
using Purlpaws.MonthlyCollection;
using Purlpaws.MonthlyCollection.Views;

namespace Purlpaws;

sealed class MonthlyCollectionSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        Templates.Register(Footprint.MonthlyCollectionViewUri, MonthlyCollectionWindowsController.Build);
        Templates.Register(Footprint.NewCollectionPopupUri, MonthlyCollectionViewInfo.BuildNews);
        Templates.Register(Footprint.MonthlyCollectionTutorialUri, MonthlyCollectionViewInfo.BuildTutorial);
        Templates.Register(Footprint.MonthlyCollectionRewardUri, MonthlyCollectionRewardPopup.Build);
        Templates.Register(Footprint.MonthlyCollectionCompensationUri, MonthlyCollectionCompensationPopup.Build);
        Templates.Register(Footprint.CollectionFinishedPopupUri, MonthlyCollectionFinishedPopup.Build);
        Templates.Register(MonthlyCollectionQuestView.Path, MonthlyCollectionQuestView.Build);
    }

    public override void AddScreens(ScreenList screens) =>
        screens.Add<MonthlyCollectionScene>(nameof(MonthlyCollectionScene));

    public override void AddServices(StartStage stage, Node services)
    {
        // Called with a stage, so without this check the services would be added at other stages,
        // too.
        if (stage != StartStage.Profile) return;
        services.Add(new MonthlyCollectionConfigProvider());
        services.Add(new MonthlyCollectionLogicInstaller());
    }
}
