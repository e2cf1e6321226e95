using Purlpaws.Levels;

namespace Purlpaws;

/// <summary>
/// Shows a level on the map: the player's own, or one in which a quest can be done. Asked again for the same quest,
/// it goes further back each time, unless the player's own level will do.
/// </summary>
public sealed class LevelNavigator
{
    const int FewerThanAllStars = 2;

    /// <summary>The level that was last shown for each quest.</summary>
    readonly Dictionary<string, int> showedLevelForGuid = new();

    /// <summary>The player's level when that memory was begun.</summary>
    int rememberedAt;

    /// <summary>The level at which the player stands; in endless play, the map's last one.</summary>
    public int GetCurrentLevel() => Math.Min(
        Core.Get<ProfileAssistant>()?.CurrentLevel ?? 1, Core.Get<WorldDB>()?.GetTotalLevels() ?? int.MaxValue);

    public void GoToCurrentLevel() => GoToLevel(GetCurrentLevel());

    public void GoToLevel(int level)
    {
        if (Core.GetOrDefault<IMapScreen>() is { } map) map.ShowLevel(level, isCurrent: level == GetCurrentLevel());
        else GoToMap(level);
    }

    public void GoToMap(int level) => Core.Get<SceneManager>()
        ?.LoadScene(SceneName.Map, new MapSceneContext(level, withArrow: true, scrollDown: true));

    public int GetLevelForConditions(string groupGuid, IEnumerable<ICondition>? conditions) =>
        GetLevelForTrigger(groupGuid, conditions?.OfType<ConditionTrigger>().FirstOrDefault()?.trigger);

    /// <summary>The next fitting level below the one last shown; after the earliest, the player's own.</summary>
    public int GetLevelForTrigger(string groupGuid, ITrigger? trigger)
    {
        int current = GetCurrentLevel();
        if (current > rememberedAt) showedLevelForGuid.Clear();
        rememberedAt = current;

        bool wasShown = showedLevelForGuid.TryGetValue(groupGuid, out int shown);
        int level = GetLevelProfileForTrigger(trigger, wasShown ? shown - 1 : current)?.levelNumber ?? current;
        if (wasShown || level != current) showedLevelForGuid[groupGuid] = level;
        return level;
    }

    /// <summary>The highest level up to <paramref name="highest"/> in which the trigger can fire.</summary>
    public LevelInfo? GetLevelProfileForTrigger(ITrigger? trigger, int highest) =>
        Core.Get<LevelDB>() is not { } levels ? null : trigger switch
        {
            BlockCrushTrigger crush => Enum.TryParse(crush.blockType, out BlockType type) && type != 0
                ? levels.FindLastLevelWithBlockType(type, highest) : null,
            BubbleCrushTrigger => levels.FindLastLevelWithFieldTarget(FieldTarget.Bubbles, highest),
            BonusCreateTrigger bonus => levels.FindLastLevelForChipColor(
                bonus.ChipColor, highest, bonus.checkLevelNumber ? bonus.levelNumber : 0),
            ChipDestroyTrigger chip => levels.FindLastLevelForChipTypeAndColor(chip.chipType, chip.chipColor, highest),
            WallDestroyTrigger => levels.FindLastLevelWithWalls(highest),
            JellyCrushTrigger => levels.FindLastLevelWithFieldTarget(FieldTarget.Jelly, highest),
            MovesLeftTrigger => levels.FindLastLevelWithMoves(highest),
            GetStarTrigger => levels.FindLastLevelWithStars(FewerThanAllStars, highest),
            _ => null,
        };
}
