namespace Purlpaws;

/// <summary>Sets up all that is seen on the map itself, and the rewards along the way.</summary>
sealed class MapViewSetup : Subsystem
{
    public override void ReadTables(Tables tables)
    {
        LevelRewardTables.ReadChests(tables);
        LevelRewardTables.ReadMilestones(tables);
    }
}
