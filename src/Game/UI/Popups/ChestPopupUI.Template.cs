/*
 * Builds the chest popup's object tree and the slots on its shelf. Build makes the screen, chest,
 * shelf and list, then hands them to the view, whose StoreRoutine moves them. AddSlot is called
 * there once for each garment already shelved and then once more for the new one, whose slot is
 * therefore the last.
 */
namespace Purlpaws;

public sealed partial class ChestPopupUI
{
    public const string Template = nameof(ChestPopupUI);

    /// <summary>Garments are smaller on the shelf than in their own chest size, so that three fit.</summary>
    const float SlotScale = 0.7f;

    const float ShelfWidth = Theme.Sizes.BodyWidth - 2 * Theme.Space.Small;

    static readonly Vector2 slotSize = new(ShelfWidth / 3, 380);

    internal static void Register() => Templates.Register(Template, Build);

    static Node Build()
    {
        // Beyond the edge of the tallest screen.
        const float away = 1900;
        var screen = Kit.NewScreen(Template);
        var backdrop = screen.AddBackdrop();

        var chest = screen.AddRect("Chest").Node.Add(new Skeleton { Data = SkeletonData.Get("ui/chest") });
        chest.Node.LocalScale = new Vector2(1.3f);
        var panel = screen.AddPanel("Shelf", "chest/title");
        var board = panel.AddInset("Board", new(Theme.Sizes.BodyWidth, slotSize.Y + 2 * Theme.Space.Small));
        var list = board.AddList("Clothes", new(ShelfWidth, slotSize.Y), along: Axis.Across);

        // The initializer runs before the outer Add, so both animators exist by the time OnCreate
        // calls Init on them.
        return screen.Node.Add(new ChestPopupUI
        {
            Backdrop = backdrop,
            anim = chest,
            scrollRect = list,
            chestItemsRoot = list.Content.Node,
            chestAnimator = chest.Node.Add(new TransformAnimator
            {
                start = Marker(-away),
                destination = Marker(-480),
                duration = Theme.Motion.Slow,
                playBackEaseType = Theme.Motion.Go,
            }),
            panelAnimator = panel.Frame.Node.Add(new UITransformAnimator
            {
                start = Marker(away),
                destination = Marker(420),
                duration = Theme.Motion.Slow,
                easeType = Theme.Motion.Come,
                // Time to see the new garment in its place.
                playBackDelay = 0.7f,
                playBackEaseType = Theme.Motion.Go,
            }),
        }).Node;

        // Each call makes a separate node, so no two ends of a movement share one. The chest rises
        // from -1900 to -480, while the shelf drops from 1900 to 420.
        Node Marker(float y) => screen.AddRect("Marker").At(0, y).Node;
    }

    /// <returns>Where a garment hangs, at the end of the shelf.</returns>
    Node AddSlot()
    {
        var slot = chestItemsRoot.AddRect("Place", slotSize)
            .AddOrnament("Tile", "ui/tile", slotSize - new Vector2(Theme.Space.Small)).AddRect("Slot").Node;
        // StoreRoutine shrinks the flying garment by the same factor, so its size doesn't jump
        // when Shelve hangs it here.
        slot.LocalScale = new Vector2(SlotScale);
        return slot;
    }
}
