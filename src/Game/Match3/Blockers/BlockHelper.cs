namespace Purlpaws;

/// <summary>What the kinds of obstacles have in common and what not.</summary>
public static class BlockHelper
{
    [Flags]
    enum BlockFlags
    {
        None = 0,
        CanContainChip = 1,
        CanCrushByNearSlot = 2,
        IsChipBlockType = 4,
        IsBlockHeavy = 8,
        BlocksGravity = 16,
        SupportsConveyorMovement = 32,
    }

    /// <summary>A chip stays in the cell, under the obstacle.</summary>
    public static bool CanContainChip(BlockType type) => Has(type, BlockFlags.CanContainChip);

    /// <summary>Hits beside it reach it.</summary>
    public static bool CanCrushByNearSlot(BlockType type) => Has(type, BlockFlags.CanCrushByNearSlot);

    /// <summary>It lives in a chip.</summary>
    public static bool IsChipBlockType(BlockType type) => Has(type, BlockFlags.IsChipBlockType);

    /// <summary>Its chip sinks through lighter ones.</summary>
    public static bool IsBlockHeavy(BlockType type) => Has(type, BlockFlags.IsBlockHeavy);

    /// <summary>The chip in its cell can't fall.</summary>
    public static bool BlocksGravity(BlockType type) => Has(type, BlockFlags.BlocksGravity);

    /// <summary>A belt rolls on under it.</summary>
    public static bool SupportsConveyorMovement(BlockType type) => Has(type, BlockFlags.SupportsConveyorMovement);

    /// <summary>The kind that a goal counts.</summary>
    public static BlockType GetBlockTypeForTarget(FieldTarget target) => target switch
    {
        FieldTarget.Block => BlockType.Block,
        FieldTarget.Bag => BlockType.Bag,
        FieldTarget.Eggs => BlockType.Egg,
        FieldTarget.Pyramid => BlockType.Pyramid,
        FieldTarget.Pearls => BlockType.Stone,
        FieldTarget.PinCushion => BlockType.PinCushion,
        _ => BlockType.None,
    };

    static bool Has(BlockType type, BlockFlags flag) => (GetBlockFlags(type) & flag) != 0;

    static BlockFlags GetBlockFlags(BlockType type) => type switch
    {
        BlockType.Branch => BlockFlags.CanContainChip | BlockFlags.SupportsConveyorMovement,
        BlockType.Net => BlockFlags.CanContainChip | BlockFlags.BlocksGravity,
        BlockType.Vine or BlockType.Soap =>
            BlockFlags.CanContainChip | BlockFlags.CanCrushByNearSlot | BlockFlags.BlocksGravity,
        BlockType.Stone => BlockFlags.CanCrushByNearSlot | BlockFlags.IsChipBlockType | BlockFlags.IsBlockHeavy
            | BlockFlags.SupportsConveyorMovement,
        BlockType.Block or BlockType.Cake or BlockType.Scissors or BlockType.Basket or BlockType.VineRoot
            or BlockType.Egg or BlockType.CakeSmall or BlockType.CakePart or BlockType.Clock
            or BlockType.ChargedNeedle or BlockType.PinCushion
            => BlockFlags.CanCrushByNearSlot,
        _ => BlockFlags.None,
    };
}
