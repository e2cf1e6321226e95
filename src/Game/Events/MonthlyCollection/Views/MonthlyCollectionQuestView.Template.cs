namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionQuestView
{
    public const string Path = "Quest/Collection";

    internal static Node Build()
    {
        const float textX = -190, textWidth = 500;
        var entry = new Node("Collection") { Layer = "UI" }.Add(new UIRect { Size = new(1430, 480) });
        // It lies over the list of quests, on a cloth like that of the tab's head.
        entry.AddImage("Cloth", Art.Get("quests/tab/head"), new(1536, 480)).At(0, -130).Node.LocalScale = new(1, -1);
        var card = entry.AddPaper("Card", new(1400, 260)).At(0, -118);
        var picture = card.AddImage("Picture", Art.Get("collection/icon"), new(220)).At(-560, 6);
        picture.Node.Add(new Button());
        picture.Node.Add(new ButtonClickSound());
        picture.Node.Add(new MonthlyCollectionOpenButton());
        card.AddPhrase("Title", "collection/title", Theme.Heading, new(textWidth, 90)).At(textX, 44)
            .AddCollectionTitle();

        var time = card.AddRect("Time").At(textX, -48);
        var shopAlone = card.AddPhrase("Shop Alone", "collection/shop_alone", Theme.Tip, new(textWidth, 100))
            .At(textX, -48);
        entry.Node.Add(new MonthlyCollectionAvailableStateView
        {
            _availableObj = time.Node,
            _unavailableObj = shopAlone.Node,
        });
        shopAlone.Node.Active = false;

        var open = card.AddMainButton("Open", "collection/go").At(295, 0);
        open.Node.Rect!.Width = 420;
        return entry.Node.Add(new MonthlyCollectionQuestView
        {
            _mcButton = open,
            _infoButton = card.AddIconButton("Info", ButtonKind.Plain, "info", size: Theme.Sizes.Touch)
                .At(Anchor.Right, -116, 0),
            _timerParent = time.Node,
            _scissorsAnim = card.AddRect("Scissors").At(-520, -42).Scaled(0.5f).Node
                .Add(new Skeleton { Data = SkeletonData.Get("collection/scissors"), StartClip = "idle" }),
        }).Node;
    }
}
