/*
 * Builds the collection's card for the quest tab and attaches the view that serves it. The picture
 * opens the collection by itself through its own component, while the main and info buttons only
 * reach the view, which passes presses on as events. The countdown and the shop notice share one
 * place, and a separate component decides which of them is active.
 */
namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionQuestView
{
    public const string Path = "Quest/Collection";

    internal static Node Build()
    {
        // The countdown's place and the notice both use footX and footY, so move them together.
        const float textX = 40, textWidth = 740, footX = -110, footY = -86;
        var entry = new Node("Collection") { Layer = "UI" }.Add(new UIRect { Size = new(QuestCellParts.Width, 430) });
        var card = entry.AddPaper("Card", entry.Size);
        var picture = card.AddImage("Picture", Art.Get("collection/icon"), new(300)).At(-510, 6);
        picture.Node.Add(new Button());
        picture.Node.Add(new ButtonClickSound());
        // Gets no button here, so it finds the one added to this same node above.
        picture.Node.Add(new MonthlyCollectionOpenButton());
        card.AddPhrase("Title", "collection/title", Theme.Heading, new(textWidth, 130)).At(textX, 90)
            .AddCollectionTitle();

        // Stays empty here: the view puts a timer into it on Init.
        var time = card.AddRect("Time").At(footX, footY).Scaled(0.9f);
        var shopAlone = card.AddPhrase("Shop Alone", "collection/shop_alone", Theme.Tip, new(440, 130))
            .At(footX, footY);
        entry.Node.Add(new MonthlyCollectionAvailableStateView
        {
            _availableObj = time.Node,
            _unavailableObj = shopAlone.Node,
        });
        // Off until the collection is ready and its state known, or both would lie on each other.
        shopAlone.Node.Active = false;

        var open = card.AddMainButton("Open", "collection/go").At(405, footY);
        open.Node.Rect!.Width = 430;
        return entry.Node.Add(new MonthlyCollectionQuestView
        {
            _mcButton = open,
            _infoButton = card.AddIconButton("Info", ButtonKind.Plain, "info", size: Theme.Sizes.Touch)
                .At(Anchor.TopRight, -116, -120),
            _timerParent = time.Node,
            _scissorsAnim = card.AddRect("Scissors").At(-490, -60).Scaled(0.6f).Node
                .Add(new Skeleton { Data = SkeletonData.Get("collection/scissors"), StartClip = "idle" }),
        }).Node;
    }
}
