namespace Purlpaws;

/// <summary>Two things, mostly of different types. Where the types allow it, their order doesn't matter.</summary>
public sealed record Tuple<T1, T2>(T1 a, T2 b)
{
    public bool Equals(Tuple<T1, T2>? other) =>
        other is not null && (Same(a, other.a) && Same(b, other.b) || Same(a, other.b) && Same(b, other.a));

    public override int GetHashCode() => (a?.GetHashCode() ?? 0) + (b?.GetHashCode() ?? 0);

    static bool Same(object? one, object? other) => Equals(one, other);
}
