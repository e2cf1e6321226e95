/*
 * Sums up as flags which chip types, colours and obstacles the level brings, from its goal, its
 * duck and thimble limits, the weights of chips that fall in and every layer of its cells.
 */
using Purlpaws.Levels;

namespace Purlpaws;

public sealed partial class LevelProfile
{
    /// <summary>What occurs in the level.</summary>
    public LevelElementsData GetLevelElementsData()
    {
        var types = ChipTypeFlag.SimpleBomb | ChipTypeFlag.CrossBomb | ChipTypeFlag.Bird;
        types.AddFlag(target);
        if (ducksProbability > 0 && ducksMaxCount > 0) types |= ChipTypeFlag.Duck;
        if (thimbleFrequencyStep > 0 && thimbleMaxCount > 0) types |= ChipTypeFlag.Thimble;

        var colors = ChipColorFlag.None;
        var blocks = BlockTypeFlag.None;
        foreach (var config in onUpdateGenConfigs)
            if (config.ratio > 0) colors.AddFlag(config.color);

        foreach (var layer in data.SelectMany(static cell => cell.spawnSettings))
        {
            // Both are None where the layer's spawn flag is off, so data left in it doesn't count.
            // A stone may show up as a chip or as an obstacle.
            var (chip, block) = (layer.spawnChipIdentity, layer.blockIdentity.blockType);
            if (chip.type == ChipType.Stone || block == BlockType.Stone) types |= ChipTypeFlag.Stone;
            else if (chip.type == ChipType.ExtraMoves) types |= ChipTypeFlag.ExtraMoves;
            if (M3Helper.IsMatchable(chip.type)) colors.AddFlag(chip.color);
            blocks.AddFlag(block);
        }
        return new LevelElementsData(types, colors, blocks);
    }
}
