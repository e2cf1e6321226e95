/*
 * Registers the template of one belt piece, in which the picture, the arrow and the Conveyor logic
 * share a single Belt, so that they follow the same run.
 */
namespace Purlpaws.Match3;

static class ConveyorTemplates
{
    public static void Register() => Templates.Register("Conveyor", static () =>
    {
        var piece = new Node("Conveyor") { Layer = Match3Scene.Layer };
        // Starts hidden; Belt.Lay shows it only where an open belt begins or ends.
        var end = piece.Add(new Whirl { SortingLayer = DrawLayers.SlotFront, SortingOrder = -1, Enabled = false });
        var belt = piece.Add(new Belt { End = end, SortingLayer = DrawLayers.Slots, SortingOrder = 5 });
        piece.Add(new BeltArrow { Belt = belt, SortingLayer = DrawLayers.Slots, SortingOrder = Jelly.OrderAbove });
        piece.Add(new Conveyor { Belt = belt });
        return piece;
    });
}
