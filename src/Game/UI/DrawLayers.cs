namespace Purlpaws;

/// <summary>The names of the game's sorting layers, from back to front.</summary>
public static class DrawLayers
{
    /// <summary>The layer of scenery.</summary>
    public const string Default = "Default";
    public const string Map = "Map";
    public const string Cat = "Cat";

    // The board.
    public const string Background = "Background";
    public const string Slots = "Slots";
    public const string Chips = "Chips";
    public const string SlotFront = "SlotFront";

    // What surrounds the board, and what flies over both.
    public const string GameUI = "GameUI";
    public const string GameUITop = "GameUITop";

    /// <summary>The layer of whole screens.</summary>
    public const string UI = "UI";
    public const string BottomPanel = "BottomPanel";
    public const string Popup = "Popup";

    /// <summary>Tooltips, and rewards in flight.</summary>
    public const string PopupTop = "PopupTop";
    public const string TutorialUI = "TutorialUI";
    public const string Loading = "Loading Indicator";

    static int highest;

    /// <summary>
    /// Draws a view above all that opened before it, also above a lesson. Each popup has a floor of its own, with all
    /// that it holds or has borrowed, so orders count only within a popup. What has a negative order and no floor lies
    /// below them: parts of a screen, such as the menu's button, and the popup before a level.
    /// </summary>
    public static void Raise(Canvas view)
    {
        // On top already, it keeps the floor that counters may have been lifted to.
        if (view.Floor != highest) view.Floor = ++highest;
    }

    /// <summary>Puts a canvas on the floor of the topmost popup, whose part it is. Its order counts there.</summary>
    public static void Join(Canvas part) => part.Floor = highest;

    /// <summary>The overlay, and all that lessons lift over it, have one floor together.</summary>
    public static void RaiseLessons() => SortingLayers.SetFloor(TutorialUI, LessonsFloor = ++highest);

    internal static int LessonsFloor { get; private set; }

    internal static void Use()
    {
        SortingLayers.Set(
            Default, Map, Cat, Background, Slots, Chips, SlotFront, GameUI, GameUITop,
            UI, BottomPanel, Popup, PopupTop, TutorialUI, Loading);
        SortingLayers.SetFloored(Popup, TutorialUI);
    }
}
