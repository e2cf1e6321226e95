namespace Purlpaws;

/// <summary>A cell that chips pass through without a stop.</summary>
public sealed class Tube : Component, IPoolObject
{
    public Slot? slot { get; set; }

    /// <summary>Once the ways on the board are known.</summary>
    public void Init() { }

    /// <summary>Swallows, unless it is just doing so.</summary>
    public void Move() { }

    public void OnGet() { }

    public void Release()
    {
        slot = null;
        if (!PoolManager.Release(this)) Node.Destroy();
    }
}
