/*
 * Registers the builder of the chameleon's node tree, where two skeletons share one figure so that
 * Chameleon.SetColor can fade the old colour out over the new one.
 */
namespace Purlpaws;

/// <summary>A plain chip with a second one over it.</summary>
static class ChameleonTemplates
{
    public static void Register() => Templates.Register("Chameleon", static () =>
    {
        var chameleon = new Node("Chameleon") { Layer = Match3Scene.Layer };
        var figure = SkeletonData.Get("board/simple_chip");
        var art = new Node(ChipTemplates.Art, chameleon)
            .Add(new Skeleton { Data = figure, SortingLayer = DrawLayers.Chips });
        // Hung below the art, it moves along with it, and order 1 draws it on top.
        var oldArt = new Node("Old", art.Node).Add(
            new Skeleton { Data = figure, SortingLayer = DrawLayers.Chips, SortingOrder = 1 });

        var bursts = Types.chipColors.Select(static color =>
            new ChameleonCrush(color, "fx-destroy-" + M3Helper.GetSimpleChipDestroyFxColorName(color)));
        chameleon.Add(new Chameleon { oldArt = oldArt, crushEffects = [.. bursts] });
        chameleon.Add(new SpineChipAnimation { skeleton = art });
        chameleon.Add(new Chip()).AddShape();
        return chameleon;
    });
}
