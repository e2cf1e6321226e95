namespace Sorrel.M3Helpers;

/// <summary>What the blasts of specials and of some obstacles have in common.</summary>
public static partial class M3PowerupHelper
{
    /// <summary>A whole blast along straight arms: lights, chips, obstacles, points, walls.</summary>
    public static void DestroyEntries(Side[] sides, Chip? sender, ChipCrushParams crushParams, SlotHighlightData highlightData) =>
        throw new NotImplementedException();

    /// <summary>What each arm strikes.</summary>
    /// <param name="freeze">Marks the chips, so that nothing else aims at them.</param>
    public static CrushCoords[] GetCrossDestroyCoords(Side[] sides, int2 coord, bool freeze) => throw new NotImplementedException();

    /// <summary>Inside the level; a hole counts as inside.</summary>
    public static bool CanCrush(int2 coord) => throw new NotImplementedException();

    /// <summary>Two chips whirl around each other before they react.</summary>
    public static void SpinChips2(Chip chipA, Chip chipB, int2 swipeCoord, Side swipeDirection, float duration, bool swapFinalChips) =>
        throw new NotImplementedException();
}
