namespace Sorrel.Utils;

// For what is drawn by an object itself; the likes of Helpers.SetRendererSortingLayer reach all below it as well.
public static partial class Utils
{
    public static void ChangeSortingLayer(Node go, string layerName)
    {
        if (RendererOf(go) is { } renderer) renderer.SortingLayer = layerName;
    }

    public static void ChangeSortingOrder(Node go, int sortOrder)
    {
        if (RendererOf(go) is { } renderer) renderer.SortingOrder = sortOrder;
    }

    public static void ChangeSortingLayerAndOrder(Node go, string layerName, int order)
    {
        if (RendererOf(go) is { } renderer) (renderer.SortingLayer, renderer.SortingOrder) = (layerName, order);
    }

    static Drawable? RendererOf(Node go)
    {
        var renderer = go.Get<Drawable>();
        if (renderer == null) EngineLog.Warning($" There is no Renderer attached to: {go.Name}");
        return renderer;
    }
}
