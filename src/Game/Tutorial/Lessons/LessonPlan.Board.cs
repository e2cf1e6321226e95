namespace Purlpaws;

// The lessons on the board. Their cells are those that the comments in content/levels name; their quests stand in
// content/quests/lessons.json, their lines in texts/English/lessons.xml.
public static partial class LessonPlan
{
    /// <summary>A spotlight's soft edge lies outside its cells.</summary>
    const float SoftEdge = 0.5f;

    static PlannedLesson[] OnBoard =>
    [
        InLevel("target", static _ => new TargetEntry()),
        InLevel("first_match", static line => new FirstMatchEntry
        {
            leftCoord = new(3, 3), rightCoord = new(4, 3), _bigCircleParams = Cells(4, 1, x: -1),
            _texture = Box, _text = line, _textParams = BesidePause,
        }),
        InLevel("first_goal", static line => new InGameTargetHighlight
        {
            _maskRectParams = AroundGoals, _whiteCircleParams = AtNumbers, _text = line, _textParams = BesidePause,
        }),
        InLevel("first_flower", static line => new MatchFourEntry
        {
            _firstCoord = new(3, 4), _secondCoord = new(3, 3), _bigCircleParams = Cells(4, 2, x: -1),
            _texture = Box, _text = line, _textParams = AboveBoosters,
        }),
        InLevel("first_button", static line => new MatchButtonEntry
        {
            _firstCoord = new(4, 4), _secondCoord = new(4, 3), _centerCoord = new(3, 2), _bigCircleParams = Cells(3, 4),
            _texture = Box, _text = line, _textParams = AboveBoard,
        }),
        InLevel("first_bird", static line => new MatchBirdEntry
        {
            _firstCoord = new(4, 3), _secondCoord = new(3, 3), _bigCircleParams = Cells(3, 2, y: -0.5f),
            _texture = Box, _text = line, _textParams = AboveBoard,
        }),
        InLevel("first_flight", static line => new SecondBirdMatchEntry
        {
            _firstCoord = new(4, 1), _secondCoord = new(4, 2), _text = line, _textParams = BesidePause,
        }),
        InLevel("first_multicolour_chip", static line => new MatchMulticolorEntry
        {
            _topCoord = new(3, 4), _bottomCoord = new(3, 3), _bigCircleParams = Cells(5, 2),
            _texture = Box, _text = line, _textParams = AboveBoosters,
        }),
        InLevel("first_multicolour_swap", static line => new MatchMulticolorSecondEntry
        {
            _firstCoord = new(3, 4), _secondCoord = new(3, 3), _bigCircleParams = Cells(1, 2),
            _texture = Box, _text = line, _textParams = AboveBoosters,
        }),
        InLevel("first_fish", static line => new InGameMultipleHighlight
        {
            PlaceOfPointer = static hud => hud.Plate.incomingPoint.Position, _maskRectParams = AroundGoals,
            _whiteCircleParams = AtPlate, _text = line, _textParams = RightOfPlate,
        }),
        InLevel("first_plate", static line => new FillPlateEntry
        {
            _bigCircleParams = TutorialUIParams.Sized(520, 320), _strokeParams = TutorialUIParams.Sized(480, 280),
            _whiteCircleParams = AtPlate,
            _texture = Box, _text = line, _textParams = TutorialUIParams.TextAt(Anchor.Bottom, 500),
        }),
        Booster("pin_lesson", BoosterType.Pin, new int2(3, 2)),
        Novelty("first_boxes", new(0, 1), new(6, 3)),
        InLevel("first_mix", static line => new SpecialCombineEntry
        {
            _firstSlotCoord = new(3, 3), _secondSlotCoord = new(4, 3), _bigCircleParams = Cells(2, 1, 0.5f, 0.5f),
            _texture = Box, _text = line, _textParams = AboveBoosters,
        }),
        Novelty("first_pillows", new(2, 1), new(5, 5)),
        Novelty("first_toys", new(2, 0), new(4, 7)),
        Booster("basket_lesson", BoosterType.Basket, new int2(4, 2)),
        Novelty("first_moths", new(1, 3), new(7, 6)),
        Novelty("first_nets", new(2, 2), new(5, 5)),
        Novelty("first_walls", new(0, 3), new(8, 4)),
        Booster("paw_lesson", BoosterType.PawBooster, new(3, 4), new(4, 4)),
        Novelty("first_eggs", new(1, 2), new(5, 6)),
        Novelty("first_portals", new(0, 3), new(7, 5), spot: "tutorial/spot_portals"),
        Novelty("first_lines", new(2, 0), new(4, 0)),
        Novelty("first_bubbles", new(1, 0), new(7, 3)),
        Novelty("first_belts", new(0, 3), new(8, 3)),
        Novelty("first_thimbles", new(2, 4), new(6, 6)),
        Novelty("first_baskets", new(2, 2), new(7, 4)),
        Novelty("first_bags", new(3, 4), new(5, 6)),
        Novelty("first_extra_moves", new(2, 3), new(6, 6)),
        NewGoal("first_lemons"),
        Novelty("first_bead_boxes", new(1, 2), new(7, 2)),
        Novelty("first_socks", new(3, 3), new(5, 4)),
        Novelty("first_tubes", new(2, 4), new(6, 5)),
        Novelty("first_soap", new(1, 3), new(7, 3)),
        InLevel("first_minute", static line => new InGameMultipleHighlight
        {
            PlaceOfPointer = static hud => hud.GetPlaceBesideClock(), _maskRectParams = AroundGoals,
            _whiteCircleParams = AtNumbers, _text = line, _textParams = BesidePause,
        }),
        Novelty("first_vines", new(4, 4), new(5, 6)),
        Novelty("first_bamboo", new(2, 3), new(3, 6)),
        Novelty("first_pearls", new(2, 0), new(6, 1)),
        Novelty("first_seaweed", new(1, 0), new(7, 0)),
        Novelty("first_carpets", new(1, 0), new(5, 3)),
        NewGoal("first_score"),
        NewGoal("first_mittens"),
        Novelty("first_clocks", new(3, 3), new(5, 6)),
        Novelty("first_wind", new(0, 2), new(8, 5)),
        Novelty("first_cushions", new(2, 3), new(6, 5)),
        Novelty("first_fireworks", new(2, 2), new(5, 5)),
        Novelty("first_pyramids", new(2, 2), new(6, 4)),
        Novelty("first_needles", new(4, 2), new(4, 5)),
        Novelty("first_cakes", new(1, 2), new(7, 3)),
        NewGoal("first_acorns"),
    ];

