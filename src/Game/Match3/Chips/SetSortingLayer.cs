namespace Purlpaws;

/// <summary>Keeps a place in the drawing order for one of the things that its object draws.</summary>
public sealed class SetSortingLayer : Component
{
    public enum SortingLayerType
    {
        Mesh = 0,
        Particle = 1,
        Trail = 2,
    }

    public SortingLayerType type { get; init; }
    public required string sortingLayerName { get; init; }
    public int sortingOrder { get; init; }

    /// <summary>Puts the object into its layer again.</summary>
    public void Refresh()
    {
        var drawn = type switch
        {
            SortingLayerType.Particle => Node.Get<Particles>(),
            SortingLayerType.Trail => Node.Get<TrailRenderer>(),
            _ => Node.Get<Drawable>(),
        };
        if (drawn != null) (drawn.SortingLayer, drawn.SortingOrder) = (sortingLayerName, sortingOrder);
    }

    protected override void OnStart() => Refresh();
}

/// <summary>
/// A multicolour chip's show lifts all its parts; this puts one back when the chip comes from the pool.
/// </summary>
public sealed class MultiColorBombSortingLayer : Component
{
    public required SetSortingLayer _setSortingLayer { get; init; }
    public required MultiColorBomb _multiColorBomb { get; init; }

    protected override void OnCreate() => _multiColorBomb.OnGetPoolObject += OnMultiColorBombGetHandler;

    protected override void OnDestroy() => _multiColorBomb.OnGetPoolObject -= OnMultiColorBombGetHandler;

    void OnMultiColorBombGetHandler() => _setSortingLayer.Refresh();
}
