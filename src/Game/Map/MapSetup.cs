using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up the worlds, the map screen and the party; the map's view has a set-up of its own.</summary>
sealed class MapSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        DataBaseLoader.Offer(Domain.Worlds, ResolverConstants.WORLDS_LABEL,
            static () => WorldTables.ReadNewest(EngineLog.Error),
            static worlds => new WorldDB { dataList = [.. worlds] });
        MapEventUI.Register();
        EventButton.Register();
    }

    public override void ReadTables(Tables tables) => WorldTables.Read(tables);

    public override void AddScreens(ScreenList screens)
    {
        screens.Add<Map>("Map");
        screens.Add<EventController>("Party");
    }
}
