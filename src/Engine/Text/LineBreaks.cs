namespace Purlpaws.Engine;

/// <summary>Where a line of text may end, as readers of each script expect it.</summary>
static class LineBreaks
{
    const string NeverFirst = "!),.:;?]}»”’%…‥‼⁇⁈⁉‰℃、。，．・：；？！％）］｝」』】〕〉》〙〗〟〜～゠ー" +
        "ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ々〻ゝゞヽヾ゛゜";
    const string NeverLast = "([{«“‘（［｛「『【〔〈《〘〖〝￥＄";

    const char ZeroWidthSpace = '\u200b';

    public static bool IsAllowedBefore(string text, int index)
    {
        if (index <= 0 || index >= text.Length) return false;
        char before = text[index - 1], after = text[index];
        // Thai sets a space before its sign of repetition, which still belongs to the word.
        if (IsSpace(after) || after == 'ๆ') return false;
        if (IsSpace(before)) return true;
        if (before is '-' or '–' or '—') return index > 1 && char.IsLetter(text[index - 2]) && char.IsLetter(after);
        if (IsThai(before) && IsThai(after)) return !text.Contains(ZeroWidthSpace) && IsThaiStart(before, after);
        if (!IsIdeographic(before) && !IsIdeographic(after)) return false;
        // A text that marks its phrases is not cut within one, and no text within a word of katakana.
        if (text.Contains(ZeroWidthSpace) || IsKatakana(before) && IsKatakana(after)) return false;
        return !NeverFirst.Contains(after) && !NeverLast.Contains(before);
    }

    /// <summary>Thai has spaces only where a reader pauses, and around signs of other scripts. A foreign name mostly
    /// begins a clause, so there is a pause before it, too.</summary>
    public static bool IsPauseBefore(string text, int index)
    {
        if (index < 2 || text[index - 1] != ' ') return false;
        char before = text[index - 2], after = text[index];
        return IsThai(before) ? before != 'ๆ' && char.IsLetter(after) : before is '!' or '?' or ':' && IsThai(after);
    }

    /// <summary>Spaces at which a line may end; they take no room there. Fixed spaces are none.</summary>
    public static bool IsSpace(char sign) => sign is ' ' or '\t' or '\n' or ZeroWidthSpace or '\u3000';

    static bool IsIdeographic(char sign) =>
        sign is >= '\u2e80' and <= '\u9fff' or >= '\uf900' and <= '\ufaff' or >= '\uff00' and <= '\uffef';

    static bool IsKatakana(char sign) => sign is >= 'ァ' and <= 'ヺ' or 'ー';

    static bool IsThai(char sign) => sign is >= '\u0e00' and <= '\u0e7f';

    /// <summary>Thai writes no spaces between words. Texts that mark them with zero-width spaces are taken at their
    /// word; in others a vowel that stands before its consonant begins a syllable, and mostly a word, unless a short
    /// vowel leads over to it. Signs of repetition and abbreviation end a word.</summary>
    static bool IsThaiStart(char before, char after) =>
        after is >= 'เ' and <= 'ไ' && before is not (>= 'เ' and <= 'ไ' or 'ะ' or 'ำ') || before is 'ๆ' or 'ฯ';
}
