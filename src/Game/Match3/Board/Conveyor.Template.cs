namespace Purlpaws.Match3;

/// <summary>Builds a piece of a belt; only those of first pieces show arrows.</summary>
static class ConveyorTemplates
{
    public static void Register() => Templates.Register("Conveyor", static () =>
    {
        var piece = new Node("Conveyor") { Layer = Match3Scene.Layer };
        piece.Add(new Conveyor
        {
            Belt = piece.Add(new Belt { SortingLayer = "Slots", SortingOrder = 5 }),
            Arrows = piece.Add(new BeltArrows { SortingLayer = "Slots", SortingOrder = 6, Enabled = false }),
        });
        return piece;
    });
}
