namespace Purlpaws;

// The chips that a board starts with: no match stands, and there is a move.
public sealed partial class FieldAssistant
{
    const int MostFills = 20, MostRecolorings = 100;

    /// <summary>Lets chips fall in, again and again as long as they match.</summary>
    static void ForceGravityUpdate(SessionAssistant session)
    {
        for (int fill = 1; session.ForceGravityUpdate() is { Count: > 0 } made; fill++)
        {
            if (fill == MostFills || !session.IsAnySolution()) break;
            foreach (var chip in made) chip.Release();
        }
    }

    /// <summary>Draws new colours for the chips that the level leaves open, until the board can be played.</summary>
    void CheckAndFixReshuffle(LevelProfile level, SessionAssistant session)
    {
        // A pearl may have sunk into a cell that the level leaves open.
        var open = level.data.Where(IsOpen).Select(data => Slot.GetSlot(data.coord)).OfType<Slot>().Distinct()
            .Where(static slot => slot.chip is { } chip && !M3Helper.IsNoneColorType(chip.chipType)).ToList();
        var colors = level.GetInititalColors().FindAll(Chip.IsColored);
        var colorsOfSpecials = colors.FindAll(static color => !Chip.IsFoodColor(color));
        var first = open.ConvertAll(static slot => slot.GetChipIdentity());

        for (int i = 0; i < MostRecolorings; i++)
        {
            if (!session.IsAnySolution() && session.balancer.IsAnyMoveAvailable()) return;
            foreach (var slot in open)
            {
                if (slot.chip is not { } chip || slot.HasSolidBlock && !slot.block!.CanItContainChip()) continue;
                var choice = chip.chipType == ChipType.SimpleChip ? colors : colorsOfSpecials;
                Exchange(slot, chip.chipType, choice.GetRandomElement(ChipColor.Red));
            }
        }
        if (!session.IsAnySolution()) return;
        for (int i = 0; i < open.Count; i++)
            if (open[i].hasChip && first[i] != ChipIdentity.None) Exchange(open[i], first[i].type, first[i].color);
    }

    static bool IsOpen(LevelSlotData data)
    {
        var (type, color) = data.GetSpawnChipIdentity(0);
        var blockType = data.GetBlockIdentity(0).blockType;
        return type != ChipType.None && color == ChipColor.Random && !M3Helper.IsNoneColorType(type)
            && (blockType == BlockType.None || BlockHelper.CanContainChip(blockType));
    }

    /// <summary>Replaces a chip, as if the new one had been there from the start.</summary>
    void Exchange(Slot slot, ChipType type, ChipColor color)
    {
        if (slot.chip is not { } old) return;
        old.canCollectTarget = false;
        old.Release();
        GetNewChip(slot.coord, type, slot.Node.Position, color, notify: false);
    }
}
