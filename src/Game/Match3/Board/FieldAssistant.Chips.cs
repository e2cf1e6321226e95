namespace Purlpaws;

public sealed partial class FieldAssistant
{
    /// <summary>A bought special lies on the board: its type, colour and cell; the last value is false.</summary>
    public event Action<ChipType, ChipColor, int2, bool>? onExtraChipGeneration;

    /// <summary>Makes a chip for a cell and shows it at a place of the world, or where the cell's old chip is.
    /// Null if there is no such cell or no such chip.</summary>
    public Chip? GetNewChip(int2 coord, ChipType chipType, Vector2 position, ChipColor color, bool notify)
    {
        if (Slot.GetSlot(coord) is not { } slot || PoolManager.GetChip(chipType, color) is not { } chip) return null;
        chip.Node.Position = slot.chip?.Node.Position ?? position;
        slot.chip = chip;
        // Rings of all colours come from one pool.
        if (chipType == ChipType.PyramidRing) chip.color = color;
        if (Match3Settings.FindChipInfo(chipType) is { color: true, separate: false }) chip.SetDynamicColor(color);
        if (notify) Core.Map<SessionEventBus>(bus => bus.CreateChip(chipType, color, coord));
        return chip;
    }

    public Chip? GetNewSimpleChip(int2 coord, Vector2 position, ChipColor color, bool notify) =>
        GetNewChip(coord, ChipType.SimpleChip, position, color, notify);

    public Chip? GetSugarChip(int2 coord, Vector2 position) =>
        GetNewChip(coord, ChipType.Sugar, position, ChipColor.Uncolored, notify: false);

    /// <summary>Draws the next chip, see <see cref="SmartRandom.Next"/>.</summary>
    public ChipIdentity GetNextGenConfig(bool canSpawnChips, ChipType specialSpawnType, ChipColorFlags colorFlags) =>
        LevelInPlay.Profile!.GetNextOnUpdateConfig(specialSpawnType, canSpawnChips, colorFlags);

    /// <summary>A new chip of what the level's generators make.</summary>
    public Chip? GetNewRandomChip(int2 coord, Vector2 position, ChipColor color, bool canSpawnChips,
        ChipType specialSpawnType, bool notify, ChipColorFlags colorFlags)
    {
        var next = GetNextGenConfig(canSpawnChips, specialSpawnType, colorFlags);
        return next == ChipIdentity.None ? null
            : GetNewChip(coord, next.type, position, color == ChipColor.None ? next.color : color, notify);
    }

    /// <summary>A special that goes off at a cell without belonging to it.</summary>
    public IDistantBomb? GetDistantBomb(ChipType chipType, ChipColor color, int2 coord)
    {
        if (Slot.GetSlot(coord) is not { } slot)
        {
            GameLogger.Match3.Error("You are trying to spawn IDistantBomb at coord that has no slot!");
            return null;
        }
        if (PoolManager.GetChip(chipType, color) is not { } chip) return null;
        if (chip.logic is not IDistantBomb bomb)
        {
            GameLogger.Match3.Error("{0} does not contains IDistantBomb logic to spawn!",
                Types.ChipTypeToName(chipType));
            chip.Release();
            return null;
        }
        chip.Node.Position = slot.Node.Position;
        chip.destroying = true;
        chip.canCollectTarget = false;
        return bomb;
    }

    /// <summary>
    /// Turns the chip of a cell into a special; None keeps its colour. Food, and what has no colour, gets one of the
    /// level's.
    /// </summary>
    public Chip? AddPowerup(int2 coord, ChipType powerup, ChipColor targetColor, bool notify)
    {
        if (Slot.GetSlot(coord) is not { } slot) return null;
        var color = targetColor != ChipColor.None ? targetColor : slot.chip?.color ?? ChipColor.None;
        if (!Chip.IsColored(color) || color == ChipColor.Random || Chip.IsFoodColor(color))
            color = LevelInPlay.Profile!.GetNextOnUpdateConfig(powerup, canSpawnChips: true).color;
        slot.chip?.Release();
        return GetNewChip(coord, powerup, slot.Node.Position, color, notify);
    }

    /// <summary>Turns plain chips into specials that the player has bought for this level.</summary>
    public void AddPreBoosters(ChipType powerup, int count)
    {
        var cells = Slot.GetAll(static slot => !slot.hasBlock,
            static chip => chip.chipType == ChipType.SimpleChip && !Chip.IsFoodColor(chip.color));
        cells.Shuffle();
        foreach (var slot in cells.Take(count))
            if (AddPowerup(slot.coord, powerup, slot.chip!.color, notify: true) is { } chip)
                onExtraChipGeneration?.Invoke(powerup, chip.color, slot.coord, false);
    }

    /// <summary>A random simple chip that can become a special.</summary>
    public Chip? GetRandomPowerupCandidate(IReadOnlySet<Chip>? except = null) => Chip.GetAll(chip =>
        chip.chipType == ChipType.SimpleChip && !Chip.IsFoodColor(chip.color) && chip.CanDestroy()
            && except?.Contains(chip) != true)
            .GetRandomElement(null!);
}
