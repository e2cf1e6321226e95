namespace Purlpaws;

/// <summary>Picks from lists of what can be generated. Random in an entry or in a query stands for anything.</summary>
public sealed class ChipGenQuery
{
    readonly Func<GenConfig, bool> matches;

    ChipGenQuery(Func<GenConfig, bool> matches) => this.matches = matches;

    public static readonly ChipGenQuery Any = new(static _ => true);

    public static ChipGenQuery SelectColor(IReadOnlyCollection<ChipColor> colors) =>
        new(config => Selects(colors, config.color, ChipColor.Random));

    public static ChipGenQuery SelectType(IReadOnlyCollection<ChipType> types) =>
        new(config => Selects(types, config.type, ChipType.Random));

    public static ChipGenQuery IgnoreColor(IReadOnlyCollection<ChipColor> colors) =>
        new(config => !Ignores(colors, config.color, ChipColor.Random));

    public static ChipGenQuery IgnoreType(IReadOnlyCollection<ChipType> types) =>
        new(config => !Ignores(types, config.type, ChipType.Random));

    public bool Matches(GenConfig config) => matches(config);

    static bool Selects<T>(IReadOnlyCollection<T> wanted, T value, T any) =>
        Equals(value, any) || wanted.Contains(any) || wanted.Contains(value);

    static bool Ignores<T>(IReadOnlyCollection<T> unwanted, T value, T any) =>
        unwanted.Count > 0 && (Equals(value, any) || unwanted.Contains(any) || unwanted.Contains(value));
}
