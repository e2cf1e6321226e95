using System.Globalization;
using System.Text;

namespace Purlpaws;

/// <summary>
/// Prepares Arabic for a label that sets its signs one by one from the right: letters are joined into the forms that
/// they have in a word, and numbers are turned round. Foreign words are only marked: the label has to break them into
/// lines before it knows where each of them stands. Tags stay as they are.
/// </summary>
static class ArabicText
{
    const char Lam = '\u0644', Tatweel = '\u0640';
    const char FirstMark = '\u064b', LastMark = '\u0652';

    // How many forms each letter has: alone, at the end, at the beginning, in the middle. They follow each other in the
    // block of ready-made forms, in the order of the letters.
    const string Letters = "ءآأؤإئابةتثجحخدذرزسشصضطظعغفقكلمنهوىي";
    const string FormCounts = "122224242444442222444444444444444224";
    const char FirstForm = '\ufe80';

    // Lam and alef are always written as one.
    const string Alefs = "آأإا";
    const char FirstLamAlef = '\ufef5';

    const char LeftToRightIsolate = '\u2066', EndOfIsolate = '\u2069';

    static readonly char[] aloneForms = FindForms();

    /// <summary>Gives a label its text, prepared and from the right if that is Arabic and the game speaks it.</summary>
    public static void Show(Label label, string text, bool adjusts = true)
    {
        label.RightToLeft = adjusts && LocalizationAssistant.IsArabic && HasLetters(text);
        label.Text = label.RightToLeft ? Prepare(text) : text;
    }

    static bool HasLetters(string text)
    {
        foreach (char sign in text)
            if (IsArabic(sign)) return true;
        return false;
    }

    static string Prepare(string text)
    {
        var prepared = new StringBuilder(text.Length);
        for (int i = 0; i < text.Length;)
        {
            int length = TagLength(text, i);
            if (length > 0)
            {
                prepared.Append(text, i, length);
            }
            else if (IsFromTheLeft(text[i]) || IsSignOfNumber(text, i) || IsStartOfPath(text, i))
            {
                length = LengthFromTheLeft(text, i);
                string run = text.Substring(i, length);
                prepared.Append(run.Any(char.IsLetter) ? LeftToRightIsolate + run + EndOfIsolate : Reversed(run));
            }
            else
            {
                prepared.Append(Joined(text, i, out length));
            }
            i += length;
        }
        return prepared.ToString();
    }

    static char Joined(string text, int index, out int length)
    {
        char sign = text[index];
        length = 1;
        int letter = Letters.IndexOf(sign);
        if (letter < 0) return Mirrored(sign);

        bool fromBefore = JoinsOn(LetterBeside(text, index, -1));
        if (sign == Lam && index + 1 < text.Length && Alefs.IndexOf(text[index + 1]) is >= 0 and var alef)
        {
            length = 2;
            return (char)(FirstLamAlef + 2 * alef + (fromBefore ? 1 : 0));
        }
        bool toNext = JoinsOn(sign) && JoinsBack(LetterBeside(text, index, 1));
        int form = (fromBefore && JoinsBack(sign) ? 1 : 0) + (toNext ? 2 : 0);
        return (char)(aloneForms[letter] + form);
    }

    /// <summary>The next letter on that side; marks above and below don't part two letters.</summary>
    static char LetterBeside(string text, int index, int step)
    {
        do index += step;
        while (index >= 0 && index < text.Length && text[index] is >= FirstMark and <= LastMark);
        return index >= 0 && index < text.Length ? text[index] : ' ';
    }

    static bool JoinsOn(char sign) => sign == Tatweel || FormsOf(sign) == 4;

    static bool JoinsBack(char sign) => sign == Tatweel || FormsOf(sign) > 1;

    static int FormsOf(char sign) => Letters.IndexOf(sign) is >= 0 and var letter ? FormCounts[letter] - '0' : 0;

    static bool IsArabic(char sign) => sign is >= '\u0600' and <= '\u06ff' && !char.IsDigit(sign);

    static bool IsFromTheLeft(char sign) => char.IsLetterOrDigit(sign) && !IsArabic(sign);

    static bool IsSignOfNumber(string text, int index) =>
        text[index] is '+' or '-' or '×' && index + 1 < text.Length && char.IsDigit(text[index + 1])
        && (index == 0 || !char.IsLetterOrDigit(text[index - 1]));

    static bool IsStartOfPath(string text, int index) =>
        text[index] is '/' or '~' && index + 1 < text.Length
        && (IsFromTheLeft(text[index + 1]) || text[index + 1] == '/')
        && (index == 0 || char.IsWhiteSpace(text[index - 1]));

    /// <summary>
    /// A number with its sign, separators and percent sign, or foreign words with all that stands between them and the
    /// brackets that open and close among them.
    /// </summary>
    static int LengthFromTheLeft(string text, int start)
    {
        bool hasWords = char.IsLetter(text[start]);
        int end = start + 1, openBrackets = 0;
        for (int i = end; i < text.Length && !IsArabic(text[i]) && text[i] is not ('<' or '\n'); i++)
        {
            if (text[i] == '%' && i == end) end++;
            if (text[i] is '(' or '[') openBrackets++;
            if (text[i] is ')' or ']')
            {
                if (!hasWords || --openBrackets < 0) break;
                if (openBrackets == 0) end = i + 1;
            }
            if (!IsFromTheLeft(text[i])) continue;
            if (!hasWords && i > end && !(i == end + 1 && text[end] is '.' or ',' or ':' or '/')) break;
            hasWords |= char.IsLetter(text[i]);
            if (openBrackets == 0) end = i + 1;
        }
        return end - start;
    }

    static string Reversed(string run)
    {
        var signs = new StringBuilder(run.Length);
        int[] starts = StringInfo.ParseCombiningCharacters(run);
        for (int i = starts.Length - 1; i >= 0; i--)
            signs.Append(run, starts[i], (i + 1 < starts.Length ? starts[i + 1] : run.Length) - starts[i]);
        return signs.ToString();
    }

    static int TagLength(string text, int index)
    {
        if (text[index] != '<') return 0;
        int end = text.IndexOf('>', index);
        return end < 0 ? 0 : end + 1 - index;
    }

    static char Mirrored(char sign) => sign switch
    {
        '(' => ')',
        ')' => '(',
        '[' => ']',
        ']' => '[',
        '«' => '»',
        '»' => '«',
        _ => sign,
    };

    static char[] FindForms()
    {
        var forms = new char[Letters.Length];
        char next = FirstForm;
        for (int i = 0; i < forms.Length; i++)
        {
            forms[i] = next;
            next += (char)(FormCounts[i] - '0');
        }
        return forms;
    }
}
