namespace Purlpaws;

/// <summary>One end of a portal. The other end has the same number with the other sign.</summary>
public sealed class Portal : Component, IPoolObject
{
    /// <summary>Above 0 the entrance, below 0 the exit.</summary>
    public int id { get; private set; }

    public bool isEnter => id > 0;

    public void Init(int portalId) => throw new NotImplementedException();

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
