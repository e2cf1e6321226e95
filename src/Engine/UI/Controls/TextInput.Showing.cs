/*
 * Draws the text field: its text, a hint while that is empty, a blinking caret and a marking over
 * the whole text. Show runs when the text, label or hint is set; PlaceCaret runs on each frame
 * with the focus, and once more as the edit ends, to hide both marks. Caret and marking are images
 * made below the label on first need and then reused.
 */
namespace Purlpaws.Engine;

public partial class TextInput
{
    const float BlinkTime = 0.5f;
    const float CaretWidth = 6;
    const float MarkingAlpha = 0.2f;

    Label? shownIn;
    Node? hint;
    Image? caretMark, marking;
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

    /// <summary>The object that is shown while there is no text.</summary>
    public Node? Hint
    {
        get => hint;
        set
        {
            hint = value;
            Show();
        }
    }

    /// <summary>The field's place in pixels of the window, from its upper left corner.</summary>
    public Area InWindow
    {
        get
        {
            if (Node.Rect is not { Local: var area } || Camera.Showing(Node) is not { } camera) return Area.None;
            return Area.Between(ToWindow(area.Min), ToWindow(area.Max));

            Vector2 ToWindow(Vector2 point) => Screen.ToWindow(camera.WorldToScreen(Node.FromLocal(point)));
        }
    }

    void Show()
    {
        if (shownIn != null) shownIn.Text = text;
        // Focus doesn't count here: an empty field keeps its hint while the player is in it.
        if (hint != null) hint.Active = text.Length == 0;
    }

    void PlaceCaret()
    {
        if (shownIn == null) return;
        // Comes before the returns below, since the marking shows just when the caret is hidden.
        ShowMarking(shownIn);
        // Setting Caret restarts blinkStart, so the caret is visible 0.2 s after a move, hidden at
        // 0.7 s and back at 1.2 s.
        bool isVisible = IsFocused && !isMarked && (Time.Unscaled - blinkStart) % (2 * BlinkTime) < BlinkTime;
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

    void ShowMarking(Label label)
    {
        if (marking == null)
        {
            if (!isMarked) return;
            marking = label.AddImage("Marking", null, default);
            marking.CatchesTouches = false;
        }
        // isMarked can outlast the edit, so the focus is checked too.
        marking.Node.Active = IsFocused && isMarked;
        var lines = label.LinesArea;
        (marking.Color, marking.Alpha) = (label.Color, MarkingAlpha);
        (marking.Node.Rect!.Size, marking.Node.LocalPosition) = (lines.Size, lines.Center);
    }
}
