/*
 * Registers the builder of the small bead box: the box figure, three beads drawn just in front of
 * it, and the component that gets both.
 */
namespace Purlpaws;

public sealed partial class BeadBoxSmall
{
    /// <summary>
    /// The order matters: Initialize pairs beads with colours by index, so two colours fill the
    /// upper two wells.
    /// </summary>
    static readonly Vector2[] wells = [new(-41, 39), new(41, 39), new(0, -35)];

    internal static void Register() => Templates.Register(Type, static () =>
    {
        var piece = new Node(Type) { Layer = Match3Scene.Layer };
        var box = ChipColoredViewPart.Add<ChipColoredViewPart>(piece, "bead_box", BlockerTemplates.SortingOrder);
        var inside = Array.ConvertAll(wells, well =>
        {
            var bead = ChipColoredViewPart.Add<ChipColoredViewPart>(piece, "bead", BlockerTemplates.SortingOrder + 1);
            bead.Node.LocalPosition = well;
            return bead.WithShape(0.6f);
        });
        piece.Add(new BeadBoxSmall { _plateView = box, beads = inside, crushes = Cake.CakeCrush.ForAllColors() });
        return piece;
    });
}
