using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up the map of worlds.</summary>
sealed class MapSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        DataBaseLoader.Offer(Domain.Worlds, static () => new WorldDB());
        DataBaseLoader.Offer(Domain.Locations, static () => new LocationDB());
    }

    public override void AddScreens(ScreenList screens) => screens.Add<MapBridge>("Map");
}
