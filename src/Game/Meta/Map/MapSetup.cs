/*
 * Offers the table of worlds to the database loader, which gets a WorldDB built from the rows that
 * WorldTables reads, and adds MapBridge as the map's screen.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up the map of worlds.</summary>
sealed class MapSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        DataBaseLoader.Offer(Domain.Worlds, ResolverConstants.WORLDS_LABEL, static () => WorldTables.Read(new Tables()),
            static worlds => new WorldDB { dataList = [.. worlds] });
    }

    public override void ReadTables(Tables tables) => WorldTables.Read(tables);

    public override void AddScreens(ScreenList screens) => screens.Add<MapBridge>("Map");
}
