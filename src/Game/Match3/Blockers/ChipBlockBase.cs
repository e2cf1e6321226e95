namespace Purlpaws;

/// <summary>An obstacle that lives in a chip, falls with it and rides on belts with it.</summary>
public abstract class ChipBlockBase : IBlockLogic
{
    public Chip chip { get; set; } = null!;

    /// <summary>The player can swap the chip that carries this obstacle.</summary>
    public bool isSwappable { get; protected set; }

    /// <summary>The chip that carries this obstacle sinks through lighter chips.</summary>
    public bool isHeavy { get; protected set; }

    public Slot slot { get; set; } = null!;
    public int level { get; set; }
    public BlockType type { get; set; }
    public ChipColor color { get; set; } = ChipColor.None;
    public List<ChipColor> colors { get; } = new();
    public IBlock.DestroyType destroyType { get; set; }
    public bool isTakenTarget { get; set; }
    public int spawnExtraMovesAmount { get; set; }
    public bool isTargetPartially { get; set; }
    public List<LevelSpawnIdentity> spawns { get; set; } = new();

    public virtual void OnSpawn(LevelSpawnBlockData spawnData) { }
    public abstract void Initialize();
    public abstract void BlockCrush(bool force, BlockCrushParams args);
    public abstract void TotalCrush(Action? onComplete);
    public abstract bool AllowsActivation();

    /// <summary>Called when the chip that carries this obstacle goes back to its pool.</summary>
    public abstract void Release();
}
