using System.Buffers.Binary;
using System.Globalization;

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

    public static bool Compare(int a, int b, ComparisonOperator op) => op switch
    {
        ComparisonOperator.Less => a < b,
        ComparisonOperator.Greater => a > b,
        ComparisonOperator.Equal => a == b,
        ComparisonOperator.EqualLess => a <= b,
        ComparisonOperator.EqualGreater => a >= b,
        _ => false,
    };

    /// <summary>A price less some percent. The discount is rounded up, in the player's favour.</summary>
    public static int CalculatePriceWithDiscount(float price, int discount)
    {
        int rounded = (int)Math.Round((double)price);
        return discount < 1 ? rounded : rounded - (int)MathF.Ceiling(discount * 0.01f * rounded);
    }

    /// <summary>The bonus that extra score earns: some percent of the product of both, never negative.</summary>
    public static int CalcExtraScorePercent(int score, int extraScore, float percentMultiplier) =>
        (int)Math.Clamp((double)((long)score * extraScore * percentMultiplier / 100), 0, int.MaxValue);

    /// <summary>The quotient of two whole numbers, neither of them negative, rounded up.</summary>
    public static int CeilInt(int a, int b) => a / b + (a % b == 0 ? 0 : 1);

    /// <summary>The largest number, at least 0.</summary>
    public static int GetMaxValue(params ReadOnlySpan<int> dataArray)
    {
        int most = 0;
        foreach (int number in dataArray) most = Math.Max(most, number);
        return most;
    }

    public static int GetEnumMaxValue<T>() where T : struct, Enum =>
        Math.Max(0, Enum.GetValues<T>().Max(static value => Convert.ToInt32(value, CultureInfo.InvariantCulture)));

    /// <summary>The value of that name, in any case, or of that number; throws for any other text.</summary>
    public static T ParseEnum<T>(string value) where T : struct, Enum => Enum.Parse<T>(value, ignoreCase: true);

    /// <summary>The value of exactly that name; a number is no name.</summary>
    public static T ParseEnum<T>(string value, T defaultValue) where T : struct, Enum =>
        Array.IndexOf(Enum.GetNames<T>(), value) is >= 0 and var place ? Enum.GetValues<T>()[place] : defaultValue;

    /// <summary>
    /// Whether the two numbers share a bit. For enumerations, <see cref="Enum.HasFlag"/> wants all of them.
    /// </summary>
    public static bool HasFlag(this long thisValue, long value) => (thisValue & value) != 0;
}

public static class UnsafeHelper
{
    /// <summary>The number whose bits are these four bytes, the highest first.</summary>
    public static float ToSingle(int b1, int b2, int b3, int b4) =>
        BinaryPrimitives.ReadSingleBigEndian([(byte)b1, (byte)b2, (byte)b3, (byte)b4]);
}
