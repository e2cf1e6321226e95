namespace Purlpaws;

// Where things are in the world that is shown.
public sealed partial class MapView
{
    public MapLocation? GetNext(string entryGUID) => Neighbour(entryGUID, 1);
    public MapLocation? GetPrev(string entryGUID) => Neighbour(entryGUID, -1);

    /// <summary>The template at that height.</summary>
    public MapLocation? FindLocation(float y) => FindLocationWithinConnectors(y) ?? FindLocationWithinLevels(y);

    public MapLocation? FindLocationWithinConnectors(float y) =>
        locationsEntries.Find(template => template.Bottom <= y && y <= template.Top);

    public MapLocation? FindLocationWithinLevels(float y) => locationsEntries.Find(template =>
        InstanceOf(template) is { haveButtons: true, levelButtons: var buttons }
        && buttons.Exists(button => button.Node.Position.Y <= y)
        && buttons.Exists(button => button.Node.Position.Y >= y));

    /// <summary>Zero for a level of a later world. From an earlier one, the way leads in at the first button.</summary>
    public Vector2 GetPositionForLevel(int level)
    {
        int index = Math.Max(0, level - 1 - levelOffset);
        foreach (var template in locationsEntries)
        {
            if (index < template.GetLevelCount()) return template.GetRawButton(index).Position;
            index -= template.GetLevelCount();
        }
        EngineLog.Warning($"Can't find level button in this world for level {level - 1}");
        return Vector2.Zero;
    }

    /// <summary>The place of the button for endless play; null if it isn't in this world.</summary>
    public Vector2? GetUnlimButtonPosition() => !LevelsHelper.IsUnlimitedLevels() ? null
        : GetOrCreate(locationsEntries.LastOrDefault())?.Node.GetBelow<InfiniteLevelButton>(inactive: true)
            ?.IconTransform.Position;

    public Vector2 GetAvatarPosition(int currentLevel, bool checkUnlim) =>
        (checkUnlim ? GetUnlimButtonPosition() : null) ?? GetPositionForLevel(currentLevel);

    /// <summary>The pet sits so far aside on a place that the next button's number can be read, but not under the
    /// badges of events.</summary>
    float GetAvatarLean(Vector2 place)
    {
        const float reach = 180, lowest = 200, highest = 350, lean = 90, besideBadges = -512;
        foreach (var template in locationsEntries)
            for (int i = 0; i < template.GetLevelCount(); i++)
            {
                var way = template.GetRawButton(i).Position - place;
                if (way.Y is > lowest and < highest && MathF.Abs(way.X) < reach)
                    return way.X > 0 ? Math.Max(-lean, besideBadges - place.X) : lean;
            }
        return 0;
    }

    /// <summary>The board on a location's template.</summary>
    public Node? GetEventButtonByQuestGuid(string guid) => locationsEntries
        .SelectMany(static template => template.Node.GetAllBelow<EventButton>(inactive: true))
        .FirstOrDefault(board => board.questGUID == guid)?.Node;

    MapLocation? Neighbour(string guid, int step) =>
        locationsEntries.FindIndex(template => template.locationGUID == guid) is >= 0 and var index
            ? locationsEntries.ElementAtOrDefault(index + step) : null;
}
