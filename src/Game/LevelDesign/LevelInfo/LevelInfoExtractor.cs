/*
 * Collects a level's facts in one pass over its cells, chip settings, walls and root lists.
 * Mechanics and colours go into sets, so a pillow on twenty cells is noted once. The mechanic
 * names have to match the keys of LevelInfoCodes.Mechanics, and some are enum names turned to
 * text, so renaming such a member changes the key.
 */
namespace Purlpaws.Analytics.LevelInfo;

/// <summary>Finds out what a level is made of.</summary>
public static class LevelInfoExtractor
{
    public static LevelInfoData ExtractLevelInfo(LevelProfile? level)
    {
        if (level == null) return new LevelInfoData();
        var info = new LevelInfoData
        {
            Goal = level.target,
            RecommendedAbility = level.RecommendedAbility,
            TargetCount = level.target is FieldTarget.None or FieldTarget.Color ? 0
                : GoalKind.Of(level.target).Wanted(level),
            MovesCount = level.limit,
        };
        foreach (var cell in level.data) AddMechanics(info, cell);
        // A colour whose ratio is below 1 is left out, at the start and during play alike.
        foreach (var chips in level.initialGenConfigs.Concat(level.onUpdateGenConfigs))
            if (chips.ratio >= 1) info.AddColor(chips.color);
        foreach (var wall in level.walls)
        {
            if (wall is { level: >= 1, wallType: WallType.BeadsWall or WallType.BambooWall })
                info.AddMechanic(wall.wallType.ToString());
        }
        if (level.hiddenObjectRootDatas.Count > 0) info.AddMechanic("HiddenObject");
        if (level.conveyorRootDatas.Count > 0) info.AddMechanic("Conveyor");
        // Only a goal of colours goes on from here; its TargetCount stayed 0 above.
        if (level.target != FieldTarget.Color) return info;

        // Red 60 and green 75 become "Rd" = 60 and "Gr" = 75, in that order.
        foreach (var (color, count) in level.GetTargetColorCounts())
            if (LevelInfoCodes.Colors.TryGetValue(color, out string? code)) info.ColorTargetCounts[code] = count;
        return info;
    }

    static void AddMechanics(LevelInfoData info, LevelSlotData cell)
    {
        if (cell.pillowLevel > 0) info.AddMechanic("Pillow");
        if (cell.bubbleLevel > 0) info.AddMechanic("Bubble");
        if (cell.portalId != 0) info.AddMechanic("Portal");
        if (cell.slotFlags.HasFlag(SlotFlags.Tube)) info.AddMechanic("Tube");
        if (cell.slotFlags.HasFlag(SlotFlags.ToyDrop)) info.AddMechanic("ToyDrop");
        if (cell.slotFlags.HasFlag(SlotFlags.ScissorsTape)) info.AddMechanic("ScissorsTape");
        // One spawn can add two mechanics, an obstacle and a chip, so both are checked.
        foreach (var spawn in cell.spawnSettings)
        {
            // Goes through NameOf so that TapePart is noted as "Tape", the key in the table.
            if (spawn.blockIdentity.blockType is var obstacle and not BlockType.None)
                info.AddMechanic(LevelInfoCodes.NameOf(obstacle));
            if (spawn.spawnChipIdentity.type is var chip and (ChipType.Sugar or ChipType.Duck or ChipType.Thimble))
                info.AddMechanic(chip.ToString());
        }
    }
}
