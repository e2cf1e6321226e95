using System.Globalization;

namespace Purlpaws;

/// <summary>A version that is a date and the number of that day's build.</summary>
public readonly record struct ContentMapVersion(int Year, int Month, int Day, int Build)
{
    /// <param name="text">Four numbers with commas between them.</param>
    public ContentMapVersion(string text) : this(0, 0, 0, 0) =>
        this = Read(text, ',') ?? throw new ArgumentException($"Could not parse ContentMapVersion from {text}");

    /// <summary>Reads what <see cref="ToString"/> writes.</summary>
    public static ContentMapVersion Parse(string? text, ContentMapVersion @default)
    {
        try
        {
            return Read(text, '.') ?? @default;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            return @default;
        }
    }

    public ContentMapVersion IncrementBuild(int n) => this with { Build = Build + n };

    /// <summary>The version with another date. On a new day the builds count from 0 again.</summary>
    public ContentMapVersion SetDate(DateTime date) =>
        (date.Year, date.Month, date.Day) == (Year, Month, Day) ? this : new(date.Year, date.Month, date.Day, 0);

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{Year:0000}.{Month:00}.{Day:00}.{Build}");

    static ContentMapVersion? Read(string? text, char separator) =>
        text?.Split(separator) is { Length: 4 } parts && Array.ConvertAll(parts, ContentVersion.Number) is var numbers
            ? new ContentMapVersion(numbers[0], numbers[1], numbers[2], numbers[3]) : null;
}
