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
    Random? rng;

    public IReadOnlyList<WeightValue<T>> Values { get; } = values;

    /// <summary>Draws one of the values by weight; the default of their type if none has a weight.</summary>
    /// <param name="dice">In place of its own, for draws that have to follow from a game's seed.</param>
    public T Next(Random? dice = null)
    {
        // By index: the planner draws here, and must not allocate.
        int total = 0;
        for (int i = 0; i < Values.Count; i++) total += Values[i].Weight;
        int left = (dice ?? (rng ??= new())).Range(0, total);
        for (int i = 0; i < Values.Count; i++)
        {
            left -= Values[i].Weight;
            if (left < 0) return Values[i].Value;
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
