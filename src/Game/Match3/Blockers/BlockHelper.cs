namespace Purlpaws;

/// <summary>The properties of each kind of obstacle.</summary>
public static partial class BlockHelper
{
    /// <summary>A chip stays in the cell, under the obstacle.</summary>
    public static bool CanContainChip(BlockType type) => Has(type, BlockFlags.CanContainChip);

    /// <summary>Matches and blasts beside the obstacle hit it.</summary>
    public static bool CanCrushByNearSlot(BlockType type) => Has(type, BlockFlags.CanCrushByNearSlot);

    /// <summary>The obstacle sits in a chip and falls with it.</summary>
    public static bool IsChipBlockType(BlockType type) => Has(type, BlockFlags.IsChipBlockType);

    /// <summary>A chip with this obstacle sinks through lighter chips.</summary>
    public static bool IsBlockHeavy(BlockType type) => Has(type, BlockFlags.IsBlockHeavy);

    /// <summary>The chip under such an obstacle can't fall.</summary>
    public static bool BlocksGravity(BlockType type) => Has(type, BlockFlags.BlocksGravity);

    /// <summary>A belt rolls on under such an obstacle.</summary>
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
        FieldTarget.None or FieldTarget.Jelly or FieldTarget.Color or FieldTarget.SugarDrop or FieldTarget.Thimble
            or FieldTarget.Bubbles or FieldTarget.HiddenObject => BlockType.None,
    };

    /// <summary>The side of its pot that a vine leaves from; of several the first counts.</summary>
    public static Side GetSide(BlockSlotFlags flags) =>
        Array.Find(Utils.straightSides, side => flags.HasFlag(SideToBlockSlotFlags(side)));

    public static BlockSlotFlags SideToBlockSlotFlags(Side side) => side switch
    {
        Side.Top => BlockSlotFlags.IsTopSide,
        Side.Bottom => BlockSlotFlags.IsBottomSide,
        Side.Right => BlockSlotFlags.IsRightSide,
        Side.Left => BlockSlotFlags.IsLeftSide,
        _ => BlockSlotFlags.None,
    };

    static bool Has(BlockType type, BlockFlags flag) => (GetBlockFlags(type) & flag) != 0;
}
