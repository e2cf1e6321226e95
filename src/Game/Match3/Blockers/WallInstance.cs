namespace Purlpaws.Match3;

/// <summary>A wall on the board. It belongs to one cell and stands on its top or on its right side.</summary>
public abstract class WallInstance : Component, IPoolObject
{
    WallData wallData;
    FieldAssistant board = null!;

    protected int2 coord { get; private set; }
    protected Side side { get; private set; }
    protected int level { get; private set; }

    public WallType Type => wallData.wallType;

    /// <summary>The wall's present data, with the hits that it has taken.</summary>
    public WallData CurrentData => wallData with { level = level };

    public void Init(Side side, int2 coord, WallData wallData, FieldAssistant fieldAssistant)
    {
        (this.side, this.coord, this.wallData, board) = (side, coord, wallData, fieldAssistant);
        level = wallData.level;
        OnInited();
    }

    /// <summary>Hits the wall; true if it is destroyed.</summary>
    public bool TryBreak()
    {
        if (wallData.Has(WallAbility.Indestructable)) return false;
        level--;
        if (level > 0)
        {
            board.WallHit(coord, side);
            OnLevelDecrease();
            return false;
        }
        level = 0;
        board.RemoveWall(coord, side);
        OnBreak();
        return true;
    }

    protected abstract void OnInited();
    protected virtual void OnLevelDecrease() { }
    protected virtual void OnBreak() { }

    public virtual void Release() => PoolManager.ReleaseOrDestroy(this);
}

/// <summary>The walls that belong to a cell.</summary>
public sealed class WallSlotContainer
{
    public WallInstance? topWall { get; set; }
    public WallInstance? rightWall { get; set; }

    public WallInstance? GetWall(Side side) => side switch
    {
        Side.Top => topWall,
        Side.Right => rightWall,
        _ => null,
    };

    public void SetWall(Side side, WallInstance? wall)
    {
        if (side == Side.Top) topWall = wall;
        if (side == Side.Right) rightWall = wall;
    }

    public WallData GetCurrentWallData(Side side) => GetWall(side)?.CurrentData ?? WallData.Null;

    public bool TryBreak(Side side) => GetWall(side)?.TryBreak() ?? false;

    public void Release()
    {
        topWall?.Release();
        rightWall?.Release();
        topWall = rightWall = null;
    }
}
