namespace Purlpaws;

public interface IWeight
{
    int Weight { get; }
}

public interface IValue<out T>
{
    T Value { get; }
}

/// <summary>A value and how often it should come, compared with the others.</summary>
public record WeightValue<T>(int Weight, T Value) : IWeight, IValue<T>;

/// <summary>Draws values, the heavier the more often.</summary>
public class WeightedArray<T>(params IReadOnlyList<WeightValue<T>> values) where T : struct
{
    readonly Random rng = new();

    public IReadOnlyList<WeightValue<T>> Values { get; } = values;

    /// <summary>One of the values; the default of their type when none has a weight.</summary>
    public T Next()
    {
        int left = rng.Range(0, Values.Sum(value => value.Weight));
        foreach (var value in Values)
        {
            left -= value.Weight;
            if (left < 0) return value.Value;
        }
        return default;
    }
}

/// <summary>Weights that hold for boards with a certain number of colours.</summary>
public class WeightedColorsArray<T>(int numColors, params IReadOnlyList<WeightValue<T>> values)
    : WeightedArray<T>(values)
    where T : struct
{
    public int numColors { get; } = numColors;
}
