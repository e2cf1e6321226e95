/*
 * Builds the fashion power tab: a sign on top and below it a window onto a tall track. AddTo makes
 * the fixed parts, while BuildTrack waits for OnCreate, when the number of abilities gives the
 * track's height. Ribbon, grades, marker and crown are all placed from the track's foot, so one
 * height means the same place for each of them. The ribbon lies inside a mask; the grades, marker
 * and crown stand beside the mask and aren't cut off.
 */
namespace Purlpaws;

public sealed partial class FashionPowerTab
{
    /// <summary>Room below the track for the marker, and above it for the crown.</summary>
    const float Foot = 110, Headroom = 300;

    // From the foot upwards.
    readonly List<Image> _fillBars = new();
    /// <summary>
    /// Stacked from the foot like the ribbon's strips, but with a height of their own, so the two
    /// lists can differ in length.
    /// </summary>
    readonly List<SpriteAlphaTransition> _fillStarBars = new();

    /// <summary>
    /// Stands on the rail, outside this tab's node, and so stays visible while the tab is closed.
    /// </summary>
    public required WardrobeTabButton WardrobeTabButton { get; init; }
    public required CanvasGroup CanvasGroup { get; init; }
    public required ScrollView _scrollRect { get; init; }

    /// <summary>Holds the ribbon, and cuts it off at the last grade.</summary>
    public required UIRect _barMask { get; init; }

    public required Node _gradeRoot { get; init; }

    /// <summary>The marker at the ribbon's end.</summary>
    public required UIRect _topElement { get; init; }

    public required TextProxy _currentScoreText { get; init; }
    /// <summary>
    /// A sibling of the marker, not its child: SetCurrentScore has to move it after the marker. The
    /// jump moves only the figure inside, so the holder's height stays true meanwhile.
    /// </summary>
    public required UIRect _crownHolder { get; init; }
    public required Skeleton _spineAnimation { get; init; }

    internal static FashionPowerTab AddTo(IHasNode cabinet, WardrobeTabButton button)
    {
        const float aside = -42, signHeight = 260;
        var tab = cabinet.AddRect("Fashion Power").Fill();
        var window = tab.AddScrollView("Window", default).Fill(new Edges(0, 0, signHeight, 0));
        AddSign(tab, signHeight);
        // Pivot and anchor are both at the bottom, so an offset of 0 shows the track's foot and a
        // negative one shows higher parts. SetCurrentScore and UpdateVisibility count on this
        // sign.
        window.Content.WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        var track = window.Content.AddRect("Track").At(Anchor.Bottom, aside, Foot);
        // Has no size until BuildTrack sets it; the bottom pivot makes it grow upwards from the
        // track's foot.
        var mask = track.AddElement("MaskForFillBar", default, new RectMask()).WithPivot(Anchor.Bottom).At(0, 0);
        mask.AddOrnament("Groove", "wardrobe/track").Fill();
        var grades = track.AddRect("Grades");
        var marker = track.AddOrnament("Marker", "wardrobe/marker", new(260, 104));
        var crown = track.AddRect("Crown Holder");
        var figure = crown.AddRect("Crown").At(0, _crownIconAnchoredPosition.Y);
        return tab.Node.Add(new FashionPowerTab
        {
            WardrobeTabButton = button,
            CanvasGroup = tab.Node.Add(new CanvasGroup()),
            _scrollRect = window,
            _barMask = mask.Node.Rect!,
            _gradeRoot = grades.Node,
            _topElement = marker.Node.Rect!,
            _currentScoreText = marker.AddText("Score", "", Theme.Heading, new(200, 90)).At(0, 5),
            _crownHolder = crown,
            _spineAnimation = figure.Node.Add(
                new Skeleton { Data = SkeletonData.Get("ui/wardrobe_crown"), StartClip = "static" }),
        });
    }

    /// <summary>The wardrobe mostly opens on this tab, so it has to say what it is about; a tap tells more.</summary>
    static void AddSign(UIRect tab, float height)
    {
        const float width = 700, textWidth = 620;
        var sign = tab.AddImage("Sign", Art.Get("ui/tile"), new(width, height))
            .WithPivot(Anchor.Top).At(Anchor.Top, 0, -8);
        sign.AddPhrase("Title", "wardrobe/power/title", Theme.Heading, new(540, 84)).At(Anchor.Top, 0, -66);
        sign.AddPhrase("Text", "wardrobe/power/text", Theme.SmallText, new(textWidth, 130)).At(Anchor.Top, 0, -164);
        sign.AddIcon("Info", "info", 64).At(Anchor.TopRight, -52, -54);
        sign.Node.Add(new ButtonClickSound());
        // The button sits on the sign itself, so the whole sign takes the tap and not just the
        // icon.
        sign.Node.Add(new FpInfoPopupButton { _button = sign.Node.Add(new Button()) });
    }

    /// <summary>
    /// Call once, since the strips are appended to the lists. Four grades give a height of 4 * 450
    /// = 1800 and a content of 110 + 1800 + 300 = 2210.
    /// </summary>
    void BuildTrack(float height)
    {
        var ribbon = Art.Get("wardrobe/ribbon");
        _barMask.Size = new Vector2(ribbon.Size.X, height);
        _scrollRect.Content.Height = Foot + height + Headroom;
        // Strips are stacked until they cover the height, and the mask cuts off what juts out.
        // With strips of 500, a height of 1800 takes four, of which the last shows only 300. A
        // height of zero makes none.
        for (float y = 0; y < height; y += ribbon.Size.Y)
        {
            var bar = _barMask.AddOrnament("Ribbon", "wardrobe/ribbon", ribbon.Size);
            (bar.FillShape, bar.Fill) = (FillShape.FromBottom, 0);
            _fillBars.Add(bar.WithPivot(Anchor.Bottom).At(Anchor.Bottom, 0, y));
        }
        // The step reads the strip just added, so the list is never empty here and the strip's own
        // height sets the distance.
        for (float y = 0; y < height; y += _fillStarBars[^1].Node.Rect!.Height)
            _fillStarBars.Add(SpriteAlphaTransition.AddTo(_barMask).WithPivot(Anchor.Bottom).At(Anchor.Bottom, 0, y));
    }
}
