using System.Collections;
using System.Globalization;

namespace Purlpaws;

/// <summary>Sorts texts as people do: "level 2" before "level 10".</summary>
public sealed class AlphanumComparatorFast : IComparer<string>, IComparer
{
    static readonly StringComparer byNumbers =
        StringComparer.Create(CultureInfo.InvariantCulture, CompareOptions.NumericOrdering);

    public int Compare(string? s1, string? s2) => byNumbers.Compare(s1, s2);

    /// <summary>Compares two texts. Anything that is no text counts as equal.</summary>
    public int Compare(object? x, object? y) => x is string s1 && y is string s2 ? Compare(s1, s2) : 0;
}
