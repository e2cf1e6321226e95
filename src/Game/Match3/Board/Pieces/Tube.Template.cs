/*
 * Registers the template of a tube cell: two pictures, one behind the chips and one before them,
 * and a draft of particles. Tube.Init later turns the node to gravity and opens the ends.
 */
namespace Purlpaws;

static class TubeTemplates
{
    static readonly ParticleSettings draft = new()
    {
        Loops = true, Rate = 6, Most = 8, Color = StartColor.AnyOf(Color.Parse("#FFC83D"), Color.Parse("#2BB5A8")),
        Shape = EmitterShape.Line(new Vector2(-60, 130), new Vector2(60, 130)),
        Direction = (-95, -85), Speed = (80, 120), Lifetime = (0.6f, 0.9f), Size = (40, 60),
        SizeOverLife = [0.6f, 1, 0.5f], AlphaOverLife = [0, 1, 1, 0],
    };

    public static void Register() => Templates.Register("Tube", static () =>
    {
        var tube = new Node("Tube") { Layer = Match3Scene.Layer };
        // The draft waits for Tube.Init, which plays it only if the cell before is a far entrance.
        tube.Add(new Tube
        {
            Looks =
            [
                tube.Add(new TubeLook
                {
                    IsFront = false, SortingLayer = DrawLayers.Slots, SortingOrder = Jelly.OrderAbove,
                }),
                tube.Add(new TubeLook { IsFront = true, SortingLayer = DrawLayers.SlotFront, SortingOrder = -1 }),
            ],
            Draft = tube.Add(new Particles(draft)
            {
                PlaysByItself = false, SortingLayer = DrawLayers.SlotFront, SortingOrder = -2,
            }),
        });
        return tube;
    });
}
