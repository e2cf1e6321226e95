namespace Purlpaws;

/// <summary>One end of a portal. The other end has the same number with the other sign.</summary>
public sealed class Portal : Component, IPoolObject
{
    /// <summary>In degrees a second.</summary>
    const float Speed = 40;

    /// <summary>Above 0 the entrance, below 0 the exit.</summary>
    public int id { get; private set; }

    public bool isEnter => id > 0;

    public required SpriteRenderer Whirl { get; init; }

    public void Init(int portalId)
    {
        id = portalId;
        Whirl.Sprite = Art.Get(isEnter ? "board/portal_in" : "board/portal_out");
    }

    public void OnGet() { }

    public void Release()
    {
        id = 0;
        if (!PoolManager.Release(this)) Node.Destroy();
    }

    protected override void OnFrame() => Whirl.Node.LocalRotation -= (isEnter ? Speed : -Speed) * Time.Delta;
}
