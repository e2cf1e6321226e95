namespace Purlpaws.Engine;

/// <summary>
/// The play area: always 1536 units wide and portrait. It follows the window's shape between 9:16 and 3:4;
/// beyond that it stands in the middle of the window, between its <see cref="Surroundings"/>.
/// (0, 0) is its lower left corner.
/// </summary>
public static class Screen
{
    public const float Width = 1536;
    const float Narrowest = 9f / 16;
    const float Widest = 3f / 4;

    static bool resized;

    /// <summary>The play area's height in units: 2048 to 2731.</summary>
    public static float Height { get; private set; } = Width / Narrowest;

    public static Vector2 Size => new(Width, Height);
    public static float Aspect => Width / Height;

    /// <summary>How many pixels of the window a unit takes.</summary>
    public static float PixelsPerUnit { get; private set; } = 1;

    public static int WindowWidth { get; private set; } = 1080;
    public static int WindowHeight { get; private set; } = 1920;

    /// <summary>The play area in pixels of the window, from its upper left corner.</summary>
    public static Area PlayArea { get; private set; }

    /// <summary>Raised in the first frame with a new size.</summary>
    public static event Action? Resized;

    /// <summary>Told by the program at the start and whenever the window changes.</summary>
    public static void SetWindow(int width, int height)
    {
        width = Math.Max(1, width);
        height = Math.Max(1, height);
        if (width == WindowWidth && height == WindowHeight && PlayArea != Area.None) return;

        WindowWidth = width;
        WindowHeight = height;
        float aspect = Math.Clamp((float)width / height, Narrowest, Widest);
        // Whole pixels, or a line of the surroundings would shine through at its edges.
        float playWidth = Math.Min(width, MathF.Round(height * aspect));
        float playHeight = Math.Min(height, MathF.Round(width / aspect));
        PlayArea = new Area(
            MathF.Floor((width - playWidth) / 2), MathF.Floor((height - playHeight) / 2), playWidth, playHeight);
        PixelsPerUnit = playWidth / Width;
        Height = Width / aspect;
        resized = true;
    }

    /// <summary>Places things now, and again at each new size, as long as the component lives.</summary>
    public static void Fit(Component owner, Action place)
    {
        place();
        Resized += place;
        owner.DestroyToken.Register(() => Resized -= place);
    }

    /// <summary>A pixel of the window, from its upper left corner, as a point of the play area.</summary>
    public static Vector2 FromWindow(Vector2 pixel) =>
        new((pixel.X - PlayArea.X) / PixelsPerUnit, Height - (pixel.Y - PlayArea.Y) / PixelsPerUnit);

    /// <summary>The other way round.</summary>
    public static Vector2 ToWindow(Vector2 point) =>
        PlayArea.Min + new Vector2(point.X, Height - point.Y) * PixelsPerUnit;

    internal static void Step()
    {
        if (!resized) return;
        resized = false;
        // Whoever hears of a new size may add to the roots.
        for (int i = 0; i < Scenes.RootList.Count; i++) Scenes.RootList[i].Rect?.Recalculate();
        Guard.Tell(Resized);
    }

    internal static void Clear()
    {
        Resized = null;
        ScreenEffect.Clear();
        Surroundings.Texture = null;
        PlayArea = Area.None;
        SetWindow(1080, 1920);
    }
}