    static Sprite Box => Art.Get(TutorialUI.BoxSpot);

    // Places for the line. Where the player plays freely, it keeps off the board, and covers the boosters whole: none
    // of their locks and signs may look out from under it.
    static TutorialUIParams BesidePause => AmongButtons(1326).At(Anchor.Bottom, 101, 101);
    static TutorialUIParams RightOfPlate => AmongButtons(640).At(Anchor.BottomRight, -328, 101);
    static TutorialUIParams AmongButtons(float width) => TutorialUIParams.Sized(width, 200) with { KeepsSize = true };
    static TutorialUIParams AboveBoosters => WithPicture.At(new(0.5f, 0.12f), 0, 150);
    static TutorialUIParams AboveBoard => WithPicture.At(Anchor.Top, 0, -715);
    static TutorialUIParams WithPicture => TutorialUIParams.Sized(1240, 340);

    static TutorialUIParams AroundGoals => TutorialUIParams.Sized(452, 316);

    /// <summary>Shows only the paw, which comes from the pet's side.</summary>
    static TutorialUIParams AtNumbers => TutorialUIParams.Sized(0, 0);

    /// <summary>Shows only the paw, at the plate's rim: the plate's word and count stay to be read.</summary>
    static TutorialUIParams AtPlate => TutorialUIParams.PawFromAbove.At(Anchor.Center, 118, 8);

    /// <summary>Shows only the paw, at a booster's upper edge, as its price stands at the lower one.</summary>
    static TutorialUIParams AtBooster => TutorialUIParams.PawFromAbove.At(Anchor.Center, 60, 72);

    /// <summary>The same from the upper left: beside the last booster the screen ends.</summary>
    static TutorialUIParams AtLastBooster =>
        TutorialUIParams.PawFromAbove.At(Anchor.Center, -60, 72) with { rotation = 180 };

    /// <summary>A spotlight on so many cells, whose middle lies that many cells from the lesson's anchor.</summary>
    static TutorialUIParams Cells(int columns, int rows, float x = 0, float y = 0) =>
        TutorialUIParams.Sized(columns + SoftEdge, rows + SoftEdge).At(Anchor.Center, x, y);

    static LocalizedString Line(string key) => new() { localizationKey = $"lesson/{key}" };

    static PlannedLesson InLevel(string name, Func<LocalizedString, BoardLesson> build) =>
        new(name, () => build(Line(name)), SceneName.Game);

    /// <summary>A spotlight on the cells between two corners, and a line.</summary>
    /// <param name="spot">Its shape, which need not light them all.</param>
    static PlannedLesson Novelty(string name, int2 lowerLeft, int2 upperRight, string spot = TutorialUI.BoxSpot)
    {
        var (right, up) = (upperRight.x - lowerLeft.x, upperRight.y - lowerLeft.y);
        return InLevel(name, line => new InGameMultipleHighlight
        {
            Cell = lowerLeft, _maskRectParams = Cells(right + 1, up + 1, right / 2f, up / 2f),
            _whiteCircleParams = new(), _texture = Art.Get(spot), _text = line, _textParams = BesidePause,
        });
    }

    /// <summary>A spotlight on the goal, and a line.</summary>
    static PlannedLesson NewGoal(string name) => InLevel(name, static line => new InGameMultipleHighlight
    {
        _maskRectParams = AroundGoals, _whiteCircleParams = AtNumbers, _text = line, _textParams = BesidePause,
    });

    /// <summary>
    /// A lesson on a booster: first its button, then these cells one after another. Its texts are numbered from 0.
    /// </summary>
    static PlannedLesson Booster(string name, BoosterType type, params int2[] cells)
    {
        return InLevel(name, _ => new BoosterEntry
        {
            _boosterType = type,
            _texture = Box,
            stepParams =
            [
                Step(0, TutorialStepIdentity.Init) with
                {
                    circleParams = TutorialUIParams.Sized(250, 250),
                    whiteCircleParams = type == BoosterType.PawBooster ? AtLastBooster : AtBooster,
                    textParams = TutorialUIParams.TextAt(Anchor.Bottom, 500),
                },
                .. cells.Select((cell, index) => Step(index + 1,
                    index == 0 ? TutorialStepIdentity.Enable : new(TutorialStepType.ActivationStep, index - 1))
                    with { coord = cell }),
            ],
        });

        BoosterTutorialStepParams Step(int number, TutorialStepIdentity identity) => new()
        {
            identity = identity, text = Line($"{name}/{number}"),
            textParams = TutorialUIParams.TextAt(Anchor.Top, -720), circleParams = Cells(1, 1),
        };
    }
}
