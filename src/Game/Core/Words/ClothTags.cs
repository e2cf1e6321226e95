/*
 * Gives each style and kind of clothes one bit of a long, so that a set of tags is a single
 * number, joined with | and tested with &. The names array is matched to the bits by position
 * alone: All counts its entries to produce the bits, NamesCache pairs the two, and GetTagName
 * looks up the name of each bit that is set.
 */
namespace Purlpaws.Tags;

/// <summary>
/// Styles and kinds of clothes, one bit each. There are more than fit into an enumeration of 32 bits.
/// </summary>
public static class ClothTags
{
    /// <summary>
    /// Sets all 64 bits, also those without a tag. GetTagName compares with it first, or it would
    /// list all the names.
    /// </summary>
    public const long Everything = -1;

    // Styles
    public const long Cool = 1L << 0;
    public const long Jolly = 1L << 1;
    public const long Patterned = 1L << 2;
    public const long Sporty = 1L << 3;
    public const long Elegant = 1L << 4;
    public const long Funky = 1L << 5;
    public const long Cozy = 1L << 6;
    public const long Casual = 1L << 7;

    // Kinds
    public const long Wig = 1L << 8;
    public const long Hat = 1L << 9;
    public const long Cap = 1L << 10;
    public const long Crown = 1L << 11;
    public const long Helmet = 1L << 12;
    public const long Beanie = 1L << 13;
    public const long Mask = 1L << 14;
    public const long Jacket = 1L << 15;
    public const long Sweater = 1L << 16;
    public const long TShirt = 1L << 17;
    public const long Dress = 1L << 18;
    public const long Coat = 1L << 19;
    public const long Costume = 1L << 20;
    public const long Suit = 1L << 21;
    public const long Shirt = 1L << 22;
    public const long Scarf = 1L << 23;
    public const long Necklace = 1L << 24;
    public const long Tie = 1L << 25;
    public const long Wrap = 1L << 26;
    public const long Bandana = 1L << 27;
    public const long Glasses = 1L << 28;
    public const long Flower = 1L << 29;
    public const long Band = 1L << 30;
    public const long Accessory = 1L << 31;
    /// <summary>
    /// Needs the L: with an int, 1 &lt;&lt; 32 wraps round to 1, the bit of Cool.
    /// </summary>
    public const long Pin = 1L << 32;

    /// <summary>The names of the tags, by their bits from the lowest.</summary>
    static readonly string[] names =
    [
        nameof(Cool), nameof(Jolly), nameof(Patterned), nameof(Sporty), nameof(Elegant), nameof(Funky), nameof(Cozy),
        nameof(Casual), nameof(Wig), nameof(Hat), nameof(Cap), nameof(Crown), nameof(Helmet), nameof(Beanie),
        nameof(Mask), nameof(Jacket), nameof(Sweater), nameof(TShirt), nameof(Dress), nameof(Coat), nameof(Costume),
        nameof(Suit), nameof(Shirt), nameof(Scarf), nameof(Necklace), nameof(Tie), nameof(Wrap), nameof(Bandana),
        nameof(Glasses), nameof(Flower), nameof(Band), nameof(Accessory), nameof(Pin),
    ];

    /// <summary>
    /// Yields 1L &lt;&lt; 0 up to 1L &lt;&lt; 32, one for each of the 33 names, and computes them
    /// anew on each enumeration. A new tag takes the next bit and the next place in names.
    /// </summary>
    public static IEnumerable<long> All => Enumerable.Range(0, names.Length).Select(static bit => 1L << bit);

    /// <summary>
    /// Must stay below names, as static fields are initialized from top to bottom and All reads
    /// names.Length here. Entry 1L &lt;&lt; 9, for example, gets the name at index 9, "Hat".
    /// </summary>
    public static IReadOnlyDictionary<long, string> NamesCache { get; } = All.Zip(names).ToDictionary();

    /// <summary>The names of all tags in a set, such as "Cool, Hat".</summary>
    public static string GetTagName(long tags) => tags == Everything ? nameof(Everything)
        : string.Join(", ", All.Where(tag => (tags & tag) != 0).Select(static tag => NamesCache[tag]));
}
