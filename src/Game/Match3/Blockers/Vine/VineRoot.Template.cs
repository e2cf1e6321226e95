/*
 * Registers what a vine pot needs on the board: the template of a vine piece, that of the pot with
 * its stems, and the particles that VineRoot.Shatter asks for by name.
 */
using static Purlpaws.Pooling.BoardEffects;

namespace Purlpaws;

public sealed partial class VineRoot
{
    internal static void Register()
    {
        BlockerTemplates.Add<Vine>("Vine", "vine");
        Templates.Register("VineRoot", Build);

        var (clay, leaf) = (Color.Parse("#D9773F"), Color.Parse("#7CC13C"));
        Add("fx-shatter-pot", [], [
            Dust(4), Scraps(10, Felt) with { Color = clay, Speed = (300, 800) }, Scraps(6, Petal) with { Color = leaf },
        ]);
    }

    static Node Build()
    {
        var piece = new Node("VineRoot") { Layer = Match3Scene.Layer };
        BlockerTemplates.AddFigure(piece, "vine_pot", order: BlockerTemplates.SortingOrder + 2);
        // AddStem runs once for each straight side, so PlayStem can look a stem up by side;
        // Initialize hides them until then.
        piece.Add(new VineRoot { stems = Utils.straightSides.ToDictionary(static side => side, AddStem) });
        return piece;

        // A stem is drawn pointing up.
        Skeleton AddStem(Side side)
        {
            var stem = BlockerTemplates.AddFigure(piece, "vine_stem", order: BlockerTemplates.SortingOrder + 1);
            // Taking off 90 leaves a stem unturned for a side whose angle is 90.
            stem.Node.LocalRotation = side.SideToAngle() - 90;
            return stem;
        }
    }
}
