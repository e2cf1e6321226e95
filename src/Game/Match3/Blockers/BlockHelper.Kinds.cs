namespace Purlpaws;

// The table of kinds. The balancers ask it for every cell many times a move, so it is an array.
public static partial class BlockHelper
{
    /// <summary>What holds for a kind. The <c>Require</c> flags name the fields of
    /// <see cref="LevelSpawnBlockData"/> that a level has to fill for it.</summary>
    [Flags]
    public enum BlockFlags
    {
        None = 0,
        CanContainChip = 1 << 0,
        RequireColor = 1 << 1,
        RequireLevel = 1 << 2,
        RequireExtraData = 1 << 3,
        RequireBlockFlags = 1 << 4,
        RequireTypeFlags = 1 << 5,
        RequireRoot = 1 << 6,
        RequireChildID = 1 << 7,
        RequireColors = 1 << 8,
        RequireCoords = 1 << 9,
        CanCrushByNearSlot = 1 << 10,
        IsChipBlockType = 1 << 11,
        IsBlockHeavy = 1 << 12,
        CanMultiselectSpawn = 1 << 13,
        CanSpawn = 1 << 14,
        CanBeSpawnedFromBlocker = 1 << 15,
        CanBeSpawnedByUser = 1 << 16,
        CanBePartialTarget = 1 << 17,
        BlockLevelReadOnly = 1 << 18,
        BlocksGravity = 1 << 19,
        Indestructable = 1 << 20,
        Movable = 1 << 21,
        SupportsConveyorMovement = 1 << 22,
    }

    /// <summary>The row of a kind; None for a number that is no kind.</summary>
    public static BlockFlags GetBlockFlags(BlockType type) => Kinds.Of(type).Flags;

    /// <summary>How many stages the kind has.</summary>
    public static int GetLevels(BlockType type) => Kinds.Of(type).Levels;

    static class Kinds
    {
        /// <summary>A designer can put such an obstacle on any cell, also into another obstacle.</summary>
        const BlockFlags Placeable =
            BlockFlags.CanMultiselectSpawn | BlockFlags.CanBeSpawnedFromBlocker | BlockFlags.CanBeSpawnedByUser;

        const BlockFlags Counted = BlockFlags.RequireLevel, Beside = BlockFlags.CanCrushByNearSlot,
            Filled = BlockFlags.CanSpawn, Cover = BlockFlags.CanContainChip, Holding = BlockFlags.BlocksGravity,
            Colored = BlockFlags.RequireColor, Rooted = BlockFlags.RequireRoot, Numbered = BlockFlags.RequireChildID,
            Spread = BlockFlags.RequireCoords, Moving = BlockFlags.Movable, Lasting = BlockFlags.Indestructable,
            Fixed = BlockFlags.BlockLevelReadOnly, Riding = Moving | BlockFlags.SupportsConveyorMovement;

        const BlockFlags Box = Counted | Beside | Filled | Placeable;

        static readonly (BlockFlags Flags, int Levels)[] rows = Enumerable
            .Range(0, (int)Enum.GetValues<BlockType>().Max() + 1)
            .Select(static number => Describe((BlockType)number)).ToArray();

        public static (BlockFlags Flags, int Levels) Of(BlockType type) =>
            (uint)type < (uint)rows.Length ? rows[(int)type] : default;

        static (BlockFlags, int) Describe(BlockType type) => type switch
        {
            BlockType.Block or BlockType.Egg => (Box, 5),
            BlockType.Clock => (Box, 1),
            BlockType.Branch => (Cover | Counted | Placeable | Riding, 2),
            BlockType.Net => (Cover | Counted | Placeable | Holding, 2),
            BlockType.Cake or BlockType.CakeSmall => (Box | BlockFlags.RequireColors, 1),
            BlockType.CakePart => (Counted | Numbered | Beside | Filled | BlockFlags.CanBeSpawnedFromBlocker, 1),
            BlockType.Bag => (Rooted | Spread | Filled | Placeable, 1),
            BlockType.Scissors => (Beside | Moving, 1),
            BlockType.Basket =>
                (Colored | Counted | BlockFlags.RequireExtraData | Beside | Placeable | Lasting, 3),
            BlockType.Vine =>
                (Cover | Counted | BlockFlags.RequireBlockFlags | Rooted | Numbered | Beside | Holding | Moving, 1),
            BlockType.VineRoot => (Box & ~BlockFlags.CanBeSpawnedFromBlocker | Spread, 2),
            BlockType.Soap => (Cover | Counted | Spread | Beside | Placeable | Holding | Lasting | Moving, 1),
            BlockType.BlockerZone => (Colored | Counted | Rooted | Spread | Filled | Placeable | Fixed, 1),
            BlockType.Stone => (Box | BlockFlags.IsChipBlockType | BlockFlags.IsBlockHeavy
                | BlockFlags.CanBePartialTarget | Riding, 5),
            BlockType.Firework => (Counted | BlockFlags.RequireTypeFlags | Rooted | Numbered | Filled | Placeable, 1),
            BlockType.Pyramid => (Colored | Counted | Filled | Placeable, 1),
            BlockType.ChargedNeedle => (Counted | Rooted | Numbered | Spread | Beside | Fixed
                | BlockFlags.CanBeSpawnedFromBlocker | BlockFlags.CanBeSpawnedByUser, 2),
            BlockType.PinCushion => (Box | Colored, 5),
            _ => default,
        };
    }
}
