namespace Purlpaws.Engine;

public partial class TextInput
{
    const float BlinkTime = 0.5f;
    const float CaretWidth = 6;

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
            // What the player types is never a tag.
            if (value != null) value.ReadsTags = false;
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
        if (shownIn != null) shownIn.Text = text;
        if (hint != null) hint.Active = text.Length == 0;
    }

    void PlaceCaret()
    {
        if (shownIn == null) return;
        bool isVisible = IsFocused && (Time.Unscaled - blinkStart) % (2 * BlinkTime) < BlinkTime;
        if (caretMark == null)
        {
            caretMark = shownIn.AddImage("Caret", null, new(CaretWidth, shownIn.Size));
            caretMark.CatchesTouches = false;
        }
        caretMark.Node.Active = isVisible;
        if (!isVisible) return;

        caretMark.Color = shownIn.Color;
        caretMark.Node.LocalPosition = shownIn.CaretAt(caret);
    }
}
