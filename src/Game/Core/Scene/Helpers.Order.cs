namespace Purlpaws;

// What lies over what. A missing object changes nothing; "delta" adds to the present numbers instead of replacing them.
public static partial class Helpers
{
    /// <summary>
    /// Sets the sorting layer of everything that is drawn at the object and below it. Elements of a canvas keep their
    /// place in it.
    /// </summary>
    public static void SetRendererSortingLayer(Node? go, string layerName)
    {
        if (go.IsAlive()) SortingLayers.MoveAll(go, layerName);
    }

    public static void ChangeRendererSortOrder(Node? go, int sortingOrder, bool delta = false)
    {
        if (!go.IsAlive()) return;
        if (delta) SortingLayers.ShiftOrderOfAll(go, sortingOrder);
        else SortingLayers.SetOrderOfAll(go, sortingOrder);
    }

    public static void SetRendererLayerAndOrder(Node? go, string layerName, int layerOrder, bool delta = false)
    {
        SetRendererSortingLayer(go, layerName);
        ChangeRendererSortOrder(go, layerOrder, delta);
    }

    public static void SetRendererSortingLayerAndOrder(
        Node? go, string layerName, int sortingOrder, bool delta = false) =>
        SetRendererLayerAndOrder(go, layerName, sortingOrder, delta);

    public static void SetCanvasLayerAndOrder(Canvas? canvas, string layerName, int layerOrder, bool delta = false)
    {
        if (!canvas.IsAlive()) return;
        canvas.SortingLayer = layerName;
        canvas.SortingOrder = delta ? canvas.SortingOrder + layerOrder : layerOrder;
    }

    /// <summary>The canvas of the object itself.</summary>
    public static void SetCanvasLayerAndOrder(Node? go, string layerName, int layerOrder, bool delta = false) =>
        SetCanvasLayerAndOrder(go.Alive()?.Get<Canvas>(), layerName, layerOrder, delta);

    /// <summary>Sets the layer and the order of every canvas at the object and below it.</summary>
    public static void SetCanvasesLayerAndOrder(Node? go, string layerName, int layerOrder, bool delta = false)
    {
        if (!go.IsAlive()) return;
        foreach (var canvas in go.GetAllBelow<Canvas>(inactive: true))
            SetCanvasLayerAndOrder(canvas, layerName, layerOrder, delta);
    }

    /// <summary>Puts the object and all below it on another object layer,
    /// and its canvases over what is there.</summary>
    public static void ChangeLayerRecursively(Node t, string name, string sortingLayerName, int sortingOrderDelta)
    {
        t.SetLayerRecursively(name);
        SetCanvasesLayerAndOrder(t, sortingLayerName, sortingOrderDelta, delta: true);
    }

    /// <summary>Destroys the children, or some of them. They are off and gone from their parent at once.</summary>
    public static void DestroyTransformChilds(Node holder, Func<Node, bool>? predicate = null)
    {
        foreach (var child in holder.Children.ToArray())
        {
            if (predicate?.Invoke(child) == false) continue;
            child.Active = false;
            child.SetParent(null);
            child.Destroy();
        }
    }
}
