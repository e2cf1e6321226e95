/*
 * Registers how a nest is built: one parent node carries the Nest component, which holds the
 * skeletons of its two child nodes.
 */
namespace Purlpaws;

/// <summary>Chicks are drawn at 0, between the two parts.</summary>
static class NestTemplates
{
    public static void Register() => Templates.Register("Nest", static () =>
    {
        var nest = new Node("Nest") { Layer = Match3Scene.Layer };
        nest.Add(new Nest { backPart = AddPart("nest_back", -1), frontPart = AddPart("nest_front", 1) });
        return nest;

        // The figure names both the child node and its skeleton data.
        Skeleton AddPart(string figure, int order) => new Node(figure, nest).Add(new Skeleton
        {
            Data = SkeletonData.Get("board/" + figure), SortingLayer = DrawLayers.Chips, SortingOrder = order,
        });
    });
}
