namespace Purlpaws;

/// <summary>An obstacle on a cell. Its object is a child of the cell's object.</summary>
public abstract class IBlock : Component, IBlockLogic, IPoolObject
{
    /// <summary>Which of the board's hits reach an obstacle.</summary>
    public enum DestroyType
    {
        None = 0,
        All = 1,
        /// <summary>Only hits that the player or a match has caused.</summary>
        UserOnly = 2,
        UserOnlyForAll = 3,
    }

    /// <summary>Seconds in which a chip that comes out grows to its size.</summary>
    protected const float ShowTime = 0.35f;

    ChipColor chipColor = ChipColor.None;
    GravityHold gravityHold;
    HitGuard hits;
    Action? whenGone;

    public event Action? OnColorChanged;

    public Slot slot { get; set; } = null!;
    public int level { get; set; }
    public BlockType type { get; set; }
    public List<ChipColor> colors { get; } = new();
    public DestroyType destroyType { get; set; }
    public bool isTakenTarget { get; set; }
    public int spawnExtraMovesAmount { get; set; }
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

    /// <summary>
    /// Resets the obstacle and gives it back to the pool. Kinds reset what they have added, then call this.
    /// </summary>
    public virtual void Release()
    {
        AllowGravity();
        isTakenTarget = isTargetPartially = false;
        whenGone = null;
        colors.Clear();
        spawns = new();
        PoolManager.ReleaseOrDestroy(this);
    }

    /// <summary>
    /// Gives the obstacle back to its pool, without the rest of <see cref="Release"/>. False if no pool takes it.
    /// </summary>
    public bool TryReleaseToPool() => PoolManager.Release(this);

    /// <summary>
    /// Nothing on the board begins to fall until <see cref="AllowGravity"/> or the end of this obstacle.
    /// </summary>
    public void BlockGravity() => gravityHold.Take();
    public void AllowGravity() => gravityHold.LetGo();

    public bool HasColor(ChipColor wanted) => colors.Contains(wanted);

    /// <summary>
    /// Takes a colour off the list of those that the obstacle asks for; false if it isn't there. Changes the list's
    /// order.
    /// </summary>
    public bool RemoveColor(ChipColor taken)
    {
        int at = colors.IndexOf(taken);
        if (at < 0) return false;
        colors[at] = colors[^1];
        colors.RemoveAt(colors.Count - 1);
        return true;
    }

    /// <summary>The obstacle stands on its cell, or lies there under a soap.</summary>
    public bool IsOnSlot => slot.block == this || slot.block is Soap { blockTarget: var covered } && covered == this;

    /// <summary>The obstacle is being destroyed: nothing hits it any more.</summary>
    protected bool isLeaving { get; set; }

    /// <summary>The obstacle's figure.</summary>
    protected Skeleton art { get; private set; } = null!;

    protected static SessionAssistant Session => Core.Get<SessionAssistant>()!;

    /// <summary>The level's events; null once the level is gone, which an obstacle can outlive.</summary>
    protected static SessionEventBus? Bus => Core.GetOrDefault<SessionEventBus>();

    /// <summary>
    /// Starts the obstacle's life on the board: it can be hit from the next board event on, and counts for the level's
    /// progress.
    /// </summary>
    protected void BeginLife()
    {
        isLeaving = false;
        hits.Close();
        Session.totalObstaclesMade += level;
    }

    /// <summary>True if the hit counts. Birds and others may then aim at this obstacle again.</summary>
    protected bool TakeHit(bool force)
    {
        if (isLeaving || !hits.Pass(force)) return false;
        isTakenTarget = false;
        Session.totalObstaclesKilled++;
        return true;
    }

    /// <summary>Puts something on the cell that is only to be seen there: it is no obstacle of the level.</summary>
    /// <returns>The obstacle among it.</returns>
    protected IBlock? SpawnForShow(LevelSpawnIdentity shown)
    {
        int obstacles = Session.totalObstaclesMade;
        // A soap on top is not to take the dummy for its own.
        var top = slot.block;
        slot.block = this;
        Core.Get<FieldAssistant>()!.Spawn(slot.coord, [shown], notify: false);
        Session.totalObstaclesMade = obstacles;

        var dummy = slot.block == this ? null : slot.block;
        slot.block = top;
        return dummy;
    }

    /// <summary>Removes the obstacle from its cell, also if it lies under a soap.</summary>
    protected void ClearSlot()
    {
        if (slot.block == this) slot.block = null;
        else if (IsOnSlot) ((Soap)slot.block!).blockTarget = null;
        slot.SetDirty();
    }

    /// <summary>The obstacle of that kind in a cell, also under a soap.</summary>
    protected static T? PartAt<T>(Slot? cell) where T : IBlock =>
        (cell?.block is Soap soap ? soap.blockTarget : cell?.block) as T;

    /// <summary>Releases what is in the obstacle; after a total crush, only a chip.</summary>
    protected void SpawnAndShow(bool totalCrush)
    {
        if (totalCrush ? this.SpawnToChip() : this.SpawnBomb()) slot.chip?.ShowChip(ShowTime);
    }

    protected void TellHit(bool isGone) =>
        Core.Map<SessionEventBus>(bus => bus.BlockCrush(this.blockType, isGone, slot.coord));

    /// <summary>Tells the level that the chip under the obstacle is free, if there is one.</summary>
    protected void ChipUnlock()
    {
        if (slot.chip is { } chip)
            Core.Map<SessionEventBus>(bus => bus.UnlockChip(chip.chipType, chip.color, slot.coord));
    }

    protected void AddScore(float points) => slot.SetScore(points * M3Helper.GetBonusMultiplier());

    /// <summary>Makes a call, once, when this obstacle has left.</summary>
    protected void CallWhenGone(Action? call) => whenGone += call;

    /// <summary>Goes back to the pool and tells those who wait for it.</summary>
    protected void Leave()
    {
        var waiting = whenGone;
        Release();
        waiting.SafeInvoke();
    }

    protected override void OnCreate() => art = Node.GetBelow<Skeleton>()!;

    protected override void OnDestroy() => AllowGravity();
}
