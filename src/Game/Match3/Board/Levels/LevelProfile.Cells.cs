namespace Purlpaws;

public sealed partial class LevelProfile
{
    public LevelSlotData? GetSlotDataAt(int2 coord) => data.Find(cell => cell.coord == coord);

    /// <summary>The wall on that side of a cell; each wall is known to both of its cells.</summary>
    public WallSettings? GetWallSettings(int2 coord, Side side)
    {
        if (side is Side.Top or Side.Right)
        {
            coord += side;
            side = side.MirrorSide();
        }
        var (horizontal, vertical) = GetWallsAtCoord(coord);
        return side.IsVertical() ? horizontal : vertical;
    }

    public WallData GetWallData(int2 coord, Side side) => GetWallSettings(coord, side)?.ToWallData() ?? WallData.Null;

    /// <summary>The walls that are stored with a cell: the one below it and the one on its left.</summary>
    public (WallSettings? Horizontal, WallSettings? Vertical) GetWallsAtCoord(int2 coord) =>
        (walls.FindLast(wall => wall.coord == coord && wall.isHorizontal),
            walls.FindLast(wall => wall.coord == coord && !wall.isHorizontal));

    /// <summary>Called when the level has been read: replaces walls in their older forms.</summary>
    public void OnAfterDeserialize()
    {
        for (int i = 0; i < walls.Count; i++)
        {
            if (walls[i] is { wallType: WallType.None, level: > 0 })
                walls[i] = walls[i] with { wallType = WallType.BeadsWall };
        }
        walls.AddRange(wall_horizontal.Select(static coord => new WallSettings(isHorizontal: true, coord)));
        walls.AddRange(wall_vertical.Select(static coord => new WallSettings(isHorizontal: false, coord)));
        (wall_horizontal, wall_vertical) = ([], []);
    }
}
