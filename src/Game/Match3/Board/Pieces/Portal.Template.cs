/*
 * Registers the template of one portal end, whose Portal holds the Whirl that Init makes visible
 * with its number's mark.
 */
namespace Purlpaws;

static class PortalTemplates
{
    public static void Register() => Templates.Register("Portal", static () =>
    {
        var portal = new Node("Portal") { Layer = Match3Scene.Layer };
        var whirl = portal.Add(new Whirl { SortingLayer = DrawLayers.SlotFront, SortingOrder = -1 });
        portal.Add(new Portal { Whirl = whirl });
        return portal;
    });
}
