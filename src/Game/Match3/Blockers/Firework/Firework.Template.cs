/*
 * Supplies the firework's pooled piece and the particle effects of its feeding and launch.
 * Register hands Build to the templates under the piece's name, and the effects are fetched by
 * name too, as OnArrived does with the feeding one. Build wires the figure's anchor and the fuses
 * into the component, whose logic then moves and switches them.
 */
using static Purlpaws.Pooling.BoardEffects;

namespace Purlpaws;

public sealed partial class Firework
{
    static readonly ParticleSettings fuses = Sparks(0) with
    {
        Loops = true,
        Duration = 1,
        Rate = 26,
        Most = 24,
        Shape = EmitterShape.Box(230, 30),
        Direction = (50, 130),
        Speed = (120, 360),
    };

    internal static void Register()
    {
        Templates.Register("Firework", Build);
        Add("fx-feed-firework", [], [Flash(340) with { Color = gold }, Wave(380) with { Color = gold }, Sparks(8)]);

        // The rockets are up when the stars come.
        var stars = Scraps(26, Star, Spark) with
        {
            Delay = 0.5f,
            Speed = (900, 2400),
            Size = (60, 120),
            Lifetime = (0.7f, 1.2f),
            Color = StartColor.AnyOf(gold, coral, teal, Color.White),
        };
        // The second burst of stars is a copy that differs only in its delay, so it follows the
        // first by 0.18 seconds.
        AddBlast("fx-launch-firework", [], [
            Dust(8) with { Shape = EmitterShape.Box(260, 120) },
            Flash(1100) with { Delay = 0.5f, Color = cream }, Wave(1300) with { Delay = 0.5f, Color = gold },
            Wave(2200) with { Delay = 0.6f, Lifetime = 0.5f, Color = cream }, stars, stars with { Delay = 0.68f },
        ]);
    }

    /// <summary>
    /// The piece's origin is the middle of the upper left cell. Half a cell right and one and a
    /// half down is therefore the middle of the square's lower edge. The fuses have their own node
    /// because PlayIdle switches that node off, and the figure must stay visible.
    /// </summary>
    static Node Build()
    {
        float cell = ProjectParameters.SlotOffset;
        var piece = new Node("Firework") { Layer = Match3Scene.Layer };
        var anchor = new Node("Anchor", piece) { LocalPosition = new Vector2(cell / 2, -1.5f * cell) };
        BlockerTemplates.AddFigure(anchor, "firework").Node.LocalPosition = new Vector2(0, cell);

        var tips = new Node("Fuses", anchor) { LocalPosition = new Vector2(0, 1.7f * cell) };
        var sparkle = tips.Add(new Particles(fuses) { SortingLayer = DrawLayers.SlotFront });
        piece.Add(new Firework { artAnchor = anchor, aboutToBoomParticles = sparkle });
        return piece;
    }
}
