namespace Purlpaws;

/// <summary>Sets up the map of worlds.</summary>
sealed class MapSetup : Subsystem
{
    public override void AddScreens(ScreenList screens) => screens.Add<MapBridge>("Map");
}
