/*
 * Two pairs are equal if their values match straight or crossed, so (1, 2) equals (2, 1).
 */
namespace Sorrel.Utils;

/// <summary>Two things whose order doesn't matter.</summary>
public record Pair<T>(T a, T b)
{
    public virtual bool Equals(Pair<T>? other)
    {
        if (other is null || EqualityContract != other.EqualityContract) return false;
        var same = EqualityComparer<T>.Default;
        return same.Equals(a, other.a) && same.Equals(b, other.b) || same.Equals(a, other.b) && same.Equals(b, other.a);
    }

    /// <summary>
    /// A sum ignores order, as equal pairs must hash alike: both give 3. Null counts as 0.
    /// </summary>
    public override int GetHashCode() => (a?.GetHashCode() ?? 0) + (b?.GetHashCode() ?? 0);
}
