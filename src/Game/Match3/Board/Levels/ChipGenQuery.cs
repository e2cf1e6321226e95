/*
 * Filters generator entries by colour or type. The factory methods copy the caller's list into an
 * array and set a mode, and Matches then tests one field of a GenConfig against that array. The
 * other field plays no part in the result.
 */
namespace Purlpaws;

/// <summary>Picks from lists of what can be generated. Random in an entry or in a query stands for anything.</summary>
public sealed class ChipGenQuery
{
    public enum Mode
    {
        Any = 0,
        SelectColor = 1,
        SelectType = 2,
        IgnoreColor = 3,
        IgnoreType = 4,
    }

    public static readonly ChipGenQuery Any = new(Mode.Any);

    readonly Mode mode;
    readonly ChipType[]? types;
    readonly ChipColor[]? colors;

    ChipGenQuery(Mode mode, ChipType[]? types = null, ChipColor[]? colors = null) =>
        (this.mode, this.types, this.colors) = (mode, types, colors);

    public static ChipGenQuery SelectColor(IEnumerable<ChipColor> colors) => new(Mode.SelectColor, colors: [.. colors]);
    public static ChipGenQuery SelectType(IEnumerable<ChipType> types) => new(Mode.SelectType, types: [.. types]);
    public static ChipGenQuery IgnoreColor(IEnumerable<ChipColor> colors) => new(Mode.IgnoreColor, colors: [.. colors]);
    public static ChipGenQuery IgnoreType(IEnumerable<ChipType> types) => new(Mode.IgnoreType, types: [.. types]);

    public bool Matches(GenConfig config) => mode switch
    {
        Mode.SelectColor => Selects(colors, config.color, ChipColor.Random),
        Mode.SelectType => Selects(types, config.type, ChipType.Random),
        Mode.IgnoreColor => !Ignores(colors, config.color, ChipColor.Random),
        Mode.IgnoreType => !Ignores(types, config.type, ChipType.Random),
        _ => true,
    };

    public override string ToString() => $"ChipGenQuery: mode({mode}), types({Join(types)}), colors({Join(colors)})";

    /// <summary>
    /// An entry that is itself Random passes before the list is looked at, so even an empty list
    /// selects it.
    /// </summary>
    static bool Selects<T>(T[]? wanted, T value, T any) =>
        Equals(value, any) || wanted != null && (wanted.Contains(any) || wanted.Contains(value));

    /// <summary>
    /// The length check makes an empty list ignore nothing; without it, Selects would report Random
    /// entries as ignored. With a list such as [Red], a Red entry and a Random one are both
    /// rejected, while Blue stays.
    /// </summary>
    static bool Ignores<T>(T[]? unwanted, T value, T any) =>
        unwanted is { Length: > 0 } && Selects(unwanted, value, any);

    static string Join<T>(T[]? items) => items == null ? "null" : string.Join(", ", items);
}
