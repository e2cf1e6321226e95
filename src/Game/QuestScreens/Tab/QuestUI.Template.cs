/*
 * Builds the quest screen and registers it as a template. A board holds two scrolling lists, for
 * quests and for achievements, with the head, the tabs and the buttons in a layer in front. The
 * QuestUI component comes last, because its required properties take the finished parts. Both
 * lists start switched off, so a page is seen only once its window is turned on. The separators
 * are added later, among the rows of the finished screen.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

public sealed partial class QuestUI
{
    /// <summary>What is seen at once, to be drawn on other threads before the screen comes.</summary>
    internal static readonly string[] Scenery =
    [
        "scenes/pinboard", "quests/tab/head", "quests/tab/card", "quests/tab/card_locked", "quests/tab/card_blue",
        "ui/tab_strip", "ui/button_frame_square", "ui/icon_close",
    ];

    const float HeadHeight = 290, SeparatorHeight = 170;

    /// <summary>Ribbons stand left of the middle, because some have the remaining time beside them.</summary>
    const float RibbonX = -250;

    /// <summary>The head lies over the rows and their items, and the bar of tabs over the head.</summary>
    const int HeadOrder = 40;

    public required Button closeButton { get; init; }
    public required Tabs Pages { get; init; }
    public required Node noQuestsObj { get; init; }
    public required LayoutGroup _questContent { get; init; }
    public required LayoutGroup _achievementContent { get; init; }
    public required Node _monthlyCollectionParent { get; init; }

    internal static void Register() => Templates.Register(Footprint.Quest, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.Quest, DrawLayers.BottomPanel);
        screen.Node.Add(
            new UIAnimatorSlide { direction = WindowSlideTween.Direction.Bottom, easeType = Ease.OutCubic });
        var board = screen.AddRect("Board").Fill();
        board.AddImage("Cork", Art.Get("scenes/pinboard"), Art.Get("scenes/pinboard").Size)
            .WithPivot(Anchor.Top).At(Anchor.Top);
        var quests = AddList(board, "Quests");
        // Quest rows state their height in a LayoutElement, such as 340 for a common row and 460
        // for a banner, and this list has to apply it. The achievements' list is left without.
        quests.SetsHeights = true;
        var achievements = AddList(board, "Achievements");

        var front = board.AddRect("Front").Fill();
        // The "New" marks of the rows have canvases of their own at order 10 on this same layer.
        // The head must stay above that, or the marks would show over it while scrolling.
        front.Node.Add(new Canvas { SortingLayer = DrawLayers.BottomPanel, SortingOrder = HeadOrder });
        var head = front.AddImage("Head", Art.Get("quests/tab/head"), Art.Get("quests/tab/head").Size)
            .WithPivot(Anchor.Top).At(Anchor.Top);
        var pages = head.AddTabs("Pages", "quest/tab/quests", "quest/tab/achievements").At(Anchor.Top, 0, -118);
        var guide = head.AddIconButton("Guide", ButtonKind.Frame, "crown", size: Theme.Sizes.Touch)
            .At(Anchor.TopLeft, 130, -120);
        var close = head.AddIconButton("Close", ButtonKind.Frame, "close", size: Theme.Sizes.Touch)
            .At(Anchor.TopRight, -130, -120);
        foreach (var button in pages.Buttons.Append(guide).Append(close)) button.Node.Add(new BlockableButton());

        // The initializer also builds: the note for an empty list is added to the quests before
        // the collection's place, so their order here is their order in the list.
        var tab = screen.Node.Add(new QuestUI
        {
            mainPanel = board.Node,
            closeButton = close,
            Pages = pages,
            noQuestsObj = AddNothingToDo(quests),
            _questContent = quests,
            _achievementContent = achievements,
            _monthlyCollectionParent = quests.AddRect("Collection")
                .Pinned(Anchor.Bottom, 0, BottomPanelUI.Height + EXPANDED_LAYOUT_HEIGHT / 2f).Node,
        });
        // Wired last, since the handler belongs to the component made just above.
        guide.Clicked += tab.OpenFpGuide;
        return tab.Node;
    }

    /// <summary>
    /// Adds a list of rows. It continues under the head and the bar of tabs, so that a row has loaded when it comes
    /// into sight.
    /// </summary>
    static ColumnLayout AddList(UIRect board, string name)
    {
        var window = board.AddElement(name, default, new TouchArea()).Fill();
        window.Node.Add(new RectMask());
        // The width is fixed and the height starts at 0, to be fitted to the rows. With its pivot
        // at the top, the list grows downwards.
        var rows = window.AddRect("Rows", new(QuestCellParts.Width, 0)).WithPivot(Anchor.Top).At(Anchor.Top);
        rows.Node.Add(new SizeFitter { Width = false });
        // The borders lie outside the window, 100 above and 50 below, so a row counts as visible a
        // little before it is and a little after.
        window.Node.Add(new ContentControlledScrollRect
        {
            Content = rows,
            topBorder = window.AddRect("Top").At(Anchor.Top, 0, 100).Node,
            bottomBorder = window.AddRect("Bottom").At(Anchor.Bottom, 0, -50).Node,
        });
        window.Node.Active = false;
        // The window fills the whole board, so the padding has to keep the first row clear of the
        // head (290 and a space) and let the last one scroll above the bottom panel.
        return rows.Node.Add(new ColumnLayout
        {
            Spacing = Theme.Space.Small,
            Alignment = Anchor.Top,
            Padding = new Edges(0, 0, HeadHeight + Theme.Space.Normal, BottomPanelUI.Height + Theme.Space.Large),
        });
    }

    /// <summary>
    /// The layout sits on "Rows", directly inside the window. A node put between the two would make
    /// this return the wrong one.
    /// </summary>
    static Node WindowOf(LayoutGroup list) => list.Node.Parent!;

    static Node AddNothingToDo(LayoutGroup list)
    {
        // The height of 0 is only a start; the LayoutElement asks the list for 280.
        var note = list.AddOrnament("Nothing To Do", "quests/tab/card", new(QuestCellParts.Width, 0)).Off();
        note.Node.Add(new LayoutElement { PreferredHeight = 280 });
        note.AddOrnament("Picture", "ui/nav/play", new(200)).At(QuestCellParts.TargetX, 6);
        // 940 wide around 130, the text runs from -340 to 600, clear of the picture, which ends at
        // -410.
        note.AddPhrase("Text", "quest/tab/nothing", Theme.Text, new(940, 200)).At(130, 6);
        return note.WithMirroredParts().Node;
    }

    /// <summary>A thread across the board, with a ribbon on it if it has a title.</summary>
    UIRect AddSeparator(string? titleKey)
    {
        var line = _questContent.AddRect("Separator", new(QuestCellParts.Width, 0));
        // Without a title the line is only a gap with a thread, as high as a large space; with one
        // it needs 170 for the ribbon.
        line.Node.Add(new LayoutElement { PreferredHeight = titleKey == null ? Theme.Space.Large : SeparatorHeight });
        line.AddOrnament("Thread", "quests/tab/thread", new(QuestCellParts.Width, 60));
        if (titleKey == null) return line;
        // At a scale of 0.8 the 940 become 752, so around -250 the ribbon ends at 126 and leaves
        // room for a timer on its right. It lets touches through, so that it doesn't get in the
        // way of scrolling.
        var ribbon = line.AddRibbon("Title", titleKey, 940).At(RibbonX, -8).Mirrored();
        (ribbon.Node.LocalScale, ribbon.CatchesTouches) = (new Vector2(0.8f), false);
        return line;
    }

    /// <summary>
    /// The separator comes back without a countdown; the caller has to call Init, which creates the
    /// timer inside the anchor made here.
    /// </summary>
    QuestDailySeparator AddTimedSeparator(string titleKey)
    {
        var line = AddSeparator(titleKey);
        var timer = line.AddRect("Timer").At(385, 0).Mirrored();
        return line.Node.Add(new QuestDailySeparator { _timerAnchor = timer.Node });
    }
}
