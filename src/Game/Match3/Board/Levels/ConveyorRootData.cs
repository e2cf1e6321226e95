namespace Purlpaws.Match3;

public readonly record struct ConveyorPartData(int2 coord, int index);

/// <summary>A belt: its first cell and those that follow, in the direction of travel.</summary>
public sealed record ConveyorRootData(int2 coord, ConveyorPartData[] parts)
{
    /// <summary>The last cell leads back to the first.</summary>
    public bool IsCicled() => parts.Length > 2 && Utils.AreCrossNeighbours(coord, parts[^1].coord);

    public Side GetSide() => parts.Length == 0 ? Side.Null : Utils.SideFromCoords(coord, parts[0].coord);

    public bool Contains(int2 cell) => Array.Exists(parts, part => part.coord == cell);
}
