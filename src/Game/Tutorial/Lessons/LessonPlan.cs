namespace Purlpaws;

/// <summary>A lesson as it is authored.</summary>
/// <param name="Name">Its quest is "quest/NAME" in the quest tables; analytics know it by this name too.</param>
/// <param name="Build">Makes the component, with its cells, placements and texts.</param>
/// <param name="Scenes">The screens on which it is given; without any it is only a template.</param>
public sealed record PlannedLesson(string Name, Func<BaseTutorialEntry> Build, params string[] Scenes)
{
    public string Template => $"Tutorial/{Name}";
}

/// <summary>All lessons of the game; when each comes is up to its quest.</summary>
public static partial class LessonPlan
{
    public static IEnumerable<PlannedLesson> All => [.. OnScreens, .. OnBoard];

    static PlannedLesson[] OnScreens =>
    [
        new("choose_pet", static () => new ChooseCatEntry(), SceneName.Game),
        new("first_knitting", static () => new KnittingTutorialEntry(), SceneName.Knitting),
        new("envelope_lesson", static () => new EnvelopeEntry
        {
            _textParams = TutorialUIParams.TextAt(Anchor.Center, 760), _text = Phrase("tutorial/envelope"),
        }, SceneName.Game),
        new("second_knitting", static () => new SecondKnittingEntry
        {
            _textParams = TutorialUIParams.TextAt(Anchor.Top, -170),
            _whiteCircleParams = TutorialUIParams.Pointer,
            _maskRectParams = TutorialUIParams.Sized(-20, -500).At(Anchor.Center, 0, -40) with
            {
                anchorMin = Anchor.BottomLeft, anchorMax = Anchor.TopRight,
            },
            _texture = Art.Get(TutorialUI.BoxSpot),
            _text = Phrase("tutorial/knitting/colour"),
        }, SceneName.Knitting),
        new("open_shop", static () => new OpenShopEntry
        {
            _textParams = TutorialUIParams.TextAt(Anchor.Bottom, 620),
            _bigCircleParam = TutorialUIParams.Sized(400, 400),
            // In Arabic the shop's tab is the last on the right, so the paw comes from the upper left.
            _whiteCircleParams = TutorialUIParams.PawFromAbove with { rotation = Kit.ReadingWay < 0 ? 180 : 90 },
            _text = Phrase("tutorial/shop/open"),
        }, SceneName.Map, SceneName.Cat),
        new("first_purchase", static () => new TapShopCellEntry
        {
            _textParams = TutorialUIParams.TextAt(Anchor.Top, -330),
            _bigCircleParams = TutorialUIParams.Sized(500, 630),
            _text = Phrase("tutorial/shop/buy"),
        }, SceneName.Shop),

        // The start of the game leads into level 1 by itself, and completes this one's quest.
        new("play_button", static () => new PlayButtonTapEntry
        {
            _textParams = TutorialUIParams.TextAt(Anchor.Bottom, 620),
            _strokeParams = TutorialUIParams.Sized(320, 280).At(Anchor.Bottom, 0, 150),
            _bigCircleParam = TutorialUIParams.Sized(420, 420),
            _whiteCircleParams = TutorialUIParams.PawFromAbove.At(Anchor.Bottom, 64, 250),
            _text = Phrase("tutorial/play"),
        }, SceneName.Map),

        // The first levels have no place for these two: a win leads straight to the needles, and chests come later.
        new("open_chest", static () => new OpenChestEnry()),
        new("start_knitting", static () => new StartKnitEntry
        {
            _arrowXOffset = 520, arrowRotation = -90, _tweenArrowXOffset = 60, _animTime = 0.5f,
            _arrowInstantiateDelay = 0.6f, _sprite = Art.Get("ui/icon_lock"),
        }),
    ];

    static LocalizedString Phrase(string key) => new() { localizationKey = key };
}
