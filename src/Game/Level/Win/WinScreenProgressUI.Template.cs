namespace Purlpaws;

public sealed partial class WinScreenProgressUI
{
    /// <summary>The length of the bar, from its first level to its last.</summary>
    internal const float BarWidth = 706;

    /// <summary>Chests take the title's place above the bar. Below it, Thai's tall marks need room under the chests'
    /// numbers, which grow while they beat, and Arabic's tails above the last line.</summary>
    const float TitleBelowBarY = -99, BoxesBarY = -1;

    /// <summary>The height of the panel's lowest line, which says how many levels are left.</summary>
    const float LevelsLeftY = -152, LevelsLeftBelowTitleY = -164;

    /// <summary>Without that line, the rest moves to the panel's middle.</summary>
    const float WithoutLevelsLeftY = -41;

    static readonly Vector2 paperSize = new(1280, 436);

    static readonly ParticleSettings _shineParticles = new()
    {
        Loops = true, Rate = 9, Shape = EmitterShape.Circle(ItemSize / 2),
        Size = (40, 80), SizeOverLife = [0, 1, 0], Lifetime = 0.8f, Spin = (-90, 90),
    };

    /// <summary>The item stands where its bar ends.</summary>
    static Vector2 ItemPlace => new(450 * Kit.ReadingWay, 10);

    /// <summary>The middle of what stands beside the item.</summary>
    static float TextX => -170 * Kit.ReadingWay;

    /// <summary>Adds the bar, switched off until it is shown.</summary>
    internal static WinScreenProgressUI AddTo(IHasNode parent, float y, float buttonY)
    {
        var root = parent.AddRect("Progress", paperSize).At(0, y);
        var panel = root.AddElement("Panel", paperSize, new CanvasGroup());
        panel.AddPaper("Sheet", paperSize).At(0, -18);
        var way = panel.AddRect("Way");
        var plainBar = AddDoubleBar(way, "Bar", -40);
        var boxesBar = AddDoubleBar(way, "Bar With Boxes", BoxesBarY);
        // Smaller than its picture, to leave a corner to the info button.
        var garment = panel.AddElement("Garment", new(240), new TouchArea { Enabled = false })
            .At(ItemPlace.X, ItemPlace.Y);
        garment.AddOrnament("Medallion", "win/medallion", new(420));

        var boxes = way.AddRect("Boxes").At(TextX, BoxesBarY).Off();
        var counter = panel.AddRect("Counter").At(ItemPlace.X, -172).AddOrnament("Tag", "ui/tag", new(250, 86)).Off();
        var left = panel.AddRect("Levels Left").At(TextX, LevelsLeftY).Off();
        var ready = AddTitle(panel, "Knitted", "win/knitted", 0).Off();
        var fader = root.AddOrnament("Fader", null, new(8000)).Off();
        fader.Color = Theme.Colors.Backdrop;
        var item = root.AddRect("Item").At(ItemPlace.X, ItemPlace.Y);

        return root.Node.Add(new WinScreenProgressUI
        {
            _root = root,
            _progressGroup = panel,
            _sliderNoBoxes = plainBar,
            _sliderWithBoxes = boxesBar,
            Way = way,
            _knitMarker = way.AddRect("Marker").Node,
            _clothingTitle = AddTitle(way, "Title", "win/for_party", 84),
            plainTitle = AddTitle(way, "Plain Title", "win/to_knit", 84).Off().Node,
            _clothCounterRoot = counter.Node,
            _clothCounterText = counter.AddText("Count", "", Theme.Number, new(210, 70)),
            _clothInfoButton = panel.AddIconButton("Info", ButtonKind.Second, "info", size: Theme.Sizes.Touch)
                .At(ItemPlace.X + 190 * Kit.ReadingWay, ItemPlace.Y + 150).Off(),
            Garment = garment,
            _oneLeftLabel = left.Node,
            _oneLeftLabelText = left.AddText("Text", "", Theme.SmallText, new(BarWidth, 64)),
            _milestoneRewardCount =
                item.AddText("Amount", "", Theme.Count with { Size = 68 }, new(210, 80)).At(0, -92).AsTimes().Off(),
            _knittingReadyRoot = ready.Node,
            _knittingReadyCompleteButton =
                panel.AddMainButton("Finish Knitting", "win/finish_knitting").At(0, buttonY - y).Off(),
            // The row of buttons leaves it no room below.
            _knittingReadyShiftY = 0,
            _clothParent = item.Node,
            _clothesAnim = root.AddElement("Colours", default,
                new Skeleton { Data = SkeletonData.Get("win/yarn_colours"), StartClip = "idle" }).Off(),
            _backgroundFader = fader.Node.Add(new CanvasGroup()),
            _levelExtraRewardsRoot = boxes.Node,
            _animatedSliderLevelExtraRewards = boxes.Node.Add(new AnimatedSliderMacroWinStreakView
            {
                winStreacksRoot = boxes.AddRect("Points").Node,
                filed = boxes.AddRect("Stretch", new(BarWidth, 0)),
                slider = boxesBar._sliderFront,
                pointY = 0,
            }),
            _rewardBoxScalePoints = [new(1, 0.56f), new(3, 0.5f)],
        }).Off();
    }

    static DoubleSlider AddDoubleBar(IHasNode panel, string name, float y)
    {
        var groove = panel.AddGroove(name, BarWidth).At(TextX, y);
        var lit = groove.AddFilling("Back");
        lit.Part<Image>("Filling").Alpha = 0.5f;
        return groove.Node.Add(new DoubleSlider
        {
            _sliderBack = lit,
            _sliderFront = groove.AddFilling("Front"),
            _fillFrontSlider = true,
        });
    }

    static TextProxy AddTitle(IHasNode panel, string name, string key, float y) =>
        panel.AddPhrase(name, key, Theme.Heading with { Size = 56 }, new(BarWidth + Kit.GrooveHeight, 90)).At(TextX, y);
}
