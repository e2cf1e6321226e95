namespace Purlpaws;

/// <summary>Queries on arrays that may be null: of null they make null or false.</summary>
public static class LinqS
{
    public static List<string>? ToStringList(string[]? InStringArray) => InStringArray?.ToList();

    public static string[]? Skip(string[]? InStringArray, int InCount) => InStringArray?[InCount..];

    /// <summary>Always so many places; those that the array cannot fill are null.</summary>
    public static string?[]? Take(string[]? InStringArray, int InCount) =>
        InStringArray == null ? null : Helpers.EnsureArraySize<string?>([.. InStringArray], InCount);

    public static string[]? Where(string[]? InStringArray, Predicate<string> InPredicate) =>
        InStringArray == null ? null : Array.FindAll(InStringArray, InPredicate);

    public static bool Contains<T>(T[]? InArray, T InTest) => InArray != null && Array.IndexOf(InArray, InTest) >= 0;

    public static T[]? ToArray<T>(ListView<T>? InList) => InList == null ? null : [.. InList];
}
