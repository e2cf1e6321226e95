namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionQuestView
{
    public const string Path = "Quest/Collection";

    internal static Node Build()
    {
        const float textX = -170, textWidth = 520;
        var entry = new Node("Collection") { Layer = "UI" }.Add(new UIRect { Size = new(1430, 480) });
        // Low, since it lies over the list of quests; and on under the bar of tabs, or the list would show in between.
        const float height = 290, underBar = 120;
        var paper = entry.AddPaper("Card", new(entry.Width, height + underBar)).At(0, -130 - underBar / 2);
        var card = paper.AddRect("Row", new(entry.Width, height)).At(0, underBar / 2);
        var picture = card.AddImage("Picture", Art.Get("collection/icon"), new(250)).At(-570, 14);
        picture.Node.Add(new Button());
        picture.Node.Add(new ButtonClickSound());
        picture.Node.Add(new MonthlyCollectionOpenButton());
        card.AddPhrase("Title", "collection/title", Theme.Heading, new(textWidth, 140)).At(textX, 52)
            .AddCollectionTitle();

        var time = card.AddRect("Time").At(textX, -72);
        var shopAlone = card.AddPhrase("Shop Alone", "collection/shop_alone", Theme.Tip, new(textWidth, 100))
            .At(textX, -72);
        entry.Node.Add(new MonthlyCollectionAvailableStateView
        {
            _availableObj = time.Node,
            _unavailableObj = shopAlone.Node,
        });
        shopAlone.Node.Active = false;

        var open = card.AddMainButton("Open", "collection/go").At(320, 0);
        open.Node.Rect!.Width = 430;
        return entry.Node.Add(new MonthlyCollectionQuestView
        {
            _mcButton = open,
            _infoButton = card.AddIconButton("Info", ButtonKind.Plain, "info", size: Theme.Sizes.Touch)
                .At(Anchor.Right, -96, 0),
            _timerParent = time.Node,
            _scissorsAnim = card.AddRect("Scissors").At(-480, -80).Scaled(0.7f).Node
                .Add(new Skeleton { Data = SkeletonData.Get("collection/scissors"), StartClip = "idle" }),
        }).Node;
    }
}
