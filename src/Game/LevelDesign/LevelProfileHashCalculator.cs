/*
 * Writes a level out as one long text and takes the MD5 of its UTF-8 bytes. Describe fixes the
 * order of the fields and passes single values to Append, lists to AppendList and the closeness
 * curves to AppendDDLevelConfig; the small methods below turn one reward, wall, cell or other item
 * into text. Numbers are written in the invariant culture, so that a device's language settings
 * can't alter the hash. Enums go in as their numbers, so renaming a member is harmless, while
 * renumbering one changes the hash of the levels that use it.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Purlpaws.Match3;

#pragma warning disable format // The formatter would join each of the long strings into one line.

/// <summary>
/// Tells levels apart by what is in them. The hash is reported with each played level, so the text that it is made of
/// must never change for a level that doesn't.
/// </summary>
public static class LevelProfileHashCalculator
{
    /// <summary>The level's hash, as 32 lower-case hexadecimal digits; empty for null.</summary>
    public static string CalculateHash(LevelProfile? profile) =>
        profile == null ? "" : Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(Describe(profile))));

    /// <summary>
    /// The order of the calls is part of the result: moving, adding or dropping a field here gives
    /// other hashes for existing levels.
    /// </summary>
    internal static string Describe(LevelProfile level)
    {
        var text = new StringBuilder(4096);
        Append(text, level.width, level.height, Number(level.difficulty), level.ddEnabled, level.smartRandomEnabled);
        AppendDDLevelConfig(text, level.ddLevelConfig);
        Append(text, (int)level.target, level.targetSugarDropsCount, level.targetJellyCount, level.targetBagCount,
            level.targetBubbleCount, level.targetChicksCount, level.targetPyramidsCount, level.targetBlocksCount,
            level.targetThimblesCount, level.targetHiddenObjectsCount, level.targetPearlsCount,
            level.targetPinCushionCount);
        AppendList(text, level.targetEachColorCount, static wanted => $"{(int)wanted.color}:{wanted.count},");
        Append(text, (int)level.limitation, level.limit, level.targetScore,
            level.firstStarScore, level.secondStarScore, level.thirdStarScore);
        // Rewards and generation settings keep the order of their lists, so the same entries in
        // another order make another hash.
        AppendList(text, level.firstStarRewards, Reward);
        AppendList(text, level.secondStarRewards, Reward);
        AppendList(text, level.thirdStarRewards, Reward);
        AppendList(text, level.initialGenConfigs, Generation);
        AppendList(text, level.onUpdateGenConfigs, Generation);
        Append(text, level.validateGeneratorColors, level.sugarFrequencyStep, level.sugarGenerateCount,
            level.sugarMaxCount, level.thimbleFrequencyStep, level.thimbleMaxCount, Number(level.ducksProbability),
            level.ducksMaxCount, level.sugarTypeIndex, level.fishBowlCapacity);
        // Cells and walls are sorted by place, so the order in which they are stored doesn't
        // count. Walls at one place are told apart by direction, false before true.
        AppendList(text, level.data.OrderBy(static cell => cell.coord.x).ThenBy(static cell => cell.coord.y), Cell);
        AppendList(text, level.walls.OrderBy(static wall => wall.coord.x).ThenBy(static wall => wall.coord.y)
            .ThenBy(static wall => wall.isHorizontal), Wall);
        AppendList(text, level.hiddenObjectRootDatas, HiddenObject);
        AppendList(text, level.conveyorRootDatas, Conveyor);
        return text.ToString();
    }

    /// <summary>
    /// The bar after each value keeps neighbours apart: 1 and 12 give 1|12|, while 11 and 2 give
    /// 11|2|.
    /// </summary>
    static void Append(StringBuilder text, params ReadOnlySpan<object> values)
    {
        foreach (object value in values) text.Append(CultureInfo.InvariantCulture, $"{value}|");
    }

    /// <summary>
    /// The describing functions return a FormattableString rather than a string, so that the
    /// culture is chosen here and not where the text is put together.
    /// </summary>
    static void AppendList<T>(StringBuilder text, IEnumerable<T> items, Func<T, FormattableString> describe)
    {
        // An unchanged length shows that nothing was written, without going through the items
        // twice. No rewards give empty|, and one of type 1 with amount 5 gives 1:5,|.
        int before = text.Length;
        foreach (var item in items) text.Append(FormattableString.Invariant(describe(item)));
        text.Append(text.Length == before ? "empty|" : "|");
    }

    /// <summary>
    /// A missing config is written as null|, one without curves and conditions as two bars. A null
    /// list inside counts as an empty one.
    /// </summary>
    static void AppendDDLevelConfig(StringBuilder text, DDLevelConfig? config)
    {
        if (config == null)
        {
            text.Append("null|");
            return;
        }
        foreach (var (ability, curve) in config.abilityClosenessDatas ?? [])
        {
            text.Append(CultureInfo.InvariantCulture, $"{(int)ability}:");
            // Number has already made invariant text of each part, so the append in this loop
            // needs no culture.
            foreach (var key in curve.Keys)
                text.Append($"{Number(key.Time)},{Number(key.Value)},{Number(key.SlopeIn)},{Number(key.SlopeOut)};");
        }
        text.Append('|');
        foreach (var condition in config.ignoredConditions ?? [])
            text.Append(CultureInfo.InvariantCulture, $"{(int)condition},");
        text.Append('|');
    }

    static FormattableString Reward(LevelReward reward) => $"{(int)reward.rewardType}:{reward.amount},";

    static FormattableString Generation(GenConfig config) => $"{(int)config.color}:{(int)config.type}:{config.ratio},";

    static FormattableString Wall(LevelProfile.WallSettings wall) =>
        $"{wall.isHorizontal}:{wall.coord.x},{wall.coord.y}:{wall.level}:{(int)wall.wallType}:{(int)wall.ability};";

    static FormattableString HiddenObject(HiddenObjectRootData root) =>
        $"{root.coord.x},{root.coord.y}:{Number(root.scale)}:{root.rotate}:{root.flip.x},{root.flip.y}:{
            Join(root.parts, static part =>
                $"{part.coord.x}.{part.coord.y}.{(int)part.hiddenObjectType}.{part.index}/")};";

    static FormattableString Conveyor(ConveyorRootData root) =>
        $"{root.coord.x},{root.coord.y}:{
            Join(root.parts, static part => $"{part.coord.x}.{part.coord.y}.{part.index}/")};";

    static FormattableString Cell(LevelSlotData cell) =>
        $"{cell.coord.x},{cell.coord.y}:{(int)cell.gravity}:{(int)cell.generatorFlags}:{(int)cell.generatorColors}:{
            cell.generatorQueueConfig}:{(int)cell.slotFlags}:{cell.pillowLevel}:{cell.bubbleLevel}:{
            cell.bonusGenerateCount}:{cell.bonusFrequencyStep}:{cell.portalId}:{Join(cell.spawnSettings, Layer)};";

    /// <summary>
    /// The chip's identity and its extra data are written even for a block; only the block's own
    /// part is left empty when spawnBlock is false.
    /// </summary>
    static FormattableString Layer(LevelSpawnIdentity layer)
    {
        var (chip, extra) = layer.spawnChipData;
        return $"{layer.id},{(int)layer.spawnParams},{(int)chip.type},{(int)chip.color},{(int)extra.type},{
            extra.value},{
            (layer.spawnBlock ? Obstacle(layer.spawnBlockData).ToString(CultureInfo.InvariantCulture) : "")}/";
    }

    static FormattableString Obstacle(LevelSpawnBlockData block) =>
        $"{(int)block.blockIdentity.blockType},{(int)block.blockIdentity.color},{block.blockIdentity.level},{
            (int)block.extraData.type},{block.extraData.value},{(int)block.typeFlags},{(int)block.blockFlags},{
            block.rootCoord.x},{block.rootCoord.y},{block.childId},{
            Join(block.colors, static color => $"{(int)color}.")},{
            Join(block.coords, static coord => $"{coord.x}.{coord.y}.")}";

    /// <summary>
    /// Items follow each other directly, so each describing function has to end its text with a
    /// separator of its own.
    /// </summary>
    static string Join<T>(IEnumerable<T> items, Func<T, FormattableString> describe) =>
        string.Concat(items.Select(item => FormattableString.Invariant(describe(item))));

    /// <summary>Four digits behind the point, halves away from zero, after a first rounding to seven in all.</summary>
    static string Number(float value)
    {
        // A step of a curve has an endless slope, which no decimal can hold.
        if (!(MathF.Abs(value) < 1e20f)) return value.ToString("F4", CultureInfo.InvariantCulture);
        // The conversion does the first rounding.
        decimal rounded = Math.Round((decimal)value, 4, MidpointRounding.AwayFromZero);
        // A small negative number such as -0.00001 rounds to a zero that can keep its minus sign;
        // the plain 0 makes it 0.0000 like other zeros.
        return (rounded == 0 ? 0 : rounded).ToString("F4", CultureInfo.InvariantCulture);
    }
}
