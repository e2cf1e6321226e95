/*
 * Registers a node builder for both wall types under their prefab names; each built node carries
 * the wall component of its type and a skeleton on an "Art" child, which that component receives
 * as its art.
 */
namespace Purlpaws.Match3;

static class WallTemplates
{
    public static void Register()
    {
        Add(WallType.BeadsWall, "wall", static art => new MultilevelWall { art = art });
        Add(WallType.BambooWall, "bamboo", static art => new BambooWall { art = art });
    }

    static void Add(WallType type, string figure, Func<Skeleton, WallInstance> make)
    {
        string name = M3Helper.GetPrefabName(type);
        Templates.Register(name, () =>
        {
            var wall = new Node(name) { Layer = Match3Scene.Layer };
            var art = new Skeleton { Data = SkeletonData.Get("board/" + figure), SortingLayer = DrawLayers.SlotFront };
            wall.Add(make(new Node("Art", wall).Add(art)));
            return wall;
        });
    }
}
