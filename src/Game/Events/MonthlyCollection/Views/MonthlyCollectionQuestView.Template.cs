namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionQuestView
{
    public const string Path = "Quest/Collection";

    internal static Node Build()
    {
        const float textX = 150;
        var entry = new Node("Collection") { Layer = "UI" }.Add(new UIRect { Size = new(1430, 480) });
        var card = entry.AddPaper("Card", entry.Size);
        var picture = card.AddImage("Picture", Art.Get("collection/icon"), new(340)).At(-490, 30);
        picture.Node.Add(new Button());
        picture.Node.Add(new ButtonClickSound());
        picture.Node.Add(new MonthlyCollectionOpenButton());
        card.AddRibbon("Title", "collection/title", 920).At(textX - 20, 145)
            .Part<TextProxy>("Words").AddCollectionTitle();

        var time = card.AddRect("Time").At(textX, 18);
        var shopAlone = card.AddPhrase("Shop Alone", "collection/shop_alone", Theme.Text, new(800, 90)).At(textX, 18);
        entry.Node.Add(new MonthlyCollectionAvailableStateView
        {
            _availableObj = time.Node,
            _unavailableObj = shopAlone.Node,
        });
        shopAlone.Node.Active = false;

        return entry.Node.Add(new MonthlyCollectionQuestView
        {
            _mcButton = card.AddMainButton("Open", "collection/go").At(textX, -126),
            _infoButton = card.AddIconButton("Info", ButtonKind.Plain, "info", size: Theme.Sizes.Touch)
                .At(Anchor.TopRight, -84, -84),
            _timerParent = time.Node,
            _scissorsAnim = card.AddRect("Scissors").At(-340, -110).Node
                .Add(new Skeleton { Data = SkeletonData.Get("collection/scissors"), StartClip = "idle" }),
        }).Node;
    }
}
