using Purlpaws.Levels;

namespace Purlpaws;

// Each search goes down from a level and finds the first one that will do; null if there is none.
public sealed partial class LevelDB
{
    public LevelInfo? FindLastLevelWithCondition(Func<LevelInfo, bool> condition, int startFrom, int minLevel = 1)
    {
        for (int number = startFrom; number >= minLevel; number--)
            if (FindLevelInfo(number) is { } level && condition(level)) return level;
        return null;
    }

    public LevelInfo? FindLastLevelWithBlockType(BlockType blockType, int lastShowedLevel) =>
        FindLastLevelWithCondition(level => level.blockTypeFlag.HasBlock(blockType), lastShowedLevel);

    public LevelInfo? FindLastLevelWithFieldTarget(FieldTarget target, int lastShowedLevel) =>
        FindLastLevelWithCondition(level => level.target == target, lastShowedLevel);

    public LevelInfo? FindLastLevelForChipColor(ChipColor color, int lastShowedLevel, int minLevel = 1) =>
        FindLastLevelWithCondition(level => level.chipColorFlag.HasColor(color), lastShowedLevel, minLevel);

    /// <summary>The colour counts only for chips that have one.</summary>
    public LevelInfo? FindLastLevelForChipTypeAndColor(ChipType chipType, ChipColor chipColor, int lastShowedLevel)
    {
        bool isPlain = chipType is ChipType.Random or ChipType.SimpleChip;
        bool hasColor = isPlain || Chip.IsPowerup(chipType);
        return FindLastLevelWithCondition(level => (isPlain || level.chipTypeFlag.HasType(chipType))
            && (!hasColor || level.chipColorFlag.HasColor(chipColor)), lastShowedLevel);
    }

    public LevelInfo? FindLastLevelWithWalls(int lastShowedLevel) =>
        FindLastLevelWithCondition(static level => level.wallsCount > 0, lastShowedLevel);

    /// <summary>The last level that isn't played against the clock.</summary>
    public LevelInfo? FindLastLevelWithMoves(int lastShowedLevel) =>
        FindLastLevelWithCondition(static level => level.limitation == Limitation.Moves, lastShowedLevel);

    /// <summary>The last level on which the player has at most that many stars.</summary>
    public LevelInfo? FindLastLevelWithStars(int maxStars, int lastShowedLevel)
    {
        var profile = Core.Get<ProfileAssistant>()?.userProfile;
        return FindLastLevelWithCondition(level => profile?.GetStars(level.levelNumber) <= maxStars, lastShowedLevel);
    }
}
