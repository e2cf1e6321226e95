using Purlpaws.Match3;

namespace Purlpaws;

/// <summary>
/// The fixed rules of the board and small questions about it. See <c>M3Helper.Kinds</c> for what holds for a type,
/// <c>M3Helper.Matches</c> for what a match makes and pays, <c>M3Helper.Queue</c> for what generators begin with,
/// <c>M3Helper.Screen</c> for what the level's screen is told and asked.
/// </summary>
public static partial class M3Helper
{
    // What the pet's abilities allow.
    public static bool BirdTapDestroyEnabled => UserStats.Current.BirdTapDestroyEnabled;
    public static bool BombTapDestroyEnabled => UserStats.Current.BombTapDestroyEnabled;
    public static bool CrossTapDestroyEnabled => UserStats.Current.CrossTapDestroyEnabled;
    public static int AdditionalBirdsOnBirdBirdMix => UserStats.Current.AdditionalBirdsOnBirdBirdMix;
    public static int AdditionalBirdsOnBirdBombMix => UserStats.Current.AdditionalBirdsOnBirdBombMix;
    public static int AdditionalBirdsOnBirdCrossMix => UserStats.Current.AdditionalBirdsOnBirdCrossMix;
    public static int AdditionalBirdsOnBirdHorBombMix => UserStats.Current.AdditionalBirdsOnBirdHorBombMix;
    public static int AdditionalBirdsOnBirdVertBombMix => UserStats.Current.AdditionalBirdsOnBirdVertBombMix;

    /// <summary>Points count more while a won level plays itself out, unless it was timed.</summary>
    public static float GetBonusMultiplier() =>
        Core.GetOrDefault<SessionAssistant>()?.IsBonusMode == true ? ProjectParameters.BonusModeMultiplier : 1;

    /// <summary>The chip could become a special.</summary>
    public static bool IsValidChipForPowerup(Chip chip) =>
        !Chip.IsFoodColor(chip.color) && IsValidChipTypeForPowerup(chip.chipType)
            && PowerupGenerationAllowed(chip.slot);

    /// <summary>A special can appear here.</summary>
    public static bool PowerupGenerationAllowed(Slot? slot) => slot is { hasBlock: false };

    /// <summary>Nothing lies in the cell. A tube always counts as empty.</summary>
    public static bool IsEmptySlot(Slot slot) =>
        slot.isTube || slot is { hasChip: false, hasBlock: false, jelly: null, soapBubble: null };

    /// <summary>The board's half that a column is in. The middle counts as left, be it one column or two.</summary>
    public static Side DefineBoardSide(int column) =>
        Slot.AllWidth == 0 ? Side.Null : column <= Slot.AllWidth / 2 ? Side.Left : Side.Right;

    /// <summary>The chip could move to that side, whatever comes of it, but not in place of its equal.</summary>
    public static bool MovePossible(Slot slot, Side axis)
    {
        if (slot[axis] is not { hasBlock: false, isTube: false } near || slot.hasBlock || slot.isTube) return false;
        if (slot.chip is not { chipBlock: null or { isSwappable: true } } chip) return false;
        if (slot.GetWall(axis).wallType != WallType.None) return false;
        if (near.chip is not { } other) return true;

        return other is { chipBlock: null or { isSwappable: true } }
            && (chip.color != other.color || chip.chipType != ChipType.SimpleChip || other.chipType != chip.chipType);
    }

    /// <summary>The cell and all cells to which a chip would fall from it hold toys.</summary>
    public static bool SlotIsSugarAndNothingElseBelow(Slot slot)
    {
        // Portals can lead round in a circle.
        Slot? next = slot;
        for (int steps = 0; next != null && steps < Slot.AllCount; steps++, next = next.nextGravitySlot)
            if (next.chip?.chipType != ChipType.Sugar) return false;
        return true;
    }

    /// <summary>How much more a cell is worth for lying deep.</summary>
    public static float GetHeightPotentialKoef(int2 coord)
    {
        int cells = 0;
        for (int y = coord.y; y < Slot.AllHeight; y++)
            if (Slot.GetSlot(coord.x, y) != null) cells++;
        return 1 + cells / 10f;
    }

    /// <summary>
    /// How much more a cell is worth for lying deep, on a board that is given by its cells and isn't built.
    /// </summary>
    public static float GetHeightPotentialKoef<T>(int2 coord, IReadOnlyDictionary<int2, T> slots, int height)
    {
        int cells = 0;
        for (int y = coord.y; y < height; y++)
            if (slots.ContainsKey(new int2(coord.x, y))) cells++;
        return 1 + cells / 10f;
    }

    /// <summary>The first playable colour on the board other than this one; this one if there is none.</summary>
    public static ChipColor GetFirstAvailableColor(ChipColor ignoreColor)
    {
        foreach (var slot in Slot.allIndexed)
            if (slot?.chip is { } chip && chip.color != ignoreColor && Types.chipColors.Contains(chip.color))
                return chip.color;
        return ignoreColor;
    }

    /// <summary>One of the colours that an obstacle wants.</summary>
    public static ChipColor GetColorFromBlockColors(IBlockLogic block) => block switch
    {
        { colors.Count: > 0 } => block.colors.GetRandomElement(ChipColor.None),
        Cake { mainCake: { } main } => main.colors.GetRandomElement(ChipColor.None),
        { type: BlockType.PinCushion } => block.color,
        _ => ChipColor.None,
    };

    /// <summary>The direction from the first cell to the second.</summary>
    public static Side GetLookingSide(IReadOnlyList<int2> coords)
    {
        if (coords.Count < 2 || coords[0] == coords[1] || coords[0] == int2.Null || coords[1] == int2.Null)
            return Side.Null;
        var (from, to) = (coords[0], coords[1]);
        if (from.x == to.x) return to.y > from.y ? Side.Top : Side.Bottom;
        return to.x > from.x ? Side.Right : Side.Left;
    }

    /// <summary>The first two colours of which there are any.</summary>
    public static BiColorValues ToBiColorValues(IEnumerable<LevelProfile.ColorCount> counts)
    {
        var found = BiColorValues.None;
        foreach (var (color, count) in counts)
        {
            if (count <= 0) continue;
            if (found.colorA.color != ChipColor.None) return found with { colorB = new ColorValue(color, count) };
            found = found with { colorA = new ColorValue(color, count) };
        }
        return found;
    }

    /// <summary>The cell under a place of the world.</summary>
    public static Slot? GetSlotFromPosition(Vector2 position)
    {
        foreach (var slot in Slot.allIndexed)
            if (slot is { slotCollider.Enabled: true } && slot.slotCollider.Contains(position)) return slot;
        return null;
    }
}
