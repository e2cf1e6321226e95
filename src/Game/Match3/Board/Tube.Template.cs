/*
 * Registers the factory for "Tube", which builds a node with a back and a front look in separate
 * sorting layers.
 */
namespace Purlpaws;

/// <summary>Builds a tube.</summary>
static class TubeTemplates
{
    public static void Register() => Templates.Register("Tube", static () =>
    {
        var tube = new Node("Tube") { Layer = Match3Scene.Layer };
        // The looks join the node before the Tube does, since its initializer runs first.
        tube.Add(new Tube
        {
            Looks =
            [
                tube.Add(new TubeLook { IsFront = false, SortingLayer = "Slots", SortingOrder = 7 }),
                tube.Add(new TubeLook { IsFront = true, SortingLayer = "SlotFront", SortingOrder = -1 }),
            ],
        });
        return tube;
    });
}
