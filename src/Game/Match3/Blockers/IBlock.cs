namespace Purlpaws;

/// <summary>An obstacle on a cell. Its object is a child of the cell's.</summary>
public abstract class IBlock : Component, IBlockLogic, IPoolObject
{
    /// <summary>Which of the board's hits reach an obstacle.</summary>
    public enum DestroyType
    {
        None = 0,
        All = 1,
        /// <summary>Only those that the player, or a match, has caused.</summary>
        UserOnly = 2,
    }

    ChipColor chipColor = ChipColor.None;
    bool isLockingGravity;

    public event Action? OnColorChanged;

    public Slot slot { get; set; } = null!;
    public int level { get; set; }
    public BlockType type { get; set; }
    public List<ChipColor> colors { get; } = new();
    public DestroyType destroyType { get; set; }
    public bool isTakenTarget { get; set; }
    public bool isTargetPartially { get; set; }
    public List<LevelSpawnIdentity> spawns { get; set; } = new();

    public ChipColor color
    {
        get => chipColor;
        set
        {
            chipColor = value;
            OnColorChanged?.Invoke();
        }
    }

    public virtual void OnSpawn(LevelSpawnBlockData spawnData) { }
    public abstract void Initialize();
    public abstract void BlockCrush(bool force, BlockCrushParams args);
    public abstract void TotalCrush(Action? onComplete);
    public abstract bool AllowsActivation();

    public virtual void OnGet() { }

    /// <summary>Forgets this life and goes back to the pool. Kinds add what they have to forget, then call this.</summary>
    public virtual void Release()
    {
        AllowGravity();
        isTakenTarget = isTargetPartially = false;
        colors.Clear();
        spawns = new();
        if (!PoolManager.Release(this)) Node.Destroy();
    }

    /// <summary>Holds gravity, once, until <see cref="AllowGravity"/> or the end of this obstacle.</summary>
    public void BlockGravity()
    {
        if (isLockingGravity || Core.GetOrDefault<SessionAssistant>() is not { } session) return;
        isLockingGravity = true;
        session.BlockGravity();
    }

    public void AllowGravity()
    {
        if (!isLockingGravity) return;
        isLockingGravity = false;
        Core.Map<SessionAssistant>(static session => session.AllowGravity());
    }

    public bool HasColor(ChipColor wanted) => colors.Contains(wanted);

    protected override void OnDestroy() => AllowGravity();
}
