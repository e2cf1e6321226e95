namespace Purlpaws.Engine;

public partial class TextInput
{
    const float BlinkTime = 0.5f;
    const float CaretWidth = 6;

    readonly Label measure = new() { Wraps = false };
    Label? shownIn;
    Node? hint;
    Image? caretMark;
    double blinkStart;

    /// <summary>Shows the text; the caret stands in it while the player types.</summary>
    public Label? ShownIn
    {
        get => shownIn;
        set
        {
            shownIn = value;
            Show();
        }
    }

    /// <summary>Shown while there is no text.</summary>
    public Node? Hint
    {
        get => hint;
        set
        {
            hint = value;
            Show();
        }
    }

    void Show()
    {
        if (shownIn != null) shownIn.Text = WithoutTags(text);
        if (hint != null) hint.Active = text.Length == 0;
    }

    void PlaceCaret()
    {
        if (shownIn?.Node.Rect is not { } room) return;
        bool isVisible = IsFocused && (Time.Unscaled - blinkStart) % (2 * BlinkTime) < BlinkTime;
        if (caretMark == null)
        {
            caretMark = shownIn.AddImage("Caret", null, new(CaretWidth, shownIn.Size));
            caretMark.CatchesTouches = false;
        }
        caretMark.Node.Active = isVisible;
        if (!isVisible) return;

        caretMark.Color = shownIn.Color;
        float left = room.Local.Left + (room.Width - WidthOf(text)) * shownIn.Alignment.X;
        float middle = room.Local.Bottom + room.Height * shownIn.Alignment.Y;
        caretMark.Node.LocalPosition = new Vector2(left + WidthOf(text[..caret]), middle);
    }

    float WidthOf(string part)
    {
        measure.Style = shownIn!.Style;
        measure.Size = shownIn.FittedSize;
        measure.Text = WithoutTags(part);
        return measure.PreferredWidth;
    }

    /// <summary>What the player types is never a tag: an invisible joiner behind each bracket sees to that.</summary>
    static string WithoutTags(string typed) => typed.Replace("<", "<\u2060");
}
