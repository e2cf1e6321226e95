namespace Purlpaws;

/// <summary>The picture behind the board; it covers the screen, whatever the window's shape.</summary>
public sealed class FieldBackground : Component
{
    /// <summary>
    /// How much of a tall window's extra height the picture hangs down, so that its pelmet comes out below the HUD.
    /// </summary>
    const float Drop = 0.38f;

    const float LeastHeight = Screen.Width * 4 / 3;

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
        // The HUD covers what that leaves free.
        image.Node.LocalPosition = new Vector2(0, Drop * (LeastHeight - Screen.Height));
    }

    protected override void OnEnable()
    {
        Screen.Resized += LoadBackground;
        LoadBackground();
    }

    protected override void OnDisable() => Screen.Resized -= LoadBackground;
    protected override void OnDestroy() => background = null;
}
