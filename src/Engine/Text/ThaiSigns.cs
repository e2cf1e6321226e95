namespace Purlpaws.Engine;

/// <summary>
/// Texts made for fonts that place no marks carry Thai marks as private signs, moved by hand. Shaping places
/// the ordinary ones better, and only they are in the fonts of a system.
/// </summary>
static class ThaiSigns
{
    const char First = '\uf700', Last = '\uf71a';

    // The ordinary sign for each private one, in order.
    const string Meanings =
        "\u0e10\u0e34\u0e35\u0e36\u0e37\u0e48\u0e49\u0e4a\u0e4b\u0e4c\u0e48\u0e49\u0e4a\u0e4b\u0e4c\u0e0d" +
        "\u0e31\u0e4d\u0e47\u0e48\u0e49\u0e4a\u0e4b\u0e4c\u0e38\u0e39\u0e3a";

    public static string Ordinary(string text) => text.AsSpan().IndexOfAnyInRange(First, Last) < 0
        ? text
        : string.Create(text.Length, text, static (signs, text) =>
        {
            for (int i = 0; i < signs.Length; i++)
                signs[i] = text[i] is >= First and <= Last ? Meanings[text[i] - First] : text[i];
        });
}
