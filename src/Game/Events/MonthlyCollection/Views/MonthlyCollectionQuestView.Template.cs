namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionQuestView
{
    public const string Path = "Quest/Collection";

    internal static Node Build()
    {
        var entry = new Node("Collection") { Layer = "UI" }.Add(new UIRect { Size = new(1420, 430) });
        var card = entry.AddPaper("Card", entry.Size);
        card.AddOrnament("Icon", "collection/icon", new(300)).At(-500, 20);
        card.AddRibbon("Title", "", 900).At(130, 110).Part<TextProxy>("Words").AddCollectionTitle();
        var lines = card.AddRow("Lines", Theme.Space.Normal).At(130, -20);
        var open = card.AddMainButton("Open", "collection/go").At(130, -120);
        return entry.Node.Add(new MonthlyCollectionQuestView
        {
            _mcButton = open,
            _infoButton = card.AddIconButton("Info", ButtonKind.Plain, "info", size: Theme.Sizes.Touch)
                .At(Anchor.TopRight, -90, -90),
            _timerParent = lines.AddRect("Time").Node,
            _scissorsAnim = card.AddRect("Scissors").At(-340, -90).Node
                .Add(new Skeleton { Data = SkeletonData.Get("collection/scissors"), StartClip = "idle" }),
        }).Node;
    }
}
