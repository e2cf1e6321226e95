namespace Purlpaws;

/// <summary>The cells of a level before there is a board: chips that the level leaves open are chosen so that nothing
/// matches yet.</summary>
public sealed class Field
{
    /// <summary>Works on copies of the level's cells.</summary>
    public Field(LevelProfile profile) => throw new NotImplementedException();

    public int width { get; }
    public int height { get; }

    /// <summary>In the level's order, each cell once.</summary>
    public IReadOnlyDictionary<int2, LevelSlotData> datas { get; } = null!;
}
