namespace Purlpaws;

/// <summary>Draws chips from shuffled bags, so that all colours come as often as the level wants, and no drought lasts.</summary>
public sealed class SmartRandom
{
    /// <summary>Bags prepared for each kind of request.</summary>
    public const int DEFAULT_CACHE_SIZE = 20;

    /// <param name="colorFlags">Sets of colours that generators will ask for, besides all.</param>
    public SmartRandom(IReadOnlyList<GenConfig> initialConfigs, int cacheSize, IReadOnlyList<ChipColorFlags> colorFlags) =>
        throw new NotImplementedException();

    /// <summary>The next chip of a type; None if there are no such chips.</summary>
    /// <param name="isSmart">From the bags in order; else by dice.</param>
    public ChipIdentity Next(ChipType chipType, bool canSpawnSimpleChips, bool isSmart, ChipColorFlags colorFlags) =>
        throw new NotImplementedException();
}
