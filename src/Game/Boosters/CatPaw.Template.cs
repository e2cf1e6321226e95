namespace Purlpaws;

public sealed partial class CatPaw
{
    internal const string Template = nameof(CatPaw);

    /// <summary>Registers the paw of a stand-in, for a player without a pet.</summary>
    internal static void Register() => Templates.Register(Template, static () => Build("pets/bramble"));

    /// <param name="figure">The pet whose paw it is.</param>
    internal static Node Build(string figure)
    {
        var paw = new Node(Template) { Layer = "UI" };
        return paw.Add(new CatPaw { skeletonAnimation = AddLimb("Paws", "paws"), artTale = AddLimb("Tail", "tail") })
            .Node;

        Skeleton AddLimb(string name, string limb) => new Node(name, paw) { Layer = "UI" }.Add(new Skeleton
        {
            Data = SkeletonData.Get($"boosters/{limb}"), StartSkin = Path.GetFileName(figure),
            SortingLayer = DrawLayers.UI, SortingOrder = 10,
        });
    }
}
