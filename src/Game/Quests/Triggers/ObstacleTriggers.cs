/*
 * Counts hits on the board's obstacles, pillows, bubbles and walls for quests. In OnStart each
 * trigger gives Listen a pair of actions that add and remove its handler on the SessionEventBus,
 * so it hears events from Start until Stop. Obstacle and pillow events are tested against the
 * trigger's fields first, while those of bubbles and walls go straight to Fire.
 */
namespace Purlpaws.EventSystem.Triggers;

// What is broken on the board. A coord of int2.Null means any cell.

/// <summary>An obstacle takes a hit.</summary>
public sealed class BlockCrushTrigger : BaseTrigger
{
    /// <summary>The kind of obstacle; empty for all.</summary>
    public string? blockType;

    public bool isDestroyOnly;
    public int2 coord = int2.Null;

    public BlockCrushTrigger() { }

    public BlockCrushTrigger(string blockType, bool isDestroyOnly, int2 coord) =>
        (this.blockType, this.isDestroyOnly, this.coord) = (blockType, isDestroyOnly, coord);

    protected override object? KeyFields => (blockType, isDestroyOnly, coord);

    protected override void OnStart() =>
        Listen<SessionEventBus>(bus => bus.onBlockCrush += OnBlockCrush, bus => bus.onBlockCrush -= OnBlockCrush);

    /// <summary>
    /// If three hits on one obstacle are reported and the last has isDestroyed true, the trigger
    /// fires three times, or just once with isDestroyOnly set.
    /// </summary>
    void OnBlockCrush(string type, bool isDestroyed, int2 cell) => FireIf((blockType == "" || blockType == type)
        && (!isDestroyOnly || isDestroyed) && (coord == int2.Null || coord == cell));
}

/// <summary>A pillow takes a hit.</summary>
public sealed class JellyCrushTrigger : BaseTrigger
{
    public bool isDestroyOnly;
    public int2 coord = int2.Null;

    public JellyCrushTrigger() { }

    public JellyCrushTrigger(bool isDestroyOnly, int2 coord) =>
        (this.isDestroyOnly, this.coord) = (isDestroyOnly, coord);

    protected override object? KeyFields => (isDestroyOnly, coord);

    protected override void OnStart() =>
        Listen<SessionEventBus>(bus => bus.onJellyCrush += OnJellyCrush, bus => bus.onJellyCrush -= OnJellyCrush);

    void OnJellyCrush(bool isDestroyed, int2 cell) =>
        FireIf((!isDestroyOnly || isDestroyed) && (coord == int2.Null || coord == cell));
}

/// <summary>A bubble bursts.</summary>
public sealed class BubbleCrushTrigger : BaseTrigger
{
    /// <summary>
    /// The remove action names Fire anew and still detaches the handler, because delegates for the
    /// same method on the same instance compare equal.
    /// </summary>
    protected override void OnStart() =>
        Listen<SessionEventBus>(bus => bus.onBubbleCrush += Fire, bus => bus.onBubbleCrush -= Fire);
}

/// <summary>A wall between two cells falls.</summary>
public sealed class WallDestroyTrigger : BaseTrigger
{
    protected override void OnStart() =>
        Listen<SessionEventBus>(bus => bus.onWallCrush += Fire, bus => bus.onWallCrush -= Fire);
}
