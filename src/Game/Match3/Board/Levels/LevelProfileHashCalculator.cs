namespace Purlpaws.Match3;

/// <summary>Tells levels apart by what is in them.</summary>
public static class LevelProfileHashCalculator
{
    /// <summary>32 lower-case hexadecimal digits; nothing for no level.</summary>
    public static string CalculateHash(LevelProfile? profile) => throw new NotImplementedException();
}
