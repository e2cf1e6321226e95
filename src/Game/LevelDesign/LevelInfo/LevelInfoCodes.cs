/*
 * Maps the things in a level to the codes used in its analytics text. Mechanics are keyed by name,
 * not by an enum, because they come from block types, cell flags, chips and walls alike. Codes of
 * blocks and goals come from BlockHelper and GoalKind, while the others are written out here.
 * LevelInfoExtractor has to use the same names as the keys, and gets those of blocks from NameOf.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Analytics.LevelInfo;

/// <summary>The two letters for each thing in a level. The parts of one mechanic share theirs.</summary>
static class LevelInfoCodes
{
    /// <summary>
    /// The dictionary is first filled from the block types, and this throws on a repeated key, so
    /// NameOf must give each type a different name.
    /// </summary>
    public static readonly Dictionary<string, string> Mechanics = new(
        from type in Enum.GetValues<BlockType>()
        where type != BlockType.None
        select KeyValuePair.Create(NameOf(type), BlockHelper.KindOf(type).Code))
    {
        // These entries are set after the block types and by index, so one with a block's name
        // would replace its code instead of throwing.
        ["Bubble"] = "Bu",
        ["Conveyor"] = "Co",
        ["Duck"] = "Du",
        ["HiddenObject"] = "Ho",
        ["Pillow"] = "Pi",
        ["Portal"] = "Po",
        ["ScissorsTape"] = "Sc",
        ["ToyDrop"] = "Td",
        ["Sugar"] = "Td",
        ["Thimble"] = "Th",
        ["Tube"] = "Tu",
        ["BeadsWall"] = "W1",
        ["BambooWall"] = "W2",
    };

    /// <summary>
    /// Also serves as a filter: a colour without an entry is ignored both among a level's chips and
    /// among its goal's counts.
    /// </summary>
    public static readonly Dictionary<ChipColor, string> Colors = new()
    {
        [ChipColor.Red] = "Rd",
        [ChipColor.Green] = "Gr",
        [ChipColor.Blue] = "Bl",
        [ChipColor.Yellow] = "Yl",
        [ChipColor.Purple] = "Pu",
        [ChipColor.Pink] = "Pk",
        [ChipColor.Lemon] = "Lm",
        [ChipColor.DarkBlue] = "Db",
        [ChipColor.DarkGreen] = "Dg",
    };

    /// <summary>
    /// A new goal needs no entry here, but GoalKind must have a code for it.
    /// </summary>
    public static readonly Dictionary<FieldTarget, string> Targets =
        Enum.GetValues<FieldTarget>().ToDictionary(static goal => goal, static goal => GoalKind.Of(goal).Code);

    /// <summary>
    /// A code has to be unique only within its own table, as the section tells them apart: "c:Rd"
    /// is red, "a:Rd" is RainbowDiscount.
    /// </summary>
    public static readonly Dictionary<AbilityType, string> Abilities = new()
    {
        [AbilityType.None] = "No",
        [AbilityType.ExtraBirdOnStart] = "Eb",
        [AbilityType.ExtraFlowerOnStart] = "Ef",
        [AbilityType.ExtraButtonOnStart] = "Eu",
        [AbilityType.BowlFillOnStart] = "Bf",
        [AbilityType.BowlFillSpeed] = "Bs",
        [AbilityType.ExtraMovesBonus] = "Em",
        [AbilityType.ExtraCoins] = "Ec",
        [AbilityType.ExtraCoinsDaily] = "Ed",
        [AbilityType.ExtraYarnDaily] = "Ey",
        [AbilityType.ExtraMovesDiscount] = "Md",
        [AbilityType.PinsDiscount] = "Pd",
        [AbilityType.RainbowDiscount] = "Rd",
        [AbilityType.ThreadDiscount] = "Td",
        [AbilityType.ClothesDiscount] = "Cd",
        [AbilityType.BirdOnBowl] = "Bb",
        [AbilityType.FlowerOnBowl] = "Fb",
        [AbilityType.ButtonOnBowl] = "Ub",
        [AbilityType.PawOnBowl] = "Pb",
        [AbilityType.TailOnBowl] = "Tb",
        [AbilityType.LuckyOnBowl] = "Lb",
        [AbilityType.PinBoosterReward] = "Pr",
        [AbilityType.MulticolorBoosterReward] = "Mr",
        [AbilityType.PawBoosterDiscount] = "Px",
        [AbilityType.PawBoosterReward] = "Pw",
    };

    /// <summary>The mechanic that an obstacle belongs to.</summary>
    public static string NameOf(BlockType type) => type == BlockType.TapePart ? "Tape" : type.ToString();
}
