namespace Purlpaws;

public static partial class Kit
{
    /// <summary>A text of the language tables; it finds its room as in <see cref="AddText"/>.</summary>
    public static TextProxy AddPhrase(
        this IHasNode parent, string name, string key, TextStyle style, Vector2? size = null)
    {
        var text = parent.AddText(name, "", style, size);
        text.Node.Add(new LocalizedText { localizationKey = key });
        return text;
    }

    /// <summary>
    /// A text that code sets. In a column it wraps, in a row it shrinks, and given a size it does both to fit.
    /// </summary>
    public static TextProxy AddText(
        this IHasNode parent, string name, string text, TextStyle style, Vector2? size = null)
    {
        var label = parent.AddLabel(name, text, style, size);
        if (size == null && parent.Node.Get<Stack>() is { } stack)
            (label.Wraps, label.AutoSize) = (stack.Along == Axis.Down, true);
        return label.Node.Add(new TextProxy());
    }

    /// <summary>Shows another phrase from now on, with these values for its {0}, {1} …</summary>
    public static void Say(this TextProxy text, string key, params object?[] values)
    {
        var phrase = text.Node.Get<LocalizedText>() ?? text.Node.Add(new LocalizedText { localizationKey = key });
        phrase.localizationKey = key;
        phrase.Format(values);
    }

    /// <summary>An icon before centred words moves in with them when they are short, so that both stand in the middle.
    /// </summary>
    internal static void KeepTo(this Image icon, TextProxy words)
    {
        var keeper = icon.Node.Add(new KeepsToWords
        {
            Words = words.Label!,
            Home = icon.Node.Rect!.AnchoredPosition * new Vector2(ReadingWay, 1),
        });
        // Words that come after a frame's callbacks are drawn before the next ones.
        words.OnValueChange += _ => keeper.Place();
    }

    /// <summary>
    /// Shows a count with a multiplication sign: code writes "3", "*3" or "x3", and the player reads "×3".
    /// </summary>
    public static TextProxy AsTimes(this TextProxy count) => count.Shown(static text =>
        text != "" && text.All(char.IsDigit) ? $"×{text}" : text.Replace('*', '×').Replace('x', '×'));

    /// <summary>
    /// Shows a count of what has been won with a plus sign, "+3", whatever sign code writes. Words stay as they are.
    /// </summary>
    public static TextProxy AsGain(this TextProxy count) => count.Shown(static text =>
        text.TrimStart('*', 'x', '×') is [>= '0' and <= '9', ..] number ? $"+{number}" : text);

    /// <summary>Lets a <see cref="BindView"/> above fill the text.</summary>
    public static TextProxy BindTo(this TextProxy text, string key, string format = "")
    {
        text.Node.Add(new TextProxyBindField { key = key, stringFormat = format });
        return text;
    }

    public static Image BindTo(this Image image, string key)
    {
        image.Node.Add(new ImageBindField { key = key });
        return image;
    }

    public static Button BindTo(this Button button, string key)
    {
        button.Node.Add(new ButtonBindField { key = key });
        return button;
    }

    /// <summary>A count as it is shown everywhere: digits, without separators.</summary>
    internal static string Digits(int number) => number.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>A score or a balance, which can grow long: 90,000, or 90.000 in German, but 9000.</summary>
    internal static string Grouped(int number) => number < 10_000 ? Digits(number) : Group(number);

    static string Group(int number) => number < 1000 ? Digits(number)
        : $"{Group(number / 1000)}{new LocalizedString { localizationKey = "ui/thousands" }.value}{number % 1000:000}";

    sealed class KeepsToWords : Component
    {
        public required Label Words { get; init; }

        /// <summary>The icon's place beside words that fill their room, if one reads from the left.</summary>
        public required Vector2 Home { get; init; }

        protected override void OnFrame() => Place();

        public void Place()
        {
            float spare = (Words.Node.Rect?.Width ?? 0) - Words.LinesArea.Width;
            Node.Rect!.AnchoredPosition = Home with { X = ReadingWay * (Home.X + Math.Max(spare, 0) / 2) };
        }
    }

    static TextProxy Shown(this TextProxy count, Func<string, string> written)
    {
        count.OnValueChange += text => count.Label?.Text = written(text);
        return count;
    }
}
