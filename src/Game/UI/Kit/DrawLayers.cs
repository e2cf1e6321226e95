namespace Purlpaws;

/// <summary>The names of the game's sorting layers, from back to front.</summary>
public static class DrawLayers
{
    /// <summary>Scenery.</summary>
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

    /// <summary>Whole screens.</summary>
    public const string UI = "UI";
    public const string BottomPanel = "BottomPanel";
    public const string Popup = "Popup";

    /// <summary>Tooltips, and rewards in flight.</summary>
    public const string PopupTop = "PopupTop";
    public const string TutorialUI = "TutorialUI";
    public const string Loading = "Loading Indicator";

    internal static void Use() => SortingLayers.Set(
        Default, Map, Cat, Background, Slots, Chips, SlotFront, GameUI, GameUITop,
        UI, BottomPanel, Popup, PopupTop, TutorialUI, Loading);
}
