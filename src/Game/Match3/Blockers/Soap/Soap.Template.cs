/*
 * Registers a builder under the name "Soap" that makes one piece: a node with the soap figure, its
 * foam, and the Soap component that drives both.
 */
namespace Purlpaws;

public sealed partial class Soap
{
    /// <summary>The drawing order of soap, in front of every obstacle that it can slide over.</summary>
    const int SortingOrder = BlockerTemplates.ReorderableOrder + 10;

    /// <summary>
    /// Rate is the resting value, to which Initialize and every slide return; each hit adds 7, so
    /// two hits give 0.8 + 14 = 14.8.
    /// </summary>
    static readonly ParticleSettings foam = new()
    {
        Loops = true, Rate = 0.8f, Most = 40, StaysBehind = true, Sprites = ["board/bubble"],
        Shape = EmitterShape.Box(140, 70), Direction = (65, 115), Speed = (50, 130), Lifetime = (0.7f, 1.2f),
        Size = (30, 62), SizeOverLife = [0.3f, 1, 1.1f], AlphaOverLife = [1, 1, 1, 0],
    };

    internal static void Register() => Templates.Register("Soap", () =>
    {
        var piece = new Node("Soap") { Layer = Match3Scene.Layer };
        BlockerTemplates.AddFigure(piece, "soap", order: SortingOrder);
        piece.Add(new Soap { particles = piece.Add(new Particles(foam) { SortingLayer = DrawLayers.SlotFront }) });
        return piece;
    });
}
