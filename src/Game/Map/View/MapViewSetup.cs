/*
 * Tells the game's shared registries how to build the map's nodes and where to find its locations.
 * The builders are stored under template paths, so code such as MapView creates a node by its path
 * and never calls the builder itself. Reward tables are read separately, and the arrow provider
 * joins the services only at the Profile stage.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up all that is seen on the map itself, and the rewards along the way.</summary>
sealed class MapViewSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        DataBaseLoader.Offer(Domain.Locations, ResolverConstants.WORLDS_LABEL, static () =>
        {
            // Refuses newer plans that don't fit the worlds.
            WorldTables.ReadNewest(static _ => { });
            // Has to follow ReadNewest, which is called just for what it refuses: its worlds and
            // its remaining faults are dropped here.
            return LocationPlan.ReadAll(EngineLog.Error);
        }, LocationDB.Of);
        Templates.Register(Footprint.MapViewPrefab, static () => MapParts.Root("MapView").Add(new MapView()).Node);
        Templates.Register(Footprint.MapUIPrefab, MapSceneUI.Build);
        Templates.Register(Footprint.LevelButton, LevelButton.Build);
        Templates.Register(Footprint.ZeppelinInfiniteLevels, InfiniteLevelButton.Build);
        Templates.Register(Footprint.MapClothes, MapClothes.Build);
        Templates.Register(Footprint.MapPlayerAvatar, PlayerAvatar.Build);
        Templates.Register(Footprint.MapArrow, MapArrowProvider.BuildArrow);
        Templates.Register(Clouds.Path, Clouds.Build);
        Templates.Register(MapBackgroundHelper.PlaceholderResourceName, MapBackgroundHelper.BuildPlaceholder);
        ZeppelinController.Register();
    }

    public override void ReadTables(Tables tables)
    {
        LevelRewardTables.ReadChests(tables);
        LevelRewardTables.ReadMilestones(tables);
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage == StartStage.Profile) services.Add(new MapArrowProvider());
    }
}
