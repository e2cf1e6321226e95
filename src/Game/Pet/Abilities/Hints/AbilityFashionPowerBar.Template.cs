/*
 * Builds the bar's node tree in code and hands its parts to the component that animates them.
 * Heights run down from the bar's own node: a masked window holds the ribbon and its fill, while
 * the ribbon's end, the grades and the crown hang outside that mask. The crown's fall and climb
 * are worked out from the heights of window and grades, so sizes changed here move its stops too.
 */
namespace Purlpaws;

public sealed partial class AbilityFashionPowerBar
{
    const float RibbonWidth = 220, RibbonLength = 880, GradeDistance = 340;
    const int StarCount = 8;

    /// <summary>The bar hangs down from its own place.</summary>
    internal static AbilityFashionPowerBar AddTo(IHasNode parent)
    {
        var bar = parent.AddRect("Fashion Power Bar");
        // SetupViewParams adds one base to this order and to the crown's 45. The grades take 36
        // plus that base, so the three numbers must keep their order.
        var rootCanvas = bar.Node.Add(new Canvas { SortingLayer = DrawLayers.Popup, SortingOrder = 20 });
        var shine = bar.AddOrnament("Shine", "board/fx/glow", new(760));
        shine.Color = Theme.Colors.Reward;

        // Outside the window, or the mask would clip it. CrownFall slides it down as the mask
        // opens, which keeps it at the ribbon's cut edge.
        var end = bar.AddOrnament("End", "abilities/parts/ribbon_end", new(RibbonWidth, 200)).WithPivot(Anchor.Top);
        var window = bar.AddElement("Window", new(Screen.Width, RibbonLength), new RectMask()).WithPivot(Anchor.Top);
        window.AddOrnament("Ribbon", "abilities/parts/ribbon", new(RibbonWidth, RibbonLength));
        var fill = window.AddOrnament("Fill", "abilities/parts/ribbon_fill", new(RibbonWidth, 2 * GradeDistance))
            .At(Anchor.Bottom, 0, GradeDistance);
        fill.FillShape = FillShape.FromBottom;
        SpriteAlphaTransition[] stars = [.. Enumerable.Range(0, StarCount).Select(index => AddStar(fill, index))];
        // Covers the same stretch as the fill, from -880 up to -200, so the middle grade, 340 up,
        // meets the fill's edge at a share of 0.5.
        var grades = bar.AddRect("Grades", new(RibbonWidth, 2 * GradeDistance)).At(0, GradeDistance - RibbonLength);
        var rosette = bar.AddOrnament("Rosette", "abilities/parts/rosette", new(340));
        // The crown hides it until it falls.
        rosette.AddIcon("Heart", "heart", 90).At(0, -4);

        // On both sides of the rosette: the pet in its new clothes sits below it.
        var texts = bar.AddElement("Gain", default, new CanvasGroup()).At(430, 0);
        var gain = texts.AddText("Amount", "", Theme.Title with { Size = 200, Color = Theme.Colors.Reward });
        texts.AddPhrase("Name", "ability/hint/power", Theme.Title, new(480, 220)).At(-860, 0);

        var holder = bar.AddRect("Crown Holder");
        // Over the grades, whose lines would strike its number out.
        var holderCanvas = holder.Node.Add(new Canvas { SortingLayer = DrawLayers.Popup, SortingOrder = 45 });
        // Bounces and scales apart from the holder, whose own slide follows the power. The number
        // hangs on the holder and so keeps its size.
        var scaler = holder.AddRect("Crown Scaler");
        var crown = scaler.AddElement("Crown", default, new Skeleton { Data = SkeletonData.Get("abilities/crown") });
        crown.Node.LocalScale = new Vector2(0.9f);

        return bar.Node.Add(new AbilityFashionPowerBar
        {
            rootCanvas = rootCanvas,
            crownHolderCanvas = holderCanvas,
            rootGroup = bar.Node.Add(new CanvasGroup { CatchesTouches = false }),
            backgroundMask = window,
            fillBar = grades,
            ribbonBackground = fill,
            stars = stars,
            crownHolder = holder,
            crownScaler = scaler,
            ribbonShine = shine.Node.Rect!,
            ribbonBottom = end.Node.Rect!,
            ribbonScaler = rosette.Node.Rect!,
            crown = crown,
            textsGroup = texts,
            scoreText = gain,
            fpCurrentText = holder.AddText("Power", "", Theme.Title with { Size = 72 }).At(0, -20),
        });
    }

    static SpriteAlphaTransition AddStar(IHasNode fill, int index)
    {
        // 680 / 8 makes 85, so the stars tile the fill, with centres from 42.5 to 637.5. ShowPower
        // counts on that: at a share of 0.5, star 3 gets 1 and star 4 gets 0.
        const float size = 2 * GradeDistance / StarCount;
        var star = fill.AddIcon("Star", "star_on", size).At(Anchor.Bottom, 0, size * (index + 0.5f));
        star.FillShape = FillShape.FromBottom;
        return star.Node.Add(new SpriteAlphaTransition { Images = [star] });
    }
}
