namespace Purlpaws.Engine;

/// <summary>Gives the elements below it their place in the drawing order; without a layer it takes the one above.</summary>
public sealed class Canvas : Component
{
    string? sortingLayer;
    int sortingOrder;

    public string? SortingLayer
    {
        get => sortingLayer;
        set
        {
            sortingLayer = value;
            DrawOrder.Changed();
        }
    }

    public int SortingOrder
    {
        get => sortingOrder;
        set
        {
            sortingOrder = value;
            DrawOrder.Changed();
        }
    }
}
