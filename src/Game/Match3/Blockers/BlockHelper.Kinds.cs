using Aim = Purlpaws.FishBowl.TargetType;
using Hits = Purlpaws.IBlock.DestroyType;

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

    /// <summary>All that the game asks of a kind, besides what its class does.</summary>
    /// <param name="Levels">How many stages it has.</param>
    /// <param name="Hits">Which hits reach it, those of a pin too.</param>
    /// <param name="Code">Its two letters in the analytics; the parts of one mechanic share theirs.</param>
    /// <param name="Aim">What the plate's paw counts it among; null for what it only strikes as the goal.</param>
    /// <param name="Template">Its object template, if that isn't called like the kind.</param>
    /// <param name="SpawnLevel">The level of a new one unless the designer says otherwise.</param>
    /// <param name="Colors">The fewest and the most colours that it can ask for.</param>
    /// <param name="HasExtraData">See <see cref="M3Helper.HasExtraBlockData(BlockType, bool)"/>.</param>
    internal sealed record Kind(BlockFlags Flags, int Levels, Hits Hits, string Code, Aim? Aim,
        string? Template = null, int SpawnLevel = 1, (int Min, int Max) Colors = default, bool HasExtraData = false);

    /// <summary>The row of a kind; that of None for a number that is no kind.</summary>
    internal static Kind KindOf(BlockType type) => Kinds.Rows[(uint)type < (uint)Kinds.Rows.Length ? (int)type : 0];

    public static BlockFlags GetBlockFlags(BlockType type) => KindOf(type).Flags;
    public static int GetLevels(BlockType type) => KindOf(type).Levels;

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

        public static readonly Kind[] Rows = Enumerable.Range(0, (int)Enum.GetValues<BlockType>().Max() + 1)
            .Select(static number => Describe(Enum.IsDefined((BlockType)number) ? (BlockType)number : BlockType.None))
            .ToArray();

        static Kind Describe(BlockType type) => type switch
        {
            BlockType.None => new(BlockFlags.None, 0, Hits.None, "", null),
            BlockType.Block => new(Box, 5, Hits.UserOnly, "Bl", Aim.GiftBox),
            BlockType.Egg => new(Box, 5, Hits.UserOnly, "Eg", null),
            BlockType.Clock => new(Box, 1, Hits.UserOnly, "Cl", Aim.ClockBlock),
            BlockType.Branch => new(Cover | Counted | Placeable | Riding, 2, Hits.All, "Mo", Aim.Moth),
            BlockType.Net => new(Cover | Counted | Placeable | Holding, 2, Hits.All, "Nt", Aim.Net),
            BlockType.Cake => new(Box | BlockFlags.RequireColors, 1, Hits.UserOnly, "Ck", Aim.Cake,
                Colors: (3, 5), HasExtraData: true),
            BlockType.CakeSmall => new(Box | BlockFlags.RequireColors, 1, Hits.UserOnly, "Cs", Aim.Cake,
                "BeadBoxSmall", Colors: (3, 3), HasExtraData: true),
            BlockType.CakePart => new(Counted | Numbered | Beside | Filled | BlockFlags.CanBeSpawnedFromBlocker, 1,
                Hits.UserOnly, "Ck", null, HasExtraData: true),
            BlockType.Bag => new(Rooted | Spread | Filled | Placeable, 1, Hits.None, "Sc", null, HasExtraData: true),
            BlockType.Scissors => new(Beside | Moving, 1, Hits.UserOnly, "Sc", Aim.Scissors, HasExtraData: true),
            BlockType.TapePart => new(BlockFlags.None, 0, Hits.UserOnly, "Sc", null),
            BlockType.Basket => new(Colored | Counted | BlockFlags.RequireExtraData | Beside | Placeable | Lasting, 3,
                Hits.UserOnly, "Bs", Aim.Basket, "BasketGenerator"),
            BlockType.Vine => new(
                Cover | Counted | BlockFlags.RequireBlockFlags | Rooted | Numbered | Beside | Holding | Moving, 1,
                Hits.UserOnly, "Vn", null, HasExtraData: true),
            BlockType.VineRoot => new(Box & ~BlockFlags.CanBeSpawnedFromBlocker | Spread, 2,
                Hits.UserOnly, "Vn", Aim.Liana, SpawnLevel: 2, HasExtraData: true),
            BlockType.Soap => new(Cover | Counted | Spread | Beside | Placeable | Holding | Lasting | Moving, 1,
                Hits.UserOnly, "So", Aim.Soap),
            BlockType.BlockerZone => new(Colored | Counted | Rooted | Spread | Filled | Placeable | Fixed, 1,
                Hits.None, "Bz", null, HasExtraData: true),
            BlockType.Stone => new(Box | BlockFlags.IsChipBlockType | BlockFlags.IsBlockHeavy
                | BlockFlags.CanBePartialTarget | Riding, 5, Hits.UserOnly, "Sn", Aim.Stone),
            BlockType.Firework => new(Counted | BlockFlags.RequireTypeFlags | Rooted | Numbered | Filled | Placeable, 1,
                Hits.None, "Fw", null, HasExtraData: true),
            BlockType.Pyramid => new(Colored | Counted | Filled | Placeable, 1, Hits.None, "Py", null),
            BlockType.ChargedNeedle => new(Counted | Rooted | Numbered | Spread | Beside | Fixed
                | BlockFlags.CanBeSpawnedFromBlocker | BlockFlags.CanBeSpawnedByUser, 2,
                Hits.UserOnly, "Cn", null, SpawnLevel: 2),
            BlockType.PinCushion => new(Box | Colored, 5, Hits.UserOnly, "Pc", null),
        };
    }
}
