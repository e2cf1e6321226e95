using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>Puts the specials that the pet's abilities give on the board, and chooses their cells.</summary>
public static partial class BonusGenerator
{
    /// <summary>Whether the chosen ability starts the level with specials, and with which.</summary>
    public static bool CanGenerate(out Dictionary<Ability, ExtraChip> chips)
    {
        var stats = UserStats.Current;
        chips = stats.ExtraChipsOnStart;
        return stats.HasExtraChipsOnStart;
    }

    /// <summary>Turns the chip of a cell into a special of its own colour, and tells the level.</summary>
    public static void Generate(int2 coord, ChipType type)
    {
        // The cell can have run empty while the ability was being shown.
        var color = Slot.GetSlot(coord)?.chip?.color ?? ChipColor.Random;
        Generate(coord, color, type);
        Core.Get<SessionEventBus>()?.CreateBonus(type, color, LevelInPlay.Number);
    }

    /// <summary>The chip that gives way doesn't count for the goal.</summary>
    public static void Generate(int2 coord, ChipColor color, ChipType type)
    {
        Slot.GetSlot(coord)?.chip?.canCollectTarget = false;
        Core.Get<FieldAssistant>()?.AddPowerup(coord, type, color, notify: true);
    }

    /// <summary>Any cell with a plain chip; one under a net or a moth only if there is no other.</summary>
    public static Slot? GetRandSlot(List<Slot>? ignore = null)
    {
        var plain = Slot.allIndexed.OfType<Slot>().Where(slot => HasPlainChip(slot) && ignore?.Contains(slot) != true)
            .ToLookup(static slot => slot.block?.type is BlockType.Net or BlockType.Branch);
        bool areAllCovered = !plain.Contains(false);
        return plain[areAllCovered].ToList<Slot?>().GetRandomElement(null);
    }

    public static bool IsBestSlotTypeSupported(ChipType type) =>
        type is ChipType.SimpleBomb or ChipType.CrossBomb or ChipType.MultiColorBomb or ChipType.Bird;

    /// <exception cref="NotSupportedException">See <see cref="IsBestSlotTypeSupported"/>.</exception>
    public static Slot? GetBestSlotForChipType(ChipType type, List<int2>? exclude = null) =>
        IsBestSlotTypeSupported(type)
            ? Session.balancer.GetBestSlotForPowerupPlacement(exclude) ?? GetRandSlot()
            : throw new NotSupportedException($"ChipType {type} is not supported for best slot calculation");

    public static Slot? GetBestSlotForSimpleBomb(List<int2>? exclude = null) =>
        GetBestSlotForChipType(ChipType.SimpleBomb, exclude);

    /// <summary>A draw up to the first brings the lucky plate's poorest set, one above the second its best.</summary>
    public static (float regular, float medium) GetLuckyOnBowlChances() => Session.GetDDConditionResult()?.type switch
    {
        TrackerConditionType.Easier => (0.05f, 0.55f),
        TrackerConditionType.Harder => (0.25f, 0.75f),
        _ => (0.15f, 0.65f),
    };

    static SessionAssistant Session => Core.Get<SessionAssistant>()!;

    static bool HasPlainChip(Slot slot) =>
        slot.chip is { chipType: ChipType.SimpleChip } chip && !Chip.IsFoodColor(chip.color);

    static bool IsValidSlotForPowerup(Slot? slot) => slot is { hasBlock: false } && HasPlainChip(slot);
}
