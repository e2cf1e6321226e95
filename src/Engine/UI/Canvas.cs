namespace Purlpaws.Engine;

/// <summary>Gives the elements below it a layer and an order. Without a layer, its order doesn't count either: those of
/// the canvas above stay.</summary>
public sealed class Canvas : Component
{
    /// <summary>The topmost canvas that this one is part of, perhaps itself.</summary>
    public Canvas Root
    {
        get
        {
            var root = this;
            for (var above = Node.Parent; above != null; above = above.Parent) root = above.Get<Canvas>() ?? root;
            return root;
        }
    }

    /// <summary>
    /// All below this canvas lies over what stands on lower floors, and under what stands on higher ones, whatever
    /// their orders; see <see cref="SortingLayers.SetFloored"/>.
    /// </summary>
    public int? Floor { get; set => DrawOrder.Set(ref field, value); }

    /// <summary>Makes a canvas for something that lies in front of all on this one, wherever it hangs.</summary>
    /// <param name="by">More than the orders that are in use here.</param>
    public Canvas InFront(int by) =>
        new() { SortingLayer = SortingLayer, SortingOrder = SortingOrder + by, Floor = Floor };

    public string? SortingLayer { get; set => DrawOrder.Set(ref field, value); }
    public int SortingOrder { get; set => DrawOrder.Set(ref field, value); }
}
