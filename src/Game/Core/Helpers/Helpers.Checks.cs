namespace Purlpaws;

// For data that people wrote: what is wrong ends the reading with a message to them.
public static partial class Helpers
{
    public static void ThrowOnCondition([DoesNotReturnIf(true)] bool condition, string message)
    {
        if (condition) throw new InvalidDataException($"Validation failed: {message}");
    }

    public static void ThrowOnEmpty([NotNull] string? text, string description) =>
        ThrowOnCondition(string.IsNullOrEmpty(text), $"{description} is empty");

    public static void ThrowOnNull([NotNull] object? obj, string objDescription) =>
        ThrowOnCondition(obj is null, $"{objDescription} is null");
}
