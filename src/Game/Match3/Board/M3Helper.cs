namespace Purlpaws;

/// <summary>The fixed rules of the board and small questions about it.</summary>
public static partial class M3Helper
{
    /// <summary>Points count more while a won level plays itself out.</summary>
    public static float GetBonusMultiplier() =>
        Core.GetOrDefault<SessionAssistant>()?.IsBonusMode == true ? ProjectParameters.BonusModeMultiplier : 1;

    public static bool IsValidChipForPowerup(Chip chip) => throw new NotImplementedException();

    /// <summary>A special can appear here.</summary>
    public static bool PowerupGenerationAllowed(Slot? slot) => slot is { hasBlock: false };

    /// <summary>The chips could change places, whatever comes of it.</summary>
    public static bool MovePossible(Slot slot, Side axis) => throw new NotImplementedException();

    /// <summary>Does the match have the shape?</summary>
    public static bool IsCombinationValid(Combinations combination, Solution solution) => throw new NotImplementedException();

    /// <summary>The chips of a match that could become its special, in the match's order.</summary>
    public static void GetCombinationListForSolution(Solution solution, Combinations combination, List<CombinationChip> combList) =>
        throw new NotImplementedException();

    public static int GetScoreForSolutionGroup(int count, float comboMultiplier, bool isTargetColor, bool isBonusMode) =>
        throw new NotImplementedException();

    /// <summary>The chip moved last comes first.</summary>
    public static void SortByMovementID(List<Chip> chips) => throw new NotImplementedException();

    /// <summary>A generator's first chips: "3,0_2,5_12" is a blue chip, a flower of any colour and five moves.</summary>
    public static List<ChipIdentity> ParseGeneratorSpawnList(string value, IReadOnlyList<ChipColor> onUpdateColors) =>
        throw new NotImplementedException();

    public static ChipType GetBonusSpawnType(GeneratorFlags genFlags) => throw new NotImplementedException();

    public static ChipColorFlags ToColorFlags(ChipColor color) => throw new NotImplementedException();

    /// <summary>From here down there is nothing but toys.</summary>
    public static bool SlotIsSugarAndNothingElseBelow(Slot slot) => throw new NotImplementedException();

    /// <summary>How much more a cell is worth for lying deep.</summary>
    public static float GetHeightPotentialKoef(int2 coord) => throw new NotImplementedException();

    /// <summary>The first playable colour on the board other than this one; this one if there is none.</summary>
    public static ChipColor GetFirstAvailableColor(ChipColor ignoreColor) => throw new NotImplementedException();

    /// <summary>The cell under a place of the world.</summary>
    public static Slot? GetSlotFromPosition(Vector2 position) => throw new NotImplementedException();

    /// <summary>Where collected things fly to, as the board's camera sees it; null without a level screen.</summary>
    public static Vector2? GetTargetImagePosition() => throw new NotImplementedException();

    public static GameScreenEventType ToGameScreenEventType(ChipType powerup) => throw new NotImplementedException();
}
