using Purlpaws.GoldenFishes;

namespace Purlpaws;

/// <summary>Sets up the golden fishes: their popups, their controller, and their routes in the local backend.</summary>
sealed class GoldenFishesSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        GoldenFishesLeaderboardPopup.Register();
        GoldenFishesGuideUI.Register();
        GoldenFishRewardPopup.Register();
        GoldenFishesRoutes.Map();
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new GoldenFishesController());
        services.Add(new GoldenFishAudioManager());
    }
}
