/*
 * Registers how a carpet cell is built: one node with the carpet's figure and a second figure
 * handed over as the required tag.
 */
namespace Purlpaws;

public sealed partial class BlockerZone
{
    internal static void Register() => Templates.Register(nameof(BlockerZone), static () =>
    {
        var piece = new Node(nameof(BlockerZone)) { Layer = Match3Scene.Layer };
        BlockerTemplates.AddFigure(piece, "carpet");
        var wanted = BlockerTemplates.AddFigure(piece, "carpet_tag");
        piece.Add(new BlockerZone { tag = wanted }).AddShape();
        return piece;
    });
}
