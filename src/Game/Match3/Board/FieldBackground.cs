namespace Purlpaws;

/// <summary>The picture behind the board; it covers the screen, whatever the window's shape.</summary>
public sealed class FieldBackground : Component
{
    static FieldBackground() => Statics.OnReset(() => background = null);

    /// <summary>Shown instead of the usual picture, until the level is left.</summary>
    public static Sprite? background { get; set; }

    public required SpriteRenderer image { get; init; }

    public void LoadBackground()
    {
        if (background != null) image.Sprite = background;
        if (image.Sprite is not { } picture) return;
        var cover = Screen.Size / picture.Size;
        image.Node.LocalScale = new Vector2(MathF.Max(cover.X, cover.Y));
    }

    protected override void OnEnable()
    {
        Screen.Resized += LoadBackground;
        LoadBackground();
    }

    protected override void OnDisable() => Screen.Resized -= LoadBackground;
    protected override void OnDestroy() => background = null;
}
