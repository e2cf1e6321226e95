namespace Purlpaws.Engine;

/// <summary>Words of Hebrew or Arabic inside other text; they are set from right to left.</summary>
static class ReadingOrder
{
    /// <summary>
    /// In a text that is written from the right, the part between these two is written from the left.
    /// </summary>
    public const char LeftToRightIsolate = '\u2066', EndOfIsolate = '\u2069';

    /// <param name="isInside">Whether the character before belongs to such words.</param>
    public static bool IsBackwardAt(string text, int index, bool isInside)
    {
        if (IsBackward(text[index])) return true;
        // Spaces and signs belong to them only between two of their letters.
        for (int i = index; isInside && i < text.Length && text[i] != '\n' && !char.IsLetterOrDigit(text[i]); i++)
            if (i + 1 < text.Length && IsBackward(text[i + 1])) return true;
        return false;
    }

    public static bool IsBackward(char sign) =>
        sign is >= '\u0590' and <= '\u08ff' or >= '\ufb1d' and <= '\ufdff' or >= '\ufe70' and <= '\ufefe'
            && !char.IsDigit(sign);
}
