namespace Purlpaws;

/// <summary>An obstacle, whether it stands on a cell (<see cref="IBlock"/>) or lives in a chip
/// (<see cref="ChipBlockBase"/>).</summary>
public interface IBlockLogic
{
    Slot slot { get; set; }

    /// <summary>
    /// How many hits, specials or rings the obstacle still takes; for a basket, how full it is. Cakes, carpets and
    /// others stay at 1.
    /// </summary>
    int level { get; set; }

    BlockType type { get; set; }

    ChipColor color { get; set; }

    /// <summary>The colours that the obstacle still wants.</summary>
    List<ChipColor> colors { get; }

    /// <summary>Which hits reach the obstacle.</summary>
    IBlock.DestroyType destroyType { get; set; }

    /// <summary>A special is already on its way to the obstacle.</summary>
    bool isTakenTarget { get; set; }

    /// <summary>The moves that the balancers expect from a chip that comes out of it.</summary>
    int spawnExtraMovesAmount { get; set; }

    /// <summary>The obstacle counts for the goal, though not all of its kind do.</summary>
    bool isTargetPartially { get; set; }

    /// <summary>What comes out of the obstacle, one after another.</summary>
    List<LevelSpawnIdentity> spawns { get; set; }

    /// <summary>Takes over what the level says of this obstacle, before <see cref="Initialize"/>.</summary>
    void OnSpawn(LevelSpawnBlockData spawnData);

    /// <summary>Called once all of the above is set.</summary>
    void Initialize();

    /// <summary>Hits the obstacle. In one board event only the first counts; some kinds take forced ones too.</summary>
    void BlockCrush(bool force, BlockCrushParams args);

    /// <summary>
    /// Destroys the obstacle at once, whatever its level, and calls back exactly once when it is gone. A kind that
    /// can't be removed stays, and calls back at once.
    /// </summary>
    void TotalCrush(Action? onComplete);

    /// <summary>
    /// Called when the player touches the obstacle, which may react. It says whether its cell can be selected.
    /// </summary>
    bool AllowsActivation();
}
