namespace Purlpaws;

/// <summary>One end of a portal. The other end has the same number with the other sign.</summary>
public sealed class Portal : Component, IPoolObject
{
    /// <summary>The pairs on the board in the order in which they were built, so that their marks differ.</summary>
    static readonly List<int> pairs = new();

    static Portal() => Statics.OnReset(pairs.Clear);

    /// <summary>The portal's number: positive at its entrance, negative at its exit.</summary>
    public int id { get; private set; }

    public bool isEnter => id > 0;

    public Whirl? Whirl { get; init; }

    /// <param name="gravity">How chips fall through its cell.</param>
    public void Init(int portalId, Side gravity)
    {
        id = portalId;
        int number = Math.Abs(id);
        if (!pairs.Contains(number)) pairs.Add(number);
        Whirl?.Show(isEnter, at: isEnter ? gravity : gravity.MirrorSide(), pair: pairs.IndexOf(number) + 1);
    }

    public void Release()
    {
        pairs.Remove(Math.Abs(id));
        id = 0;
        PoolManager.ReleaseOrDestroy(this);
    }
}
