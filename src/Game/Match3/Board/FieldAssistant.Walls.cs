namespace Purlpaws;

public sealed partial class FieldAssistant
{
    /// <summary>Hits every wall between two of these cells.</summary>
    public void WallCrush(IReadOnlyCollection<int2> coords) => throw new NotImplementedException();

    /// <summary>A wall has lost a level: the cells beside it are told.</summary>
    public void WallHit(int2 coord, Side side) => throw new NotImplementedException();

    /// <summary>A wall is gone.</summary>
    public void RemoveWall(int2 coord, Side side) => throw new NotImplementedException();
}
