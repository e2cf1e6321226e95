namespace Purlpaws;

/// <summary>Where and how large one element of the <see cref="TutorialUI"/> is. A new record hides it.</summary>
public sealed record TutorialUIParams
{
    public Vector2 anchoredPosition { get; init; }
    public Vector2 scale { get; init; } = Vector2.One;

    /// <summary>The element's angle in degrees.</summary>
    public float rotation { get; init; }

    public Vector2 sizeDelta { get; init; }
    public bool activeState { get; init; }

    /// <summary>It doesn't shrink over a board that is zoomed out.</summary>
    public bool KeepsSize { get; init; }

    public Vector2 anchorMin { get; init; } = Anchor.Center;
    public Vector2 anchorMax { get; init; } = Anchor.Center;

    /// <summary>The pointer in its usual size.</summary>
    public static TutorialUIParams Pointer => Sized(150, 150);

    /// <summary>The pointer without its ring. The paw comes from the upper right.</summary>
    public static TutorialUIParams PawFromAbove => Sized(0, 0) with { rotation = 90 };

    /// <summary>A size in the middle of the screen, until the lesson moves it.</summary>
    public static TutorialUIParams Sized(float width, float height) =>
        new() { activeState = true, sizeDelta = new(width, height) };

    /// <summary>The text panel in its usual size, with its middle that far above a point of the screen.</summary>
    public static TutorialUIParams TextAt(Vector2 anchor, float y) => Sized(1240, 250).At(anchor, 0, y);

    public TutorialUIParams At(Vector2 anchor, float x, float y) =>
        this with { anchorMin = anchor, anchorMax = anchor, anchoredPosition = new(x, y) };
}
