using static Sorrel.Utils.Utils;

namespace Purlpaws;

public sealed partial class FieldAssistant
{
    /// <summary>For each cell the walls on its top and on its right side.</summary>
    WallSlotContainer[] walls = [];

    WallData[] topWalls = [], rightWalls = [];

    readonly HashSet<int2> struckCells = new();

    /// <summary>The walls on the top or the right of all cells, by <see cref="Slot.index"/>; null for other
    /// sides.</summary>
    public WallData[]? GetWallDataArray(Side side) => side switch
    {
        Side.Top => topWalls,
        Side.Right => rightWalls,
        _ => null,
    };

    /// <summary>Hits every wall between two of these cells.</summary>
    public void WallCrush(IReadOnlyCollection<int2> coords)
    {
        struckCells.Clear();
        struckCells.UnionWith(coords);
        foreach (var slot in Slot.allIndexed)
        {
            if (slot == null || !struckCells.Contains(slot.coord)) continue;
            foreach (var side in WallSides)
                if (struckCells.Contains(slot.coord + side)) TryBreakWall(slot.coord, side);
        }
    }

    /// <summary>Hits the walls on the right and on the top of a cell.</summary>
    public void WallSidesCrush(Slot slot)
    {
        foreach (var side in WallSides) TryBreakWall(slot.coord, side);
    }

    /// <summary>A wall has lost a level: the cells beside it are told.</summary>
    public void WallHit(int2 coord, Side side) => SyncWallData(coord, side);

    /// <summary>A wall is gone.</summary>
    public void RemoveWall(int2 coord, Side side)
    {
        WallsOf(coord)?.SetWall(side, null);
        SyncWallData(coord, side);
    }

    void CreateMultilevelWalls(LevelProfile level)
    {
        walls = new WallSlotContainer[Slot.allIndexed.Length];
        (topWalls, rightWalls) = (new WallData[walls.Length], new WallData[walls.Length]);
        for (int i = 0; i < walls.Length; i++) walls[i] = new WallSlotContainer();
        foreach (var slot in Slot.allIndexed)
        {
            if (slot == null) continue;
            foreach (var side in WallSides)
                if (level.GetWallSettings(slot.coord, side) is { } settings)
                    CreateWall(slot, side, settings.ToWallData());
        }
    }

    void CreateWall(Slot slot, Side side, WallData data)
    {
        if (PoolManager.GetWall(data.wallType) is not { } wall) return;
        wall.Node.SetParent(Slot.folder, keepWorld: false);
        wall.Node.LocalPosition = slot.Node.LocalPosition + ProjectParameters.SlotOffset / 2 * side.Step();
        wall.Init(side, slot.coord, data, this);
        walls[slot.index].SetWall(side, wall);
        SyncWallData(slot.coord, side);
    }

    void ReleaseWalls()
    {
        foreach (var container in walls) container.Release();
        (walls, topWalls, rightWalls) = ([], [], []);
    }

    void TryBreakWall(int2 coord, Side side)
    {
        if (WallsOf(coord)?.TryBreak(side) == true) Core.Map<SessionEventBus>(static bus => bus.CrushWall());
    }

    void SyncWallData(int2 coord, Side side)
    {
        if (Slot.GetSlot(coord) is not { } slot) return;
        var data = walls[slot.index].GetCurrentWallData(side);
        GetWallDataArray(side)?[slot.index] = data;
        slot.SetWall(side, data);
        Slot.GetSlot(coord + side)?.SetWall(side.MirrorSide(), data);
    }

    WallSlotContainer? WallsOf(int2 coord) => Slot.GetSlot(coord) is { } slot ? walls[slot.index] : null;
}
