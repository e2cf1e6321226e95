using static Purlpaws.Pooling.BoardEffects;

namespace Purlpaws;

// What is seen of a cake. Only the main part has any of it.
public sealed partial class Cake
{
    /// <summary>The effect with which a part of that colour goes.</summary>
    public sealed record CakeCrush(ChipColor color, string crushhEffect)
    {
        internal static CakeCrush[] ForAllColors() => [.. Types.chipColors.Select(static color =>
            new CakeCrush(color, "fx-destroy-" + M3Helper.GetSimpleChipDestroyFxColorName(color)))];
    }

    const string plateDestroyAnimName = "cake_destroy", bottomShadowDestroyAnimName = "bottom_shadow_destroy",
        overlayShadowDestroyAnimName = "overlay_shadow_destroy";

    /// <summary>The last cupcake stands upright at the top, and all point outwards.</summary>
    const float radius = 92, beadsRotationOffset = 90, beadsLocalRotationOffset = 90;

    public CakeViewPart plateView { get; init; } = null!;

    /// <summary>Children of the plate, so that they turn with it.</summary>
    public CakeViewPart[] cupcakes { get; init; } = [];

    /// <summary>The napkin under the plate and the shine on it, which don't turn.</summary>
    public Skeleton bottomShadow { get; init; } = null!;
    public Skeleton overlayShadow { get; init; } = null!;

    public IReadOnlyList<CakeCrush> crushes { get; init; } = [];

    internal static void Register()
    {
        Templates.Register(Type, Build);
        Templates.Register(PartType, static () => new Node(PartType) { Layer = Match3Scene.Layer }.Add<Cake>().Node);
        AddBlast("fx-clear-cake", [], [
            Flash(620) with { Color = cream }, Wave(680) with { Color = gold },
            Scraps(24, Confetti, Star) with
            {
                Shape = EmitterShape.Circle(120), Speed = (400, 1100), Lifetime = (0.5f, 0.9f),
                Color = StartColor.AnyOf(gold, coral, teal, Color.White),
            },
        ]);
    }

    static Node Build()
    {
        const int order = BlockerTemplates.SortingOrder;
        float half = ProjectParameters.SlotOffset / 2;
        var piece = new Node(Type) { Layer = Match3Scene.Layer };
        var middle = new Node("Middle", piece) { LocalPosition = new Vector2(half, -half) };
        var plate = ChipColoredViewPart.Add<CakeViewPart>(middle, "cake_plate", order + 1);
        piece.Add(new Cake
        {
            plateView = plate,
            cupcakes = [.. Enumerable.Range(0, BlockHelper.GetMinMaxColors(BlockType.Cake).Max)
                .Select(_ => ChipColoredViewPart.Add<CakeViewPart>(plate.Node, "cake_part", order + 3)
                    .WithShape(0.7f))],
            bottomShadow = BlockerTemplates.AddFigure(middle, "cake_napkin", order: order, followsSpeed: false),
            overlayShadow = BlockerTemplates.AddFigure(middle, "cake_shine", order: order + 2, followsSpeed: false),
            crushes = CakeCrush.ForAllColors(),
            dragCollider = middle.Add(new CircleCollider { Radius = 176 }),
            ignoreCollider = middle.Add(new CircleCollider { Radius = 24 }),
        });
        return piece;
    }
}
