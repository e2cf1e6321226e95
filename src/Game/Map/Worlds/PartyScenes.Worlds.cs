namespace Purlpaws;

static partial class PartyScenes
{
    /// <summary>The faults of the worlds are logged where they are read as worlds.</summary>
    public static List<string> Read() =>
        WorldTables.Read(new Tables(report: static _ => { })).ConvertAll(static world => NameOf(world.name));
}
