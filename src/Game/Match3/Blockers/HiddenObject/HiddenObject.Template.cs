/*
 * Builds the pooled sock as piece, holder and figure, so that the holder can scale the figure
 * about a corner. The first skeleton only fills the place until HiddenObject.Init picks one from
 * the list made here, which has an entry for each pattern type.
 */
namespace Purlpaws;

public sealed partial class HiddenObject
{
    /// <summary>The layer of the cells' ground; the order puts the object just under the pillows.</summary>
    const string SortingLayer = DrawLayers.Slots;
    const int SortingOrder = 4;

    internal static void Register() => Templates.Register(nameof(HiddenObject), static () =>
    {
        var piece = new Node(nameof(HiddenObject)) { Layer = Match3Scene.Layer };
        var sock = piece.Add(new HiddenObject
        {
            _art = BlockerTemplates.AddFigure(new Node("Holder", piece), "socks/sock_2", SortingLayer, SortingOrder),
            _skeletons = [.. HiddenObjectPatternInfo.patterns.Keys.Select(static type => new HiddenObjectSkeletonData(
                type, SkeletonData.Get("board/socks/" + type.ToString().ToLowerInvariant())))],
        });
        // Shares the sock's node and passes it a new flight time whenever the board's speed
        // setting changes.
        piece.Add(new HiddenObjectTimeScaleInitializer { _hiddenObject = sock });
        return piece;
    });
}

public sealed record HiddenObjectSkeletonData(HiddenObjectType type, SkeletonData skeleton);
