/*
 * Registers the recipe for an empty cell under the name by which Templates knows it. Each run
 * builds a new node with its pictures, touch area and Slot; the marks and the outline start
 * switched off until a hint or a selection needs them.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

static class SlotTemplates
{
    public static void Register() => Templates.Register("SlotEmpty", static () =>
    {
        var cell = new Node("SlotEmpty") { Layer = Match3Scene.Layer };
        cell.Add(new SlotLook
        {
            Ground = new Node("Ground", cell).Add(new SpriteRenderer { SortingLayer = DrawLayers.Slots }),
            // Under a pillow: that may be the goal, and stays in sight.
            HintMark = AddMark("hint", order: 4),
            SelectionMark = AddMark("selection", order: Jelly.OrderAbove + 1),
            Outline = new Node("Outline", cell).Add(new CellOutline
            {
                Stitch = Art.Get("board/hint_stitch"),
                SortingLayer = DrawLayers.Slots, SortingOrder = Jelly.OrderAbove, Enabled = false,
            }),
        });
        // As large as the distance between cells, so the touch areas of neighbours meet without a
        // gap.
        cell.Add(new BoxCollider { Size = new Vector2(ProjectParameters.SlotOffset) });
        cell.Add<BlockableCollider>();
        // Comes last, because Slot.OnCreate looks up the SlotLook and the Collider on this node.
        cell.Add<Slot>();
        return cell;

        SpriteRenderer AddMark(string art, int order) => new Node(art, cell).Add(new SpriteRenderer
        {
            Sprite = Art.Get("board/" + art), SortingLayer = DrawLayers.Slots, SortingOrder = order, Enabled = false,
        });
    });
}
