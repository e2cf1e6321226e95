/*
 * Prepares the sample picture of the map's overlay with its ribbons visible, reusing an overlay
 * that is already there; the search includes inactive nodes because hidden ribbons are the ones to
 * show.
 */
namespace Purlpaws;

/// <summary>What lies over the map.</summary>
sealed class MapViewSamples : SampleSet
{
    protected override Sample[] Samples => [new(Footprint.MapUIPrefab, "all-events", ShowRibbons)];

    static void ShowRibbons()
    {
        var overlay = Nodes.First<MapSceneUI>() ?? Create<MapSceneUI>(Footprint.MapUIPrefab);
        foreach (var ribbon in overlay.Node.GetAllBelow<EventRibbonView>(inactive: true))
            ribbon.SetRibbonVisible(true, UnbiasedTime.Now.AddHours(20));
    }
}
