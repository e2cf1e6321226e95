namespace Purlpaws;

/// <summary>One end of a portal. The other end has the same number with the other sign.</summary>
public sealed class Portal : Component, IPoolObject
{
    /// <summary>Above 0 the entrance, below 0 the exit.</summary>
    public int id { get; private set; }

    public bool isEnter => id > 0;

    public Whirl? Whirl { get; init; }

    /// <param name="gravity">How chips fall through its cell.</param>
    public void Init(int portalId, Side gravity = Side.Bottom)
    {
        id = portalId;
        Whirl?.Show(isEnter, at: isEnter ? gravity : gravity.MirrorSide(), pair: Math.Abs(id));
    }

    public void OnGet() { }

    public void Release()
    {
        id = 0;
        if (!PoolManager.Release(this)) Node.Destroy();
    }
}
