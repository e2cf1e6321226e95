using System.Buffers.Binary;

namespace Purlpaws;

/// <summary>How conditions and triggers of quests compare.</summary>
public enum CompOp
{
    Less = 0,
    Greater = 1,
    Equal = 2,
    NotEqual = 3,
    EqualLess = 4,
    EqualGreater = 5,
}

public static class CompOpHelpers
{
    public static bool Compare(int a, int b, CompOp op) => op switch
    {
        CompOp.Less => a < b,
        CompOp.Greater => a > b,
        CompOp.Equal => a == b,
        CompOp.NotEqual => a != b,
        CompOp.EqualLess => a <= b,
        CompOp.EqualGreater => a >= b,
        _ => false,
    };
}

public static partial class Helpers
{
    /// <summary>How settings compare. Numbered unlike <see cref="CompOp"/>, and both numbers are stored.</summary>
    public enum ComparisonOperator
    {
        Less = 0,
        Greater = 1,
        Equal = 2,
        EqualLess = 3,
        EqualGreater = 4,
    }

    /// <summary>A price less some percent. The discount is rounded up, in the player's favour.</summary>
    public static int CalculatePriceWithDiscount(float price, int discount)
    {
        int rounded = (int)Math.Round((double)price);
        return discount < 1 ? rounded : rounded - (int)MathF.Ceiling(discount * 0.01f * rounded);
    }

    /// <summary>The bonus that extra score earns: some percent of the product of both, never negative.</summary>
    public static int CalcExtraScorePercent(int score, int extraScore, float percentMultiplier) =>
        (int)Math.Clamp((double)((long)score * extraScore * percentMultiplier / 100), 0, int.MaxValue);
}

public static class UnsafeHelper
{
    /// <summary>The number whose bits are these four bytes, the highest first.</summary>
    public static float ToSingle(int b1, int b2, int b3, int b4) =>
        BinaryPrimitives.ReadSingleBigEndian([(byte)b1, (byte)b2, (byte)b3, (byte)b4]);
}
